#include "engine/App.h"

#include <charconv>
#include <cstdio>

#include "engine/animation/Animator.h"
#include "engine/device/AndroidHaptics.h"
#include "engine/device/Device.h"
#include "engine/device/Memory.h"
#include "engine/device/Screen.h"
#include "engine/device/Window.h"
#include "engine/files/Files.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/CameraAnchor.h"
#include "engine/graphics/Drawing.h"
#include "engine/graphics/LineRenderer.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/Unseen.h"
#include "engine/input/Input.h"
#include "engine/input/ScriptedFinger.h"
#include "engine/interface/Interface.h"
#include "engine/localisation/Localized.h"
#include "engine/sound/Sound.h"
#include "engine/sprites/BoxCollider.h"
#include "engine/sprites/ClippedSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "engine/sprites/TextMesh.h"
#include "engine/sprites/TiledSprite.h"
#include "engine/tasks/Tasks.h"
#include "engine/text/Text.h"
#include "engine/tilemaps/TileMap.h"
#include "engine/tilemaps/TilePicture.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"

namespace engine::App {

namespace {

constexpr const char* help =
#include "engine/Help.inc"  // which ./play prints before anything is built
    ;

struct Options {
  std::string scene, language, data;
  bool offscreen = false, drawing = true;
  int width = 0, height = 0;
  int frames = 0, every = 0;  // 0: no end, no further pictures
  std::string picture, sound;
  std::vector<ScriptedFinger> fingers;
  std::vector<std::string> forGame;

  int screenWidth = Screen::Width(), screenHeight = Screen::Height(), notch = 0;
  float density = Screen::Density();
};

/// False for anything but "540x1170".
bool ReadSize(const std::string& text, int& width, int& height) {
  char rest;
  return std::sscanf(text.c_str(), "%dx%d%c", &width, &height, &rest) == 2 && width > 0 && height > 0;
}

/// False for anything but a non-negative number.
template <class Number>
bool ReadNumber(const std::string& text, Number& number) {
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() && number >= 0;
}

/// Returns nothing, or a complaint.
std::string Read(int count, char** arguments, Options& options) {
  for (int i = 1; i < count; ++i) {
    std::string argument = arguments[i];
    auto value = [&] { return i + 1 < count ? std::string(arguments[++i]) : std::string(); };
    if (argument == "--offscreen")
      options.offscreen = true;
    else if (argument == "--no-drawing")
      options.drawing = false;
    else if (argument == "--frames" || argument == "--every") {
      int& number = argument == "--frames" ? options.frames : options.every;
      if (!ReadNumber(value(), number) || number == 0) return argument + " needs a number of frames.";
    } else if (argument == "--picture")
      options.picture = value();
    else if (argument == "--sound")
      options.sound = value();
    else if (argument == "--data")
      options.data = value();
    else if (argument == "--size") {
      if (!ReadSize(value(), options.width, options.height)) return "--size needs WIDTHxHEIGHT.";
    } else if (argument == "--screen") {
      if (!ReadSize(value(), options.screenWidth, options.screenHeight)) return "--screen needs WIDTHxHEIGHT.";
    } else if (argument == "--density") {
      if (!ReadNumber(value(), options.density)) return "--density needs a number of dots to the inch.";
    } else if (argument == "--notch") {
      if (!ReadNumber(value(), options.notch)) return "--notch needs a number of pixels.";
    } else if (argument == "--language") {
      options.language = value();
    } else if (argument == "--unseen") {
      Unseen::ShowAll();
    } else if (argument == "--log") {
      Device::tellsEverything = true;
    } else if (argument == "--no-touch") {
      Input::SetHasTouch(false);
    } else if (argument == "--platform") {
      auto kind = ValueOf<Device::Kind>(value());
      if (!kind) return "--platform needs Phone, Desktop or Editor.";
      Device::SetPlatform(*kind);
    } else if (argument == "--finger") {
      std::string file = value();
      auto script = Files::ReadText(file);
      ScriptedFinger& finger = options.fingers.emplace_back(static_cast<int>(options.fingers.size()));
      std::string complaint = script ? finger.Read(*script) : "there is no such file";
      if (!complaint.empty()) return file + ": " + complaint;
    } else if (argument.starts_with("--"))
      return "There is no switch " + argument + "; --help lists them.";
    else if (argument[0] == '-')
      options.forGame.push_back(argument);
    else
      options.scene = argument;
  }
  if (options.notch >= options.screenHeight) return "--notch covers the whole screen.";
  return "";
}

void SetScreen(const Options& options) {
  Screen::Set(options.screenWidth, options.screenHeight, options.density);
  Screen::SetSafeArea({{0, 0}, Vector2(options.screenWidth, options.screenHeight - options.notch)});
}

bool isEverythingWritten = true;

void Written(bool isWritten, const std::string& file) {
  if (isWritten) return;
  isEverythingWritten = false;
  Device::Log(LogLevel::Error, "could not write " + file);
}

void TakePicture(std::filesystem::path file, int frame) {
  if (frame > 0) {
    char number[12];
    std::snprintf(number, sizeof number, "-%05d", frame);
    file.replace_filename(file.stem().string() + number + file.extension().string());
  }
  Written(Drawing::Shown().Write(file), file.string());
}

void RunFrames(Options& options) {
  double last = Time::SinceStart();
  float passed = 0;
  for (int frame = 1; Window::HandleEvents(); ++frame) {
    double now = Time::SinceStart();
    float seconds = static_cast<float>(now - std::exchange(last, now));
    if (Time::IsSteppedByHand()) seconds = 1 / 60.0f;

    passed += seconds;
    for (ScriptedFinger& finger : options.fingers) finger.Play(passed);
    Frames::Run(seconds);

    bool isLast = frame == options.frames, hasPicture = !options.picture.empty();
    if (hasPicture && options.every > 0 && frame % options.every == 0) TakePicture(options.picture, frame);
    if (hasPicture && isLast) TakePicture(options.picture, 0);
    Window::Present();
    if (isLast) return;
  }
}

}  // namespace

void Register() {
  RegisterBuiltIn<Camera>();
  RegisterBuiltIn<CameraAnchor>({0, 0, 0, 600});  // after all that moves the camera
  RegisterBuiltIn<LineRenderer>();
  RegisterBuiltIn<MeshRenderer>();
  RegisterBuiltIn<ParticleSystem>();
  RegisterBuiltIn<Sprite>();
  RegisterBuiltIn<TiledSprite>();
  RegisterBuiltIn<ClippedSprite>();
  RegisterBuiltIn<SpriteAnimator>();
  RegisterBuiltIn<Animator>();
  RegisterBuiltIn<TextMesh>();
  RegisterBuiltIn<Text>();
  RegisterBuiltIn<Localized>();
  RegisterBuiltIn<BoxCollider>();
  RegisterBuiltIn<TileMap>();
  RegisterBuiltIn<TilePicture>();

  Interface::Register();

  Frames::At(Phase::Input, Input::BeginFrame);
  Tasks::Open();
  Frames::At(Phase::Tweens, Tweens::Frame);
  Frames::At(Phase::Animation, Animator::AdvanceAll);
  Frames::At(Phase::Drawing, Drawing::Frame);
  Frames::At(Phase::Quit, Input::Reset);
  Frames::At(Phase::Quit, Sound::EndRun);
}

int Run(int count, char** arguments, const std::string& title, const std::string& firstScene, const char* helpOfGame,
        void (*begin)(std::string_view scene)) {
  Memory::UseLargePages();
  for (int i = 1; i < count; ++i)
    if (std::string_view(arguments[i]) == "--help") return std::printf("%s%s", help, helpOfGame), 0;
  Options options;
  options.scene = firstScene;
  std::string complaint = Read(count, arguments, options);
  bool isStepped = options.offscreen || !options.drawing;
  if (!options.data.empty())
    Files::SetDataFolder(options.data);
  else if (isStepped)
    Files::UseTemporaryDataFolder();
  if (complaint.empty() && !options.language.empty() && !Localisation::SetByCode(options.language))
    complaint = "There are no texts in \"" + options.language + "\".";
  if (complaint.empty() && !Files::FindContent("scenes/" + options.scene + ".json"))
    complaint = "There is no scene \"" + options.scene + "\".";
  if (complaint.empty() && !Files::TakeDataFolder()) complaint = "The game is running already.";
  SetScreen(options);
  if (complaint.empty() && options.drawing)
    complaint = Window::Open(options.offscreen ? Window::Mode::Offscreen : Window::Mode::Visible, title, options.width,
                             options.height);
  if (!complaint.empty()) return std::fprintf(stderr, "%s\n", complaint.c_str()), 1;

  Device::SetArguments(options.forGame);
  AndroidHaptics::Initialize();
  if (isStepped) {
    Time::StepByHand();
    if (options.frames == 0) options.frames = 60;
  }
  if (!options.sound.empty())
    Sound::OpenMemory();
  else if (!Time::IsSteppedByHand())
    Sound::OpenDevice();
  begin(options.scene);
  Scenes::Load(options.scene);
  RunFrames(options);
  if (!options.sound.empty()) Written(Sound::WriteRecorded(options.sound), options.sound);
  Frames::Quit();
  Tasks::Finish();  // files that are still being written are finished
  Window::Close();
  return isEverythingWritten ? 0 : 1;
}

}  // namespace engine::App

#include "engine/App.h"

#include <cstdio>

#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/device/Window.h"
#include "engine/files/Files.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Gpu.h"
#include "engine/input/Input.h"
#include "engine/input/ScriptedFinger.h"
#include "engine/sprites/BoxCollider.h"
#include "engine/sprites/SpriteAnimator.h"
#include "engine/tilemaps/TileMap.h"
#include "engine/time/Time.h"

namespace engine::App {

namespace {

constexpr const char* help = R"(Usage: ./play [SCENE] [switches]
  SCENE             a scene of content/scenes/ or tests/content/scenes/

For looking at the game without a display:
  --offscreen       draw without a window, at 60 frames a second of stepped time
  --size 540x1170   size of the window
  --seconds 10      end after that time
  --pictures DIR    write a picture there every second, and the last one
  --every 0.25      seconds between the pictures
  --finger FILE     steer with a script: lines like "1.5 down 0.5 0.3", "2 move 0.9 0.3", "2.2 up"
)";

struct Options {
  std::string scene;
  bool offscreen = false;
  int width = 0, height = 0;
  float seconds = 1e9f, every = 1;
  std::string pictures;
  ScriptedFinger finger;
};

// Returns a complaint, or nothing.
std::string Read(int count, char** arguments, Options& options) {
  std::vector<std::string> forGame;
  for (int i = 1; i < count; ++i) {
    std::string argument = arguments[i];
    auto next = [&]() -> std::string { return i + 1 < count ? arguments[++i] : ""; };
    if (argument == "--offscreen") options.offscreen = true;
    else if (argument == "--size") {
      if (std::sscanf(next().c_str(), "%dx%d", &options.width, &options.height) != 2) return "--size needs WIDTHxHEIGHT";
    } else if (argument == "--seconds") options.seconds = std::strtof(next().c_str(), nullptr);
    else if (argument == "--every") options.every = std::strtof(next().c_str(), nullptr);
    else if (argument == "--pictures") options.pictures = next();
    else if (argument == "--finger") {
      std::string file = next(), reason = "there is no such file";
      auto script = Files::ReadText(file);
      if (!script || !options.finger.Read(*script, reason)) return file + ": " + reason;
    } else if (argument.starts_with("--")) return "There is no switch " + argument + "; --help lists them";
    else if (argument[0] != '-') options.scene = argument;
    else forGame.push_back(argument);
  }
  Device::SetArguments(forGame);
  return {};
}

void TakePicture(const std::string& folder) {
  static int number = 0;
  char name[20];
  std::snprintf(name, sizeof name, "/%04d.png", number++);
  std::filesystem::create_directories(folder);
  Gpu::Capture().Write(folder + name);
}

void RunFrames(Options& options) {
  constexpr float frame = 1 / 60.0f;
  float last = Time::SinceStart(), nextPicture = 0;
  for (float passed = 0; passed < options.seconds && Window::HandleEvents();) {
    float seconds = options.offscreen ? frame : Time::SinceStart() - std::exchange(last, Time::SinceStart());
    options.finger.Play(passed);
    Frames::Run(seconds);
    passed += seconds;
    if (!options.pictures.empty() && (passed >= nextPicture || passed >= options.seconds)) {
      TakePicture(options.pictures);
      nextPicture += options.every;
    }
    Window::Present();
  }
}

}  // namespace

void Register() {
  RegisterBuiltIn<Camera>();
  RegisterBuiltIn<CameraAnchor>({0, 0, 0, 600});
  RegisterBuiltIn<Sprite>();
  RegisterBuiltIn<TiledSprite>();
  RegisterBuiltIn<ClippedSprite>();
  RegisterBuiltIn<SpriteAnimator>();
  RegisterBuiltIn<BoxCollider>();
  RegisterBuiltIn<TileMap>();
  RegisterBuiltIn<TilePicture>();
  Frames::At(Phase::Input, Input::BeginFrame);
  Frames::At(Phase::Drawing, Gpu::DrawFrame);
}

int Run(int count, char** arguments, const std::string& firstScene) {
  Options options;
  options.scene = firstScene;
  for (int i = 1; i < count; ++i)
    if (std::string_view(arguments[i]) == "--help") return std::fputs(help, stdout), 0;
  if (std::string complaint = Read(count, arguments, options); !complaint.empty()) {
    std::fprintf(stderr, "%s\n", complaint.c_str());
    return 2;
  }
  if (!Files::FindContent("scenes/" + options.scene + ".json")) {
    std::fprintf(stderr, "There is no scene \"%s\" in content/scenes/ or tests/content/scenes/.\n", options.scene.c_str());
    return 2;
  }
  if (options.offscreen) Time::StepByHand();
  std::string reason;
  if (!Window::Open(options.offscreen ? Window::Mode::Offscreen : Window::Mode::Visible, options.width, options.height, reason)) {
    std::fprintf(stderr, "%s\n", reason.c_str());
    return 1;
  }
  Scenes::Load(options.scene);
  RunFrames(options);
  Frames::Quit();
  Window::Close();
  return 0;
}

}  // namespace engine::App

#include "support/Player.h"

#include "Folders.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/device/Window.h"
#include "engine/graphics/Drawing.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/sound/Sound.h"
#include "engine/time/Time.h"
#include "heroine/Heroine.h"
#include "support/OpenPage.h"
#include "ui/pages/TakenScreen.h"

using namespace engine;

Player::Player(const std::string& scene, std::string journey, Pictures pictures) {
  Time::StepByHand();
  if (pictures == Pictures::Yes && Window::Open(Window::Mode::Offscreen, "", 270, 585).empty())
    folder = Folders::journeys + ("/" + std::move(journey));
  if (!folder.empty()) {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
  }
  if (WritesSound()) Sound::OpenMemory();
  if (!folder.empty() && std::getenv("JOURNEY_RECORDING")) Device::SetArguments({"-record=" + folder + "/run.asset"});
  Scenes::Load(scene);
  Wait(20, [] { return Heroine::Instance() && Heroine::Instance()->IsOnTheFloor(); });
  Tap();
}

Player::~Player() {
  Release();
  if (WritesSound()) Sound::WriteRecorded(folder + "/sound.wav");
  Drawing::isOn = true;
  Frames::Quit();
  Window::Close();
}

bool Player::WritesSound() const { return !folder.empty() && std::getenv("JOURNEY_SOUND"); }

Vector3 Player::Place() const {
  Heroine* heroine = Heroine::Instance();
  return heroine ? heroine->object().Position() : Vector3();
}

void Player::Frame() {
  constexpr int framesBetweenPictures = 30;
  constexpr float near = 0.3f;
  Drawing::isOn = ++frame % framesBetweenPictures == 0;
  Frames::Run(1 / 60.0f);
  CloseOpenPage();
  Heroine* heroine = Heroine::Instance();
  if (!heroine || heroine->IsFloorLocked() || glm::distance(Place(), stoppedAt) > near) stoppedAt = Place(), stop = 0;
  longestStop = std::max(longestStop, stop += 1 / 60.0f);
  if (!Drawing::isOn || folder.empty()) return;
  char name[20];
  std::snprintf(name, sizeof name, "/%05d.png", frame);
  Drawing::Shown().Write(folder + name);
}

// Swipe after swipe, with a hand that trembles and needs a moment to go back.
void Player::Drag(float direction) {
  constexpr float speed = 0.02f, height = 0.25f, tremble = 0.002f;  // shares of the screen
  constexpr int returnTime = 9;                                     // frames
  float next = fingerX + direction * speed;
  if (fingerX == 0 && frame - liftedAt < returnTime) {
    // on its way
  } else if (fingerX != 0 && (next < 0.05f || next > 0.95f)) {
    Release();
  } else {
    bool touches = fingerX == 0;
    fingerX = !touches ? next : direction > 0 ? 0.1f : 0.9f;
    Vector2 wobble(std::sin(static_cast<float>(frame) * 1.3f), std::sin(static_cast<float>(frame) * 0.7f));
    Vector2 place = Vector2(Screen::Width(), Screen::Height()) * (Vector2(fingerX, height) + wobble * tremble);
    touches ? Input::FingerDown(0, place) : Input::FingerMove(0, place);
  }
  Frame();
}

void Player::Release() {
  if (std::exchange(fingerX, 0) == 0) return;
  Input::FingerUp(0);
  liftedAt = frame;
}

bool Player::WalkTo(float x, float seconds) {
  constexpr float near = 0.3f;
  for (float passed = 0; passed < seconds; passed += 1 / 60.0f) {
    if (!Heroine::Instance()) return false;
    float distance = x - Place().x;
    if (std::abs(distance) < near && !Heroine::Instance()->IsFallingOrDyingFalling()) {
      Release();
      return true;
    }
    Drag(engine::Clamp(distance * 0.6f, -1, 1));
  }
  Release();
  return false;
}

bool Player::Wait(float seconds, const std::function<bool()>& condition) {
  Release();
  for (float passed = 0; passed < seconds; passed += 1 / 60.0f) {
    if (condition()) return true;
    Frame();
  }
  return false;
}

void Player::Wait(float seconds) {
  Wait(seconds, [] { return false; });
}

bool Player::ArrivesIn(std::string_view scene) {
  constexpr float longest = 20;  // seconds
  return Wait(longest, [=] { return Heroine::Instance() && Scenes::ActiveName() == scene; });
}

bool Player::WakesIn(std::string_view scene) {
  constexpr float longest = 20;  // seconds
  if (!ArrivesIn(scene) || !Wait(longest, [] { return Heroine::Instance()->IsOnTheFloor(); })) return false;
  Tap();
  Wait(1);
  return Wait(longest, CanSteer);
}

bool Player::CanSteer() {
  const Heroine* heroine = Heroine::Instance();
  return heroine && heroine->IsOnTheFloor() && !heroine->IsFloorLocked() &&
         !VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Steering);
}

void Player::Tap() {
  Input::FingerDown(0, Vector2(Screen::Width(), Screen::Height()) * 0.5f);
  Frame();
  Frame();
  Input::FingerUp(0);
  Frame();
}

void Player::Swipe(Vector2 from, Vector2 to, float seconds) {
  Vector2 screen(Screen::Width(), Screen::Height());
  Input::FingerDown(0, screen * from);
  for (float passed = 0; passed < seconds; passed += 1 / 60.0f) {
    Frame();
    Input::FingerMove(0, screen * Lerp(from, to, passed / seconds));
  }
  Frame();
  Input::FingerUp(0);
  Frame();
}

bool Player::Press(std::string_view path) {
  size_t slash = path.find('/');
  Object* object = Scenes::Find(path.substr(0, slash));
  if (object && slash != path.npos) object = object->At(path.substr(slash + 1));
  if (!object || !object->IsActive()) return false;
  const Canvas& canvas = *Canvas::Of(*object);
  Vector2 place = Flat(object->Position() - canvas.ToWorld({})) / unitsPerPixel * canvas.scale;
  if (!Rect({}, {Screen::Width(), Screen::Height()}).Contains(place)) return false;
  Swipe(place / Vector2(Screen::Width(), Screen::Height()), place / Vector2(Screen::Width(), Screen::Height()), 0.05f);
  return true;
}

bool Player::LeaveResults(std::string_view exit) {
  const std::string pages = "interface/SafeZone/pages/endOfRun/pages/panel/";
  auto isThere = [] {
    auto open = VexaUI::UIScreen::Opened();
    return !open.empty() && open.back()->TakesAnswers();
  };
  if (!Wait(20, isThere) || !Press("interface/SafeZone/gearButton")) return false;  // skips the medals
  Wait(1);
  for (const char* last : {"slates", "portal", "pearls", "powerBlock"})
    if (Press(pages + last + "/frame/content/exits/" + std::string(exit))) return true;
  return false;
}

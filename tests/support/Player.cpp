#include "support/Player.h"

#include "Folders.h"
#include "engine/device/Screen.h"
#include "engine/device/Window.h"
#include "engine/graphics/Drawing.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "heroine/MainCharacterMove.h"
#include "stage/CurrentGameData.h"

using namespace engine;

Player::Player(const std::string& scene, std::string journey, Pictures pictures) {
  Time::StepByHand();
  CurrentGameData::Clear();
  if (pictures == Pictures::Yes && Window::Open(Window::Mode::Offscreen, "", 270, 585).empty())
    folder = Folders::journeys + ("/" + std::move(journey));
  if (!folder.empty()) {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
  }
  Scenes::Load(scene);
  Wait(20, [] { return MainCharacterMove::Instance() && MainCharacterMove::Instance()->IsOnTheFloor(); });
  Tap();
}

Player::~Player() {
  Release();
  Drawing::isOn = true;
  Frames::Quit();
  Window::Close();
}

Vector3 Player::Place() const {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  return heroine ? heroine->object().Position() : Vector3();
}

void Player::Frame() {
  constexpr int framesBetweenPictures = 30;
  Drawing::isOn = ++frame % framesBetweenPictures == 0;
  Frames::Run(1 / 60.0f);
  if (!Drawing::isOn || folder.empty()) return;
  char name[20];
  std::snprintf(name, sizeof name, "/%05d.png", frame);
  Drawing::Shown().Write(folder + name);
}

void Player::Drag(float direction) {
  constexpr float speed = 0.02f, height = 0.25f;  // shares of the screen
  Vector2 screen(Screen::Width(), Screen::Height());
  if (fingerX != 0 && (fingerX + direction * speed < 0.05f || fingerX + direction * speed > 0.95f)) {
    Release();
  } else if (fingerX == 0) {
    fingerX = direction > 0 ? 0.1f : 0.9f;
    Input::FingerDown(0, screen * Vector2(fingerX, height));
  } else {
    fingerX += direction * speed;
    Input::FingerMove(0, screen * Vector2(fingerX, height));
  }
  Frame();
}

void Player::Release() {
  if (std::exchange(fingerX, 0) != 0) Input::FingerUp(0);
}

bool Player::WalkTo(float x, float seconds) {
  constexpr float near = 0.3f;
  for (float passed = 0; passed < seconds; passed += 1 / 60.0f) {
    if (!MainCharacterMove::Instance()) return false;
    float way = x - Place().x;
    if (std::abs(way) < near && !MainCharacterMove::Instance()->IsFallingOrDyingFalling()) {
      Release();
      return true;
    }
    Drag(engine::Clamp(way * 0.6f, -1, 1));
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

void Player::Tap() {
  Input::FingerDown(0, Vector2(Screen::Width(), Screen::Height()) * 0.5f);
  Frame();
  Frame();
  Input::FingerUp(0);
  Frame();
}

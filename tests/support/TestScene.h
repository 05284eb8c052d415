#pragma once
#include "character/MainCharacterMove.h"
#include "engine/time/Time.h"
#include "frame/CurrentGameData.h"

/// A scene of tests/content/scenes, run by hand without pictures or sound. For what is easier to place in a file than
/// to draw as text; see Level.h for the rest.
class TestScene {
 public:
  explicit TestScene(std::string_view name) {
    engine::Time::StepByHand();
    CurrentGameData::Clear();
    engine::Scenes::Load(name);
    Run(0.2f);  // the game clock begins after a few frames
  }
  ~TestScene() { engine::Frames::Quit(); }

  void Run(float seconds) {
    for (float passed = 0; passed < seconds - 1e-4f; passed += 1 / 60.0f) engine::Frames::Run(1 / 60.0f);
  }

  template <class T>
  T& Get(std::string_view name) const {
    return *engine::Scenes::Find(name)->GetBelow<T>();
  }
  MainCharacterMove& Heroine() const { return *MainCharacterMove::Instance(); }
  /// In the air there, without the portal that she comes out of.
  MainCharacterMove& DropHeroine(engine::Vector2 place) {
    Heroine().MoveToSpawnPosition(engine::Vector3(place, 0), true);
    Heroine().MoveToPosition(engine::Vector3(place, 0));
    return Heroine();
  }
};

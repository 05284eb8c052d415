#pragma once
#include "character/MainCharacterMove.h"
#include "support/SteppedByHand.h"

/// A scene of tests/content/scenes. For what is easier to place in a file than to draw as text; see Level.h for the
/// rest.
class TestScene : public SteppedByHand {
 public:
  explicit TestScene(std::string_view name) {
    engine::Scenes::Load(name);
    PassClockGate();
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

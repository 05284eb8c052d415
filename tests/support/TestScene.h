#pragma once
#include "support/SteppedByHand.h"

/// A scene from tests/content/scenes, for whatever is easier to place in a file than to draw as text. For the rest see
/// Level.h.
class TestScene : public SteppedByHand {
 public:
  explicit TestScene(std::string_view name) {
    engine::Scenes::Load(name);
    PassClockGate();
  }

  template <class T>
  T& Get(std::string_view name) const {
    engine::Object* object = engine::Scenes::Find(name);
    return object ? Part<T>(*object) : throw std::invalid_argument("the scene has no " + std::string(name));
  }
  ::Heroine& Heroine() const { return *::Heroine::Instance(); }
  /// Lets her fall from there.
  ::Heroine& DropHeroine(engine::Vector2 place) {
    Release(Heroine(), engine::Vector3(place, 0));
    Heroine().MoveToPosition(engine::Vector3(place, 0));
    return Heroine();
  }
};

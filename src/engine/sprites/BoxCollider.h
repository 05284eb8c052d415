#pragma once
#include "engine/scene/Scene.h"

namespace engine {

/// An authored box. Nothing collides by itself: the game reads where the box is.
class BoxCollider : public Component {
 public:
  Vector2 offset, size{1, 1};

  void Describe(Fields& fields) override { MEMBERS(fields, offset, size); }
  /// The box at its present place, turned and mirrored, also while the component is inactive.
  Box WorldBox() const;
};

}  // namespace engine

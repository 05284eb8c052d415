#pragma once
#include "engine/scene/Scene.h"

namespace engine {

/// The nine points of a rectangle.
enum class Anchor {
  LowerLeft,
  LowerCenter,
  LowerRight,
  MiddleLeft,
  MiddleCenter,
  MiddleRight,
  UpperLeft,
  UpperCenter,
  UpperRight
};

/// Where the point lies, 0 to 1 from the lower left.
Vector2 Share(Anchor point);

/// Keeps its object at a point of the view of the camera above it.
class CameraAnchor : public Component {
 public:
  Anchor point = Anchor::MiddleCenter;
  Vector2 offset;  // pixels of the game

  void Describe(Fields& fields) override;
  void Place();

 protected:
  void OnCreate() override { Place(); }
  void OnLateStep() override { Place(); }
};

}  // namespace engine

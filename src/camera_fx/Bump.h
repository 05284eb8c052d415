#pragma once
#include "engine/scene/Scene.h"

/// Shakes its object, as a rule the parent of the main camera.
class Bump : public engine::Component {
 public:
  void AddBump(float x, float y) { UNBUILT(); }
  /// The one that shakes the main camera; none where there is no camera.
  static Bump* OfMainCamera();
};

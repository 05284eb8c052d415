#pragma once
#include "engine/graphics/Spline.h"
#include "engine/graphics/Unseen.h"
#include "pickups/AwaitedZone.h"

/// Moves its object along a path, from the start of the scene or, with a trigger zone below it, from the moment
/// she touches that. A line renderer on the object shows the path.
class PathMovement : public Component, public engine::Unseen {
 public:
  void Describe(Fields& fields) override;
  void Mark(engine::Marks& marks) const override;
  Vector3 GetPathPoint(float time) const;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Vector3 GetSplinePoint(float t, bool isConstantSpeed) const;
  void DrawPath();

  float velocity = 1;
  std::string pathName;
  bool isPathLooping = false, isPathStraight = false, isPathLocal = false, isPathConstantSpeed = false;
  float pathScale = 1;
  float timeOffset = 0;
  Curve evaluatePath;  // share of the path over time
  float evaluatePathTimeOffset = 0;

  engine::Spline path;
  Vector3 startWorldPosition;
  AwaitedZone zone;  // none: it moves at once
  float startedMovingTime = 0;
};

#pragma once
#include "kit/Platform.h"

/// Shakes its object, usually the parent of the main camera. Knocks add up and die away within moments.
///
/// The object is displaced only between the late step and the next frame; while others work it is in its place.
///
/// To see it, hold the key 7 in `./play --platform Editor`.
class Bump : public Component {
 public:
  /// The one that shakes the main camera; none where there is no camera.
  static Bump* OfMainCamera();
  /// Call it every frame while the ground shakes: it pushes again once less than `least` is left of the last push.
  static void Rumble(float least);

  void Describe(Fields& fields) override;

  /// A single knock is 0.25 to 2; a rumble adds 5 to 20 times the frame time in every frame.
  void AddBump(float bumpX, float bumpY) { bumpPower += Vector2(bumpX, bumpY); }
  void PauseBump(bool doPause) { pauseBump = doPause; }  // it goes on later
  Vector2 BumpPower() const { return bumpPower; }

 protected:
  void OnStep() override;
  void OnLateStep() override;

 private:
  void TryOut();

  float bumpPowerMultiplierScale = 1;
  bool useGuiTime = false;
  bool pauseBump = false;
  Vector2 bumpPower{};
  Vector3 startPosition{};  // relative to its parent, which may move
  bool isDisplaced = false;
};

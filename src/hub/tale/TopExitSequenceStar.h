#pragma once
#include "engine/sprites/Sprite.h"
#include "kit/Spawnable.h"

/// One of the stars that her steps light. It is as far away as `parallaxFactor` says.
class TopExitSequenceStar : public PoolMessageReceiver {
 public:
  static TopExitSequenceStar* Spawn(Vector2 place, int type);  // 0 to 2

  void Describe(Fields& fields) override { MEMBERS(fields, parallaxFactor); }

  void FadeOut();  // and away
  void Displace(float dx, float dy);

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void Initialize();
  void UpdatePosition();
  float FlickerAlpha() const;

  float parallaxFactor = 0;
  Ref<engine::Sprite> sprite;
  Vector3 startPosition;
  float cameraStartX = 0;
  Vector2 displacement;
  float fadeStartTime = -1, fadeLengthTime = 0;  // -1: no fade runs
  bool fadeIsIn = true;
  float alphaScaleMin = 0, alphaScaleMax = 1, timeOffset = 0, timeScale = 1;
};

#pragma once
#include "engine/maths/Curve.h"
#include "engine/sprites/SpriteAnimator.h"
#include "heroine/HeroineTypes.h"
#include "kit/Spawnable.h"

/// The sign of a power-up that rises above the heroine when she gets or loses it.
class MainCharacterIcon : public PoolMessageReceiver {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, moveUp); }

  static void Show(Vector3 position, float extraShowTime, Powerups powerup);
  static void Lose(Vector3 position, float extraShowTime, Powerups powerup);

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  static void Spawn(Vector3 position, float extraShowTime, const std::string& clip);

  Curve moveUp;  // 0 to 1
  Ref<SpriteAnimator> animator;
  Vector3 startPosition;
  float startTime = 0, extraShowTime = 0;
};

#pragma once
#include "collision/GenericSprite.h"
#include "collision/SurfaceSeat.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"

/// A spike that hangs from a ceiling, shakes when she comes below it, drops, breaks, and grows back. It rides along
/// when its ceiling moves. The five sizes are templates with sheets of their own.
class FallingSpike : public GenericSprite {
 public:
  struct States;

  void Describe(Fields& fields) override;
  void ChallengeRoomActivate();  // appears and drops at once; from then on only when it is asked to

  void BeginAnew();

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  static constexpr float maxFallDistance = 15;

  Box MakeCollisionBounds() const;  // of the fall: short, so that a long spike buries its tip
  void HangFromCeiling();
  float FindLandingHeight() const;
  bool IsMainCharacterBelow();
  bool Fall(float distance);  // false when it has landed
  float FindProximityVolume() const;

  Curve fallVelocity;      // by time, 1 is 0.4 s; 1 is 10 units a second
  float timeToRegrow = 1;  // seconds, at least
  bool startInvisible = false;
  Collision::CollideAgainst collideAgainst = Collision::CollideAgainst::TilesAndSprites;
  bool bakeCollisions = true;  // looks for the floor once, not on its way

  Ref<SpriteAnimator> picture;
  SurfaceSeat ceiling;
  bool isHanging = false;  // it has looked for its ceiling
  Vector3 startPosition;
  float bakedCollisionHeight = 0;
  std::optional<bool> startsOnRightSide;  // of her, when she came below it
  bool hasBeenChallengeRoomActivated = false;
  Hidden<States> states;
};

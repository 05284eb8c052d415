#pragma once
#include "engine/sprites/BoxCollider.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"

/// A pillar that comes out of the water, glows and chimes. The player pulls it down with a finger, until it sinks.
class FotoshareButton : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override { MEMBERS(fields, index, riseHeightAnimationCurve); }

  void Appear(float waitTime);
  bool IsOverCollider(Vector2 point) const;
  /// The finger takes hold of it. False when it can't be pulled.
  bool StartSliding();
  bool IsSinking() const;
  bool IsSunkBySliding() const;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Object& Pillar() const { return pillarSpriteAnimator->object(); }
  void SetDepth(float depth) const { Pillar().SetPosition(pillarSpriteStartPosition - Vector3(0, depth, 0)); }
  void SetVisible(bool visible) const;
  void Chime();

  int index = 0;                   // left, centre, right: each has its own note
  Curve riseHeightAnimationCurve;  // depth over the second in which it comes, 0 to 1

  Ref<engine::BoxCollider> boxCollider;
  Ref<SpriteAnimator> pillarSpriteAnimator, waterSpriteAnimator;
  Vector3 pillarSpriteStartPosition;
  std::optional<float> appearsAt;  // game time
  float startChimingTime = -1;
  int iLastChime = -1;
  Hidden<States> states;
};

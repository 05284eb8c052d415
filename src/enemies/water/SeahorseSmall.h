#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"

/// The slow turn of a sea horse: it takes a while to notice that it is facing the wrong way.
class SeahorseTurn {
 public:
  explicit SeahorseTurn(std::string size) : size(std::move(size)) {}
  void Begin(SpriteAnimator& animator);
  void Update(SpriteAnimator& animator, bool toTheRight, float noticeSpread = 0);
  static bool IsRight(const SpriteAnimator& animator, bool toTheRight) {
    return animator.ShownOn().flipX != toTheRight;
  }

 private:
  std::string size;  // the end of its clips' names
  float noticedTime = -1;
  bool isTurning = false;
};

/// One of the swarm round a large sea horse. It hides, flees and dies with the large one, and harms nobody.
class SeahorseSmall : public Component {
 public:
  struct States;

  void Float();
  void Hide();
  void Die();
  void OnParentJustTeleported();
  bool isRunningAway = false;

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  Object& Parent() const { return *object().Parent(); }
  bool ShouldLookRight() const;

  Ref<SpriteAnimator> animator;
  Vector3 followPosition;    // lags behind the large one
  float followDistance = 0;  // of its orbit, which opens from a point
  int baseSortingOrder = 0;
  Hidden<States> states;
};

#pragma once
#include "enemies/BaseEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"

/// A harmless clay bust that bursts when she bounces on it.
class Clayhead : public BaseEnemy {
 public:
  struct States;
  enum class ReappearOptions { Never, OnMainCharacterRespawn, OnTimer };
  ReappearOptions reappearOption = ReappearOptions::OnMainCharacterRespawn;

  void Describe(Fields& fields) override;
  void OnMainCharacterBouncedOff() override;

  void Appear(bool isSecret);
  void Disappear();
  bool IsIdle() const;
  void SetOnMainCharacterBouncedOffMethod(Callback<void(Clayhead&)> method);

 protected:
  void OnCreate() override;
  void OnLateStep() override;
  void OnMainCharacterSpawn() override;

 private:
  void ShowDust() const;

  float reappearOnTimerTime = 5;  // seconds after it burst

  Ref<SpriteAnimator> animator;
  Callback<void(Clayhead&)> onMainCharacterBouncedOffMethod;
  Hidden<States> states;
};

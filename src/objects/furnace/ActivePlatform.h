#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "objects/Buoyancy.h"

/// A plate with three or four lamps. It lights up under her, tells its owner, and vanishes when she leaves it, until
/// her next life. The owner may light the others one lamp further.
class ActivePlatform : public GenericSprite {
 public:
  struct States;
  enum class Layouts { Three, Four };

  void Describe(Fields& fields) override;

  /// Called when she has lit it: as it begins to, or with its last lamp once that burns. There is one owner.
  void SetOnActiveMethod(Callback<void(ActivePlatform&)> method);
  void Activate(bool pressedByMainCharacter);
  void BeginAnew();
  bool IsDisappeared() const;
  bool IsDisappearing() const;

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  int LastLevel() const { return layout == Layouts::Four ? 3 : 2; }
  void Play(const char* clip, bool withLevel = true) const;

  Layouts layout = Layouts::Three;
  int activeLevel = 0;

  Vector3 startPosition;
  Buoyancy buoyancy{0.5f};
  Ref<SpriteAnimator> spriteAnimator;
  Callback<void(ActivePlatform&)> onActiveMethod;
  Hidden<States> states;
};

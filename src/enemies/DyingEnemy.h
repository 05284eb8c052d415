#pragma once
#include "audio/AudioManager.h"
#include "collision/SpriteStates.h"
#include "effects/FxSprite.h"

/// Base of the state in which an enemy dies of a bounce: after its clip it vanishes in a puff, and leaves its prize.
///   struct Dying : DyingEnemy<BaseState, Gone> { void begin() override { DyingEnemy::begin(); ... } };
template <class BaseState, class Gone>
struct DyingEnemy : Passable<BaseState> {
  void begin() override {
    Passable<BaseState>::begin();
    hasShownSmoke = false;
  }
  void update(float) override {
    constexpr float smokeTime = 0.6f, hideTime = 0.75f, disablePickupForTime = 0.4f;
    auto& enemy = this->Thing();
    if (this->Passed() >= smokeTime && !std::exchange(hasShownSmoke, true)) {
      ShowSmoke();
      if (!enemy.HasSpawnedPrize()) DropPrize(disablePickupForTime);
      if (enemy.IsInsideVisibleArea()) AudioManager::PlayEnemyDieAudioClip();
    }
    if (this->Passed() >= hideTime) this->template SwitchTo<Gone>();
  }

 protected:
  virtual void ShowSmoke() { FxSprite::ShowSmoke(this->Thing().object().Position()); }
  virtual void DropPrize(float disablePickupForTime) {
    this->Thing().SpawnPrize(this->Thing().object().Position(), disablePickupForTime);
  }

 private:
  bool hasShownSmoke = false;
};

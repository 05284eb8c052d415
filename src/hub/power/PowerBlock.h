#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "engine/sprites/TiledSprite.h"
#include "kit/StateMachine.h"
#include "objects/FallingWall.h"

/// A block that takes in the pearls of the last endless floors. When it is full, it opens the treasure room. One stands
/// in the hall, another on the page after a run, which shows how it fills.
class PowerBlock : public Component {
 public:
  struct States;

  static PowerBlock* Instance();  // the one that was made last

  void Describe(Fields& fields) override;

  // On the page
  void InitializeForEndOfRun(int newPearlsCollected, int newAccumulatedPearls, int newTotalPearlsNeeded,
                             const Callback<void()>& sequenceEnd);
  void StartEndOfRunSequence();
  /// The page counts its number up in so many seconds.
  Callback<void(float)> StartCountingScore;

  // In the hall
  void StartHubUnlockSequence();
  Vector3 FallingWallPosition() const;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  int GetLightingProgressFrame(float pearls) const;
  void ShowWall(bool isOpen) const;  // only in the hall

  // Authored
  Ref<SpriteAnimator> blockAnimator, lightAnimator;
  Ref<FallingWall> fallingWall;       // of the treasure room
  Ref<engine::TiledSprite> fakeWall;  // behind it on the page

  bool isHub = false, activatePowerBlock = false;
  int accumulatedPearls = 0, pearlsCollected = 0, totalPearlsNeeded = 0;
  Callback<void()> sequenceEndCallback;
  Hidden<States> states;
};

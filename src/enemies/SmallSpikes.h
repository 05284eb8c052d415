#pragma once
#include "collision/SurfaceSeat.h"
#include "enemies/BaseEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "pickups/AwaitedZone.h"

/// A short row of spikes that rises out of a surface and sinks back into it. It settles on the floor, wall or ceiling
/// at its feet, however it is turned, and rides along when that moves. The boxes drawn into its clips rise with it.
class BaseSmallSpikes : public BaseEnemy {
 public:
  enum class Phases { Hidden, Warning, Appearing, Showing, Disappearing };

  Phases Phase() const { return phase; }

 protected:
  void OnCreate() override;
  void OnLateStep() override;

  virtual Phases FindPhase() const = 0;  // that it should be in now
  virtual float DisappearSoundDelay() const { return 0; }
  virtual void Enter(Phases next);
  float Passed() const;  // in this phase
  float ClipLength(Phases of) const;
  bool IsClipOver() const { return !picture->IsPlaying(); }

 private:
  void Settle();

  Ref<SpriteAnimator> picture;
  Phases phase = Phases::Hidden;
  float phaseStart = 0;
  bool isSinkingHeard = false;
  SurfaceSeat seat;
  bool isSettled = false;
};

/// Spikes that come and go by the game clock, so rows with equal times keep step.
class SmallSpikes : public BaseSmallSpikes {
 public:
  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

 protected:
  Phases FindPhase() const override;
  float DisappearSoundDelay() const override { return 0.1f; }

 private:
  float hiddenTime = 0.5f, warningTime = 0.5f, showingTime = 0.5f;  // seconds
  float timeOffset = 0;
};

/// Spikes that wait until she enters their zone: then they go for good, or begin to come and go.
class SmallSpikesTrigger : public BaseSmallSpikes {
 public:
  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  void ChallengeRoomActivate();  // up once, after a warning

 protected:
  void OnCreate() override;
  void OnLateStep() override;
  Phases FindPhase() const override;
  void Enter(Phases next) override;

 private:
  float afterTriggerHiddenTime = 0.5f, afterTriggerWarningTime = 0.5f, afterTriggerShowingTime = 0.5f;  // seconds
  bool loopAfterTrigger = false;
  bool startShowing = true;

  AwaitedZone zone;
  bool hasTriggered = false, hasBeenChallengeRoomActivated = false;  // for the rest of the stage
};

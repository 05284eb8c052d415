#pragma once
#include "hub/portals/LevelPortal.h"
#include "ui/pages/TakenScreen.h"

/// The states of a portal. The save decides which comes first. LevelPortalStates.cpp shows what happens when she walks
/// into it, LevelPortalCompleting.cpp how she comes back, and what her return opens.
struct LevelPortal::States : StatesOf<States, LevelPortal> {
  States(LevelPortal& portal, bool isStageComplete);

  void Initialize(bool isStageComplete);  // by the save
  void Update();
  void StartMainCharacterTeleportingFromLevelSequence(bool isLevelComplete);
  bool IsMainCharacterTeleportingFromLevel() const { return teleportingStartTime.has_value(); }

  // In the floor, or away
  struct Locked;
  struct Hidden;
  struct WaitingToAppear;  // until she comes near
  // It rises
  struct EmergingFromFloor;
  struct Appearing;
  struct Unlocking;
  // It stands
  struct Incomplete;
  struct Complete;
  struct Charging;  // she is on its button; then she goes in
  struct Discharging;
  struct Completing;  // light leaves for the next portal
  struct DisappearingPortal;
  struct DisappearedPortal;
  // Pearls lift it out of the floor
  struct Measured;
  struct UnlockingProgressBetween;
  struct UnlockedProgressBetween;
  struct UnlockedProgressBetweenUnlockAnimation;
  struct LockedOnFloatingIsland;
  struct DisappearingOnFloatingIsland;

  /// Whether it looks like a portal whose stage is done. If `Completing` is still due, it waits for the next time that
  /// she comes out: until then the portal looks as before.
  bool isStageComplete = false;

 private:
  void UpdateMainCharacterTeleportingFromLevel();
  void EndInStage();

  // While she comes out
  std::optional<float> teleportingStartTime;
  bool isLevelComplete = false, isLongAnimation = false, hasWaited = false;
  VexaUI::TakenScreen screen;
};

struct LevelPortal::States::Locked : BaseState {
  void begin() override;
  void end(StateType) override;
};

struct LevelPortal::States::Hidden : BaseState {
  void begin() override { ShowRenderers(false); }
  void end(StateType) override { ShowRenderers(true); }

 private:
  void ShowRenderers(bool show) const;
};

struct LevelPortal::States::WaitingToAppear : Locked {
  void begin() override;
  void Initialize(bool newAppearingComplete) { appearingComplete = newAppearingComplete; }
  void update(float) override;
  void end(StateType switchingTo) override;

 private:
  bool appearingComplete = false;
};

/// Stone heaves, stops twice, and stands; then lamps, then stars.
struct LevelPortal::States::EmergingFromFloor : BaseState {
  static void SpawnCeilingDust(int maxDustCount, int sortingOrderOffset);

  void begin() override;
  void update(float) override;
  void end(StateType) override;

 protected:
  virtual bool IsLevelComplete() const = 0;
  virtual std::string_view StateAnimation() const = 0;
  virtual void OnCompletedAnimation() const = 0;

 private:
  void Rumble();
  void FollowFrame() const;

  bool hasStartedFrameAnimation = false, hasStartedLightsAnimation = false, hasShownParticles = false,
       hasPlayedSound = false;
  float nextSpawnDustTime = -1;
};

struct LevelPortal::States::Appearing : EmergingFromFloor {
  void begin() override;
  void Initialize(bool newAppearingComplete);
  void end(StateType switchingTo) override;

 private:
  bool IsLevelComplete() const override { return appearingComplete; }
  std::string_view StateAnimation() const override;
  void OnCompletedAnimation() const override;

  bool appearingComplete = false;
  VexaUI::TakenScreen screen;
};

struct LevelPortal::States::Unlocking : EmergingFromFloor {
  void begin() override;

 private:
  bool IsLevelComplete() const override { return false; }
  std::string_view StateAnimation() const override { return "Base Layer.unlocking"; }
  void OnCompletedAnimation() const override;
};

struct LevelPortal::States::Incomplete : BaseState {
  void begin() override;
  void restart() override;
  void Initialize(bool showEnergyCable, bool playTeleportingOutAnimation);
  void end(StateType) override;
};

struct LevelPortal::States::Complete : BaseState {
  void begin() override;
  void restart() override;
  void Initialize(bool newShowSaveIcon, bool playTeleportingOutAnimation);
  void update(float) override;

 private:
  bool showSaveIcon = false;
};

struct LevelPortal::States::Charging : BaseState {
  void begin() override;
  void update(float) override;
  void end(StateType) override;
  bool HasSheGoneIn() const { return enteringTime.has_value(); }

 private:
  void Enter();

  std::optional<float> enteringTime;
  bool hasFadedOutAudio = false, hasLoadedLevel = false;
  VexaUI::TakenScreen screen;
};

struct LevelPortal::States::Discharging : BaseState {
  void begin() override;
  void update(float) override;
  void end(StateType) override;

 private:
  bool hasBegun = false;
  Color startColor;
};

struct LevelPortal::States::Completing : BaseState {
  void begin() override;
  void Initialize(bool newShowSaveIcon) { showSaveIcon = newShowSaveIcon; }
  void update(float) override;
  void end(StateType) override;

 private:
  std::string_view StateAnimation() const;
  void LightConnector();
  void LightPathToNext();
  void OpenNext();
  void ReturnToHer();
  void Finish();
  void FinishStory() const;

  bool showSaveIcon = false, hasSpawned = false, mayBeFastForwarded = false, hasTurnedOnConnector = false,
       hasLeftConnector = false, isReturning = false;
  std::optional<float> opensTime, arrivalTime;
};

struct LevelPortal::States::DisappearingPortal : BaseState {
  void begin() override;
  void Initialize(bool newFromComplete);
  void update(float) override;
  void end(StateType) override;

 private:
  bool fromComplete = false;
};

struct LevelPortal::States::DisappearedPortal : BaseState {
  void begin() override;
  void Initialize(bool newFromComplete) { fromComplete = newFromComplete; }
  void end(StateType) override;

 private:
  bool fromComplete = false;
};

/// It stands as high as the pearls have lifted it. Its posts slide out of two stone feet.
struct LevelPortal::States::Measured : BaseState {
  void begin() override;
  void end(StateType) override;
};

struct LevelPortal::States::UnlockingProgressBetween : Measured {
  void begin() override;
  void restart() override;
  void Initialize(int newStart, int newEnd, int newTotal);
  void AddToTarget(int value);
  void update(float deltaTime) override;
  void end(StateType switchingTo) override;

 private:
  float Share(float value) const;
  void Arrive();

  int unlockValueStart = 0, unlockValueEnd = 0, unlockValueTotal = 1, unlockValueTarget = 0;
  float unlockValueCurrent = 0;
  bool hasFlashed = false;
};

struct LevelPortal::States::UnlockedProgressBetween : Measured {
  void begin() override;
  void Initialize(float unlockFactor) { Thing().SetFrameManualUnlockFactor(unlockFactor); }
  void end(StateType switchingTo) override;
};

struct LevelPortal::States::UnlockedProgressBetweenUnlockAnimation : BaseState {
  void begin() override;
  void update(float) override;
  void end(StateType) override;

 private:
  float guiStartTime = 0;
  bool hasPlayedUnlockSound = false;
};

struct LevelPortal::States::LockedOnFloatingIsland : Measured {
  void begin() override;
  void restart() override { begin(); }
};

struct LevelPortal::States::DisappearingOnFloatingIsland : BaseState {
  void begin() override;
  void update(float) override;
  void end(StateType) override;

 private:
  void SetAlpha(float alpha) const;

  float guiStartTime = 0;
};

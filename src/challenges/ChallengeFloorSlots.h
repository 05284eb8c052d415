#pragma once
#include "collision/PlacementNotices.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/ChallengeTypes.h"
#include "levelgen/SectionStats.h"
#include "objects/BaseFloorButton.h"

class ChallengeFloorExit;

/// The machine in the entrance of a challenge floor. She steps on its button, its three blocks roll, and the pictures
/// on which they stop are the rule that generation chose.
///
/// Its object has the children "slot0" to "slot2", "slotOverlayA0" to "2", "slotDoor0" to "2",
/// "pullTriggerFloorButton", and somewhere below it "solidBlockEmptySprite", which holds her until all have stopped.
class ChallengeFloorSlots : public Component, public INotifiedOnPlaceChunk {
 public:
  using Icons = ChallengeFloorSlotsIcons;
  static constexpr int slotCount = 3;

  /// The place where a slot stops. Without an icon its lid shuts.
  struct Stop {
    Icons icon = Icons::None, overlay = Icons::None;
    float time = 0;  // seconds
  };
  void Pull(const std::array<Stop, slotCount>& stops);

  // For the entrance, which stages the reveal. One owner each
  void SetOnStartPullingMethod(Callback<void()> method);
  void SetOnFinishPullingSlotMethod(Callback<void(int slot, bool isDoorClosed)> method);
  void SetOnFinishPullingMethod(Callback<void()> method);

  const ::ChallengeFloorExit* ChallengeFloorExit() const { return challengeFloorExit; }  // of the same floor
  bool MainCharacterTeleportToEndFacingRight() const { return challengeFloorExitFacingRight; }
  const ChallengeFloorChallenges::ChallengeCombo& ChallengeCombo() const { return challengeCombo; }
  const ChallengeFloorChallenges::ChallengeTweaks& ChallengeTweaks() const { return challengeTweaks; }

  void OnPlaceChunk(const ChunkPlacement& chunk) override { difficultyRank = chunk.difficultyRank; }
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

  float FindRollingVolume() const;  // -1 while none rolls

 protected:
  void OnCreate() override;
  void OnStep() override;
  void OnQuit() override;

 private:
  struct Slot {
    Ref<SpriteAnimator> picture, overlay, door;
    Stop stop;
    float selectTime = 0, closedTime = 0;  // game time; 0: not waited for
    bool hasStopped = false;
  };

  bool HaveAllStopped() const;
  void OnButtonPressed();
  void StopSlot(int index);
  void BumpCamera() const;
  void Finish();

  Ref<::ChallengeFloorExit> challengeFloorExit;
  bool challengeFloorExitFacingRight = true;
  // The floor's difficulty, and its rule
  LevelGeneration::DifficultyRanks difficultyRank{};
  LevelGeneration::SectionStats sectionStats;
  ChallengeFloorChallenges::ChallengeTweaks challengeTweaks;
  ChallengeFloorChallenges::ChallengeCombo challengeCombo;

  std::array<Slot, slotCount> slots;
  Ref<BaseFloorButton> pullTriggerFloorButton;
  bool isRolling = false;
  Callback<void()> onStartPullingMethod, onFinishPullingMethod;
  Callback<void(int, bool)> onFinishPullingSlotMethod;
};

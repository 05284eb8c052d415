#pragma once
#include "challenges/ChallengeTypes.h"
#include "collision/PlacementNotices.h"
#include "levelgen/SectionStats.h"

class BaseFloorButton;
class ChallengeFloorExit;
class Sprite;

/// The machine in the entrance of a challenge floor. She steps on its button, its three blocks roll, and the pictures
/// on which they stop are the rule that generation chose.
///
/// Its object has the children "slot0" to "slot2", "slotOverlayA0" to "2", "slotDoor0" to "2",
/// "pullTriggerFloorButton", and somewhere below it "solidBlockEmptySprite", which holds her until all have stopped.
class ChallengeFloorSlots : public Component, public INotifiedOnPlaceChunk {
 public:
  using Icons = ChallengeFloorSlotsIcons;
  static constexpr int slotCount = 3;

  /// Where a slot stops. Without an icon its lid shuts.
  struct Stop {
    Icons icon = Icons::None, overlay = Icons::None;
    float time = 0;  // seconds
  };
  void Pull(const std::array<Stop, slotCount>& stops);

  // For the entrance, which stages the reveal. One owner each
  void SetOnStartPullingMethod(Callback<void()> method);
  void SetOnFinishPullingSlotMethod(Callback<void(int slot, bool isDoorClosed)> method);
  void SetOnFinishPullingMethod(Callback<void()> method);

  ::ChallengeFloorExit* ChallengeFloorExit() const { return challengeFloorExit; }  // of the same floor
  bool MainCharacterTeleportToEndFacingRight() const { return challengeFloorExitFacingRight; }
  const ChallengeFloorChallenges::ChallengeCombo& ChallengeCombo() const { return challengeCombo; }

  void OnPlaceChunk(const ChunkPlacement& chunk) override { difficultyRank = chunk.difficultyRank; }
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 private:
  Ref<::ChallengeFloorExit> challengeFloorExit;
  bool challengeFloorExitFacingRight = true;
  LevelGeneration::DifficultyRanks difficultyRank{};
  LevelGeneration::SectionStats sectionStats;
  ChallengeFloorChallenges::ChallengeTweaks challengeTweaks;
  ChallengeFloorChallenges::ChallengeCombo challengeCombo;
};

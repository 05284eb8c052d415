#pragma once
#include "kit/ChallengeTypes.h"
#include "levelgen/ChunkData.h"
#include "levelgen/Progression.h"

class SeededRandom;

namespace LevelGeneration {

struct LevelLayoutSection;

/// The patterns that a wall is dressed in.
struct LevelLayoutSlotSectionFillPattern {
  Ref<Object> main, topCap, bottomCap, tileReplacement;
  FillPatternSets set{};
  void Describe(Fields& fields);
};

/// A section that may come up in a slot.
struct LevelLayoutSlotSection {
  std::string section;
  ProgressionRanks progressionRanked{};  // the rank from which it may come up
  int chunkCountMin = 0, chunkCountMax = 0;
  int challengeChunkCountMin = 0, challengeChunkCountMax = 0;  // in a challenge slot, when both are above 0
  int challengeStartChunkIndexOffset = 0, challengeEndChunkIndexOffset = 0;
  ChallengeFloorChallenges::ChallengeTweaks challengeTweaks;
  std::vector<ChallengeFloorChallenges::ChallengeCombo> challengeCombos;
  std::vector<LevelLayoutSlotSectionFillPattern> backgroundWallFillPatterns, middlegroundWallFillPatterns;
  bool logHistogram = false;
  void Describe(Fields& fields);
};

/// All sections of one kind.
struct LevelLayoutSlot {
  std::string name;
  bool showNewFloorNumber = false, isTimed = false, isChallenge = false;
  float selectJustOnePriority = 0;  // of all slots above 0, a layout may keep just one
  std::vector<LevelLayoutSlotSection> levelLayoutSlotSections;
  void Describe(Fields& fields);
};

/// Sections that may not follow each other.
struct LevelLayoutInvalidSequence {
  std::string name;
  std::vector<std::string> sectionNames;
  void Describe(Fields& fields) { MEMBERS(fields, name, sectionNames); }
};

/// The kinds of sections in a biome: intro, obstacle, bonus, challenge, outro, in this order.
struct LevelLayout {
  static constexpr size_t slotCount = 5;

  std::string name;
  std::vector<LevelLayoutSlot> levelLayoutSlots;
  std::vector<LevelLayoutInvalidSequence> invalidSequences;
  void Describe(Fields& fields);

  /// Returns the layout without the sections that the player has not unlocked yet.
  LevelLayout WithoutLockedSections(ProgressionRanks reached) const;
  /// Keeps only one of the slots that have a `selectJustOnePriority`, drawn by it, and all other slots.
  LevelLayout SelectLevelLayoutSlotsAccordingToSlotJustOnePriority(SeededRandom& random) const;
  /// Logs each kind of which no section is left, since it can't come up.
  bool KeepsEverySlot(const std::string& when) const;
};

/// The section that is built next.
struct LevelLayoutSection {
  std::string section;
  DifficultyRanks chunksDifficultyRank{};
  int chunkCountMin = 0, chunkCountMax = 0;
  bool showNewFloorNumber = false, isTimed = false, isChallenge = false;
  LevelLayoutSlotSection authored;
};

}  // namespace LevelGeneration

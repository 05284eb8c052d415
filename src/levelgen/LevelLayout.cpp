#include "levelgen/LevelLayout.h"

#include "kit/Logging.h"

namespace LevelGeneration {

void LevelLayoutSlotSectionFillPattern::Describe(Fields& fields) {
  MEMBERS(fields, main, topCap, bottomCap, tileReplacement, set);
}

void LevelLayoutSlotSection::Describe(Fields& fields) {
  MEMBERS(fields, section, progressionRanked, chunkCountMin, chunkCountMax, challengeChunkCountMin,
          challengeChunkCountMax, challengeStartChunkIndexOffset, challengeEndChunkIndexOffset, challengeTweaks,
          challengeCombos, backgroundWallFillPatterns, middlegroundWallFillPatterns, logHistogram);
}

void LevelLayoutSlot::Describe(Fields& fields) {
  MEMBERS(fields, name, showNewFloorNumber, isTimed, isChallenge, levelLayoutSlotSections);
}

void LevelLayout::Describe(Fields& fields) { MEMBERS(fields, name, levelLayoutSlots, invalidSequences); }

std::optional<LevelLayout> LevelLayout::WithoutLockedSections(ProgressionRanks reached) const {
  LevelLayout unlocked = *this;
  bool isWhole = true;
  for (LevelLayoutSlot& slot : unlocked.levelLayoutSlots) {
    std::erase_if(slot.levelLayoutSlotSections,
                  [&](auto& section) { return !IsProgressionUnlocked(reached, section.progressionRanked); });
    if (!slot.levelLayoutSlotSections.empty()) continue;
    isWhole = false;
    Logging::LogError("level layout: " + name +
                      " ended up with empty level layout slot after removing locked sections: " + slot.name);
  }
  if (isWhole) return unlocked;
  Logging::LogError("level layout: " + name +
                    " after removing locked sections from level layout we ended up with less slots than the layout had "
                    "to begin with.  all level layout slots should end up with at least one unlocked section inside");
  return {};
}

}  // namespace LevelGeneration

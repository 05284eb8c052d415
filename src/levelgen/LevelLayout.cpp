#include "levelgen/LevelLayout.h"

#include "kit/Logging.h"
#include "levelgen/Progression.h"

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

LevelLayout LevelLayout::WithoutLockedSections(ProgressionRanks reached) const {
  LevelLayout unlocked = *this;
  for (LevelLayoutSlot& slot : unlocked.levelLayoutSlots)
    std::erase_if(slot.levelLayoutSlotSections,
                  [&](auto& section) { return !IsProgressionUnlocked(reached, section.progressionRanked); });
  return unlocked;
}

bool LevelLayout::KeepsEverySlot(const std::string& when) const {
  bool ok = true;
  for (const LevelLayoutSlot& slot : levelLayoutSlots) {
    if (!slot.levelLayoutSlotSections.empty()) continue;
    ok = false;
    Logging::LogError("level layout: " + name + " has no section left for level layout slot: " + slot.name + " " +
                      when);
  }
  return ok;
}

}  // namespace LevelGeneration

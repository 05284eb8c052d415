#include "levelgen/LevelLayout.h"

#include "kit/Logging.h"
#include "kit/WeightedChoice.h"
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
  MEMBERS(fields, name, showNewFloorNumber, isTimed, isChallenge, selectJustOnePriority, levelLayoutSlotSections);
}

void LevelLayout::Describe(Fields& fields) { MEMBERS(fields, name, levelLayoutSlots, invalidSequences); }

LevelLayout LevelLayout::WithoutLockedSections(ProgressionRanks reached) const {
  LevelLayout unlocked = *this;
  for (LevelLayoutSlot& slot : unlocked.levelLayoutSlots)
    std::erase_if(slot.levelLayoutSlotSections,
                  [&](auto& section) { return !IsProgressionUnlocked(reached, section.progressionRanked); });
  return unlocked;
}

LevelLayout LevelLayout::SelectLevelLayoutSlotsAccordingToSlotJustOnePriority(SeededRandom& random) const {
  std::vector<float> priorities;
  for (const LevelLayoutSlot& slot : levelLayoutSlots) priorities.push_back(std::max(slot.selectJustOnePriority, 0.0f));
  int drawn = MiscMethods::SelectRandomizedIndex(priorities, random, false);
  LevelLayout selected = *this;
  selected.levelLayoutSlots.clear();
  for (int i = 0; i < static_cast<int>(levelLayoutSlots.size()); ++i)
    if (const LevelLayoutSlot& slot = levelLayoutSlots[static_cast<size_t>(i)];
        i == drawn || slot.selectJustOnePriority <= 0)
      selected.levelLayoutSlots.push_back(slot);
  return selected;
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

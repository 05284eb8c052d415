#include "services/SaveData.h"

#include "engine/files/Document.h"
#include "kit/Logging.h"

namespace SaveGame {

using engine::Document;

bool StageCollectedSlateIdData::HasCollectedSlateId(RedcoinCollectedSlateIds id) const {
  return id != RedcoinCollectedSlateIds::None &&
         std::find(collectedSlateIds.begin(), collectedSlateIds.end(), id) != collectedSlateIds.end();
}

std::optional<BiomeData> LevelGenerationData::GetBiomeData(StageNames biome) const {
  if (auto found = biomesData.find(biome); found != biomesData.end()) return found->second;
  Logging::LogError("Could not find the biome data for the biome " + engine::NameOf(biome) + ", retuning null.");
  return {};
}

float LevelGenerationData::GetBiomePlayTime(StageNames biome) const {
  if (auto found = biomesData.find(biome); found != biomesData.end()) return found->second.TotalPlayTime;
  Logging::LogError("Could not find the play time for the biome " + engine::NameOf(biome) + ", retuning 0.");
  return 0;
}

void LevelGenerationData::UpdateBiomeData(int pearls, int floors, float time, float playTime, StageNames biome) {
  auto [found, isNew] = biomesData.try_emplace(biome, BiomeData{pearls, floors, time, playTime});
  if (isNew) return;
  BiomeData& best = found->second;
  best.BestPearls = std::max(pearls, best.BestPearls);
  best.BestFloors = std::max(floors, best.BestFloors);
  best.BestTime = std::min(time, best.BestTime);
  best.TotalPlayTime += playTime;
}

void SaveData::Clear() {
  SaveData kept;
  kept.alternateEnding = alternateEnding;
  kept.extraPearlsAccumulated = extraPearlsAccumulated;
  *this = std::move(kept);
}

void StageData::Store(Document& document) { MEMBERS(document, stageName, state, bestPearls, bestTime, bestDeaths); }

void StageCollectedSlateIdData::Store(Document& document) {
  MEMBERS(document, stageName);
  MEMBERS(document, collectedSlateIds);
  MEMBERS(document, depositedSlateIds);
}

void LevelPortalData::Store(Document& document) { MEMBERS(document, levelPortalName, state); }

void ChallengeFloorData::Store(Document& document) {
  MEMBERS(document, stageName);
  MEMBERS(document, unlockedChallengeTier);
  MEMBERS(document, completedChallengeInChallengeTierCount);
}

void BiomeData::Store(Document& document) { MEMBERS(document, BestPearls, BestFloors, BestTime, TotalPlayTime); }

void LevelGenerationData::Store(Document& document) {
  MEMBERS(document, difficultyRank);
  MEMBERS(document, progressionRank);
  MEMBERS(document, activeBiomeStageName);
  MEMBERS(document, unlockingBiomeAccumulatedPearlScore);
  MEMBERS(document, biomesData);
}

void SaveData::Store(Document& document) {
  MEMBERS(document, stageDatas);
  MEMBERS(document, stageCollectedSlateIdDatas);
  MEMBERS(document, levelPortalDatas);
  MEMBERS(document, lastLevelPortalTriggeredName);
  MEMBERS(document, lastStoryStageEnteredName);
  MEMBERS(document, lastStoryStageEnteredConsecutiveCount);
  MEMBERS(document, everPressedStageExitButton);
  MEMBERS(document, clickedSlateButtonAtCollectedSlateCount);
  MEMBERS(document, challengeFloorDatas);
  MEMBERS(document, levelGenerationData);
  MEMBERS(document, hasSeenShrinePowering);
  MEMBERS(document, alternateEnding);
  MEMBERS(document, extraPearlsAccumulated);
}

}  // namespace SaveGame

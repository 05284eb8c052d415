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

void StageData::Store(Document& document) {
  document("stageName", stageName)("state", state)("bestPearls", bestPearls)("bestTime", bestTime)("bestDeaths",
                                                                                                   bestDeaths);
}

void StageCollectedSlateIdData::Store(Document& document) {
  document("stageName", stageName);
  document("collectedSlateIds", collectedSlateIds);
  document("depositedSlateIds", depositedSlateIds);
}

void LevelPortalData::Store(Document& document) { document("levelPortalName", levelPortalName)("state", state); }

void ChallengeFloorData::Store(Document& document) {
  document("stageName", stageName);
  document("unlockedChallengeTier", unlockedChallengeTier);
  document("completedChallengeInChallengeTierCount", completedChallengeInChallengeTierCount);
}

void BiomeData::Store(Document& document) {
  document("BestPearls", BestPearls)("BestFloors", BestFloors)("BestTime", BestTime)("TotalPlayTime", TotalPlayTime);
}

void LevelGenerationData::Store(Document& document) {
  document("difficultyRank", difficultyRank);
  document("progressionRank", progressionRank);
  document("activeBiomeStageName", activeBiomeStageName);
  document("unlockingBiomeAccumulatedPearlScore", unlockingBiomeAccumulatedPearlScore);
  document("biomesData", biomesData);
}

void SaveData::Store(Document& document) {
  document("stageDatas", stageDatas);
  document("stageCollectedSlateIdDatas", stageCollectedSlateIdDatas);
  document("levelPortalDatas", levelPortalDatas);
  document("lastLevelPortalTriggeredName", lastLevelPortalTriggeredName);
  document("lastStoryStageEnteredName", lastStoryStageEnteredName);
  document("lastStoryStageEnteredConsecutiveCount", lastStoryStageEnteredConsecutiveCount);
  document("everPressedStageExitButton", everPressedStageExitButton);
  document("clickedSlateButtonAtCollectedSlateCount", clickedSlateButtonAtCollectedSlateCount);
  document("challengeFloorDatas", challengeFloorDatas);
  document("levelGenerationData", levelGenerationData);
  document("hasSeenShrinePowering", hasSeenShrinePowering);
  document("alternateEnding", alternateEnding);
  document("extraPearlsAccumulated", extraPearlsAccumulated);
}

}  // namespace SaveGame

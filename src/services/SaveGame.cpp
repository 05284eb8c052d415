#include "services/SaveGame.h"

#include "engine/scene/Enum.h"
#include "kit/Logging.h"
#include "levelgen/Progression.h"
#include "services/AchievementsManager.h"
#include "services/SaveGameManager.h"

namespace SaveGame {

namespace {

using GameServices::SaveGameManager::CurrentSave;
using LevelGeneration::ProgressionRanks;
using Slate = RedcoinCollectedSlateIds;

SaveData& Data() { return CurrentSave().Data; }

bool IsStage(StageNames stage) {
  if (stage == StageNames::None) Logging::LogError("invalid stage name");
  return stage != StageNames::None;
}

template <class Record>
Record* Find(std::vector<Record>& records, StageNames stage) {
  if (!IsStage(stage)) return nullptr;
  auto found = std::find_if(records.begin(), records.end(), [&](auto& record) { return record.stageName == stage; });
  return found == records.end() ? nullptr : &*found;
}

template <class Record>
std::optional<Record> Get(std::vector<Record>& records, StageNames stage) {
  if (Record* found = Find(records, stage)) return *found;
  if (stage != StageNames::None) Logging::LogError("save data for " + engine::NameOf(stage) + " not found");
  return {};
}

LevelPortalData* FindPortal(std::string_view name) {
  auto& all = Data().levelPortalDatas;
  auto found = std::find_if(all.begin(), all.end(), [&](auto& portal) { return portal.levelPortalName == name; });
  return found == all.end() ? nullptr : &*found;
}

bool Contains(const std::vector<Slate>& ids, Slate id) { return std::find(ids.begin(), ids.end(), id) != ids.end(); }

void Append(std::vector<Slate>& to, const std::vector<Slate>& ids) { to.insert(to.end(), ids.begin(), ids.end()); }

}  // namespace

int Sum(int stored, int more) {
  return static_cast<int>(std::clamp<int64_t>(int64_t{stored} + more, INT32_MIN, INT32_MAX));
}

void Save() { GameServices::SaveGameManager::Save(); }
void Clear() { Data().Clear(); }
void Reset() { Clear(), Save(); }
void Delete() { GameServices::SaveGameManager::DeleteSaveGame(); }

std::optional<StageData> GetStageData(StageNames stage) { return Get(Data().stageDatas, stage); }
bool HasStageData(StageNames stage) { return Find(Data().stageDatas, stage); }

bool IsStageStateCompleted(StageNames stage) {
  StageData* data = Find(Data().stageDatas, stage);
  return data && data->state == StageData::States::Completed;
}

void UpdateStageData(StageNames stage, StageData::States state, int pearls, float time, int deaths) {
  if (StageData* best = Find(Data().stageDatas, stage)) {
    best->state = state;
    best->bestPearls = std::max(pearls, best->bestPearls);
    best->bestTime = std::min(time, best->bestTime);
    best->bestDeaths = std::min(deaths, best->bestDeaths);
  } else if (stage != StageNames::None) {
    Data().stageDatas.push_back({stage, state, pearls, time, deaths});
  }
}

std::optional<StageCollectedSlateIdData> GetStageCollectedSlateIdData(StageNames stage) {
  return Get(Data().stageCollectedSlateIdDatas, stage);
}
bool HasStageCollectedSlateIdData(StageNames stage) { return Find(Data().stageCollectedSlateIdDatas, stage); }

void UpdateStageCollectedSlateIdData(StageNames stage, std::span<const Slate> ids) {
  StageCollectedSlateIdData* data = Find(Data().stageCollectedSlateIdDatas, stage);
  if (stage == StageNames::None) return;
  std::vector<Slate> given(ids.begin(), ids.end());
  if (!data) {
    if (std::set(given.begin(), given.end()).size() < given.size()) Logging::LogError("found repeated slate id");
    return Data().stageCollectedSlateIdDatas.push_back({stage, std::move(given), {}});
  }
  std::vector<Slate> all = std::exchange(data->collectedSlateIds, {});
  Append(all, given);
  for (Slate id : all) {
    std::string name = "slate id: " + engine::NameOf(id);
    if (id == Slate::None)
      Logging::LogError(name + " should never attempt to merge a none redcoin value");
    else if (Contains(data->collectedSlateIds, id))
      Logging::LogError(name + " was already present in array of collected slates");
    else
      data->collectedSlateIds.push_back(id);
  }
}

std::vector<Slate> GetCollectedSlateIds() {
  std::vector<Slate> all;
  for (auto& stage : Data().stageCollectedSlateIdDatas) Append(all, stage.collectedSlateIds);
  return all;
}

std::vector<Slate> GetDepositedSlateIds() {
  std::vector<Slate> all;
  for (auto& stage : Data().stageCollectedSlateIdDatas) Append(all, stage.depositedSlateIds);
  return all;
}

std::vector<Slate> GetUndepositedSlateIds() {
  std::vector<Slate> all;
  for (auto& stage : Data().stageCollectedSlateIdDatas)
    for (Slate id : stage.collectedSlateIds)
      if (!Contains(stage.depositedSlateIds, id)) all.push_back(id);
  return all;
}

bool HasCollectedSlateId(Slate id) { return Contains(GetCollectedSlateIds(), id); }

bool DepositAllUndepositedSlates() {
  bool any = false;
  for (auto& stage : Data().stageCollectedSlateIdDatas)
    for (Slate id : stage.collectedSlateIds)
      if (!Contains(stage.depositedSlateIds, id)) stage.depositedSlateIds.push_back(id), any = true;
  return any;
}

int GetLevelPortalDataCount() { return static_cast<int>(Data().levelPortalDatas.size()); }

std::optional<LevelPortalData> GetLevelPortalData(int index) {
  if (index >= 0 && index < GetLevelPortalDataCount()) return Data().levelPortalDatas[static_cast<size_t>(index)];
  Logging::LogError("invalid moon wall index");
  return {};
}

std::optional<LevelPortalData> GetLevelPortalData(std::string_view name) {
  LevelPortalData* portal = FindPortal(name);
  return portal ? std::optional(*portal) : std::nullopt;
}

bool GetLevelPortalDataStateAlreadyShownCompletingSequence(std::string_view name) {
  LevelPortalData* portal = FindPortal(name);
  return portal && portal->state == LevelPortalData::States::AlreadyShownCompletingSequence;
}

void UpdateLevelPortalData(std::string_view name, LevelPortalData::States state) {
  if (LevelPortalData* portal = FindPortal(name))
    portal->state = state;
  else
    Data().levelPortalDatas.push_back({std::string(name), state});
}

const std::string& LastLevelPortalTriggeredName() { return Data().lastLevelPortalTriggeredName; }
void UpdateLastLevelPortalTriggeredName(std::string_view name) { Data().lastLevelPortalTriggeredName = name; }
StageNames LastStoryStageEnteredName() { return Data().lastStoryStageEnteredName; }
void UpdateLastStoryStageEnteredName(StageNames stage) { Data().lastStoryStageEnteredName = stage; }
int LastStoryStageEnteredConsecutiveCount() { return Data().lastStoryStageEnteredConsecutiveCount; }
void UpdateLastStoryStageEnteredConsecutiveCount(int count) { Data().lastStoryStageEnteredConsecutiveCount = count; }
bool EverPressedStageExitButton() { return Data().everPressedStageExitButton; }
void UpdateEverPressedStageExitButton(bool pressed) { Data().everPressedStageExitButton = pressed; }
int ClickedSlateButtonAtCollectedSlateCount() { return Data().clickedSlateButtonAtCollectedSlateCount; }
void UpdateClickedSlateButtonAtCollectedSlateCount(int count) {
  Data().clickedSlateButtonAtCollectedSlateCount = count;
}

ChallengeFloorData GetChallengeFloorData(StageNames biome) {
  using enum ChallengeFloorChallenges::Tiers;
  auto& all = Data().challengeFloorDatas;
  if (ChallengeFloorData* found = Find(all, biome)) return *found;
  ChallengeFloorData made{biome, Tier0, 0};
  if (biome != StageNames::None) all.push_back(made);
  return made;
}

bool HasChallengeFloorData(StageNames biome) { return Find(Data().challengeFloorDatas, biome); }

void UpdateChallengeFloorData(StageNames biome, ChallengeFloorData::ChallengeTiers tier, int completedCount) {
  if (ChallengeFloorData* found = Find(Data().challengeFloorDatas, biome)) {
    found->unlockedChallengeTier = tier;
    found->completedChallengeInChallengeTierCount = completedCount;
  } else if (biome != StageNames::None) {
    Data().challengeFloorDatas.push_back({biome, tier, completedCount});
  }
}

LevelGenerationData& GetLevelGenerationData() { return Data().levelGenerationData; }

void UpdateLevelGenerationDataPlayerDifficultyRankOverride(LevelGeneration::DifficultyRanks difficulty) {
  GetLevelGenerationData().difficultyRankOverride = difficulty;
}

void ClearLevelGenerationDataPlayerDifficultyRankOverride() { GetLevelGenerationData().difficultyRankOverride = {}; }

void UpdateLevelGenerationDataPlayerRanks(LevelGeneration::DifficultyRanks difficulty, ProgressionRanks progression) {
  LevelGenerationData& data = GetLevelGenerationData();
  data.difficultyRank = difficulty;
  data.difficultyRankOverride = {};
  data.progressionRank = progression;
}

void UpdateLevelGenerationDataActiveBiome(StageNames biome) {
  LevelGenerationData& data = GetLevelGenerationData();
  UpdateLevelGenerationDataPlayerRanks(data.DifficultyRank(), data.progressionRank);
  data.activeBiomeStageName = biome;
}

void UpdateLevelGenerationDataUnlockingBiomeAccumulatedPearlScore(int score) {
  LevelGenerationData& data = GetLevelGenerationData();
  UpdateLevelGenerationDataPlayerRanks(data.DifficultyRank(), data.progressionRank);
  data.unlockingBiomeAccumulatedPearlScore = score;
}

void UpdateLevelGenerationDataToJustUnlockedBiome(StageNames biome) {
  ProgressionRanks rank = LevelGeneration::FindBiomeUnlockRank(biome);
  if (static_cast<int>(rank) < 0) return;  // not a biome: its rank must not get into the save
  UpdateLevelGenerationDataPlayerRanks(LevelGeneration::DifficultyRanks::Rank0, rank);
  UpdateLevelGenerationDataActiveBiome(biome);
  UpdateLevelGenerationDataUnlockingBiomeAccumulatedPearlScore(0);
}

bool HasSeenShrinePowering() { return Data().hasSeenShrinePowering; }
void UpdateHasSeenShrinePowering(bool seen) { Data().hasSeenShrinePowering = seen; }
LockedContent AlternateEnding() { return Data().alternateEnding; }
void UpdateAlternateEnding(LockedContent state) { Data().alternateEnding = state; }
int ExtraPearlsAccumulated() { return Data().extraPearlsAccumulated; }

void AddExtraPearlsAccumulated(int pearls) {
  Data().extraPearlsAccumulated = Sum(ExtraPearlsAccumulated(), pearls);
  Achievements::AchievementsManager::SetTreasureRoomPearls(ExtraPearlsAccumulated(), false);
}

bool UnlockingTreasureRoom() {
  return LevelGeneration::IsSameBiome(StageNames::S1_6, GetLevelGenerationData().progressionRank);
}
bool UnlockedTreasureRoom() { return GetLevelGenerationData().progressionRank == ProgressionRanks::End; }
bool HasSeenTreasureRoomUnlockSequence() {
  return GetLevelPortalDataStateAlreadyShownCompletingSequence("levelPortalDungeon_s1_6");
}
bool ActivatePowerBlock() {
  return UnlockingTreasureRoom() && GetLevelGenerationData().unlockingBiomeAccumulatedPearlScore == 0;
}

}  // namespace SaveGame

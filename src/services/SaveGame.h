#pragma once
#include <span>

#include "services/SaveData.h"

/// The player's progress in the current save. Changes are kept once somebody calls `Save`. The records returned are
/// copies: they stay as they are while the save changes. None means that there is no such record.
namespace SaveGame {

/// Adds to a count without overflow: files can be edited, and then hold any number.
int Sum(int stored, int more);

void Save();
void Clear();
void Reset();   // clears, then saves
void Delete();  // clears, also in the cloud

// Results in the stages of the story
std::optional<StageData> GetStageData(StageNames stage);
bool HasStageData(StageNames stage);
bool IsStageStateCompleted(StageNames stage);
/// Keeps the better of each value, but takes the new state as it is.
void UpdateStageData(StageNames stage, StageData::States state, int pearls, float time, int deaths);

// Pieces of story slates: collected in a stage, then deposited in the hub's shrine
std::optional<StageCollectedSlateIdData> GetStageCollectedSlateIdData(StageNames stage);
bool HasStageCollectedSlateIdData(StageNames stage);
void UpdateStageCollectedSlateIdData(StageNames stage, std::span<const RedcoinCollectedSlateIds> ids);  // adds them
std::vector<RedcoinCollectedSlateIds> GetCollectedSlateIds();  // stage by stage, like the next two
std::vector<RedcoinCollectedSlateIds> GetDepositedSlateIds();
std::vector<RedcoinCollectedSlateIds> GetUndepositedSlateIds();
inline bool AnyCollectedSlateIds() { return !GetCollectedSlateIds().empty(); }
inline int FindCollectedSlateIdCount() { return static_cast<int>(GetCollectedSlateIds().size()); }
bool HasCollectedSlateId(RedcoinCollectedSlateIds id);
bool DepositAllUndepositedSlates();  // false when there were none

// Portals of the hub, by the names of their objects. A record unlocks one.
int GetLevelPortalDataCount();
std::optional<LevelPortalData> GetLevelPortalData(int index);
std::optional<LevelPortalData> GetLevelPortalData(std::string_view name);
inline bool HasLevelPortalData(std::string_view name) { return GetLevelPortalData(name).has_value(); }
inline bool GetLevelPortalDataStateLocked(std::string_view name) { return !HasLevelPortalData(name); }
bool GetLevelPortalDataStateAlreadyShownCompletingSequence(std::string_view name);
void UpdateLevelPortalData(std::string_view name, LevelPortalData::States state);

// Where she was last
const std::string& LastLevelPortalTriggeredName();
void UpdateLastLevelPortalTriggeredName(std::string_view name);
StageNames LastStoryStageEnteredName();
void UpdateLastStoryStageEnteredName(StageNames stage);
int LastStoryStageEnteredConsecutiveCount();
void UpdateLastStoryStageEnteredConsecutiveCount(int count);
bool EverPressedStageExitButton();
void UpdateEverPressedStageExitButton(bool pressed);
int ClickedSlateButtonAtCollectedSlateCount();  // -1: never
void UpdateClickedSlateButtonAtCollectedSlateCount(int count);

// Challenge floors, by biome. Asking for a missing record creates it.
ChallengeFloorData GetChallengeFloorData(StageNames biome);
bool HasChallengeFloorData(StageNames biome);
void UpdateChallengeFloorData(StageNames biome, ChallengeFloorData::ChallengeTiers tier, int completedCount);

// Endless floors. The last four end an override of the difficulty; the last two make it the player's own.
LevelGenerationData& GetLevelGenerationData();
void UpdateLevelGenerationDataPlayerDifficultyRankOverride(LevelGeneration::DifficultyRanks difficulty);
void ClearLevelGenerationDataPlayerDifficultyRankOverride();
void UpdateLevelGenerationDataPlayerRanks(LevelGeneration::DifficultyRanks difficulty,
                                          LevelGeneration::ProgressionRanks progression);
void UpdateLevelGenerationDataToJustUnlockedBiome(StageNames biome);
void UpdateLevelGenerationDataActiveBiome(StageNames biome);
void UpdateLevelGenerationDataUnlockingBiomeAccumulatedPearlScore(int score);

// The hub's shrine and treasure room, and the endings
bool HasSeenShrinePowering();
void UpdateHasSeenShrinePowering(bool seen);
LockedContent AlternateEnding();
void UpdateAlternateEnding(LockedContent state);
int ExtraPearlsAccumulated();
void AddExtraPearlsAccumulated(int pearls);
bool UnlockingTreasureRoom();
bool UnlockedTreasureRoom();
bool HasSeenTreasureRoomUnlockSequence();
bool ActivatePowerBlock();

}  // namespace SaveGame

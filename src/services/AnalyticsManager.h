#pragma once
#include "engine/maths/Vector.h"
#include "kit/ChallengeTypes.h"
#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

namespace Achievements {
struct Achievement;
}

/// Tells the game's makers how it is played. It is silent until it has started, and for players who have yet to agree.
/// Durations are seconds.
namespace AnalyticsManager {

using StageNames = CleanLevelLoader::StageNames;

void Start(std::string_view userId);

// The story
void TempleStarted(StageNames stage);
void TempleEnded(StageNames stage, float duration, int pearls, int deaths, int slates);
void TempleExited(StageNames stage, float duration, int pearls, int deaths, int slates);
void TempleChallengePlayed(StageNames stage, ChallengeFloorChallenges::Tiers tier);  // only logged
void PlayerDiedTemple(StageNames stage, std::string_view deathReason, float duration, Vector2 place);

// The endless floors
void DungeonStart(StageNames biome);
void DungeonEnded(StageNames biome, float duration, int pearls, int floor);
void DungeonExited(StageNames biome, float duration, int pearls, int floor);
void DungeonUnlocked(StageNames biome, float secondsToUnlock);
void TreasureRoomUnlocked(float secondsToUnlock);
void PlayerDiedDungeon(StageNames stage, std::string_view deathReason, float duration, Vector2 place, int floor,
                       std::string_view chunkId);
void DungeonChallengePlayed(StageNames biome, bool completed, float duration, bool timeObjective,
                            ChallengeFloorChallenges::PlayerPearlBehaviours collectionObjective,
                            ChallengeFloorChallenges::Modifiers modifier, ChallengeFloorChallenges::Tiers tier);

void AchievementUnlocked(const Achievements::Achievement& achievement);
void PictureShared(StageNames stage, bool shared);
void ScoreShared(int score);

}  // namespace AnalyticsManager

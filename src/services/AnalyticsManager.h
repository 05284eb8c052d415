#pragma once
#include "challenges/ChallengeTypes.h"
#include "engine/maths/Vector.h"
#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

/// Tells the game's makers how it is played. Silent until it has started, and for players who must first agree.
/// Durations are seconds.
namespace AnalyticsManager {

using StageNames = CleanLevelLoader::StageNames;

inline void Start(std::string_view userId) { UNBUILT(); }

// The story
inline void TempleStarted(StageNames stage) { UNBUILT(); }
inline void TempleEnded(StageNames stage, float duration, int pearls, int deaths, int slates) { UNBUILT(); }
inline void PlayerDiedTemple(StageNames stage, std::string_view deathReason, float duration, Vector2 place) {
  UNBUILT();
}

// The endless floors
inline void DungeonStart(StageNames biome) { UNBUILT(); }
inline void DungeonEnded(StageNames biome, float duration, int pearls, int floor) { UNBUILT(); }
inline void DungeonUnlocked(StageNames biome, float secondsToUnlock) { UNBUILT(); }
inline void TreasureRoomUnlocked(float secondsToUnlock) { UNBUILT(); }
inline void PlayerDiedDungeon(StageNames stage, std::string_view deathReason, float duration, Vector2 place, int floor,
                              std::string_view chunkId) {
  UNBUILT();
}
inline void DungeonChallengePlayed(StageNames biome, bool completed, float duration, bool timeObjective,
                                   ChallengeFloorChallenges::PlayerPearlBehaviours collectionObjective,
                                   ChallengeFloorChallenges::Modifiers modifier, ChallengeFloorChallenges::Tiers tier) {
  UNBUILT();
}

inline void PictureShared(StageNames stage, bool shared) { UNBUILT(); }

}  // namespace AnalyticsManager

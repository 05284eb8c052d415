#pragma once
#include "collision/TileColliderInfo.h"
#include "kit/Platform.h"
#include "objects/LiquidTypes.h"
#include "stage/CleanLevelLoader.h"

/// Hears of all that an achievement may count, and decides which ones do. Each call says what has just happened.
namespace Achievements::AchievementsManager {

using StageNames = CleanLevelLoader::StageNames;

// Runs, in the story and on the endless floors
inline void TempleStarted() { UNBUILT(); }
inline void StoryLevelCompleted(StageNames stage) { UNBUILT(); }
inline void StoryGoldMedalsAchievements() { UNBUILT(); }  // the results have shown their medals
inline void DungeonStart() { UNBUILT(); }
inline void FloorReached(int floor) { UNBUILT(); }
inline void DungeonUnlocked(StageNames biome) { UNBUILT(); }
inline void DungeonGoldMedalsAchievements() { UNBUILT(); }
inline void PlayerDiedEndless(TileCollision::TileFxNames killedBy, LiquidTypes killedByLiquid) { UNBUILT(); }

// Ways, in units
inline void CharacterLanded(float distanceFallen) { UNBUILT(); }
inline void FlewOnDragonfly(float distanceFlown) { UNBUILT(); }

// Finds
inline void PearlsCollected(int pearls) { UNBUILT(); }
inline void JesterPickedUp() { UNBUILT(); }
inline void FoundFlyingCat() { UNBUILT(); }
inline void SlatePickedUp() { UNBUILT(); }
inline void ShrineCompleted() { UNBUILT(); }
inline void SetTreasureRoomPearls(int pearls, bool synchronize) { UNBUILT(); }

// Creatures and things
inline void BouncedOffFish() { UNBUILT(); }
inline void BouncedOffBug() { UNBUILT(); }
inline void BouncedOffLizardTongue() { UNBUILT(); }
inline void BounceOffClayHead() { UNBUILT(); }
inline void BounceOffMedusaHead() { UNBUILT(); }
inline void CaterpillarCocoonOpened() { UNBUILT(); }
inline void LogBroken() { UNBUILT(); }
inline void PotSmashed() { UNBUILT(); }

}  // namespace Achievements::AchievementsManager

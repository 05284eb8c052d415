#pragma once
#include "collision/LiquidTypes.h"
#include "collision/TileColliderInfo.h"
#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

/// Decides what counts for which achievement. Each call says what has just happened.
namespace Achievements::AchievementsManager {

using StageNames = CleanLevelLoader::StageNames;

// Runs, in the story and on the endless floors
void TempleStarted();
void StoryLevelCompleted(StageNames stage);
void StoryGoldMedalsAchievements();  // once the result is in the save
void DungeonStart();
void FloorReached(int floor);
void DungeonUnlocked(StageNames biome);
void DungeonGoldMedalsAchievements();
void ShowGoldMedalsAchievements();  // once the results have counted the medals
void PlayerDiedEndless(TileCollision::TileFxNames killedBy, LiquidTypes killedByLiquid);

// Distances, in units
void CharacterLanded(float distanceFallen);
void FlewOnDragonfly(float distanceFlown);

// Finds
void PearlsCollected(int pearls);
void JesterPickedUp();
void FoundFlyingCat();
void SlatePickedUp();
void ShrineCompleted();
void SetTreasureRoomPearls(int pearls, bool synchronize);

// Creatures and things
void BouncedOffFish();
void BouncedOffBug();
void BouncedOffLizardTongue();
void BounceOffClayHead();
void BounceOffMedusaHead();
void CaterpillarCocoonOpened();
void LogBroken();
void PotSmashed();

}  // namespace Achievements::AchievementsManager

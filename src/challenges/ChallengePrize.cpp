#include "challenges/ChallengePrize.h"

#include "challenges/ChallengeFloorExit.h"
#include "challenges/ChallengeFloorExitLights.h"
#include "challenges/ChallengeFloorTiers.h"
#include "challenges/ChallengeRules.h"
#include "effects/Confetti.h"
#include "objects/FallingWall.h"
#include "pickups/BasePickup.h"
#include "pickups/PickupRelease.h"
#include "pickups/RedcoinPrize.h"
#include "services/SaveGame.h"
#include "ui/pages/UISaveNotification.h"

namespace ChallengePrize {

using namespace ChallengeFloorChallenges;

static void GiveChest(const ChallengeFloorExit& exit, Pooling::Prefab kind, Vector2 place) {
  constexpr PickupRelease::Options options{.disablePickupForTime = 0.1f,
                                           .lifeTime = 20,
                                           .collideAgainst = PickupRelease::CollideAgainstOptions::Tiles,
                                           .notifyWhenMoved = PickupRelease::NotifyWhenMovedOptions::MainCharacterOnly};
  FallingWall& wall = exit.FallingWall();
  PickupRelease::ShowSpawnAppearCloud(PickupRelease::AppearClouds::Normal, Vector3(place, 0));
  Spawnable* chest = PickupRelease::Spawn(kind, Vector3(place, 0), options);
  if (!chest) return wall.Contract();
  chest->Get<BasePickup>()->SetOnPickedUpMethod({&wall, [&wall](BasePickup&, Side) { wall.Contract(); }});
  chest->SetOnDespawnedOrDestroyedMethod({&wall, [&wall](Spawnable&) { wall.Contract(); }});
}

static void GiveChest(const ChallengeFloorExit& exit) {
  using enum Pooling::Prefab;
  constexpr Pooling::Prefab kinds[] = {
      TreasureChestBigPhysicsChallengeFloorPrize0, TreasureChestBigPhysicsChallengeFloorPrize1,
      TreasureChestBigPhysicsChallengeFloorPrize2, TreasureChestBigPhysicsChallengeFloorPrize3,
      TreasureChestBigPhysicsChallengeFloorPrize4};
  GiveChest(exit, kinds[Random::Range(0, static_cast<int>(std::size(kinds)))], exit.ChestSpawnPointSucceedPosition());
}

static void GiveSlate(const ChallengeFloorExit& exit, RedcoinCollectedSlateIds slate) {
  FallingWall& wall = exit.FallingWall();
  RedcoinPrize::Spawn(
      {.slate = slate, .place = Vector3(exit.ChestSpawnPointSucceedPosition(), 0), .autojumpScale = {0, 0.6f}}, {},
      {&wall, &FallingWall::Contract});
}

static void ShowResult(const ChallengeFloorExit& exit, bool isWon) {
  if (auto* lights = exit.object().GetBelow<ChallengeFloorExitLights>()) lights->ChallengeEnded(isWon);
}

void Pay(const ChallengeFloorExit& exit) {
  constexpr float whileTheChestFalls = 5, shown = 1;
  auto [biome, tier, count] = SaveGame::GetChallengeFloorData(SaveGame::GetLevelGenerationData().activeBiomeStageName);
  if (auto* confetti = exit.object().GetBelow<Confetti>()) MiscMethods::ShowConfetti(*confetti);
  ShowResult(exit, true);
  if (tier == Tiers::Tier4) return GiveChest(exit);  // there is no more to reach

  if (count + 1 < GetChallengeCountForTier(tier)) {
    GiveChest(exit);
    ChallengeFloorTiers::SetCompletedChallenge(false, count, tier);
    ChallengeFloorTiers::ShowLightOn(count, false, tier);
    ChallengeFloorTiers::TurnOnLight(count + 1, true, tier);
    SaveGame::UpdateChallengeFloorData(biome, tier, count + 1);
    VexaUI::UISaveNotification::Show(whileTheChestFalls, shown);
  } else {
    Tiers next = NextTier(tier);
    GiveSlate(exit, UnlockedTierToRedcoinCollectedSlateId(next, biome));
    ChallengeFloorTiers::SetCompletedChallenge(true, 0, next);
    if (next != Tiers::Tier4) ChallengeFloorTiers::TurnOnLight(0, true, next);
    SaveGame::UpdateChallengeFloorData(biome, next, 0);
  }
  SaveGame::Save();
}

void GiveConsolation(const ChallengeFloorExit& exit) {
  GiveChest(exit, Pooling::Prefab::TreasureChestBigPhysicsChallengeFloorPrize5, exit.ChestSpawnPointFailPosition());
  ShowResult(exit, false);
}

}  // namespace ChallengePrize

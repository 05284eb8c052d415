#include "hub/portals/LevelPortal.h"
#include "hub/portals/PortalRoom.h"

#include "engine/scene/Templates.h"
#include "levelgen/Progression.h"
#include "services/SaveGame.h"
#include "support/Logged.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

using engine::Vector2, engine::Vector3;

TEST(Secrets, APortalRisesWhenSheComesNearAndTakesHerIn) {
  SaveGame::Clear();
  TestScene scene("secrets");
  auto& portal = scene.Get<LevelPortal>("secretPortal");
  Heroine& heroine = scene.DropHeroine({3.6f, 2.6f});
  scene.Run(4);
  EXPECT_FALSE(portal.IsStateIncomplete());
  heroine.MoveToPosition({8, 7, 0});  // falls into its zone
  ASSERT_TRUE(scene.RunUntil(6, [&] { return portal.IsStateIncomplete(); }));
  EXPECT_FALSE(heroine.IsFloorLocked());
  heroine.MoveToPosition({7.2f, 4, 0});
  EXPECT_TRUE(
      scene.RunUntil(8, [] { return CleanLevelLoader::NextStageToLoad() == CleanLevelLoader::StageNames::S1_3B; }));
}

TEST(Secrets, ATeleporterMovesHerOnceInEachLife) {
  TestScene scene("secrets");
  constexpr float zone = 1.2f, target = 2.4f;
  Heroine& heroine = scene.DropHeroine({3.6f, 2.6f});
  auto fallIn = [&] {
    heroine.MoveToPosition({zone, 5, 0});
    scene.Run(1);
    return heroine.object().Position().x;
  };
  EXPECT_NEAR(fallIn(), target, 0.1f);
  EXPECT_NEAR(fallIn(), zone, 0.1f);
  scene.ReviveHeroine({3.6f, 2.6f, 0});
  scene.RunUntil(8, [&] { return !heroine.IsDyingOrAppearing(); });
  EXPECT_NEAR(fallIn(), target, 0.1f);
}

TEST(Secrets, ThePortalRoomLeadsToTheOtherOpenBiomes) {
  using enum CleanLevelLoader::StageNames;
  SaveGame::Clear();
  SaveGame::GetLevelGenerationData().progressionRank = LevelGeneration::ProgressionRanks::Biome1Water00;
  TestScene scene("secrets");
  const engine::Object& room = *engine::Instantiate(engine::Templates::Find("_prefabs/_hub/portalRoom"), {7, 1.8f, 0});
  scene.Run(0.1f);
  EXPECT_EQ(room.Child("first")->Get<LevelPortal>()->stageName, S1_3) << "she is among the spikes";
  EXPECT_FALSE(room.Child("second")->IsActive()) << "no other is open";

  SaveGame::GetLevelGenerationData().progressionRank = LevelGeneration::ProgressionRanks::End;
  Logged log;
  EXPECT_EQ(PortalRoom::FindPossibleTeleportingBiomeCount(), 0);
  EXPECT_TRUE(log.Lines().empty());
}

#include "objects/furnace/SquashBlock.h"

#include <gtest/gtest.h>

#include "objects/furnace/SmashBlock32.h"
#include "objects/furnace/SquashBlockGroup.h"
#include "objects/furnace/SquashBlockSpawner.h"
#include "stage/MainLoop.h"
#include "support/Level.h"
#include "support/TestScene.h"

using engine::Vector3;

TEST(SquashBlock, CarriesHerOnTopAndCrushesHerAgainstAWall) {
  TestScene scene("jellies");
  auto& block = scene.Get<SquashBlock>("ferry");
  Heroine& heroine = scene.Heroine();
  scene.Run(4);  // she comes out of her portal
  ASSERT_TRUE(scene.RunUntil(9, [&] { return block.object().Position().x < 6.8f; })) << "it begins again";
  heroine.MoveToPosition(block.object().Position() + Vector3(0, 1.5f, 0));
  ASSERT_TRUE(scene.RunUntil(1, [&] { return block.IsMainCharacterStanding(); }));
  float start = heroine.object().Position().x;
  scene.Run(1);
  EXPECT_GT(heroine.object().Position().x, start + 0.4f);

  auto& press = scene.Get<SquashBlock>("press");
  heroine.MoveToPosition({press.object().Position().x, 2.8f, 0});
  EXPECT_TRUE(scene.RunUntil(4, [&] { return heroine.IsDying(); }));
}

TEST(SquashBlock, WaitsUntilSheEntersItsZoneInEachLife) {
  TestScene scene("jellies");
  auto& block = scene.Get<SquashBlock>("waiting");
  Heroine& heroine = scene.Heroine();
  scene.Run(4);  // she comes out of her portal
  Vector3 start = block.object().Position();
  heroine.MoveToPosition({5, 4.4f, 0});  // she falls into its zone
  scene.Run(1);
  EXPECT_GT(glm::distance(block.object().Position(), start), 0.5f);
  scene.ReviveHeroine({9, 2.8f, 0});
  scene.Run(1);
  EXPECT_EQ(block.object().Position(), start);
}

TEST(SquashBlockGroup, MovesAllItsBlocksAsOne) {
  TestScene scene("jellies");
  auto blocks = scene.Get<SquashBlockGroup>("group").object().AllBelow<SquashBlock>();
  ASSERT_EQ(blocks.size(), 2u);
  ASSERT_TRUE(scene.RunUntil(4, [&] { return blocks[0]->isIgnored; }));
  ASSERT_TRUE(scene.RunUntil(4, [&] { return !blocks[0]->isIgnored; }));
  Vector3 start = blocks[0]->object().Position();
  scene.Run(1);
  EXPECT_GT(glm::distance(blocks[0]->object().Position(), start), 0.5f);
  EXPECT_NEAR(blocks[1]->object().Position().x - blocks[0]->object().Position().x, 1.6f, 0.01f);
  EXPECT_FALSE(blocks[1]->isIgnored);
}

TEST(SquashBlockSpawner, KeepsItsTrackFull) {
  TestScene scene("jellies");
  auto& spawner = scene.Get<SquashBlockSpawner>("stream");
  MainLoop::Instance()->behaviour = MainLoop::Behaviours::GeneratedLevel;
  TileMapList maps{&scene.Get<engine::TileMap>("tilemap")};
  spawner.OnPlaceChunk({});
  ASSERT_TRUE(spawner.OnPlaceSectionChunks({NotifiedOnPlaceChunkOrder::Order0, maps}));
  for (int i = 0; i < 4; ++i) {  // 10 tiles, a block on each fifth one
    scene.Run(1.3f);
    auto blocks = engine::Scenes::All<SquashBlockPooled>(Inactive::Skip);
    EXPECT_EQ(blocks.size(), 2u);
    for (auto* block : blocks) EXPECT_NEAR(block->object().Position().x, 8.4f, 2.2f);
  }
}

TEST(SmashBlock32, KeepsStrikingOnceSheHasBeenThere) {
  Level level({"....................", "....................", "...1.....2......3...", "####################"});
  auto& ram = level.Add<SmashBlock32>("_prefabs/smashBlock", level.At('1') + Vector3(0, 0.65f, 0));
  float rest = ram.object().Position().x;
  level.Run(1);
  EXPECT_EQ(ram.object().Position().x, rest);
  Heroine& heroine = level.AddHeroine('2');
  level.Run(0.2f);
  heroine.MoveToPosition(level.At('3') + Vector3(0, 0.5f, 0));
  for (int strike = 0; strike < 2; ++strike) {
    EXPECT_TRUE(level.RunUntil(3.5f, [&] { return ram.object().Position().x > rest + 2.9f; })) << strike;
    EXPECT_TRUE(level.RunUntil(3.5f, [&] { return ram.object().Position().x < rest + 0.1f; })) << strike;
  }
  ram.BeginAnew();
  level.Run(3);
  EXPECT_EQ(ram.object().Position().x, rest);
}

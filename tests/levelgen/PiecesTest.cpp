#include <gtest/gtest.h>

#include "EndlessRun.h"
#include "engine/scene/Templates.h"
#include "support/Walker.h"

namespace {

/// Falls into the piece and looks for the way out.
void Pass(EndlessRun& run, const LevelGeneration::ChunkInstanceInfo& chunk) {
  const engine::TileMap& map = *run.Generator().DestTilemaps()[0];
  float end = chunk.EndSocketWorldPosition(map).y;
  MainCharacterMove& heroine = run.DropHeroine(chunk.StartSocketWorldPosition(map));
  ASSERT_TRUE(run.RunUntil(5, [&] { return heroine.IsOnTheFloor(); }));
  Walker walker([&] { return heroine.object().Position().y < end; });
  EXPECT_TRUE(walker.Explore(600)) << walker.Map();
  EXPECT_GT(walker.Play(4).passed, 0) << walker.Map();
}

}  // namespace

// In every variant, plain and mirrored.
TEST(Pieces, CanBePassed) {
  constexpr int rankCount = 3;
  for (const Object* piece : engine::Templates::In("_prefabs/_chunks/1-2")) {
    if (LevelGeneration::ChunkPrefabInfo(*const_cast<Object*>(piece), {}, 0).IsUsedBetweenGeneratedFloors()) continue;
    for (int rank = 0; rank < rankCount; ++rank) {
      EndlessRun run(1, {"-piece=" + piece->name, "-difficulty=" + std::to_string(rank)});
      std::set<bool> seen;
      for (const auto& chunk : run.Generator().Chunks()) {
        if (chunk->Name() != piece->name || !seen.insert(chunk->isFlipped).second) continue;
        SCOPED_TRACE(piece->name + ", rank " + std::to_string(rank) + (chunk->isFlipped ? ", mirrored" : ""));
        Pass(run, *chunk);
      }
      EXPECT_EQ(seen.size(), 2u) << piece->name << " stands only one way round";
    }
  }
}

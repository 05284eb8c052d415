#include <gtest/gtest.h>

#include "EndlessRun.h"
#include "engine/scene/Templates.h"
#include "support/Walker.h"

using namespace LevelGeneration;

namespace {

/// Falls into the piece and looks for the way out.
void Pass(EndlessRun& run, const ChunkInstanceInfo& chunk) {
  const engine::TileMap& map = *run.Generator().DestTilemaps()[0];
  float end = chunk.EndSocketWorldPosition(map).y;
  Heroine& heroine = run.DropHeroine(chunk.StartSocketWorldPosition(map));
  ASSERT_TRUE(run.RunUntil(5, [&] { return heroine.IsOnTheFloor(); }));
  Walker walker([&] { return heroine.object().Position().y < end; });
  bool knowsAWay = false, hasPassed = false;
  for (int minute = 0; minute < 10 && !knowsAWay; ++minute) knowsAWay = walker.Explore(60);
  for (int life = 0; life < 30 && !hasPassed; ++life) hasPassed = walker.Play(1).passed > 0;
  EXPECT_TRUE(hasPassed) << walker.Map();
}

}  // namespace

// In every variant, plain and mirrored.
TEST(Pieces, CanBePassed) {
  using enum DifficultyRanks;
  for (Object* root : engine::Templates::In("_prefabs/_chunks/1-2")) {
    ChunkPrefabInfo piece(*root, {}, 0);
    if (piece.IsUsedBetweenGeneratedFloors()) continue;
    std::set<const ChunkPrefabInfo::Map*> variants;
    for (DifficultyRanks rank : {Rank0, Rank1, Rank2}) {
      auto map = std::find_if(piece.maps.begin(), piece.maps.end(),
                              [&](const auto& each) { return each.IsFor(rank, FillPatternSets::Nothing); });
      if (!variants.insert(&*map).second) continue;
      int number = static_cast<int>(rank) / 2;
      EndlessRun run(1, {"-piece=" + piece.name, "-difficulty=" + std::to_string(number)});
      std::set<bool> seen;
      for (const auto& chunk : run.Generator().Chunks()) {
        if (chunk->Name() != piece.name || !seen.insert(chunk->isFlipped).second) continue;
        SCOPED_TRACE(piece.name + ", difficulty " + std::to_string(number) + (chunk->isFlipped ? ", mirrored" : ""));
        Pass(run, *chunk);
      }
      EXPECT_EQ(seen.size(), 2u) << piece.name << " stands only one way round";
    }
  }
}

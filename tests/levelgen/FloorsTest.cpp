#include <gtest/gtest.h>

#include "EndlessRun.h"
#include "collision/TileColliderInfo.h"
#include "hub/portals/PortalRoom.h"
#include "support/Logged.h"
#include "support/Walker.h"

TEST(Floors, AreTheSameForTheSameSeed) {
  std::string first, second;
  {
    EndlessRun run(7);
    first = run.Print();
    run.NextFloor();
    second = run.Print();
    EXPECT_TRUE(first != second);
  }
  EndlessRun run(7);
  EXPECT_EQ(run.FirstDifference(run.Print(), first), "");
  run.Generator().Generate();  // her next life
  run.Finish();
  EXPECT_EQ(run.FirstDifference(run.Print(), first), "");
  run.Generator().stopWatch = MiscMethods::RoutineStopWatch(0);  // as slow as can be
  run.NextFloor();
  EXPECT_EQ(run.FirstDifference(run.Print(), second), "");
}

TEST(Floors, FollowEachOtherInPlay) {
  EndlessRun built(7);
  built.NextFloor();
  std::string second = built.Print();

  EndlessRun run(7);
  run.WakeUp();
  run.FallToNextFloor();
  EXPECT_EQ(run.FirstDifference(run.Print(), second), "") << "the column that she falls through must not change it";

  auto countParts = [] { return engine::Scenes::All<Component>(Inactive::Include).size(); };
  size_t before = countParts();
  for (int floor = 3; floor <= 15; ++floor) {
    run.FallToNextFloor();
    ASSERT_EQ(run.Generator().GeneratedSectionInRunCount(), floor);
  }
  EXPECT_LT(countParts(), before * 3 / 2) << "floors gone by leave something behind";
}

TEST(Floors, BeginAnewWhenSheDies) {
  EndlessRun run(7);
  std::string first = run.Print();
  run.WakeUp();
  run.FallToNextFloor();
  run.Heroine().DieOrGoInsideBubble();
  run.GoOnFromResults();
  ASSERT_TRUE(run.RunUntil(20, [&] { return run.Generator().GeneratedSectionInRunCount() == 1; }));
  ASSERT_TRUE(run.RunUntil(20, [&] { return run.Heroine().IsOnTheFloor() && !run.Heroine().IsDyingOrAppearing(); }));
  EXPECT_EQ(run.FirstDifference(run.Print(), first), "");
  run.FallToNextFloor();
  EXPECT_EQ(run.Generator().GeneratedSectionInRunCount(), 2);
}

TEST(Floors, AreReplacedWhenTheyCannotBeBuilt) {
  EndlessRun run(8);
  // With this seed the next floor is of the first kind; now nothing is left of it.
  auto& sections = const_cast<std::vector<LevelGeneration::Section>&>(run.Generator().Sections());
  sections[0].parts.clear();
  Logged log;
  run.Generator().Generate();
  ASSERT_TRUE(run.RunUntil(20, [&] { return run.Generator().HasFinishedRunning(); }));
  EXPECT_EQ(run.Generator().FailedGenerationAttemptCount(), 1);
  EXPECT_FALSE(log.Lines().empty());
}

TEST(Floors, DoWithoutAChallengeThatNoneOfThemCanHold) {
  Logged log;
  EndlessRun run(3, {"-biome=S1_3", "-piece=garland"});  // with too few pearls for the first rule
  for (int floor = 2; floor <= 10; ++floor) {
    run.Generator().Generate(BaseLevelGenerator::GenerationResetTypes::OnPlayerCompleteSection, false);
    ASSERT_TRUE(run.RunUntil(20, [&] { return run.Generator().HasFinishedRunning(); })) << "floor " << floor;
  }
  EXPECT_GT(run.Generator().FailedGenerationAttemptCount(), 0);
}

TEST(Floors, NeverFail) {
  const char* wanted = std::getenv("FLOORS");
  int count = wanted ? std::atoi(wanted) : 30;
  constexpr int floorsEach = 10;
  for (const std::string& place : EndlessRun::Places())
    for (int seed = 0; seed < count; seed += floorsEach) {
      SCOPED_TRACE("place " + place + ", seed " + std::to_string(seed));
      EndlessRun run(seed, {"-biome=S" + place});
      for (int floor = 1; floor < floorsEach; ++floor) run.NextFloor();
      EXPECT_EQ(run.Generator().FailedGenerationAttemptCount(), 0);
      EXPECT_EQ(run.Generator().GeneratedSectionInRunCount(), floorsEach);
    }
}

TEST(Floors, ShowAllThatGrowsAtTheirEdges) {
  constexpr int plants = 4;  // a layer behind the rock
  for (const std::string& place : EndlessRun::Places()) {
    EndlessRun run(1, {"-biome=S" + place});
    const engine::TileMap& map = *run.Generator().DestTilemaps()[0];
    int seen = 0, hidden = 0;
    for (int y = 0; y < map.Height(); ++y)
      for (int x = 0; x < map.Width(); ++x)
        if (map.Tile(x, y, plants) >= 0) ++(TileCollision::HasAtLeastOneSolidSide(map.Tile(x, y, 0)) ? hidden : seen);
    EXPECT_GT(seen, 0) << place;
    EXPECT_EQ(hidden, 0) << place;
  }
}

TEST(Floors, AreMeasured) {
  EndlessRun run(7, {"-kind=halls"});
  const BaseLevelGenerator::Floor& floor = run.Generator().CurrentFloor();
  int pearls = 0, pots = 0;
  for (const auto& chunk : run.Generator().Chunks())
    for (const auto& object : chunk->objectsInChunk) {
      pearls += object->name == "pearlStatic" || object->name.starts_with("smallGem");
      pots += object->name.starts_with("vase");
    }
  EXPECT_GT(pearls, 100);
  EXPECT_GE(floor.stats.pickupPearlCount, pearls);
  EXPECT_GE(floor.stats.enemyPickupPearlCount, pots);
  EXPECT_TRUE(floor.stats.goingDown);
  EXPECT_NEAR(floor.firstChunkStartSocket.y - floor.lastChunkEndSocket.y,
              static_cast<float>(floor.stats.tileLength.y - 1) * 0.4f, 0.01f);
  EXPECT_GT(floor.medalTimes.bronze, floor.medalTimes.gold);

  std::vector<LevelGeneration::ChunkInstanceInfo*> chunks;
  for (const auto& chunk : run.Generator().Chunks()) chunks.push_back(chunk.get());
  int spawned = 0;
  for (const engine::Enumerator& kind : engine::EnumeratorsOf<Pooling::Prefab>())
    if (kind.value >= 0)
      spawned += LevelGeneration::CalculateSectionSpawnCount(chunks, 0, static_cast<int>(chunks.size()),
                                                             static_cast<Pooling::Prefab>(kind.value));
  EXPECT_EQ(spawned, floor.stats.spawnerPickupPearlSpawnCount + floor.stats.spawnerPickupPearlWillPrizeSpawnCount);
}

// The walker gets from the first room to the last in one life, on any kind of floor, at the lowest rank.
TEST(Journey, FloorsCanBeWalked) {
  const char *wanted = std::getenv("WALKED_FLOORS"), *place = std::getenv("PLACE");
  int count = wanted ? std::atoi(wanted) : 1, passedCount = 0;
  constexpr int floorsEach = 10;
  std::unique_ptr<EndlessRun> run;
  for (int floor = 0; floor < count; ++floor) {
    if (floor % floorsEach == 0) {
      run = nullptr;
      run = std::make_unique<EndlessRun>(
          floor, std::vector<std::string>{"-difficulty=0", std::string("-biome=S") + (place ? place : "1_2")});
      run->Generator().increaseDifficultyRankAfterNewGeneration = false;
    } else {
      run->NextFloor();
    }
    for (auto* room : engine::Scenes::All<PortalRoom>()) room->object().SetActive(false);  // they lead out of the scene
    const auto& chunks = run->Generator().Chunks();
    const engine::TileMap& map = *run->Generator().DestTilemaps()[0];
    float end = chunks.back()->StartSocketWorldPosition(map).y;
    Heroine& heroine = run->DropHeroine(chunks.front()->StartSocketWorldPosition(map));
    ASSERT_TRUE(run->RunUntil(5, [&] { return heroine.IsOnTheFloor(); }));
    Walker walker([&] { return heroine.object().Position().y < end; });
    bool knowsAWay = walker.Explore(10000);
    Walker::Runs runs = walker.Play(wanted ? 30 : 10);
    passedCount += runs.passed > 0;
    if (!wanted) continue;
    std::cout << "floor " << floor << (knowsAWay ? ": " : ": no way found, ") << runs.passed << " of 30 runs passed;";
    for (const auto& chunk : chunks) std::cout << ' ' << chunk->Name();
    std::cout << std::endl;
  }
  EXPECT_GE(passedCount * 20, count * 19);
}

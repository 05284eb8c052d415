#include "pickups/Spawner.h"

#include <gtest/gtest.h>

#include "heroine/MainCharacterMove.h"
#include "kit/Notices.h"
#include "pickups/AnimatedPickup.h"
#include "pickups/PickupSnakeTrailDot.h"
#include "pickups/TriggerPickup.h"
#include "stage/CurrentGameData.h"
#include "support/Level.h"
#include "support/TestScene.h"

using engine::Object, engine::Vector3;
using SpawnBehaviours = SpawnPattern::SpawnBehaviours;

namespace {

constexpr float untilTheyCanBeTaken = 0.6f;

/// She stands far from a rail of ten tiles.
struct SpawnerLevel : Level {
  SpawnerLevel()
      : Level({"....................", ".1.oooooooooo...0...", "....................", "####################"}) {
    AddHeroine('0');
  }

  /// `set` fills in its authored fields.
  template <class T = Spawner, class Set>
  T& AddSpawner(Set set) {
    Object* object = engine::Scenes::New("spawner", At('1'));
    object->SetActive(false);
    T& spawner = object->Add<T>();
    spawner.start.lifeTime = 0;
    set(spawner);
    object->SetActive(true);
    return spawner;
  }
  Spawner& AddOnRail(SpawnBehaviours behaviour, float interval = 0) {
    return AddSpawner([&](Spawner& spawner) {
      spawner.pattern.spawnBehaviour = behaviour;
      spawner.pattern.spawnInterval = interval;
      spawner.pattern.spawnCount = 10;
      spawner.pattern.setDefaultParameterValuesForTileTrackLength = true;
      spawner.pattern.path.tileTrackTileMap = &Map();
      spawner.pattern.path.tileTrackLayer = 1;
      spawner.pattern.path.iTileTrack = {3, 2};
      spawner.pattern.path.tileTrackStartDistanceAlongTile = 0;
    });
  }

  /// From left to right
  std::vector<AnimatedPickup*> Pickups() const {
    std::vector<AnimatedPickup*> out;
    for (AnimatedPickup* pickup : engine::Scenes::All<AnimatedPickup>())
      if (pickup->CanBeDisappeared()) out.push_back(pickup);
    std::sort(out.begin(), out.end(),
              [](auto* a, auto* b) { return a->object().Position().x < b->object().Position().x; });
    return out;
  }
  static void Take(BasePickup& pickup) { MainCharacterMove::Instance()->Pickup(pickup, Side::Left, false); }
};

}  // namespace

TEST(Spawner, SpawnsWhatItCountedInAdvanceAndAPrizeForTakingItAll) {
  struct {
    SpawnBehaviours behaviour;
    float interval;
  } cases[] = {{SpawnBehaviours::Normal, 0},      {SpawnBehaviours::Normal, 0.05f},
               {SpawnBehaviours::TileCenters, 0}, {SpawnBehaviours::TileCenters, 0.05f},
               {SpawnBehaviours::Snake, 0},       {SpawnBehaviours::SnakeAutoAdvance, 0}};
  for (auto& expected : cases) {
    SCOPED_TRACE(engine::NameOf(expected.behaviour) + " " + std::to_string(expected.interval));
    SpawnerLevel level;
    Spawner& spawner = level.AddOnRail(expected.behaviour, expected.interval);
    spawner.pattern.snakeAutoAdvanceSpeed = 20;
    spawner.kinds.randomizePrefabs = true;
    spawner.kinds.prefabExceptions = {{2, Pooling::Prefab::PearlBlueStatic}, {4, Pooling::Prefab::SmallGem0Static}};
    spawner.kinds.randomPrizes = {{1, Pooling::Prefab::DiamondStatic}, {1, Pooling::Prefab::CrystalStatic}};
    int counted = spawner.CalculatePearlTotalValue();
    EXPECT_EQ(spawner.CalculatePearlTotalValue(), counted);
    EXPECT_TRUE(spawner.FindWillSpawnPrize());
    EXPECT_EQ(spawner.CalculateSpawnCount(), 10);
    for (int i = 0; i < 20; ++i) {
      level.Run(untilTheyCanBeTaken);
      for (AnimatedPickup* pickup : level.Pickups()) level.Take(*pickup);
    }
    EXPECT_TRUE(spawner.HasFinishedSpawning());
    EXPECT_EQ(CurrentGameData::Pearls(), counted);
  }
}

TEST(Spawner, GivesNoPrizeForPickupsThatShePassesBy) {
  SpawnerLevel level;
  Spawner& spawner = level.AddSpawner([](Spawner& made) {
    made.kinds.prizePrefab = Pooling::Prefab::DiamondStatic;
    made.start.lifeTime = 0.3f;
  });
  level.Run(2);
  EXPECT_TRUE(spawner.HasFinishedSpawning());
  EXPECT_TRUE(level.Pickups().empty());
}

TEST(Spawner, PrizeOfATrailReachesHerBelowALedge) {
  Level level(
      {"........", "........", "========", "........", "........", "........", "........", ".1....0.", "########"});
  level.AddHeroine('0');
  auto& trail = level.Add<Spawner>(R"({"template": "_prefabs/pearlString",
      "components": [{"type": "Spawner", "spawnCount": 3, "spawnPositionStep": [8, 0]}]})",
                                   level.At('1'));
  level.Run(untilTheyCanBeTaken);
  for (AnimatedPickup* pearl : engine::Scenes::All<AnimatedPickup>()) SpawnerLevel::Take(*pearl);
  EXPECT_TRUE(level.RunUntil(5, [&] { return CurrentGameData::Pearls() == trail.CalculatePearlTotalValue(); }));
}

TEST(Spawner, SnakeGrowsAheadOfHerAndShowsItsPath) {
  SpawnerLevel level;
  Spawner& spawner = level.AddOnRail(SpawnBehaviours::Snake);
  spawner.pattern.snakeLength = 3;
  level.Run(0.1f);
  for (size_t length : {1, 2, 3, 3, 3}) {
    EXPECT_EQ(level.Pickups().size(), length);
    level.Run(untilTheyCanBeTaken);
    level.Take(*level.Pickups().front());
  }
  EXPECT_NEAR(level.Pickups().front()->object().Position().x, level.CellCenter(3 + 5, 0).x, 0.001f);
  EXPECT_EQ(engine::Scenes::All<PickupSnakeTrailDot>().size(), 2u) << "up to the end of the rail";
  spawner.DespawnEverythingAndDisableSpawning();
  EXPECT_TRUE(engine::Scenes::All<PickupSnakeTrailDot>().empty());
}

TEST(Spawner, TrainKeepsItsGapsAfterALongFrame) {
  SpawnerLevel level;
  Spawner& spawner = level.AddOnRail(SpawnBehaviours::SnakeAutoAdvance);
  spawner.pattern.snakeAutoAdvanceLoopsBeforeDisappear = 2;
  level.Run(0.5f);
  level.frame = 0.9f;
  level.Run(0.9f);
  level.frame = 1 / 60.0f;
  ASSERT_TRUE(level.RunUntil(5, [&] { return level.Pickups().size() == 10; }));
  auto train = level.Pickups();
  for (size_t i = 1; i < train.size(); ++i)
    EXPECT_NEAR(train[i]->object().Position().x - train[i - 1]->object().Position().x, 0.4f, 0.01f);
  EXPECT_TRUE(level.RunUntil(9, [&] { return level.Pickups().empty(); })) << "after two laps";
}

TEST(Spawner, ChestLeavesItsContentsBehind) {
  SpawnerLevel level;
  auto open = [&](bool flies) {
    auto* chest = Pooling::Instance()->Spawn<AnimatedPickup>(Pooling::Prefab::TreasureChestBigPhysics, level.At('1'));
    level.Run(0.5f);
    EXPECT_EQ(level.Pickups().size(), 1u) << "it waits for her";
    if (flies) chest->StartFlying();
    level.Take(*chest);
    level.Run(1);
    size_t count = level.Pickups().size();
    EXPECT_TRUE(level.RunUntil(3, [&] { return !chest->object().IsActive(); }));
    EXPECT_EQ(level.Pickups().size(), count);
    for (AnimatedPickup* pickup : level.Pickups()) level.Take(*pickup);
    return count;
  };
  size_t count = open(false);
  EXPECT_GT(count, 5u);
  EXPECT_EQ(open(false), count) << "the same one, from its pool";
  EXPECT_EQ(open(true), count) << "its show is shorter in flight";
}

TEST(Spawner, ChestHoldsAPickupThatTheStagePutThere) {
  TestScene scene("spawners");
  auto &chest = scene.Get<AnimatedPickup>("chest"), &cat = scene.Get<AnimatedPickup>("cat");
  scene.DropHeroine(engine::Flat(chest.object().Position()) + engine::Vector2(-1.5f, 0));  // it wakes
  scene.Run(0.5f);
  EXPECT_TRUE(cat.IsInChest());
  SpawnerLevel::Take(chest);
  scene.Run(1);
  EXPECT_TRUE(cat.CanBePickedUp());
}

TEST(TriggeredSpawner, BeginsAnewInEachOfHerLives) {
  SpawnerLevel level;
  level.Add("_prefabs/shower", level.At('1'));
  for (int life = 0; life < 2; ++life) {
    level.Run(1);
    EXPECT_TRUE(level.Pickups().empty());
    Heroine::Instance()->MoveToPosition(level.At('1') + Vector3(0, 2, 0));
    ASSERT_TRUE(level.RunUntil(1, [&] { return engine::Scenes::All<TriggerPickup>()[0]->HasBeenEntered(); }));
    level.Run(0.4f);
    EXPECT_TRUE(level.Pickups().empty());
    level.Run(0.2f);
    EXPECT_EQ(level.Pickups().size(), 3u);
    Heroine::Instance()->MoveToPosition(level.At('0'));
    Notices::mainCharacterSpawn.Call(false);
  }
}

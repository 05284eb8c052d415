#include <gtest/gtest.h>

#include "EndlessRun.h"
#include "camera/ActionArea.h"
#include "collision/Sprite.h"
#include "collision/TileCollision.h"
#include "collision/TileTrackPath.h"
#include "collision/TiletrackCap.h"
#include "effects/FxSprite.h"
#include "enemies/Clayhead.h"
#include "enemies/Lizard.h"
#include "enemies/Vase.h"
#include "enemies/insects/SpikyTurnyCocoon.h"
#include "enemies/sky/BouncyBlock.h"
#include "enemies/sky/MedusaHead.h"
#include "enemies/water/WaterfallFish.h"
#include "engine/scene/Templates.h"
#include "heroine/DragonflyClimbOn.h"
#include "hub/portals/PortalRoom.h"
#include "objects/furnace/BouncyFireball.h"
#include "objects/furnace/LavaSinkingPlatform.h"
#include "objects/furnace/SquashBlockGroup.h"
#include "objects/furnace/SquashBlockSpawner.h"
#include "objects/water/WaterfallLogSpawner.h"
#include "pickups/AnimatedPickup.h"
#include "pickups/Spawner.h"
#include "scenery/WaveDecoration.h"
#include "support/Walker.h"

using namespace LevelGeneration;

namespace {

/// Falls into the piece and looks for the way out.
void Pass(EndlessRun& run, const ChunkInstanceInfo& chunk) {
  const engine::TileMap& map = *run.Generator().DestTilemaps()[0];
  float end = chunk.EndSocketWorldPosition(map).y;
  for (auto* room : engine::Scenes::All<PortalRoom>()) room->object().SetActive(false);  // they lead out of the scene
  Heroine& heroine = run.DropHeroine(chunk.StartSocketWorldPosition(map));
  ASSERT_TRUE(run.RunUntil(5, [&] { return heroine.IsOnTheFloor(); }));
  Walker walker([&] { return heroine.object().Position().y < end; });
  ASSERT_TRUE(walker.Passes()) << walker.Map();
  std::vector<Vector3> traps = walker.FindTraps();
  EXPECT_TRUE(traps.empty()) << traps.size() << " places without a way on, the first at " << traps[0].x << ", "
                             << traps[0].y << '\n'
                             << walker.Map();
}

class Pieces : public testing::TestWithParam<std::string> {};
INSTANTIATE_TEST_SUITE_P(, Pieces, testing::ValuesIn(EndlessRun::Places()),
                         [](const auto& place) { return place.param; });

/// Builds a floor of nothing but one piece, for each piece of a place and each of its drawings. With PIECE=bait in the
/// environment, for that piece alone.
template <class Check>
void ForEachDrawing(const std::string& place, Check check) {
  using enum DifficultyRanks;
  for (Object* root : engine::Templates::In("_prefabs/_chunks/1-" + place.substr(2))) {
    ChunkPrefabInfo piece(*root, {}, 0);
    const char* only = std::getenv("PIECE");
    if (piece.IsUsedBetweenGeneratedFloors() || (only && piece.name != only)) continue;
    std::set<const ChunkPrefabInfo::Map*> drawings;
    for (DifficultyRanks rank : {Rank0, Rank1, Rank2}) {
      auto map = std::find_if(piece.maps.begin(), piece.maps.end(),
                              [&](const auto& each) { return each.IsFor(rank, FillPatternSets::Nothing); });
      if (!drawings.insert(&*map).second) continue;
      std::string number = std::to_string(static_cast<int>(rank) / 2);
      SCOPED_TRACE(piece.name + ", difficulty " + number);
      EndlessRun run(1, {"-biome=S" + place, "-piece=" + piece.name, "-difficulty=" + number});
      const ChunkInstanceInfo *plain = nullptr, *mirrored = nullptr;
      for (const auto& chunk : run.Generator().Chunks())
        if (auto& found = chunk->isFlipped ? mirrored : plain; !found && chunk->Name() == piece.name)
          found = chunk.get();
      if (plain && mirrored)
        check(run, *plain, *mirrored);
      else
        ADD_FAILURE() << "it stands only one way round";
    }
  }
}

struct Thing {
  std::string name;
  Vector2 place;       // from the entrance, as drawn, even if the piece is mirrored
  bool rides = false;  // or sinks and rises
};

std::vector<Thing> Things(const EndlessRun& run, const ChunkInstanceInfo& chunk) {
  std::vector<Thing> things;
  for (const auto* element : chunk.GetComponentsInChildren<ActionAreaElement>()) {
    const Object& object = element->object();
    auto* pickup = object.Get<AnimatedPickup>();
    if (pickup && (pickup->willBeBuried || pickup->IsBuried())) continue;  // strewn by chance
    auto* rider = object.GetBelow<ITileTrackEdited>(Inactive::Include);
    bool rides = (rider && rider->TrackPath().tileTrackTileMap) || object.Get<LavaSinkingPlatform>();
    things.push_back({object.name, Flat(object.Position()), rides});
    for (const auto* sprite : object.AllBelow<Sprite>(Inactive::Include))
      if (sprite->object().name != "tongue")  // which points at her
        things.push_back({object.name + "/" + sprite->object().name, Flat(sprite->Bounds().center), rides});
  }
  auto addPictures = [&](const auto& components) {
    for (const auto* each : components)
      things.push_back(
          {each->object().name, Flat(each->object().template GetBelow<engine::Sprite>()->Bounds().center), true});
  };
  addPictures(chunk.GetComponentsInChildren<WaveDecoration>());
  addPictures(chunk.GetComponentsInChildren<TiletrackCap>());
  for (Thing& thing : things) {
    thing.place -= chunk.StartSocketWorldPosition(*run.Generator().DestTilemaps()[0]);
    if (chunk.isFlipped) thing.place.x = -thing.place.x;
  }
  return things;
}

/// Whether a thing fell when it was let go: it now lies still, straight below. All others move by themselves.
bool HasFallen(const Thing& drawn, const Thing& before, const Thing& now) {
  constexpr float still = 0.001f, fallen = 0.3f;
  return !now.rides && drawn.place.y - now.place.y > fallen && std::abs(drawn.place.x - now.place.x) < still &&
         glm::distance(before.place, now.place) < still;
}

}  // namespace

TEST_P(Pieces, CanBePassed) {
  ForEachDrawing(GetParam(), [](EndlessRun& run, const auto& plain, const auto& mirrored) {
    Pass(run, plain);
    SCOPED_TRACE("mirrored");
    Pass(run, mirrored);
  });
}

TEST_P(Pieces, HaveAPictureForEachTileInEveryKindOfFloor) {
  EndlessRun run(1, {"-biome=S" + GetParam()});
  const engine::TileMapData& own = *run.Generator().DestTilemaps()[0]->Data();
  for (const Section& section : run.Generator().Sections())
    EXPECT_EQ((section.look ? *section.look : own).sprites->Count(), own.sprites->Count()) << section.name;
}

// Whoever takes all of a trail gets a prize, but it is left out where it would appear in the rock.
TEST_P(Pieces, HaveRoomForThePrizesOfTheirTrails) {
  ForEachDrawing(GetParam(), [](EndlessRun&, const auto& plain, const auto&) {
    for (const auto* trail : plain.template GetComponentsInChildren<Spawner>())
      EXPECT_TRUE(trail->object().name != "pearlString" || trail->kinds.IsPrizePrefabNotNone())
          << "the one of " << trail->CalculateSpawnCount() << " pearls";
  });
}

TEST_P(Pieces, HoldTheirThingsWhereTheyWereDrawn) {
  ForEachDrawing(GetParam(), [](EndlessRun& run, const auto& plain, const auto& mirrored) {
    auto drawn = Things(run, plain);
    ActionArea::Instance()->Clear();  // from now on all stay awake
    for (const auto* chunk : {&plain, &mirrored})
      for (auto* element : chunk->template GetComponentsInChildren<ActionAreaElement>())
        element->object().SetActive(true);
    run.Run(0.5f);  // they settle
    auto things = Things(run, plain), others = Things(run, mirrored);
    run.Run(0.2f);
    auto later = Things(run, plain);
    ASSERT_EQ(things.size(), drawn.size());
    ASSERT_EQ(things.size(), others.size());
    constexpr float pictures = 0.3f;  // not every picture is symmetric, and fish never keep quite still
    for (size_t i = 0; i < things.size(); ++i) {
      EXPECT_NEAR(glm::distance(things[i].place, others[i].place), 0, pictures)
          << things[i].name << " at " << things[i].place.x << ", " << things[i].place.y
          << "; mirrored: " << others[i].place.x << ", " << others[i].place.y;
      EXPECT_FALSE(HasFallen(drawn[i], things[i], later[i])) << things[i].name << " has not stayed on its floor";
    }
  });
}

// The second comes out of its bed when the first is home, and is worth as much.
TEST(BouncyBlocks, BothFindASocketOnTheFloorsOfTheSky) {
  EndlessRun run(1, {"-biome=S1_6", "-piece=cork"});
  const auto& chunks = run.Generator().Chunks();
  auto piece = std::ranges::find(chunks, "cork", [](const auto& chunk) { return chunk->Name(); });
  auto blocks = (*piece)->GetComponentsInChildren<BouncyBlock>();
  ASSERT_EQ(blocks.size(), 2u);
  for (const BouncyBlock* block : blocks) {
    run.DropHeroine(Flat(block->object().Position()) + Vector2(0, 2));
    EXPECT_TRUE(run.RunUntil(4, [=] { return block->HasSpawnedPrize(); }));
  }
}

TEST(SquashBlocks, GoRoundTheirWheelNotThroughTheRockBesideIt) {
  EndlessRun run(1, {"-biome=S1_5", "-piece=jellyWheel"});
  const engine::TileMap& map = *run.Generator().DestTilemaps()[0];
  run.DropHeroine(run.Generator().Chunks()[1]->StartSocketWorldPosition(map));
  run.Run(0.5f);
  auto blocks = engine::Scenes::All<SquashBlockPooled>();
  ASSERT_FALSE(blocks.empty());
  for (const SquashBlockPooled* block : blocks)
    EXPECT_FALSE(TileCollision::CheckIntersectsSolidTile(block->object().Get<Sprite>()->Bounds(), true, true, map));
}

TEST(SquashBlockGroups, RaiseSmokeWhereTheySlamOnMirroredFloorsToo) {
  EndlessRun run(1, {"-biome=S1_5", "-piece=stamp"});
  const auto& chunks = run.Generator().Chunks();
  for (bool isMirrored : {false, true}) {
    auto piece = std::ranges::find_if(
        chunks, [=](const auto& chunk) { return chunk->Name() == "stamp" && chunk->isFlipped == isMirrored; });
    const Object& group = (*piece)->template GetComponentsInChildren<SquashBlockGroup>()[0]->object();
    run.DropHeroine((*piece)->StartSocketWorldPosition(*run.Generator().DestTilemaps()[0]));
    EXPECT_TRUE(run.RunUntil(7, [&] {
      return std::ranges::any_of(engine::Scenes::All<FxSprite>(), [&](const FxSprite* effect) {
        return effect->object().GetBelow<SpriteAnimator>()->Current()->name.starts_with("wallSlamSmoke") &&
               glm::distance(effect->object().Position(), group.Position()) < 5 && effect->object().Angle() == 0;
      });
    })) << isMirrored;
  }
}

// Better players meet two fireballs: the second leaps once she has fallen in.
TEST(BouncyFireballs, BothLeapOnTheFloorsOfTheFurnace) {
  EndlessRun run(1, {"-biome=S1_5", "-piece=leaps", "-difficulty=2"});
  const auto& chunks = run.Generator().Chunks();
  auto piece = std::ranges::find(chunks, "leaps", [](const auto& chunk) { return chunk->Name(); });
  auto balls = (*piece)->GetComponentsInChildren<BouncyFireball>();
  ASSERT_EQ(balls.size(), 2u);
  run.DropHeroine((*piece)->StartSocketWorldPosition(*run.Generator().DestTilemaps()[0]));
  for (const BouncyFireball* ball : balls) {
    float melt = ball->object().Position().y;
    EXPECT_TRUE(run.RunUntil(5, [=] { return ball->object().Position().y > melt + 1; }));
  }
}

template <class T>
static bool IsOnFloorsOf(std::string_view place) {
  std::vector<Object*> pieces = engine::Templates::In("_prefabs/_chunks/" + std::string(place));
  return std::ranges::any_of(pieces, [](const Object* piece) { return piece->GetBelow<T>(Inactive::Include); });
}

TEST(Achievements, CountThingsThatTheFloorsOfTheirPlaceHold) {
  EXPECT_TRUE(IsOnFloorsOf<Clayhead>("1-3"));
  EXPECT_TRUE(IsOnFloorsOf<WaterfallFish>("1-3"));
  EXPECT_TRUE(IsOnFloorsOf<WaterfallLogSpawner>("1-3"));
  EXPECT_TRUE(IsOnFloorsOf<DragonflyClimbOn>("1-4"));
  EXPECT_TRUE(IsOnFloorsOf<SpikyTurnyCocoon>("1-4"));
  EXPECT_TRUE(IsOnFloorsOf<Lizard>("1-6"));
  EXPECT_TRUE(IsOnFloorsOf<MedusaHead>("1-6"));
  EXPECT_TRUE(IsOnFloorsOf<Vase>("1-6"));
  std::vector<Object*> pieces = engine::Templates::In("_prefabs/_chunks/1-2");
  EXPECT_TRUE(std::ranges::any_of(pieces, [](const Object* piece) {
    return std::ranges::any_of(piece->AllBelow<AnimatedPickup>(Inactive::Include), [](const AnimatedPickup* pickup) {
      return pickup->pickupType == BasePickup::PickupTypes::Manekineko;
    });
  })) << "a lucky cat";
}

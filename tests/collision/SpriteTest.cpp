#include "collision/FloorShadows.h"
#include "effects/FloorShadow.h"
#include "heroine/Heroine.h"
#include "stage/SaveTotem.h"
#include "support/Bodies.h"
#include "support/Level.h"

#include <gmock/gmock.h>

using engine::Box, engine::Vector2, engine::Vector3;

TEST(Sprite, JoinsTheRegistriesOfItsTag) {
  // a: all, A: all but enemies and shots, s: solid, S: solid but no enemies or shots, e: like S, and liquids,
  // f: receives shadows, p: the heroine's platforms
  struct {
    const char* tag;
    std::string_view expected;
  } const cases[] = {{"", "aAsSefp"},  {"enemy", "asf"},        {"shot", "as"},    {"cloud", "aAe"},
                     {"pickup", "aA"}, {"pushingWater", "aAe"}, {"nonSolid", "aA"}};
  const std::pair<char, SpriteList*> registries[] = {{'a', &Sprite::allSprites},
                                                     {'A', &Sprite::allSpritesExceptEnemyAndShot},
                                                     {'s', &Sprite::solidSprites},
                                                     {'S', &Sprite::solidSpritesExceptEnemyAndShot},
                                                     {'e', &Sprite::solidSpritesExceptEnemyAndShotWithEnterFx},
                                                     {'f', &Sprite::receiveShadowSprites},
                                                     {'p', &Sprite::mainCharacterPlatformSprites}};
  Level level({"."});
  for (const auto& expected : cases) {
    Sprite& sprite = Bodies::Add<GenericSprite>({}, {1, 1}, [&](GenericSprite& made) {
      made.object().tag = expected.tag;
      made.info = Bodies::Solid();
      made.info.receiveFloorShadowOption = Collision::ReceiveFloorShadowOptions::FromEverything;
    });
    std::string joined;
    for (auto [letter, registry] : registries)
      if (SpriteCollision::Contains(registry, &sprite)) joined += letter;
    EXPECT_EQ(joined, expected.expected) << expected.tag;
  }
  Sprite::allSprites[0]->dontClearInstance = true;
  Sprite::ClearInstances(false);
  EXPECT_EQ(Sprite::allSprites.size(), 1u) << "as when a floor is built anew";
  Sprite::allSprites[0]->object().Destroy();
  level.Run(0.02f);
  EXPECT_TRUE(Sprite::allSprites.empty());
}

TEST(Sprite, MovesItsBoxOnceAFrame) {
  Level level({"."});
  GenericSprite& sprite = Bodies::AddBlock({}, {1, 1});
  Bodies::Move(sprite, {1, 0});
  EXPECT_EQ(sprite.Bounds().center.x, 0);
  level.Run(1 / 60.0f);
  EXPECT_EQ(sprite.Bounds().center.x, 1);
  Bodies::Move(sprite, {1, 0});
  sprite.ResetCollisionBoundsAfterMoving();
  EXPECT_EQ(sprite.Bounds().center.x, 2);
}

TEST(FloorShadows, FallOnAllFloorsBelow) {
  // The caster is 0.3 wide, above the edge of a ledge. Each strip: its height above the ground floor, and its width.
  struct {
    float x;
    std::vector<std::pair<float, float>> strips;
  } const cases[] = {{-0.4f, {{0.8f, 0.3f}}}, {0, {{0.8f, 0.15f}, {0, 0.15f}}}, {0.4f, {{0, 0.3f}}}};
  for (const auto& expected : cases) {
    Level level({"......", "......", "###...", "###...", "######"});
    TileMapList tileMaps{&level.Map()};
    Vector3 edge = level.CellCenter(2, 3) + Vector3(0.2f, 0.1f, 0);
    Box caster(edge + Vector3(expected.x, 0, 0), {0.3f, 0.05f, 0});
    Collision::DrawShadows(caster, 0, false, tileMaps, Sprite::receiveShadowSprites, nullptr, caster.center.y, 10);
    std::vector<std::pair<float, float>> strips;
    for (FloorShadow* strip : engine::Scenes::All<FloorShadow>())
      strips.emplace_back(strip->object().Position().y - level.CellCenter(0, 0).y - 0.2f,
                          strip->object().LocalScale().x);
    ASSERT_EQ(strips.size(), expected.strips.size()) << expected.x;
    for (size_t i = 0; i < strips.size(); ++i) {
      EXPECT_NEAR(strips[i].first, expected.strips[i].first, 1e-3f) << expected.x;
      EXPECT_NEAR(strips[i].second, expected.strips[i].second, 2e-3f) << expected.x;
    }
  }
}

TEST(FloorShadows, LieOnTheCheckpointThatSheStandsOn) {
  Level level({".......", "...1...", ".......", ".......", ".......", ".......", "......0", "#######"});
  auto& totem = level.Add<SaveTotem>("_prefabs/saveTotem", level.At('1'));
  Heroine& heroine = level.AddHeroine('0');
  float ground = level.At('0').y - 0.2f;
  auto findShadow = [&] {
    FloorShadow::DespawnAllInstances();
    heroine.DrawShadow();
    auto strips = engine::Scenes::All<FloorShadow>(Inactive::Skip);
    return strips.empty() ? -1 : strips[0]->object().Position().y;
  };
  auto expectItOnTheGroundInFront = [&] {
    heroine.MoveToPosition({level.At('1').x, ground + 0.6f, 0});
    level.Run(0.1f);
    EXPECT_NEAR(findShadow(), ground, 0.01f);
  };
  expectItOnTheGroundInFront();
  heroine.MoveToPosition(level.At('1'));
  level.Run(3);  // it has sunk under her
  float top = totem.GetSprite().Bounds().Max().y;
  EXPECT_GT(top, ground + 0.1f);
  EXPECT_NEAR(findShadow(), top, 0.01f);
  expectItOnTheGroundInFront();
}

TEST(FloorShadows, FallBelowWhatIsInTheAir) {
  for (const char* thing : {"_pickups/pearlPhysics", "switchPlatform", "_enemies/beetle"}) {
    Level level({".......", "...1...", ".......", ".......", ".......", ".......", "#######"});
    Object& object = level.Add("_prefabs/" + std::string(thing), level.At('1'));
    auto& sprite = *object.GetBelow<GenericSprite>();
    sprite.disableCastShadow = false;  // a beetle throws one only as it jumps
    auto findShadows = [] {
      FloorShadow::DespawnAllInstances();
      Sprite::DrawShadows();
      return engine::Scenes::All<FloorShadow>(Inactive::Skip);
    };
    auto strips = findShadows();
    ASSERT_EQ(strips.size(), 1u) << thing;
    EXPECT_NEAR(strips[0]->object().Position().y, level.CellCenter(0, 0).y + 0.2f, 1e-3f) << thing;
    EXPECT_GT(strips[0]->object().LocalScale().x, 0.1f) << thing;
    sprite.SetHidden(true);
    EXPECT_TRUE(findShadows().empty()) << thing;
  }
}

#include <gtest/gtest.h>

#include "heroine/MainCharacterMove.h"
#include "support/Player.h"
#include "support/Walker.h"

namespace {

/// The stretch of floor that leads to a checkpoint.
struct Approach {
  const char* totem;
  engine::Vector2 from;
  float to;
};

const Approach approaches[] = {
    {"totem at the fall", {4.8f, 87.2f}, 9.6f},
    {"totem at the pool", {44, 62}, 39.2f},
    {"totem in the still room", {14.4f, 43.6f}, 22.4f},
    {"totem before the rings", {52, 34}, 62.4f},
};

}  // namespace

TEST(ThirdStage, NobodyPassesACheckpoint) {
  Player player("1-3", "checkpoints", Player::Pictures::No);
  MainCharacterMove& she = *MainCharacterMove::Instance();
  for (const Approach& way : approaches) {
    she.RespawnTo(engine::Vector3(way.from, 0), RespawnTypes::RespawnOnTheFloorStandingStill, true);
    player.WalkTo(way.to, 2);
    EXPECT_NEAR(she.RespawnPosition().x, engine::Scenes::Find(way.totem)->Position().x, 0.1f) << way.totem;
  }
}

TEST(Journey, ThirdStageHasAWay) {
  Player player("1-3", "way", Player::Pictures::No);
  Walker walker([] { return MainCharacterMove::Instance()->object().Position().y < 16.3f; });  // the fall at its end
  ASSERT_TRUE(walker.Explore(12000)) << walker.Map();
  EXPECT_GT(walker.Play(10).passed, 0);
}

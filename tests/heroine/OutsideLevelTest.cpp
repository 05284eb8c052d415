#include <gtest/gtest.h>

#include "challenges/ChallengeRun.h"
#include "support/Logged.h"
#include "support/Player.h"

namespace {

constexpr float soon = 5;  // seconds
constexpr Vector2 below{0, -250}, beside{-250, 0}, above{-60, 250};

void PutOut(Vector2 way) {
  MainCharacterMove& heroine = *MainCharacterMove::Instance();
  heroine.MoveToPosition(heroine.object().Position() + Vector3(way, 0));
}

}  // namespace

TEST(OutsideLevel, SheComesBackAsFromAPit) {
  struct {
    const char* scene;
    Vector2 way;
    void (*prepare)(MainCharacterMove&) = [](auto&) {};
  } cases[] = {
      {"1-1", below, [](auto& she) { she.ReceivePowerup(Powerups::FloatyBoots); }},
      {"1-1", beside},
      {"1-1", above},
      {"1-4", beside, [](auto& she) { she.ClimbOnDragonfly(); }},
      {"1-0", below},
      {"0_beach", below},
  };
  for (const auto& [scene, way, prepare] : cases) {
    SCOPED_TRACE(testing::Message() << scene << ", " << way.x << ", " << way.y);
    Player player(scene, "", Player::Pictures::No);
    auto wakes = [&] { return player.Tap(), Player::CanSteer(); };
    ASSERT_TRUE(player.Wait(30, wakes));
    float start = player.Place().x;
    prepare(*MainCharacterMove::Instance());
    PutOut(way);
    EXPECT_TRUE(player.Wait(soon, [] { return Heroine::Instance()->IsDying(); }));
    EXPECT_TRUE(player.Wait(10, wakes));
    EXPECT_NEAR(player.Place().x, start, 1);
  }
}

TEST(OutsideLevel, HerRunEndsAndAnotherBegins) {
  Logged logged;  // far below a floor she misses the column
  struct {
    Vector2 way;
    bool isBetweenFloors = false, isAwake = true;
  } cases[] = {{below}, {beside}, {above}, {beside, true}, {beside, false, false}};
  for (auto [way, isBetweenFloors, isAwake] : cases) {
    SCOPED_TRACE(testing::Message() << way.x << ", " << way.y << (isBetweenFloors ? " between floors" : ""));
    EndlessRun run(7);
    isAwake ? run.WakeUp() : run.Run(5);
    if (isBetweenFloors) run.Generator().TeleportToOffLevelBetweenFloorChunksWhileLevelIsGenerating(false);
    PutOut(way);
    EXPECT_TRUE(run.RunUntil(soon, [&] { return run.Heroine().IsDying(); }));
    run.GoOnFromResults();
    run.Run(2);
    run.WakeUp();
    EXPECT_TRUE(run.RunUntil(10, Player::CanSteer));
  }
}

TEST(OutsideLevel, ABubbleBringsHerBackToAChallenge) {
  ChallengeRun run(3, {"-biome=S1_2", "-challenge=0"});
  ASSERT_TRUE(run.HearRule());
  run.Begin();
  PutOut(beside);
  EXPECT_TRUE(run.RunUntil(soon, [&] { return run.Heroine().IsInsideBubble(); }));
  EXPECT_TRUE(run.RunUntil(25, Player::CanSteer));
}

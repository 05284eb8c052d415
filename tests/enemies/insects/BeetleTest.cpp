#include "enemies/insects/Beetle.h"

#include <gtest/gtest.h>

#include "support/Level.h"
#include "support/Track.h"

namespace {

const std::vector<std::string> hall{
    "##############################", "#............................#", "#............................#",
    "#............................#", "#............................#", "#............................#",
    "#............................#", "#............................#", "#............................#",
    "#............................#", "#............................#", "#......1.......2.........3...#",
    "##############################"};

std::vector<BaseBouncyRock*> Balls() {
  auto balls = engine::Scenes::All<BaseBouncyRock>();
  std::erase_if(balls, [](const BaseBouncyRock* ball) { return !ball->object().IsActive(); });
  return {balls.begin(), balls.end()};
}

}  // namespace

TEST(Beetle, HopsAfterHerAndDashesAtHer) {
  Level level(hall);
  auto& beetle = level.Add<Beetle>("_prefabs/_enemies/beetle", level.At('2'));
  level.AddHeroine('1');
  float ground = 0, highest = 0;
  EXPECT_TRUE(level.RunUntil(20, [&] {
    float height = beetle.object().Position().y;
    if (ground == 0) ground = height;
    highest = std::max(highest, height - ground);
    return beetle.object().Position().x < level.At('1').x + 2;
  }));
  EXPECT_GT(highest, 1);
}

// It hops between two points, one slot of its timetable to a hop, so beetles with equal timetables leave the ground
// together. One bounce kills it, and in her next life it is back in step.
TEST(Beetle, HopsFromPointToPointInStep) {
  Level level(hall);
  auto& beetle = level.Add<Beetle>(R"({"template": "_prefabs/_enemies/beetle", "children": [{"name": "beetle",
    "components": [{"type": "Beetle", "moveBehaviour": "StartRight", "jumpPositions": [[4, 0.4], [7, 0.4]],
      "stateSlots": [["Appearing", 0.7, 0], ["JumpingBetweenPoints", 2, 0], ["JumpingBetweenPoints", 2, 0]], "loopToSlotIndex": 1}]}]})",
                                   level.At('1'));
  Heroine& heroine = level.AddHeroine('3');
  Box places = Track(level, beetle.object(), 5);
  EXPECT_NEAR(places.Min().x, 4, 0.1f);
  EXPECT_NEAR(places.Max().x, 7, 0.1f);
  heroine.MoveToPosition(beetle.object().Position() + Vector3(0, 2, 0));
  EXPECT_TRUE(level.RunUntil(3, [&] { return beetle.isIgnored; }));
  level.Run(1);
  EXPECT_TRUE(beetle.IsHidden());
  level.ReviveHeroine(level.At('3') + Vector3(0, 0.4f, 0));
  level.Run(0.1f);
  EXPECT_FALSE(beetle.IsHidden());
}

// One that begins its timetable anew when she comes is out of the ground before it can hurt her.
TEST(Beetle, ComesOutBeforeItHurts) {
  Level level(hall);
  auto& beetle = level.Add<Beetle>(R"({"template": "_prefabs/_enemies/beetle", "children": [{"name": "beetle",
    "components": [{"type": "Beetle", "appearOnTriggered": true, "keepSync": false, "jumpPositions": [[4, 0.4], [7, 0.4]],
      "stateSlots": [["Appearing", 1, 0], ["JumpingBetweenPoints", 2, 0]], "loopToSlotIndex": 1}]}]})",
                                   level.At('1'));
  Heroine& heroine = level.AddHeroine('3');
  heroine.MoveToPosition({4, 0.9f, 0});
  EXPECT_TRUE(level.RunUntil(3, [&] { return heroine.IsDying(); }));
  EXPECT_FALSE(beetle.isIgnored);
}

TEST(Beetle, ThrowsBallsThatBreakAtTheFirstWallOrAtTheEndOfTheirPath) {
  constexpr const char* thrower = "_prefabs/_enemies/dungBeetle";
  constexpr const char* bowler = R"({"template": "_prefabs/_enemies/dungBeetle", "children": [{"name": "beetle",
    "components": [{"type": "Beetle", "jumpPositions": [[8, 0.4], [10, 0.4]]}]}]})";
  for (const char* name : {thrower, bowler}) {
    Level level(hall);
    level.Add(name, level.At('2'));
    level.AddHeroine('1');
    ASSERT_TRUE(level.RunUntil(5, [] { return !Balls().empty(); })) << name;
    float lowest = 100;
    EXPECT_TRUE(level.RunUntil(9, [&] {
      for (auto* ball : Balls()) lowest = std::min(lowest, ball->object().Position().y);
      return Balls().empty();
    })) << name;
    EXPECT_GT(lowest, 0.4f) << name << ": it stays above the floor";
  }
}

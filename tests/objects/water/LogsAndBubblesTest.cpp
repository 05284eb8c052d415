#include <gtest/gtest.h>

#include "heroine/MainCharacterMove.h"
#include "objects/water/Bubble.h"
#include "objects/water/WaterfallLogSpawner.h"
#include "support/Level.h"

namespace {

const std::vector<std::string> shaft{"#......#", "#..1...#", "#......#", "#..2...#", "#......#",
                                     "#......#", "#......#", "#......#", "#......#", "#......#",
                                     "#......#", "#......#", "#......#", "########"};

std::vector<WaterfallLog*> Logs() { return engine::Scenes::All<WaterfallLog>(); }

}  // namespace

TEST(WaterfallLog, FloatsUntilSheStandsOnItThenFallsBreaksAndComesBack) {
  Level level(shaft);
  auto& log = level.Add<WaterfallLog>("_prefabs/waterfallLog", level.At('2'));
  float home = log.object().Position().y;
  level.Run(3);
  EXPECT_NEAR(log.object().Position().y, home, 0.11f);
  level.AddHeroine('1');
  EXPECT_TRUE(level.RunUntil(3, [&] { return log.IsMainCharacterStanding(); }));
  EXPECT_TRUE(level.RunUntil(5, [&] { return log.isIgnored; })) << "it breaks on the ground";
  EXPECT_LT(log.object().Position().y, home - 3);
  EXPECT_TRUE(level.RunUntil(3, [&] { return !log.isIgnored; }));
  EXPECT_NEAR(log.object().Position().y, home, 0.11f);
}

TEST(WaterfallLog, FillsItsWaterfallFromTheStartAndBreaksAtTheFoot) {
  Level level(shaft);
  level.Add("_prefabs/waterfallLogSpawner", level.At('1'));
  level.Run(0.1f);
  auto logs = Logs();
  ASSERT_FALSE(logs.empty());
  float foot = level.CellCenter(0, 1).y;
  for (int seconds = 0; seconds < 12; ++seconds) {
    level.Run(1);
    for (WaterfallLog* log : Logs()) {
      if (log->object().IsActive()) {
        EXPECT_GE(log->object().Position().y, foot - 0.3f);
      }
    }
  }
  auto isOut = [](WaterfallLog* log) { return log->object().IsActive() && !log->isIgnored; };
  logs = Logs();
  EXPECT_GE(std::count_if(logs.begin(), logs.end(), isOut), 1);
  EXPECT_LE(logs.size(), 4u) << "they go back to their pool";
}

// Tides and waves lift logs above the bank, and they have no sides.
TEST(Driftwood, CarriesWhoWalksOntoItFromALowerBank) {
  constexpr float thickness = 0.15f;  // from its place to its top
  struct Case {
    float aboveBank;
    bool isStep;
  };
  for (auto [aboveBank, isStep] : {Case{-0.05f, true}, {0.13f, true}, {0.25f, true}, {0.5f, false}}) {
    SCOPED_TRACE(aboveBank);
    Level level({"............", "............", "..1.........", "####........", "####........", "####........",
                 "####........", "####........", "############"});
    Heroine& heroine = level.AddHeroine('1');
    float bank = heroine.MakeBounds().Min().y - 0.1f;
    level.Add("_prefabs/driftwood", {level.CellCenter(6, 0).x, bank + aboveBank - thickness, 0});
    level.Run(0.1f);
    bool hasStood = false;
    level.Drag(0.5f, 0.8f, [&] { hasStood |= heroine.StandingOnSprite() != nullptr; });
    EXPECT_EQ(hasStood, isStep);
  }
}

TEST(Bubble, ThrowsHerUpOnceThenGrowsAgain) {
  Level level(shaft);
  auto& bubble = level.Add<GenericSprite>("_prefabs/bubble", level.At('2'));
  level.Run(2);
  EXPECT_FALSE(bubble.isIgnored);
  Heroine& heroine = level.AddHeroine('1');
  EXPECT_TRUE(level.RunUntil(3, [&] { return bubble.isIgnored; }));
  EXPECT_TRUE(heroine.IsBouncingOffEnemy());
  EXPECT_TRUE(level.RunUntil(3, [&] { return !bubble.isIgnored; }));
}

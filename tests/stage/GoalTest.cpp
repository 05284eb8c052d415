#include "stage/Goal.h"

#include <gtest/gtest.h>

#include "kit/GameTime.h"
#include "pickups/TriggerPickup.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "support/Player.h"
#include "support/SteppedByHand.h"
#include "support/TemporaryContent.h"

using enum CleanLevelLoader::StageNames;

namespace {

struct Ending {
  const char* behaviour;
  int pearlsStored, pearlsAfterwards;
  float seconds;  // from the zone until the next stage is asked for
};

struct Game : SteppedByHand {};

class GoalTest : public testing::TestWithParam<Ending> {};

}  // namespace

TEST_P(GoalTest, StoresTheResultAndLoadsTheNextStage) {
  const Ending& ending = GetParam();
  TemporaryContent content;
  content.Write("scenes/1-7insectsChallenge.json", R"({"objects": [
    {"template": "_prefabs/stage"},
    {"name": "tilemap", "layer": 8, "components": [{"type": "TileMap", "map": "_tilemaps/sandbox"}]},
    {"template": "_prefabs/mainCharacter", "position": [2.4, 6]},
    {"name": "goal", "tag": "pickup", "position": [8, 6], "components": [{"type": "BoxCollider", "size": [4, 4]},
      "EmptySprite", "TriggerPickup", {"type": "Goal", "stageName": "S1_3", "afterTriggerBehaviour": ")" +
                                                       std::string(ending.behaviour) + "\"}]}]}");
  Game game;
  SaveGame::Clear();
  CleanLevelLoader::LoadLevelAfterCleaning(S1_7insects);
  ASSERT_TRUE(game.RunUntil(6, [] { return Goal::Instance() && !Heroine::Instance()->IsDyingOrAppearing(); }));
  game.Run(1.5f);
  CurrentGameData::SetPearls(7);
  auto enter = [&] {
    Heroine::Instance()->MoveToPosition({8, 9, 0});
    return game.RunUntil(3, [] { return Goal::Instance()->object().Require<TriggerPickup>().HasBeenEntered(); });
  };
  ASSERT_TRUE(enter());
  Heroine::Instance()->MoveToPosition({2.4f, 6, 0});
  Goal::Instance()->Reset();
  game.Run(1);
  ASSERT_EQ(CleanLevelLoader::NextStageToLoad(), None) << "it waits for her again";
  ASSERT_TRUE(enter());
  float start = GameTime::guiTime;
  ASSERT_TRUE(game.RunUntil(6, [] { return CleanLevelLoader::NextStageToLoad() == S1_3; }));
  EXPECT_NEAR(GameTime::guiTime - start, ending.seconds, 0.4f);
  auto kept = SaveGame::GetStageData(S1_7insects);
  ASSERT_TRUE(kept);
  EXPECT_EQ(kept->state, SaveGame::StageData::States::Completed);
  EXPECT_EQ(kept->bestPearls, ending.pearlsStored);
  EXPECT_EQ(CurrentGameData::Pearls(), ending.pearlsAfterwards);
}

INSTANTIATE_TEST_SUITE_P(, GoalTest,
                         testing::Values(Ending{"FadeOut", 7, 0, 2}, Ending{"Default", 7, 0, 0.5f},
                                         Ending{"SubLevelEnd", 0, 7, 2.8f}),
                         [](const auto& test) { return std::string(test.param.behaviour); });

TEST(Goal, StarsSpringFromWhereSheFallsIntoThePortal) {
  Player player("1-1", "", Player::Pictures::No);
  player.Wait(2);
  const engine::Object& goal = *engine::Scenes::Find("goal");
  const engine::Object& stars = *goal.At("portal/stars");
  Heroine::Instance()->MoveToPosition(goal.Position() + engine::Vector3(0.8f, 2, 0));
  ASSERT_TRUE(player.Wait(5, [&] { return stars.IsActive(); }));
  EXPECT_NEAR(stars.Position().x, player.Place().x, 0.1f);
}

#include <gtest/gtest.h>

#include "heroine/MainCharacterMove.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "support/Logged.h"
#include "support/Player.h"

using enum CleanLevelLoader::StageNames;

namespace {

/// The portal that she comes out of, the side that is free beside it, and where it leads.
struct Way {
  const char* portal;
  float aside;
  CleanLevelLoader::StageNames stage, biome = None;
};
const Way ways[] = {
    {"levelPortal_s1_1", 1, S1_1},
    {"levelPortal_s1_2", -1, S1_2},
    {"levelPortalDungeon_s1_2", 1, S1_7, S1_2},
};

}  // namespace

TEST(Hall, AShortSwipeOnTheTitleLeadsThere) {
  SaveGame::Clear();
  Player player("UI_PreGameMenu", "title");
  player.Swipe({0.5f, 0.3f}, {0.4f, 0.3f}, 0.1f);
  EXPECT_TRUE(player.Wait(20, [] { return Heroine::Instance() && engine::Scenes::ActiveName() == "1-0"; }));
  EXPECT_TRUE(player.Wait(40, [&] { return player.Place().y < 21; })) << "she finds her way down by herself";
}

// She is let out, must step off the button, and may go in again.
TEST(Hall, PortalsLetHerOutAndIn) {
  for (const Way& way : ways) {
    SCOPED_TRACE(way.portal);
    SaveGame::Clear();
    SaveGame::UpdateLastLevelPortalTriggeredName(way.portal);
    Player player("1-0", std::string("hall/") + way.portal);
    auto isLeaving = [] { return CleanLevelLoader::CurrentStageName() != S1_0; };
    float x = engine::Scenes::Find(way.portal)->Position().x;
    EXPECT_FALSE(player.Wait(9, isLeaving)) << "it takes her in at once";
    EXPECT_NEAR(player.Place().x, x, 0.3f);
    EXPECT_TRUE(player.WalkTo(x + 1.3f * way.aside, 4));
    EXPECT_TRUE(player.WalkTo(x, 4));
    EXPECT_TRUE(player.Wait(8, isLeaving));
    EXPECT_EQ(CleanLevelLoader::CurrentStageName(), way.stage);
    EXPECT_EQ(SaveGame::LastLevelPortalTriggeredName(), way.portal);
    EXPECT_EQ(SaveGame::GetLevelGenerationData().activeBiomeStageName, way.biome == None ? S1_2 : way.biome);
  }
}

// Death on the endless floors ends the run, and brings her back out of their portal.
TEST(Hall, ARunOnTheFloorsEndsInIt) {
  SaveGame::Clear();
  SaveGame::UpdateLastLevelPortalTriggeredName("levelPortalDungeon_s1_2");
  Player player("1-0", "hall/after a run");
  CleanLevelLoader::LoadLevelAfterCleaning(S1_7);
  auto isIn = [](const char* scene) {
    return [scene] { return Heroine::Instance() && engine::Scenes::ActiveName() == scene; };
  };
  ASSERT_TRUE(player.Wait(20, isIn("1-7")));
  ASSERT_TRUE(player.Wait(20, [] { return Heroine::Instance()->CanDie() && Heroine::Instance()->IsOnTheFloor(); }));
  Heroine::Instance()->DieOrGoInsideBubble();
  ASSERT_TRUE(player.Wait(20, isIn("1-0")));
  player.Wait(6);
  float x = player.Place().x;
  EXPECT_TRUE(player.WalkTo(x + 1.3f, 5)) << "she can move";
}

// From the first stairs to every storey by lift, and down again by falling.
TEST(Journey, EveryStoreyOfTheHall) {
  SaveGame::Clear();
  Player player("1-0", "hall/storeys");
  auto isAt = [&](float height) {
    return [&player, height] {
      return std::abs(player.Place().y - height) < 1 && Heroine::Instance()->IsOnTheFloor() &&
             !Heroine::Instance()->IsFloorLocked();
    };
  };
  struct Stop {
    float x, floor;  // where she ends up when she goes there and waits
  };
  ASSERT_TRUE(player.Wait(25, isAt(20.6f))) << "the first lift does not bring her down";
  for (Stop stop : std::initializer_list<Stop>{{87.6f, 25.6f},
                                               {78.4f, 30.4f},
                                               {83, 30.4f},
                                               {87.6f, 20},
                                               {99.2f, 30.4f},
                                               {120, 30.4f},
                                               {94, 20},
                                               {76, 20}}) {
    EXPECT_TRUE(player.WalkTo(stop.x)) << "stuck at " << player.Place().x << ", " << player.Place().y;
    EXPECT_TRUE(player.Wait(8, isAt(stop.floor + 0.6f))) << stop.x << ": she is at " << player.Place().y;
  }
}

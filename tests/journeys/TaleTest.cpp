#include <gtest/gtest.h>

#include "camera/CameraFollow.h"
#include "engine/maths/Random.h"
#include "heroine/MainCharacterMove.h"
#include "hub/portals/LevelPortal.h"
#include "scenery/Lighting.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "support/Player.h"
#include "ui/pages/UIScreen.h"

using enum CleanLevelLoader::StageNames;
using engine::Random::Range;

namespace {

void Finish(CleanLevelLoader::StageNames stage) {
  SaveGame::UpdateStageData(stage, SaveGame::StageData::States::Completed, 0, 60, 0);
}

void FinishStory() {
  for (auto stage : {S1_1, S1_2, S1_3, S1_4, S1_5, S1_6}) {
    Finish(stage);
    SaveGame::UpdateLevelPortalData(LevelPortal::HubStoryLevelPortalNameFromStageName(stage),
                                    SaveGame::LevelPortalData::States::AlreadyShownCompletingSequence);
  }
  Finish(Beach);
}

std::function<bool()> IsIn(const char* scene) {
  return [scene] { return engine::Scenes::ActiveName() == scene; };
}

/// Swipes anywhere, taps, opens the menu and closes it, until the condition holds.
bool Fidget(Player& player, float seconds, const std::function<bool()>& condition) {
  for (float passed = 0; passed < seconds; passed += 0.7f) {
    if (condition()) return true;
    Vector2 from(Range(0.1f, 0.9f), Range(0.1f, 0.8f));
    switch (Range(0, 6)) {
      case 0: player.Tap(); break;
      case 1: player.Press("interface/SafeZone/gearButton"); break;
      default: player.Swipe(from, {Range(0.1f, 0.9f), from.y}, Range(0.1f, 0.5f));
    }
    if (player.Wait(0.2f, condition)) return true;
    if (VexaUI::UIScreen::IsAnyOpen()) VexaUI::UIScreen::Opened().back()->CloseScreen();
  }
  return condition();
}

}  // namespace

// Back from the ruins she yawns, faints, falls to the shore, wakes there, and comes home. This works for a player who
// does as he is told, and for one who cannot keep his finger still.
TEST(Journey, FromTheFirstYawnToTheShoreAndHome) {
  for (bool isRestless : {false, true}) {
    SCOPED_TRACE(isRestless);
    SaveGame::Clear();
    Finish(S1_1);
    SaveGame::UpdateLastLevelPortalTriggeredName(LevelPortal::levelPortalName1_1);
    Player player("1-0", isRestless ? "tale/restless" : "tale/fall");
    auto isOnTheShore = IsIn("0_beach");
    if (isRestless) {
      for (int n = 0; n < 12 && !isOnTheShore(); ++n) {
        Fidget(player, 6, isOnTheShore);
        if (!isOnTheShore()) player.WalkTo(81, 3);
      }
    } else {
      player.WalkTo(81, 40);
      player.Wait(30, isOnTheShore);
    }
    ASSERT_TRUE(isOnTheShore());
    EXPECT_EQ(SaveGame::LastLevelPortalTriggeredName(), LevelPortal::levelPortalName1_beach);

    auto isHome = IsIn("1-0");
    auto canWalk = [] { return Heroine::Instance() && !Heroine::Instance()->IsFloorLocked(); };
    for (int tap = 0; tap < 60 && !canWalk(); ++tap) player.Wait(0.5f), player.Tap();
    if (isRestless) Fidget(player, 20, [&] { return isHome() || player.Place().x > 47; });
    player.WalkTo(48, 30);
    if (isRestless)
      Fidget(player, 40, isHome);
    else
      player.Wait(30, isHome);
    ASSERT_TRUE(isHome());
    EXPECT_TRUE(SaveGame::IsStageStateCompleted(Beach));
    player.Wait(2);
    EXPECT_TRUE(player.Wait(20, canWalk));
    EXPECT_NEAR(player.Place().x, 79.9f, 3);
  }
}

// Once she has yawned, nobody swipes in vain for long, wherever he wants to go.
TEST(Journey, FourSwipesToEitherSideMakeHerFaint) {
  for (float side : {-1.0f, 1.0f}) {
    SCOPED_TRACE(side);
    SaveGame::Clear();
    Finish(S1_1);
    SaveGame::UpdateLastLevelPortalTriggeredName(LevelPortal::levelPortalName1_1);
    Player player("1-0", "tale/impatient");
    MainCharacterMove& heroine = *MainCharacterMove::Instance();
    for (int second = 0; second < 30 && !heroine.IsSickOrFainting(); ++second) player.WalkTo(81, 1);
    ASSERT_TRUE(heroine.IsSickOrFainting());
    ASSERT_TRUE(player.Wait(10, [&] { return !heroine.IsSickOrFainting(); }));
    for (int n = 0; n < 4; ++n) {
      player.Swipe({0.5f - 0.2f * side, 0.3f}, {0.5f + 0.2f * side, 0.3f}, 0.3f);
      player.Wait(0.6f);
    }
    EXPECT_TRUE(heroine.IsSickOrFainting());
    EXPECT_EQ(Lighting::LightingCamera()->zoom, engine::Camera::Main()->zoom) << "her lamps shine elsewhere";
  }
}

// Up the stairs until it is day; then the first ending, its credits, and the title.
TEST(Journey, ByTheTopToTheFirstEnding) {
  SaveGame::Clear();
  FinishStory();
  SaveGame::UpdateLastLevelPortalTriggeredName(LevelPortal::HubStoryLevelPortalNameFromStageName(S1_6));
  Player player("1-0", "tale/stairs");
  player.Wait(8);
  MainCharacterMove::Instance()->MoveToPosition({71, 44.6f, 0});
  auto hasLeft = IsIn("normalEnding");
  for (int n = 0; n < 40 && !hasLeft(); ++n) player.WalkTo(player.Place().x - 4, 1);
  player.Wait(10, hasLeft);
  ASSERT_TRUE(hasLeft());
  EXPECT_TRUE(Fidget(player, 60, IsIn("normalEndingCreditsScene")));
  EXPECT_TRUE(SaveGame::IsStageStateCompleted(NormalEnding));
  EXPECT_TRUE(player.Wait(140, IsIn("UI_PreGameMenu")));
}

// With the last piece of the slates the fox runs ahead, down to the round door.
TEST(Journey, BelowTheShrineToTheSecondEnding) {
  SaveGame::Clear();
  FinishStory();
  SaveGame::UpdateAlternateEnding(LockedContent::Unlocked);
  SaveGame::UpdateLastLevelPortalTriggeredName(LevelPortal::HubStoryLevelPortalNameFromStageName(S1_6));
  Player player("1-0", "tale/good");
  player.Wait(8);
  MainCharacterMove::Instance()->MoveToPosition({110.4f, 12.8f, 0});
  player.Wait(1);
  player.WalkTo(121, 12);
  ASSERT_TRUE(player.Wait(10, IsIn("goodEndingScene")));
  player.Wait(20);
  EXPECT_EQ(SaveGame::AlternateEnding(), LockedContent::Unlocked) << "a player who leaves now may come back";
  EXPECT_TRUE(Fidget(player, 120, IsIn("goodEndingCreditsScene")));
  EXPECT_EQ(SaveGame::AlternateEnding(), LockedContent::Seen);
  EXPECT_TRUE(player.Wait(140, IsIn("UI_PreGameMenu")));
}

// A player who sees an ending again may leave by the stone in the corner.
TEST(Journey, AnEndingThatWasSeenMayBeSkipped) {
  SaveGame::Clear();
  Finish(NormalEnding);
  Player player("1-0", "tale/again");
  CleanLevelLoader::LoadLevelAfterCleaning(NormalEnding);
  ASSERT_TRUE(player.Wait(10, IsIn("normalEnding")));
  player.Wait(6);
  EXPECT_TRUE(player.Press("interface/SafeZone/gearButton"));
  EXPECT_TRUE(player.Wait(5, IsIn("normalEndingCreditsScene")));
}

TEST(Journey, TheViewLeavesAnUnfinishedSceneWithHer) {
  SaveGame::Clear();
  Player player("0_beach", "", Player::Pictures::No);
  MainCharacterMove::Instance()->HitBottomlessPit();  // while she still lies there
  ASSERT_TRUE(player.Wait(20, [&] { return player.Tap(), Player::CanSteer(); }));
  player.WalkTo(10);
  EXPECT_NEAR(CameraFollow::Instance()->object().Position().x, player.Place().x, 1);
}

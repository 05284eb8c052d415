#include <gtest/gtest.h>

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/sprites/Sprite.h"
#include "heroine/Heroine.h"
#include "hub/rooms/RoomButton.h"
#include "hub/slates/StorySlateGroup.h"
#include "kit/GameTime.h"
#include "services/GameSettings.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "support/Player.h"
#include "ui/pages/TakenScreen.h"
#include "ui/pages/UIScreen.h"
#include "ui/play/UIGearButton.h"

using enum CleanLevelLoader::StageNames;
using SaveGame::LevelPortalData, SaveGame::StageData;
using Ids = StorySlateGroup::Ids;

namespace {

/// Begins a save in which she comes back from the second stage with the first `count` pieces.
void BeginWith(int count, bool hasSeenShrine, int deposited = 0) {
  SaveGame::Clear();
  for (auto stage : {S1_1, S1_2, Beach}) SaveGame::UpdateStageData(stage, StageData::States::Completed, 100, 60, 1);
  for (const char* portal : {"levelPortal_s1_1", "levelPortal_s1_2"})
    SaveGame::UpdateLevelPortalData(portal, LevelPortalData::States::AlreadyShownCompletingSequence);
  SaveGame::UpdateLastLevelPortalTriggeredName("levelPortal_s1_2");
  SaveGame::UpdateHasSeenShrinePowering(hasSeenShrine);
  for (int id = 0; id < count; ++id) {
    SaveGame::UpdateStageCollectedSlateIdData(S1_1, Ids{static_cast<RedcoinCollectedSlateIds>(id)});
    if (id + 1 == deposited) SaveGame::DepositAllUndepositedSlates();
  }
}

}  // namespace

// Her first piece wakes the shrine, which shows where it belongs.
TEST(Slates, TheShrineTakesWhatSheBrings) {
  BeginWith(1, false);
  Player player("1-0", "slates/first");
  player.Wait(3);
  ASSERT_TRUE(player.Wait(20, Player::CanSteer));
  EXPECT_TRUE(SaveGame::HasSeenShrinePowering());
  ASSERT_TRUE(player.WalkTo(105, 20));
  ASSERT_TRUE(player.Wait(10, VexaUI::UIScreen::IsAnyOpen)) << "the slates are not shown";
  EXPECT_EQ(SaveGame::GetDepositedSlateIds(), Ids{RedcoinCollectedSlateIds::Stage1_1});
  for (auto* part : engine::Scenes::Find("shrine")->Child("slates")->AllBelow<engine::Sprite>())
    if (part->object().name.starts_with("piece")) {
      EXPECT_EQ(part->color.a == 1, part->object().name == "piece0") << part->object().name;
    }
  player.Wait(8);
  player.Swipe({0.8f, 0.5f}, {0.2f, 0.5f}, 0.2f);
  player.Wait(1.5f);
  EXPECT_EQ(VexaUI::UIGearButton::State(), VexaUI::UIGearButtonState::Back);
  ASSERT_TRUE(player.Press("gearButton"));
  EXPECT_TRUE(player.Wait(5, Player::CanSteer)) << "she is not let go";
  EXPECT_TRUE(player.WalkTo(102, 5));
}

TEST(Slates, TheLastPieceOpensAnotherWay) {
  BeginWith(31, true, 30);
  Player player("1-0", "slates/last");
  player.Wait(3);
  ASSERT_TRUE(player.Wait(20, Player::CanSteer));
  ASSERT_TRUE(player.WalkTo(105, 20));
  ASSERT_TRUE(player.Wait(10, VexaUI::UIScreen::IsAnyOpen));
  player.Wait(22);
  ASSERT_TRUE(player.Press("gearButton"));
  EXPECT_TRUE(player.Wait(20, [] { return SaveGame::AlternateEnding() == LockedContent::Unlocked; }));
  player.Wait(2);
  ASSERT_TRUE(player.WalkTo(110.4f, 8));
  for (auto* button : engine::Scenes::All<TrophyRoomButton>()) EXPECT_TRUE(button->IsPressed()) << "it leads on";
  for (auto* portal : engine::Scenes::All<LevelPortal>())
    EXPECT_FALSE(portal->object().Child("stats")->IsActive())
        << portal->object().name << " has left its numbers behind";
  EXPECT_TRUE(player.Wait(12, [&] { return player.Place().y < 14; })) << "the lift stays";
  EXPECT_FALSE(engine::Scenes::Find("shrine")->Child("fox")->IsActive()) << "he runs ahead of her, too";
}

// The lift stays the only way on in every later visit. Each button rose again behind her, and took her the next time.
TEST(Slates, ButtonsThatAreHeldDownStayDownWhenSheLeavesThem) {
  BeginWith(31, true, 31);
  SaveGame::UpdateAlternateEnding(LockedContent::Unlocked);
  Player player("1-0", "slates/held", Player::Pictures::No);
  player.Wait(3);
  ASSERT_TRUE(player.Wait(20, Player::CanSteer));
  for (float x : {105.0f, 93.4f, 98.0f}) ASSERT_TRUE(player.WalkTo(x, 20));
  for (auto* button : engine::Scenes::All<TrophyRoomButton>())
    EXPECT_TRUE(button->IsPressed()) << button->object().Parent()->name;
}

// Pieces fall, slates rise, covers close: the stone leads back to the game at any moment of this, and the next view is
// as new.
TEST(Slates, CanBeLeftAtAnyMoment) {
  constexpr float step = 0.7f, longest = 17;
  Player player("sandbox", "slates/left", Player::Pictures::No);
  StorySlateGroup& view = *StorySlateGroup::Instance();
  Ids all;
  for (int id = 0; id <= 11; ++id) all.push_back(static_cast<RedcoinCollectedSlateIds>(id));
  for (float moment = 0.5f; moment < longest; moment += step) {
    SCOPED_TRACE(moment);
    bool isOpen = true;
    view.UnlockMultipleStorySlatePieces(Ids(all.begin() + 2, all.end() - 1), {all[1], all[11]});
    view.SetOnDisappearedMethod({&view, [&] { isOpen = false; }});
    player.Wait(moment);
    ASSERT_TRUE(
        player.Wait(3, [&] { return VexaUI::UIScreen::Opened().back()->closesByStone && player.Press("gearButton"); }));
    EXPECT_TRUE(player.Wait(3, [&] { return !isOpen && Player::CanSteer(); }));
    EXPECT_EQ(GameTime::guiTimeScale, 1);
  }
}

// Their hands once stood still, and the one for two fingers never went away for those who play with a mouse.
TEST(Slates, HintsMoveAndSuitThePlayer) {
  Player player("sandbox", "slates/hints", Player::Pictures::No);
  auto moves = [](const char* hint) {
    auto* found = engine::Scenes::Find(hint);
    return found && found->IsActive() && found->Child("hand")->Require<SpriteAnimator>().IsEnabled();
  };
  auto& settings = GameServices::GameSettings::Instance();
  settings.HasSeenStorySlateSwipeTutorial = settings.HasSeenStorySlateZoomTutorial = false;
  engine::Input::SetByMouse(false);
  StorySlateGroup::Instance()->ViewSlatePieces({}, 0);
  player.Wait(3);
  EXPECT_TRUE(moves("hintSlateSwipe"));
  auto& camera = *StorySlateGroup::Instance()->object().GetBelow<engine::Camera>();
  camera.zoom += 2;  // by somebody who has not been told yet
  player.Wait(0.1f);
  camera.zoom -= 2;
  settings.HasSeenStorySlateSwipeTutorial = true;
  player.Wait(1);
  EXPECT_FALSE(moves("hintSlateSwipe"));
  EXPECT_TRUE(moves("hintSlateZoom"));
  engine::Input::SetByMouse(true);
  player.Wait(1);
  EXPECT_FALSE(moves("hintSlateZoom"));
}

// One finger has pulled a slate away, and another presses the arrow that came along.
TEST(Slates, AnArrowMayBePressedWhileASlateIsPulled) {
  namespace Input = engine::Input;
  auto at = [](float x, float y) {
    return engine::Vector2(x, y) * engine::Vector2(engine::Screen::Width(), engine::Screen::Height());
  };
  Player player("sandbox", "slates/two fingers", Player::Pictures::No);
  StorySlateGroup::Instance()->ViewSlatePieces({}, 1);
  player.Wait(3);
  Input::FingerDown(1, at(0.95f, 0.5f));
  player.Wait(0.1f);
  Input::FingerMove(1, at(0.05f, 0.5f));
  player.Wait(0.5f);
  Input::FingerDown(0, at(0.32f, 0.195f));
  player.Wait(0.2f);
  Input::FingerUp(0);
  player.Wait(0.2f);
  Input::FingerUp(1);
  player.Wait(1);
  EXPECT_TRUE(player.Press("gearButton"));
  EXPECT_TRUE(player.Wait(3, Player::CanSteer));
}

#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/interface/Toggle.h"
#include "engine/localisation/Localisation.h"
#include "engine/scene/Templates.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "levelgen/EndlessRun.h"
#include "levelgen/FloorNumber.h"
#include "services/DravonManager.h"
#include "services/GameSettings.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"
#include "stage/MainLoop.h"
#include "support/Level.h"
#include "support/TestScene.h"
#include "ui/menu/UIInGameMenu.h"
#include "ui/menu/WayOn.h"
#include "ui/pages/UIPageController.h"
#include "ui/pages/UIPopup.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/play/UIGearButton.h"
#include "ui/tale/UICredits.h"

using enum CleanLevelLoader::StageNames;
using SaveGame::LevelPortalData, SaveGame::StageData;
using namespace VexaUI;

// A double tap once answered two questions, and everything was deleted.
TEST(UIPopup, TheNextQuestionTakesNoAnswerBeforeItCanBeRead) {
  Level level({"#####"});
  UIPopupChoice& question = *UIPopupChoice::Instance();
  int deleted = 0;
  auto ask = [&](const Callback<void()>& then) { question.OpenScreen("248", "206", "198", "255", true, true, then); };
  ask({&question, [&] { ask({&question, [&] { ++deleted; }}); }});
  auto answer = [&] { question.object().Send("OnConfirmButtonPressed"); };
  level.Run(1);
  answer();
  level.Run(0.15f);
  answer();
  EXPECT_EQ(deleted, 0);
  EXPECT_TRUE(question.IsOpen());
  level.Run(1);
  answer();
  EXPECT_EQ(deleted, 1);
  EXPECT_FALSE(question.IsOpen());
}

TEST(UIGearButton, ClosesThePagesOneByOneAndWaitsForAnswers) {
  Level level({"#####"});
  auto& first = *UIScreenRoot::Only<UIScreen>("popupInfo");
  first.OpenScreen();
  level.Run(0.1f);
  EXPECT_EQ(UIGearButton::State(), UIGearButtonState::Close);
  UIPopupChoice& question = *UIPopupChoice::Instance();
  question.OpenScreen("248", "206", "198", "255", true, true, {});
  level.Run(0.1f);
  EXPECT_EQ(UIGearButton::State(), UIGearButtonState::Back);
  UIGearButton::Instance()->object().Send("OnButtonPressed");
  EXPECT_FALSE(question.IsOpen());
  EXPECT_TRUE(first.IsOpen());
  question.OpenScreen("248", "206", "198", "255", true, false, {});
  level.Run(0.1f);
  EXPECT_EQ(UIGearButton::State(), UIGearButtonState::Hidden);
}

TEST(UIGearButton, HasItsCornerToItselfOverTallPages) {
  Level level({"#####"});
  UICredits& credits = *UICredits::Instance();
  DravonManager::HasMenuButton = true;
  UIGearButton::UpdateButtonAnchor(true);
  EXPECT_EQ(UIGearButton::RoomAbove(), 36);
  credits.OpenScreen();
  EXPECT_EQ(UIGearButton::RoomAbove(), 0);
  credits.CloseScreen();
  EXPECT_EQ(UIGearButton::RoomAbove(), 36);
  DravonManager::HasMenuButton = false;
}

TEST(UIKeyNavigation, AnswersQuestionsWithoutATouchScreen) {
  Level level({"#####"});
  auto press = [&](engine::Key key) {
    for (bool isHeld : {true, false}) engine::Input::SetKey(key, isHeld), level.Run(level.frame);
  };
  UIPopupChoice& question = *UIPopupChoice::Instance();
  std::string answers;
  auto ask = [&] {
    question.OpenScreen("248", "206", "198", "255", true, false, {&question, [&] { answers += "1"; }},
                        {&question, [&] { answers += "2"; }});
    level.Run(1);
  };
  ask();
  press(engine::Key::Right);
  press(engine::Key::Space);
  EXPECT_EQ(answers, "") << "fingers are enough";
  engine::Input::SetHasTouch(false);
  press(engine::Key::Right);
  press(engine::Key::Right);
  press(engine::Key::Space);
  ask();
  press(engine::Key::Right);
  press(engine::Key::Left);
  press(engine::Key::Enter);
  EXPECT_EQ(answers, "21");
  engine::Input::SetHasTouch(true);
}

TEST(UIPageController, TurnsByDistanceOrBySpeed) {
  Level level({"#####"});
  Object* menu = Instantiate(engine::Templates::Find("_prefabs/_ui/inGameMenu"), {});
  auto& pages = *menu->GetBelow<UIPageController>();
  engine::Canvas::ArrangeAll();
  float width = pages.object().Require<engine::Element>().Size().x;
  struct {
    const char* what;
    int from;
    float distance, seconds;  // of the finger, in widths
    int to;
  } swipes[] = {{"a long one", 2, -0.5f, 1, 3},
                {"a short slow one", 2, -0.2f, 1, 2},
                {"a short quick one", 2, 0.1f, 0.1f, 1},
                {"beyond the last", 4, -0.9f, 1, 4},
                {"before the first", 0, 0.9f, 1, 0}};
  for (auto& swipe : swipes) {
    pages.ChangePage(swipe.from, true);
    engine::PointerEvent finger;
    finger.pressTime = engine::Time::UnscaledNow() - swipe.seconds;
    finger.position.x = finger.delta.x = swipe.distance * width;
    ASSERT_TRUE(pages.OnBeginDrag(finger));
    pages.OnDrag(finger);
    pages.OnEndDrag(finger);
    EXPECT_EQ(pages.CurrentPage(), swipe.to) << swipe.what;
  }
  int told = 0;
  pages.onStartPageSwitch.Add({&pages, [&](int) { ++told; }});
  for (int i = 0; i < pages.PageCount(); ++i) pages.NextPage(true, false);
  EXPECT_EQ(pages.CurrentPage(), pages.PageCount() - 1);
  pages.PreviousPage(true, true);
  EXPECT_EQ(std::pair(pages.CurrentPage(), told), std::pair(pages.PageCount() - 2, 1));
}

TEST(UIInGameMenu, WritesItsFiguresInTheLanguageThatIsChosenThere) {
  Level level({"#####"});
  CurrentGameData::SetPearls(1234);
  UIInGameMenu& menu = *UIInGameMenu::Instance();
  menu.OpenScreen();
  for (auto [code, pearls] : {std::pair("de", "1.234"), {"en", "1,234"}}) {
    engine::Localisation::SetByCode(code);
    auto texts = menu.object().AllBelow<engine::Text>();
    EXPECT_TRUE(std::ranges::any_of(texts, [&](auto* text) { return text->Get().ends_with(pearls); })) << code;
  }
}

TEST(UIInGameMenu, ShowsTheClockOfHerFirstTimedFloorBesideTheMedals) {
  EndlessRun run(7);
  run.WakeUp();
  FloorNumber::Initialise({60, 45, 30}, true);
  run.Run(7.5f);
  UIInGameMenu& menu = *UIInGameMenu::Instance();
  menu.OpenScreen();
  auto texts = menu.object().At("pages/panel/menuMedals")->AllBelow<engine::Text>();
  EXPECT_TRUE(std::ranges::any_of(texts, [](auto* text) { return text->Get() == "00:07"; }));
}

TEST(UIPopupDemoEnd, LetsAVisitorGoOnOrBeginAnew) {
  Level level({"#####"});
  UIPopupChoice& question = *UIPopupChoice::Instance();
  for (auto [answer, leaves] : {std::pair("OnCancelButtonPressed", false), {"OnConfirmButtonPressed", true}}) {
    UIPopupDemoEnd::OpenScreen(leaves);
    level.Run(1);
    EXPECT_FALSE(question.closesByStone);
    question.object().Send(answer);
    EXPECT_FALSE(question.IsOpen());
    EXPECT_EQ(UIScreenRoot::IsLeaving(), leaves) << answer;
  }
}

TEST(UILandingScreen, TakesASwipeOnceItsIntroIsOverOrSkipped) {
  for (bool hasSeenIntro : {false, true}) {
    GameServices::GameSettings::Instance().HasSeenIntroAnimAtLeastOnce = hasSeenIntro;
    TestScene title("UI_PreGameMenu");
    title.Run(0.2f);
    const Object& play = *engine::Scenes::Find("swipeToPlay")->Parent();
    EXPECT_FALSE(play.Child("swipe")->IsActive());
    EXPECT_EQ(play.Child("skipIntro")->IsActive(), hasSeenIntro);
    if (hasSeenIntro) play.Child("skipIntro")->Require<engine::Button>().onClick();
    title.Run(hasSeenIntro ? 0.1f : 2);
    EXPECT_TRUE(play.Child("swipe")->IsActive());
  }
}

// A second swipe once began the endless floors before the choice could be seen.
TEST(UILandingScreen, LetsNobodyChooseBeforeTheChoiceIsSeen) {
  GameServices::GameSettings::Instance().HasSeenHubElevatorToEndlessFloorPoweringUp = true;
  TestScene title("UI_PreGameMenu");
  Object& landing = *engine::Scenes::Find("landing");
  landing.Send("OnSwipeProgressComplete");
  title.Run(0.2f);
  landing.Send("StartEndlessMode");
  title.Run(2);
  EXPECT_EQ(engine::Scenes::ActiveName(), "UI_PreGameMenu");
  landing.Send("StartEndlessMode");
  title.Run(2);
  EXPECT_EQ(engine::Scenes::ActiveName(), "1-7");
}

namespace {

struct Progress {
  const char* what;
  std::vector<CleanLevelLoader::StageNames> finished;
  CleanLevelLoader::StageNames lastEntered;
  const char* lastPortal;
  CleanLevelLoader::StageNames leadsTo;
  const char* portalAfterwards;
};
const Progress progresses[] = {
    {"a new save", {}, None, "", S1_0, ""},
    {"a stage that she has begun", {S1_1}, S1_2, "levelPortal_s1_2", S1_2, "levelPortal_s1_2"},
    {"one that she has finished", {S1_1, S1_2}, S1_2, "levelPortal_s1_2", S1_0, "levelPortal_s1_2"},
    {"the beach", {S1_1}, S1_1, "levelPortal_s1_beach", Beach, "levelPortal_s1_beach"},
    {"a save from before the hall", {S1_1}, S1_2, "", S1_0, "levelPortal_s1_1"},
};

}  // namespace

TEST(WayOn, LeadsToWhereSheStopped) {
  for (const Progress& progress : progresses) {
    SCOPED_TRACE(progress.what);
    SaveGame::Clear();
    for (auto stage : progress.finished) SaveGame::UpdateStageData(stage, StageData::States::Completed, 0, 60, 0);
    if (progress.lastEntered != None) SaveGame::UpdateLastStoryStageEnteredName(progress.lastEntered);
    SaveGame::UpdateLastLevelPortalTriggeredName(progress.lastPortal);
    EXPECT_FALSE(MainLoop::DisplayGameModeSelectScreenFromLandingScreen());
    EXPECT_EQ(WayOn::ToStory(), progress.leadsTo);
    EXPECT_EQ(SaveGame::LastLevelPortalTriggeredName(), progress.portalAfterwards);
  }
}

// A player who goes straight to the floors misses how the next stage opens, and must find it open all the same.
TEST(WayOn, OpensWhatTheHallWouldHaveOpened) {
  SaveGame::Clear();
  for (auto stage : {S1_1, S1_2}) SaveGame::UpdateStageData(stage, StageData::States::Completed, 0, 60, 0);
  SaveGame::UpdateLastStoryStageEnteredName(S1_2);
  SaveGame::UpdateLastLevelPortalTriggeredName("levelPortal_s1_2");
  EXPECT_EQ(WayOn::ToEndlessFloors(), S1_7);
  EXPECT_TRUE(SaveGame::HasLevelPortalData("levelPortal_s1_3"));
  EXPECT_TRUE(SaveGame::GetLevelPortalDataStateAlreadyShownCompletingSequence("levelPortal_s1_2"));
  EXPECT_EQ(SaveGame::LastStoryStageEnteredName(), S1_3);
  EXPECT_TRUE(MainLoop::DisplayGameModeSelectScreenFromLandingScreen());
}

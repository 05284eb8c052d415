#include "ui/boards/UIPageLeaderboardsInfo.h"

#include "engine/text/Text.h"
#include "services/SaveGame.h"
#include "stage/MainLoop.h"
#include "ui/Terms.h"
#include "ui/boards/UILeaderboards.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

using CleanLevelLoader::StageNames;
using namespace Achievements;

static bool IsOnFloors() { return MainLoop::Instance() && MainLoop::Instance()->IsGeneratedLevel(); }

void UILeaderboardInfoCard::Describe(Fields& fields) {
  MEMBERS(fields, title, playerImage, positionLabel, scoreLabel);
  fields.Operation("OnCardPressed", &UILeaderboardInfoCard::OnCardPressed);
}

void UILeaderboardInfoCard::Init(StageNames newStage, bool isStoryLb) {
  stage = newStage;
  isStory = isStoryLb;
  title->ShowPlace(stage);
  StageNames here =
      IsOnFloors() ? SaveGame::GetLevelGenerationData().activeBiomeStageName : CleanLevelLoader::CurrentStageName();
  bool isHere = here == stage && IsOnFloors() != isStory;
  object().Require<engine::Image>().Show(isHere ? "buttonOn" : "button");
  playerImage->SetActive(isHere);
}

/// Shows no entry where she has yet to go. When she starts over, the board still knows her.
void UILeaderboardInfoCard::ShowEntry(const LeaderboardEntry* entry) {
  if (!UILeaderboards::HasBeenTo(stage, isStory)) entry = nullptr;
  object().Require<engine::Button>().interactable = entry != nullptr;
  positionLabel->Set(entry ? "#" + UIUtils::GetNumberString(entry->Position) : "-");
  scoreLabel->Set(entry ? UIUtils::GetNumberString(entry->Value) : "-");
}

void UILeaderboardInfoCard::OnCardPressed() {
  if (auto* boards = UILeaderboards::Instance())
    boards->OpenScreen(isStory ? UIUtils::StoryLevelNameToNumber(stage) : UIUtils::EndlessLevelNameToNumber(stage),
                       isStory);
}

void UIPageLeaderboardsInfo::Describe(Fields& fields) {
  MEMBERS(fields, gameModeSwitch, modeLabel, cards, errorPanel);
  fields.Operation("OnGameModeToggle", &UIPageLeaderboardsInfo::OnGameModeToggle);
}

void UIPageLeaderboardsInfo::Init() {
  gameModeSwitch->Set(IsOnFloors(), false);
  OnGameModeToggle(IsOnFloors());
}

void UIPageLeaderboardsInfo::OnGameModeToggle(bool isEndless) {
  modeLabel->Show(isEndless ? Terms::endless : Terms::story, true);
  errorPanel->SetActive(false);
  int request = ++requests;
  for (int i = 0; i < std::ssize(cards); ++i) {
    UILeaderboardInfoCard& card = *cards[static_cast<size_t>(i)];
    card.object().SetActive(false);
    if (isEndless && i == 0) continue;  // nobody runs on endless floors of the first stage
    StageNames stage = UIUtils::NumberToStoryLevelName(i);
    card.Init(stage, !isEndless);
    std::string board = isEndless ? LeaderboardUtils::DungeonLevelNameToLeaderboardId(stage)
                                  : LeaderboardUtils::TempleLevelNameToLeaderboardId(stage);
    LeaderboardsSystem::GetLeaderboard(board, {&card, [this, request, &card](const LeaderboardResult& result) {
                                                 if (request != requests) return;
                                                 if (!result.Success) return errorPanel->SetActive(true);
                                                 card.object().SetActive(true);
                                                 card.ShowEntry(result.AllTime.PlayerEntry());
                                               }});
  }
}

}  // namespace VexaUI

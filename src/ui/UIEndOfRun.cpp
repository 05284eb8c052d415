#include "ui/UIEndOfRun.h"

#include "stage/CleanLevelLoader.h"
#include "ui/pages/UIScreenRoot.h"

namespace VexaUI {

void UIEndOfRun::OpenEndlessScreen(const SaveGame::LevelGenerationData& stageData,
                                   const std::optional<SaveGame::StageCollectedSlateIdData>& slates,
                                   const CurrentGameData::BaseGameData& gameData, const std::string& leaderboardsId,
                                   int playerLeaderboardScore, const OnExit& onScreenExit) {
  UNBUILT();  // all but how deep she came
  // The player will choose. Until then she goes back to where she came from.
  bool isFromHub = CleanLevelLoader::PreviousStageNameNotOverridden() == CleanLevelLoader::StageNames::S1_0;
  auto exitType = isFromHub ? UIEndOfRunExitType::Continue : UIEndOfRunExitType::Replay;
  auto* page = UIScreenRoot::Only<UIEndOfRun>("endOfRun");
  if (!page) return onScreenExit(exitType);
  page->ShowFloor(gameData.floors, [=] { onScreenExit(exitType); });
}

void UIEndOfRun::ShowFloor(int floor, const std::function<void()>& goOn) {
  constexpr float readTime = 1.7f;
  bool isWide = floor < 10;
  numberWide->SetEnabled(isWide);
  numberNarrow->SetEnabled(!isWide);
  (isWide ? numberWide : numberNarrow)->text = std::to_string(floor);
  OpenScreen();
  sequence.Stop();
  sequence = engine::Sequence();
  sequence.Wait(readTime).Call({this, [this, goOn] {
                                  CloseScreen();
                                  goOn();
                                }});
}

}  // namespace VexaUI

#include "ui/boards/UIPageMedalsInfo.h"

#include "kit/GameTime.h"
#include "levelgen/FloorNumber.h"
#include "services/SaveGame.h"
#include "stage/MainLoop.h"
#include "ui/results/MedalResult.h"

namespace VexaUI {

/// The results so far. On endless floors the clock is shown from the start, but its targets are only known at the end.
static std::vector<MedalResult> Now() {
  CurrentGameData::BaseGameData run = CurrentGameData::GameData();
  run.totalPassedTime = run.CalculatePassedTime(GameTime::time);
  run.hasSetStartTime = false;
  run.hasSetEndTime = true;
  if (!MainLoop::Instance() || !MainLoop::Instance()->IsGeneratedLevel())
    return MedalResult::OfStory(CleanLevelLoader::CurrentStageName(), {}, run, true);
  run.floors = FloorNumber::TriggeredCount();
  std::vector<MedalResult> medals = MedalResult::OfEndless(SaveGame::GetLevelGenerationData(), run);
  medals[1].score = FloorNumber::CanGetTime() ? static_cast<int>(FloorNumber::GetTime()) : 0;
  medals[1].targets.fill(UIScoreLabel::unknown);
  return medals;
}

void UIPageMedalsInfo::Init() {
  std::vector<MedalResult> medals = Now();
  for (size_t i = 0; i < targets.size(); ++i) {
    targets[i]->object().Parent()->SetActive(i < medals.size());
    if (i >= medals.size()) continue;
    const MedalResult& medal = medals[i];
    icons[i]->Show(medal.kind->icon);
    names[i]->Show(medal.kind->nameTerm, true);
    scores[i]->SetIsTime(medal.kind->isTime);
    scores[i]->SetScore(medal.score);
    targets[i]->SetTargets(medal.targets, 0, medal.kind->isTime, false);
  }
}

}  // namespace VexaUI

#include "ui/UIEndOfRun.h"

#include "engine/scene/Templates.h"

namespace VexaUI {

void UIEndOfRun::OpenEndlessScreen(const SaveGame::LevelGenerationData& stageData,
                                   const std::optional<SaveGame::StageCollectedSlateIdData>& slates,
                                   const CurrentGameData::BaseGameData& gameData, const std::string& leaderboardsId,
                                   int playerLeaderboardScore, const OnExit& onScreenExit) {
  UNBUILT();                        // all but how deep she came
  static Ref<UIEndOfRun> instance;  // of this scene
  if (!instance) instance = Instantiate(engine::Templates::Find("_prefabs/_ui/endOfRun"), {})->Get<UIEndOfRun>();
  instance->ShowFloor(gameData.floors, onScreenExit);
}

void UIEndOfRun::ShowFloor(int floor, const OnExit& onScreenExit) {
  constexpr float fadeTime = 0.5f, readTime = 1.2f;
  UNBUILT();  // the player chooses; until then she goes back to where she came from
  bool isFromHub = CleanLevelLoader::PreviousStageNameNotOverridden() == CleanLevelLoader::StageNames::S1_0;
  auto exitType = isFromHub ? UIEndOfRunExitType::Continue : UIEndOfRunExitType::Replay;
  auto& page = object().Require<engine::CanvasGroup>();
  bool isWide = floor < 10;
  numberWide->SetEnabled(isWide);
  numberNarrow->SetEnabled(!isWide);
  (isWide ? numberWide : numberNarrow)->text = std::to_string(floor);
  object().SetActive(true);
  sequence.Stop();
  sequence = engine::Sequence();
  sequence.Append(engine::Tweens::Fade(page, 1, fadeTime)).Wait(readTime);
  sequence.Call({this, [=] { onScreenExit(exitType); }});
  sequence.Append(engine::Tweens::Fade(page, 0, fadeTime));
  sequence.OnComplete({this, [this] { object().SetActive(false); }});
}

}  // namespace VexaUI

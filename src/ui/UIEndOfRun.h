#pragma once
#include "engine/sprites/TextMesh.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"
#include "services/SaveData.h"
#include "stage/CurrentGameData.h"
#include "ui/pages/UIScreen.h"

namespace VexaUI {

/// How the player leaves the results of a run.
enum class UIEndOfRunExitType { Replay, Continue, GoToNewTemple };

/// The results of a run: medals, leaderboard, slates, and what its pearls open. It compares them with the save as that
/// was before the run.
class UIEndOfRun : public UIScreen {
 public:
  using OnExit = Callback<void(UIEndOfRunExitType)>;

  static void OpenStoryScreen(const std::optional<SaveGame::StageData>& stageData,
                              const std::optional<SaveGame::StageCollectedSlateIdData>& slates,
                              const CurrentGameData::BaseGameData& gameData, const std::string& leaderboardsId,
                              int playerLeaderboardScore, const OnExit& onScreenExit) {
    UNBUILT();
    onScreenExit(UIEndOfRunExitType::Continue);
  }
  static void OpenEndlessScreen(const SaveGame::LevelGenerationData& stageData,
                                const std::optional<SaveGame::StageCollectedSlateIdData>& slates,
                                const CurrentGameData::BaseGameData& gameData, const std::string& leaderboardsId,
                                int playerLeaderboardScore, const OnExit& onScreenExit);

  void Describe(Fields& fields) override {
    UIScreen::Describe(fields);
    MEMBERS(fields, numberWide, numberNarrow);
  }

 private:
  void ShowFloor(int floor, const std::function<void()>& goOn);

  Ref<engine::TextMesh> numberWide, numberNarrow;  // for one digit and for two
  engine::Sequence sequence;
};

}  // namespace VexaUI

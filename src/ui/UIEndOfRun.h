#pragma once
#include "engine/interface/Canvas.h"
#include "engine/sprites/TextMesh.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"
#include "services/SaveData.h"
#include "stage/CurrentGameData.h"

namespace VexaUI {

/// How the player leaves the results of a run.
enum class UIEndOfRunExitType { Replay, Continue, GoToNewTemple };

/// The results of a run: medals, leaderboard, slates, and what its pearls open. It compares them with the save as that
/// was before the run.
class UIEndOfRun : public Component {
 public:
  using OnExit = Callback<void(UIEndOfRunExitType)>;

  static void OpenStoryScreen(const std::optional<SaveGame::StageData>& stageData,
                              const std::optional<SaveGame::StageCollectedSlateIdData>& slates,
                              const CurrentGameData::BaseGameData& gameData, const std::string& leaderboardsId,
                              int playerLeaderboardScore, const OnExit& onScreenExit) {
    UNBUILT();
    onScreenExit(UIEndOfRunExitType::Replay);
  }
  static void OpenEndlessScreen(const SaveGame::LevelGenerationData& stageData,
                                const std::optional<SaveGame::StageCollectedSlateIdData>& slates,
                                const CurrentGameData::BaseGameData& gameData, const std::string& leaderboardsId,
                                int playerLeaderboardScore, const OnExit& onScreenExit);

  void Describe(Fields& fields) override { MEMBERS(fields, numberWide, numberNarrow); }

 private:
  void ShowFloor(int floor, const OnExit& onScreenExit);

  Ref<engine::TextMesh> numberWide, numberNarrow;  // for one digit and for two
  engine::Sequence sequence;
};

}  // namespace VexaUI

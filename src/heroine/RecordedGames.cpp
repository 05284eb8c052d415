#include "heroine/RecordedGames.h"

#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "heroine/MainCharacterMove.h"
#include "kit/Logging.h"
#include "stage/CleanLevelLoader.h"

using CleanLevelLoader::StageNames;

void PlaybackControls::Update() {
  BaseControls::Update();
  floorMovedDistance = 0;
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (heroine && !IsFinishedPlaying() && positions[iPosition].time <= engine::Time::SinceSceneActive())
    floorMovedDistance = positions[iPosition++].x - heroine->FloorAccumulatedDisplacement();
  using namespace engine::Input;
  pressedAnything |= Axis("Mouse X") != 0 || WentDown(engine::Input::Button::Primary) ||
                     WentDown(engine::Input::Button::Secondary) || !Touches().empty();
}

namespace RecordedGames {

static constexpr const char* recordedGameAssetNames[] = {"recordedGames/recordedGameTest0",
                                                         "recordedGames/recordedGameTest3"};
static size_t iLastPlayedGame = 0;
static std::optional<GameRecorder::ReplayData> currentlyReplayingGame;

bool IsCurrentlyReplayingGame() { return currentlyReplayingGame.has_value(); }

void PlayNextRecordedGame() {
  if (CleanLevelLoader::NextStageToLoad() != StageNames::None) return;  // asked in every frame until it is there
  iLastPlayedGame = (iLastPlayedGame + 1) % std::size(recordedGameAssetNames);
  auto replay = GameRecorder::ReplayDataFromAsset(recordedGameAssetNames[iLastPlayedGame]);
  if (!replay) return;
  StageNames stage = CleanLevelLoader::LevelNameToStageName(replay->sceneName);
  if (stage == StageNames::None) return;
  currentlyReplayingGame = std::move(replay);
  CleanLevelLoader::LoadLevelAfterCleaning(stage);
}

void ClearCurrentlyReplayingGame() {
  if (!currentlyReplayingGame) Logging::LogError("not replaying a game currently");
  currentlyReplayingGame.reset();
}

std::unique_ptr<BaseControls> MakePlaybackControls() {
  auto controls = std::make_unique<PlaybackControls>(std::move(currentlyReplayingGame->positions));
  ClearCurrentlyReplayingGame();
  return controls;
}

}  // namespace RecordedGames

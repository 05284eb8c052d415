#include "heroine/RecordedGames.h"

#include "engine/device/Device.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Templates.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "kit/MiscMethods.h"
#include "stage/CleanLevelLoader.h"

using CleanLevelLoader::StageNames;

void PlaybackControls::Update() {
  BaseControls::Update();
  while (!IsFinishedPlaying() && positions[iPosition].time <= GameTime::time) ++iPosition;
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  floorMovedDistance = heroine ? DistanceAt(GameTime::time) - heroine->FloorAccumulatedDisplacement() : 0;
  using namespace engine::Input;
  pressedAnything |= Axis("Mouse X") != 0 || WentDown(engine::Input::Button::Primary) ||
                     WentDown(engine::Input::Button::Secondary) || !Touches().empty();
}

// Interpolates between positions, so that she gets equally far at any frame rate.
float PlaybackControls::DistanceAt(float time) const {
  if (positions.empty() || iPosition == 0) return 0;
  const GameRecorder::Position& last = positions[iPosition - 1];
  if (IsFinishedPlaying()) return last.x;
  const GameRecorder::Position& next = positions[iPosition];
  return glm::mix(last.x, next.x, (time - last.time) / (next.time - last.time));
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

// Tells a visitor that this is a recording, and how to end it.
static void ShowHints() {
  using engine::Anchor, engine::Device::Platform, engine::Device::Kind;
  engine::Camera* camera = engine::Camera::Main();
  if (!camera) return;
  auto show = [&](Anchor point, const std::string& name) {
    auto* anchor = MiscMethods::FindCameraAnchorComponent(point, camera->object());
    Object* hint = engine::Templates::Find("_prefabs/_attractMode/attractModeOverlay" + name);
    if (anchor && hint) Instantiate(hint, {}, engine::unturned, &anchor->object())->SetLocalPosition({});
  };
  show(Anchor::LowerLeft, "LowerLeft");
  show(Anchor::MiddleCenter, Platform() == Kind::Phone ? "MiddleCenterTouch" : "MiddleCenterPress");
}

std::unique_ptr<BaseControls> MakePlaybackControls() {
  ShowHints();
  auto controls = std::make_unique<PlaybackControls>(std::move(currentlyReplayingGame->positions));
  ClearCurrentlyReplayingGame();
  return controls;
}

}  // namespace RecordedGames

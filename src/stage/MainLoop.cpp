#include "stage/MainLoop.h"

#include "audio/AudioManager.h"
#include "camera/CameraSettings.h"
#include "camera/OverlayFx.h"
#include "challenges/ChallengeFloorChallenges.h"
#include "challenges/hazards/BouncyBubble.h"
#include "challenges/hazards/SpikeBlock.h"
#include "collision/GenericSprite.h"
#include "collision/TileColliderInfo.h"
#include "collision/TileMaps.h"
#include "effects/FloorShadow.h"
#include "effects/FxSprite.h"
#include "engine/device/Screen.h"
#include "engine/time/Time.h"
#include "heroine/MainCharacterMove.h"
#include "hub/MainLoopHubLevel.h"
#include "hub/portals/LevelPortal.h"
#include "hub/tale/MainLoopBeachLevel.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "levelgen/MainLoopLevelGeneration.h"
#include "services/AchievementsManager.h"
#include "services/AnalyticsManager.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "ui/pages/UIScreenRoot.h"

MainLoop::MainLoop() = default;
MainLoop::~MainLoop() = default;

void MainLoop::Describe(Fields& fields) {
  MEMBERS(fields, behaviour, defaultBehaviourStartFacingRight, hubLevelBehaviourDisableMainCharacterDustAbove);
  MEMBERS(fields, levelGenerationData);
}

::BaseLevelGenerator* MainLoop::BaseLevelGenerator() const {
  return levelGeneration ? levelGeneration->Generator() : nullptr;
}

void MainLoop::OnCreate() {
  SetInstance(this);
  engine::Screen::SetPacing(1, 120);
  mainCamera = engine::Camera::Main();
  if (mainCamera) {
    bool isBeach = CleanLevelLoader::CurrentStageName() == CleanLevelLoader::StageNames::Beach;
    MiscMethods::SetCameraScale(*mainCamera,
                                isBeach ? MiscMethods::CameraTypes::Beach : MiscMethods::CameraTypes::Normal);
  }
  GameTime::Start();
  CurrentGameData::StartCountingTime();
  FxSprite::Initialise();
  GenericSprite::InitialiseIsDrawingShadows();
  TileCollision::ClearTileColliderInfo();
  TileMaps::Reset();
  TileCollision::AddTileColliderInfo(TileMaps::AllTileMaps());
  if (IsGeneratedLevel()) levelGeneration = std::make_unique<LevelGeneration>(levelGenerationData);
  startFrameCount = engine::Time::Frame();
  FloorShadow::OnLevelLoaded();
  Sprite::OnLevelLoaded();
}

void MainLoop::OnFirstRun() {
  FloorShadow::Initialize(object());
  FxSprite::Preload();
  AudioManager::SetVolumeGameplay(0);
  AudioManager::FadeVolumeGameplay(0, 1, 0.3f, 0.3f, false, 1);
  if (behaviour != Behaviours::HubLevel)  // the hub has fades of its own
    OverlayFx::Instance().QueueFadeOutCommand(GameTime::time, behaviour == Behaviours::StartSleeping ? 3 : 0.5f,
                                              Color::black);
  if (MainCharacterMove* heroine = MainCharacterMove::Instance(); heroine && behaviour == Behaviours::Default)
    heroine->FaceSide(defaultBehaviourStartFacingRight, false);
  TellOfStart();
  if (behaviour == Behaviours::HubLevel)
    hubLevel = std::make_unique<HubLevel>(hubLevelBehaviourDisableMainCharacterDustAbove);
  if (behaviour == Behaviours::StartSleeping) beachLevel = std::make_unique<BeachLevel>();
  if (levelGeneration) levelGeneration->StartGeneration();
  CameraSettings::Initialize();
}

void MainLoop::TellOfStart() const {
  if (behaviour == Behaviours::Default) {
    Achievements::AchievementsManager::TempleStarted();
    AnalyticsManager::TempleStarted(CleanLevelLoader::CurrentStageName());
  } else if (IsGeneratedLevel()) {
    Achievements::AchievementsManager::DungeonStart();
    AnalyticsManager::DungeonStart(SaveGame::GetLevelGenerationData().activeBiomeStageName);
  }
}

void MainLoop::OnStep() {
  if (!std::exchange(hasArrived, true)) Arrive();
  if (!HasPassedClockGate()) return;
  if (hubLevel) hubLevel->Update();
  if (beachLevel) beachLevel->Update();
  VexaUI::UIScreenRoot::UpdateGameClock();
  GameTime::Update();  // all that comes later in the frame sees this frame's time
  TileMaps::Update();
  FloorShadow::DespawnAllInstances();
  if (IsGeneratedLevel()) ChallengeFloorChallenges::Update();
  SpikeBlock::UpdateShow();
  BouncyBubble::UpdateShow();
}

void MainLoop::Arrive() {
  if (hubLevel) hubLevel->Initialise();
  if (beachLevel) MainCharacterMove::Instance()->SwitchToLandingOnBeach();
}

void MainLoop::HubLevelShowFallSequenceBackground() const {
  if (hubLevel) hubLevel->ShowFallSequenceBackground();
}
engine::Sprite* MainLoop::HubLevelFallSequenceBackgroundLight() const {
  return hubLevel ? hubLevel->FallSequenceBackgroundLight() : nullptr;
}
engine::Sprite* MainLoop::HubLevelFallSequenceBackgroundBackground() const {
  return hubLevel ? hubLevel->FallSequenceBackgroundBackground() : nullptr;
}

void MainLoop::OnLevelPortalTriggered(const LevelPortal& portal) const {
  if (behaviour != Behaviours::HubLevel) return;
  SaveGame::UpdateLastLevelPortalTriggeredName(portal.object().name);
  if (portal.behaviour == LevelPortal::Behaviours::MainLevelBiome)
    SaveGame::UpdateLevelGenerationDataActiveBiome(portal.stageName);
  if (portal.behaviour == LevelPortal::Behaviours::MainLevel) {
    bool isSameAgain = portal.stageName == SaveGame::LastStoryStageEnteredName();
    SaveGame::UpdateLastStoryStageEnteredConsecutiveCount(
        isSameAgain ? SaveGame::LastStoryStageEnteredConsecutiveCount() + 1 : 0);
    SaveGame::UpdateLastStoryStageEnteredName(portal.stageName);
  }
  SaveGame::Save();
}

// A scene's first frames, with all their loading, never reach the game clock.
bool MainLoop::HasPassedClockGate() {
  constexpr int frames = 11;
  if (hasRestartedTime) return true;
  if (engine::Time::Frame() - startFrameCount < frames) return false;
  GameTime::Start();
  return hasRestartedTime = true;
}

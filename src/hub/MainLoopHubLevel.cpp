#include "hub/MainLoopHubLevel.h"

#include "audio/AudioManager.h"
#include "camera/CameraSettings.h"
#include "camera/OverlayFx.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "hub/portals/LevelPortal.h"
#include "hub/power/EnergyCableConnector.h"
#include "hub/tale/TopExitSequence.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "levelgen/Progression.h"
#include "objects/Elevator.h"
#include "services/DravonManager.h"
#include "services/GameSettings.h"
#include "services/SaveGame.h"
#include "ui/play/UIGearButton.h"

using enum CleanLevelLoader::StageNames;
using enum LevelGeneration::ProgressionRanks;
using VexaUI::TakenScreen;

namespace {

constexpr float wakingTime = 5.2f;

std::string_view LastPortalName() { return SaveGame::LastLevelPortalTriggeredName(); }

/// Whether the power of all six stages has left through the top of the hall, and so has she.
bool HasLeftByTheTop() {
  return SaveGame::GetLevelPortalDataStateAlreadyShownCompletingSequence(LevelPortal::lastStoryLevelPortalName);
}

/// Whether it is time for the door to wake for her, and to open the first portal.
bool IsStartSequenceDue() {
  return !SaveGame::IsStageStateCompleted(S1_1) && LastPortalName() != LevelPortal::levelPortalName1_1 &&
         !SaveGame::HasLevelPortalData(LevelPortal::levelPortalName1_1);
}

Elevator* FindElevator(std::string_view name) {
  Object* elevator = engine::Scenes::Find(name);
  return elevator ? elevator->Get<Elevator>() : nullptr;
}

void SwitchOff(std::string_view name) {
  if (Object* found = engine::Scenes::Find(name)) found->SetActive(false);
}

}  // namespace

// What the save says about how the game may begin

bool MainLoop::DisplayGameModeSelectScreenFromLandingScreen() {
  bool isTopExitDue = SaveGame::IsStageStateCompleted(S1_6) && !HasLeftByTheTop();
  if (isTopExitDue || StartHubWhenNotDisplayingGameModeSelectScreenFromLandingScreen()) return false;
  return GameServices::GameSettings::Instance().HasSeenHubElevatorToEndlessFloorPoweringUp ||
         SaveGame::GetLevelPortalDataStateAlreadyShownCompletingSequence(LevelPortal::levelPortalName1_2);
}

bool MainLoop::StartHubWhenNotDisplayingGameModeSelectScreenFromLandingScreen() {
  return SaveGame::UnlockedTreasureRoom() && !SaveGame::HasSeenTreasureRoomUnlockSequence();
}

bool MainLoop::HubLevelIsEndlessModeElevatorEnabled() { return SaveGame::IsStageStateCompleted(S1_1); }

// Before the first frame is seen

MainLoop::HubLevel::HubLevel(float disableDustAbove) : disableDustAbove(disableDustAbove) {
  constexpr float fadeTime = 3;
  constexpr int aboveBorders = 101;
  fallSequenceTriggerRoot = engine::Scenes::Find("fallSequenceTriggerRoot");
  fallSequenceBackground = engine::Scenes::Find("fallSequenceBackground");
  if (fallSequenceBackground) {
    if (Object* light = ExtensionMethods::FindInHierarchy(*fallSequenceBackground, "lightSquare32"))
      fallSequenceBackgroundLight = light->Get<engine::Sprite>("light");
    fallSequenceBackgroundBackground = fallSequenceBackground->Get<engine::Sprite>("background");
    fallSequenceBackground->SetActive(false);
  }
  LevelPortal::CatchUpWithStages();
  ChooseArrival();
  SwitchOff(arrival == Arrivals::FirstVisit ? "cameraSettingsEnabledGoingOut" : "cameraSettingsDisabledGoingOut");
  bool isFallDue = fallSequenceTriggerRoot && fallSequenceTriggerRoot->IsActive();
  if (!isFallDue && !IsStartSequenceDue() && (!SaveGame::IsStageStateCompleted(S1_6) || HasLeftByTheTop())) PlayMusic();
  OverlayFx::Instance().QueueFadeOutCommand(GameTime::time, fadeTime,
                                            arrival == Arrivals::FromBeach ? Color::white : Color::black,
                                            {.sortingOrder = aboveBorders});
}

void MainLoop::HubLevel::ChooseArrival() {
  if (fallSequenceTriggerRoot) fallSequenceTriggerRoot->SetActive(false);
  std::string_view last = LastPortalName();
  if (last.empty()) return;
  bool isOnTheBeach = last == LevelPortal::levelPortalName1_beach,
       hasBeenThere = SaveGame::IsStageStateCompleted(Beach);
  if (isOnTheBeach && hasBeenThere) {
    arrival = Arrivals::FromBeach;
    return;
  }
  arrival = Arrivals::OutOfPortal;
  bool isFirst = isOnTheBeach || last == LevelPortal::levelPortalName1_1;
  if (isFirst && !hasBeenThere && fallSequenceTriggerRoot && SaveGame::IsStageStateCompleted(S1_1))
    fallSequenceTriggerRoot->SetActive(true);
  portalName = isFirst ? LevelPortal::levelPortalName1_1 : last;
}

void MainLoop::HubLevel::PlayMusic() const {
  using enum AudioManager::MusicLayerNames;
  AudioManager::PlayHubLevelMusic(SaveGame::IsStageStateCompleted(S1_3)   ? Layer2
                                  : SaveGame::IsStageStateCompleted(S1_2) ? Layer1
                                                                          : Layer0);
}

// She arrives

void MainLoop::HubLevel::Initialise() {
  if (!MainCharacterMove::Instance()) return;  // her template can't be read
  EnergyCableConnector* connector = EnergyCableConnector::GetInstance(true);
  if (connector && IsStartSequenceDue()) connector->EnableStartSequence();
  if (arrival == Arrivals::FirstVisit) WalkIn();
  if (arrival == Arrivals::FromBeach) WakeUp();
  LevelPortal* portal = LevelPortal::FindInstanceWithName(portalName);
  if (arrival == Arrivals::OutOfPortal) {
    if (!portal)
      portal = LevelPortal::FindInstanceWithName(LevelPortal::levelPortalName1_1);  // the stairs lead nowhere
    if (portal) portal->StartMainCharacterTeleportingFromLevelSequence(portal->IsStageComplete());
  }
  SetUpExit();
  LevelPortal* firstEndless = LevelPortal::FindInstanceWithName(LevelPortal::firstBiomeLevelPortalName);
  if (firstEndless && firstEndless != portal && SaveGame::GetLevelGenerationData().progressionRank <= Biome0Spikes66)
    firstEndless->Unlock();
  EnergyCableConnector* endless = EnergyCableConnector::GetInstance(false);
  if (endless && SaveGame::HasSeenTreasureRoomUnlockSequence()) endless->SwitchToTurnedOn(6);
}

void MainLoop::HubLevel::SetUpExit() const {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  Elevator* exit = FindElevator(Elevator::elevator1_0ExitName);
  bool isStoryDone = SaveGame::IsStageStateCompleted(S1_6), isFirstVisit = arrival == Arrivals::FirstVisit;
  if (isFirstVisit || isStoryDone) {
    heroine->isInfiniteStairsEnabled = true;
    heroine->DisableRunningDustAbove(disableDustAbove);
  }
  if (TopExitSequence* topExit = TopExitSequence::Instance(); topExit && (isFirstVisit || !isStoryDone))
    topExit->Disable();
  if (!exit) return;
  if (isFirstVisit) return exit->BeFirstElevator();
  exit->SetAudioBehaviour(Elevator::AudioBehaviours::Normal);
  if (!isStoryDone || !HasLeftByTheTop()) return exit->TurnOn(false, false);
  constexpr int up = 1, allStages = 6;
  if (EnergyCableConnector* connector = EnergyCableConnector::GetInstance(true)) connector->SwitchToTurnedOn(allStages);
  exit->EndAtNotch(up);
}

// Down the stairs, onto the lift that takes her into the hall
void MainLoop::HubLevel::WalkIn() {
  constexpr float pace = 0.7f, walkTime = 12;  // seconds
  MainCharacterMove::Instance()->Controls().WalkForTime(pace, walkTime);
  screen.Take(TakenScreen::Borders | TakenScreen::Gear);
}

void MainLoop::HubLevel::WakeUp() const {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  Object* settings = engine::Scenes::Find("cameraSettingsReturnFromBeach");
  if (settings) settings->Require<CameraSettings>().ForceTrigger(true);
  if (CameraFollow* camera = CameraFollow::Instance()) camera->SaveSettings();
  if (Object* place = engine::Scenes::Find("spawnPointReturnFromBeach"))
    heroine->MoveToSpawnPosition(place->Position(), true);
  heroine->SwitchToWakingUpAfterBeachSequence();
}

void MainLoop::HubLevel::Update() {
  if (arrival == Arrivals::FromBeach)
    return GameTime::time < wakingTime ? screen.Take(TakenScreen::Borders) : screen.GiveBack();
  if (!screen.IsHolding() || MainCharacterMove::Instance()->Controls().IsWalkingForTime()) return;
  screen.GiveBack();
  DravonManager::ShowMenu();
  VexaUI::UIGearButton::UpdateButtonAnchor(true);
}

void MainLoop::HubLevel::ShowFallSequenceBackground() const {
  if (fallSequenceBackground) fallSequenceBackground->SetActive(true);
}

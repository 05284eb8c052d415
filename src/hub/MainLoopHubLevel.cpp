#include "hub/MainLoopHubLevel.h"

#include "audio/AudioManager.h"
#include "camera/OverlayFx.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "hub/portals/LevelPortal.h"
#include "kit/GameTime.h"
#include "objects/Elevator.h"
#include "services/SaveGame.h"

using enum CleanLevelLoader::StageNames;

namespace {

/// The portal that she went through last; none on her first visit.
LevelPortal* LastPortal() {
  std::string name = SaveGame::LastLevelPortalTriggeredName();
  if (name.empty())  // a save from before there was a hub
    for (auto stage : {S1_1, S1_2})
      if (SaveGame::IsStageStateCompleted(stage)) name = LevelPortal::HubStoryLevelPortalNameFromStageName(stage);
  if (name.empty()) return nullptr;
  LevelPortal* portal = LevelPortal::FindInstanceWithName(name);
  return portal ? portal : LevelPortal::FindInstanceWithName(LevelPortal::levelPortalName1_1);
}

Elevator* FindElevator(std::string_view name) {
  Object* elevator = engine::Scenes::Find(name);
  return elevator ? elevator->Get<Elevator>() : nullptr;
}

}  // namespace

MainLoop::HubLevel::HubLevel() {
  using enum AudioManager::MusicLayerNames;
  constexpr float fadeTime = 3;
  UNBUILT();  // the return from the beach, and the fall that leads there
  AudioManager::PlayHubLevelMusic(SaveGame::IsStageStateCompleted(S1_3)   ? Layer2
                                  : SaveGame::IsStageStateCompleted(S1_2) ? Layer1
                                                                          : Layer0);
  OverlayFx::Instance().QueueFadeOutCommand(GameTime::time, fadeTime, Color::black, {.sortingOrder = 101});
}

void MainLoop::HubLevel::Initialise() {
  constexpr float pace = 0.7f, wayDown = 12;  // seconds, from the stairs onto the lift's button
  if (Elevator* elevator = FindElevator(Elevator::elevator1_0AlternateExitName)) elevator->TurnOn(false, false);
  Elevator* elevator = FindElevator(Elevator::elevator1_0ExitName);
  if (LevelPortal* last = LastPortal()) {
    last->StartMainCharacterTeleportingFromLevelSequence();
    if (elevator) elevator->TurnOn(false, false);
    return;
  }
  if (elevator) elevator->TurnOffAfterNextFinishedMovingToNotch(0);
  MainCharacterMove::Instance()->Controls().WalkForTime(pace, wayDown);
  screen.Take(VexaUI::TakenScreen::Borders | VexaUI::TakenScreen::Gear);
}

void MainLoop::HubLevel::Update() {
  if (screen.IsHolding() && !MainCharacterMove::Instance()->Controls().IsWalkingForTime()) screen.GiveBack();
}

#include "hub/tale/ExitDoor.h"

#include "audio/AudioManager.h"
#include "camera/CameraFollow.h"
#include "camera/OverlayFx.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "hub/tale/TopExitSequence.h"
#include "kit/GameTime.h"
#include "pickups/TriggerPickup.h"
#include "stage/CleanLevelLoader.h"

using VexaUI::TakenScreen;

void ExitDoor::OnCreate() { trigger.FindBelow(*this); }

void ExitDoor::Disable() {
  for (auto* part : object().AllBelow<engine::Renderer>()) part->SetEnabled(false);
  trigger.SwitchOff();
}

void ExitDoor::OnStep() {
  constexpr float fadeAfter = 2, fadeTime = 2, loadAfter = 3.4f;
  if (trigger.Take()) WalkOut();
  if (!startedWalkingTime) return;
  float passed = GameTime::time - *startedWalkingTime;
  if (passed > fadeAfter && !std::exchange(hasFaded, true)) {
    OverlayFx::Instance().QueueFadeInCommand(GameTime::time, fadeTime, Color::white);
    AudioManager::FadeVolumeGameplay(1, 0, 0.2f, 0.2f);
  }
  if (passed > loadAfter && !std::exchange(hasLoadedLevel, true))
    CleanLevelLoader::LoadLevelAfterCleaning(CleanLevelLoader::StageNames::DemoEndMessage, Color::white, false, false);
}

void ExitDoor::WalkOut() {
  constexpr float pace = -1, walkTime = 10;
  startedWalkingTime = GameTime::time;
  trigger.SwitchOff();
  screen.Take(TakenScreen::Gear | TakenScreen::Counters);
  MainCharacterMove::Instance()->Controls().WalkForTime(pace, walkTime);
  if (CameraFollow* camera = CameraFollow::Instance()) camera->StopMoving();
  TopExitSequence::RecordLeaving();
}

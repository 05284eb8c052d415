#include "hub/tale/EndSequence.h"

#include "audio/AudioPlayer.h"
#include "camera/Bump.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "objects/sky/PropellerPlatform.h"
#include "objects/sky/TempleEntranceRisingDustSpawner.h"

using VexaUI::TakenScreen;

void EndSequence::Describe(Fields& fields) {
  MEMBERS(fields, propellerPlatforms, walkTime, walkFactor, teleporter, invisibleWallStart);
  fields.Operation("ToggleCutsceneOn", &EndSequence::ToggleCutsceneOn);
  fields.Operation("ToggleCutsceneOff", &EndSequence::ToggleCutsceneOff);
  fields.Operation("PlayTempleSound", &EndSequence::PlayTempleSound);
  fields.Operation("SetCameraShake", &EndSequence::SetCameraShake);
  fields.Operation("EnableDustParticles", &EndSequence::EnableDustParticles);
  fields.Operation("ForceLookRight", &EndSequence::ForceLookRight);
  fields.Operation("MoveCharacter", &EndSequence::MoveCharacter);
}

void EndSequence::ToggleCutsceneOn() {
  screen.Take(TakenScreen::Borders | TakenScreen::Gear | TakenScreen::Counters | TakenScreen::RunClock);
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  heroine->Controls().isIgnoringControls = true;
  heroine->ClearHorizontalVelocity();
}

void EndSequence::ToggleCutsceneOff() {
  screen.GiveBack();
  MainCharacterMove::Instance()->Controls().isIgnoringControls = false;
}

void EndSequence::PlayTempleSound() { AudioPlayer::secondTempleEntranceRise.Play(); }

void EndSequence::EnableDustParticles(int start) {
  for (auto* spawner : object().AllBelow<TempleEntranceRisingDustSpawner>())
    start == 1 ? spawner->StartSpawning() : spawner->StopSpawning();
}

void EndSequence::ForceLookRight() {
  if (MainCharacterMove* heroine = MainCharacterMove::Instance(); !heroine->IsLookingRight())
    heroine->FaceSide(true, true);
}

void EndSequence::MoveCharacter(Object* target) {
  for (const auto& platform : propellerPlatforms)
    if (platform) platform->TriggedByCutscene();
  if (startTime || !target) return;
  startTime = GameTime::time;
  adjustPosition = destroyCollision = true;
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  heroine->Controls().isIgnoringControls = false;
  float distance = target->Position().x - heroine->object().Position().x;
  if (walkTime > 0) heroine->Controls().WalkForTime(walkFactor * distance / walkTime, walkTime);
  target->SetActive(false);
}

void EndSequence::OnStep() {
  constexpr float wallTime = 0.6f;
  if (cameraShakeState) Bump::Rumble(0.01f);
  if (!startTime) return;
  if (adjustPosition && GameTime::time - *startTime >= walkTime) StandStill();
  if (!destroyCollision || GameTime::time - *startTime < wallTime) return;
  destroyCollision = false;
  for (Object* wall : {invisibleWallStart.Find(), teleporter.Find()})
    if (wall) wall->Destroy();
}

void EndSequence::StandStill() {
  adjustPosition = false;
  BaseControls& controls = MainCharacterMove::Instance()->Controls();
  controls.StopWalkForTime();
  if (screen.IsHolding()) controls.isIgnoringControls = true;
}

#include "heroine/states/ScriptedFloorStates.h"

#include "audio/AudioPlayer.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"

using States = MainCharacterMove::States;
using Random::Range;

void States::OnTheFloorStandingYawning::begin() {
  OnTheFloor::begin();
  Ground().LockPosition();
  if (engine::ClipRef clip = She().Clip("standing_yawn")) Animator().PlayFrom(clip, 0, clip->rate + Range(0.0f, 3.0f));
  AudioPlayer::PlayRandom(AudioPlayer::mainCharacterHubCutsceneYawn, 0.3f);
  Machine().nextYawnTime = GameTime::time + Range(3.5f, 9.0f);
}

void States::OnTheFloorStandingYawning::OnFloor(float) {
  if (!Animator().IsPlaying()) Machine().SwitchOnFloor<OnTheFloorStandingStill>();
}

void States::OnTheFloorReceivingPowerup::begin() {
  OnTheFloor::begin();
  waitTime = 0;
  hasStartedAnimation = false;
}

void States::OnTheFloorReceivingPowerup::OnFloor(float) {
  if (!hasStartedAnimation && GameTime::time >= startTime + waitTime) {
    hasStartedAnimation = true;
    Play("receivePowerup");
    teleportDropLight = Machine().SpawnTeleportDropLight();
    She().ReceivePowerup(powerup);
  } else if (hasStartedAnimation && !Animator().IsPlaying()) {
    Machine().SwitchOnFloor<OnTheFloorStandingStill>();
  }
}

void States::OnTheFloorReceivingPowerup::end(StateType) {
  if (teleportDropLight) teleportDropLight->FadeOut(true);
  teleportDropLight = nullptr;
}

void States::OnTheFloorClimbingOnDragonfly::begin() {
  OnTheFloor::begin();
  hasPlayedSound = false;
  Play("climbing_dragonfly");
  Ground().LockPosition();
}

void States::OnTheFloorClimbingOnDragonfly::OnFloor(float) {
  constexpr float soundTime = 0.3f;
  if (Passed() > soundTime && !std::exchange(hasPlayedSound, true)) AudioPlayer::mainCharacterClimbDragonfly.Play();
  if (!Animator().IsPlaying()) Machine().SwitchOnFloor<OnTheFloorStandingStill>();
}

void States::Resucitating::begin() {
  OnTheFloor::begin();
  Ground().LockPosition();
  Play("resucitate");
  Animator().Stop();
  startedAnimation = leaveFloorLocked = false;
}

void States::Resucitating::StartAnimation() {
  Play("resucitate");
  startedAnimation = true;
}

void States::Resucitating::OnFloor(float) {
  if (startedAnimation && !Animator().IsPlaying()) Machine().SwitchOnFloor<OnTheFloorStandingStill>();
}

void States::Resucitating::end(StateType) {
  if (!leaveFloorLocked) Ground().UnlockPosition();
}

void States::ResetToFloorResucitating(bool leaveFloorLocked) {
  ResetToFloor<Resucitating>();
  if (Is<Resucitating>()) stateMachine.Find<Resucitating>()->leaveFloorLocked = leaveFloorLocked;
}

void States::ResucitatingStartAnimation() {
  if (!Is<Resucitating>()) return Logging::LogError("not in resucitating state");
  stateMachine.Find<Resucitating>()->StartAnimation();
}

// What scripted moments ask of the heroine.
#include "collision/Sprite.h"
#include "heroine/MainCharacterMove.h"
#include "heroine/states/Flying.h"
#include "heroine/states/InsideBubble.h"
#include "heroine/states/PortalStates.h"
#include "heroine/states/ScriptedFloorStates.h"
#include "heroine/states/StoryStates.h"
#include "kit/Instances.h"
#include "pickups/TriggerPickup.h"

using States = MainCharacterMove::States;

bool MainCharacterMove::IsEnteringPortal() const { return states->Is<States::EnteringPortal>(); }
bool MainCharacterMove::IsExitingPortal() const { return states->Is<States::ExitingPortal>(); }
bool MainCharacterMove::IsTeleportingToPosition() const { return states->Is<States::Teleporting>(); }
bool Heroine::IsWakingUp() const { return states->Is<States::WakingUp>(); }
float MainCharacterMove::LastWokeUpTime() const { return states->lastWokeUpTime; }
bool MainCharacterMove::IsSickOrFainting() const {
  return states->Is<States::Sick>() || states->Is<States::Fainting>();
}
bool MainCharacterMove::IsOnTheFloorReceivingPowerup() const {
  return states->Is<States::OnTheFloorReceivingPowerup>();
}

void MainCharacterMove::SwitchToStandingOnPlatform(Sprite& platform,
                                                   bool alwaysMoveToCenterEvenIfAlreadyStandingOnPlatform) {
  if (IsOnTheFloor() && StandingOnSprite() == &platform && !alwaysMoveToCenterEvenIfAlreadyStandingOnPlatform) return;
  Box top = platform.Bounds();
  object().SetPosition({top.center.x,
                        top.Max().y + MakeBounds().extents.y + States::OnTheFloor::LockToDistanceFromFloor,
                        object().Position().z});
  states->SwitchToFloor<States::OnTheFloorStandingStill>();
}

void MainCharacterMove::SwitchToEnteringPortal(Vector3 portalPosition) {
  if (auto* state = states->SwitchToFloor<States::EnteringPortal>()) state->GoTo(portalPosition);
}

void MainCharacterMove::SwitchToExitingPortal(bool isPortalComplete, Vector3 spawnPosition, bool faceRight,
                                              bool delay) {
  MoveToSpawnPosition(spawnPosition, faceRight);
  instancesOf<TriggerPickup>.ForEach(&TriggerPickup::BeginAnew);
  if (auto* state = states->SwitchToFloor<States::ExitingPortal>()) state->ComeOut(isPortalComplete, delay);
}

void MainCharacterMove::DisappearIntoLevelPortal() {
  states->SwitchTo<States::DisappearingIntoLevelPortalDisappearing>();
}
void MainCharacterMove::SwitchToDisappearSmoke() { states->SwitchTo<States::DisappearSmoke>(); }
void MainCharacterMove::SwitchToAppearingSmoke(bool lookRight) { states->SwitchTo<States::AppearingSmoke>(lookRight); }

void MainCharacterMove::TeleportFalling(Vector2 moveToPosition, bool faceRight) {
  states->SwitchTo<States::TeleportFalling>(moveToPosition, faceRight);
}
void MainCharacterMove::TeleportToPositionAnimatedSequence(Vector3 position, bool faceRight) {
  states->SwitchTo<States::Teleporting>(position, faceRight);
}
void MainCharacterMove::GoInsideBubble(Vector2 position, bool faceRight) {
  states->SwitchTo<States::InsideBubble>(position, faceRight);
}

void MainCharacterMove::SwitchToOnTheFloorReceivingPowerup(float waitTime, Powerups newPowerup) {
  if (auto* state = states->SwitchOnFloorOrFall<States::OnTheFloorReceivingPowerup>())
    state->Expect(newPowerup, waitTime);
}

void MainCharacterMove::SwitchToOnTheFloorStandingYawning() {
  states->SwitchOnFloorOrFall<States::OnTheFloorStandingYawning>();
}

void MainCharacterMove::SwitchToLandingOnBeach() { states->SwitchToFloor<States::LandingOnBeach>(); }
void MainCharacterMove::SwitchToWakingUpAfterBeachSequence() {
  states->SwitchToFloor<States::WakingUpAfterBeachSequence>();
}
void MainCharacterMove::SwitchToSick() {
  behaviour = Behaviours::Sick;
  states->SwitchToFloor<States::Sick>();
}
void MainCharacterMove::SwitchToFainting() { states->SwitchTo<States::Fainting>(); }

void MainCharacterMove::ClimbOnDragonfly() {
  behaviour = Behaviours::Flying;
  states->SwitchToFloor<States::OnTheFloorClimbingOnDragonfly>();
}

void MainCharacterMove::ClimbOffDragonfly() {
  states->SpawnDragonflyFlyOff(true);
  behaviour = Behaviours::Normal;
  states->SwitchOnFloorOrFall<States::OnTheFloorStandingStill>();
}

void MainCharacterMove::DisableRunningDustAbove(float height) { disableRunningDustAbove = height; }

void MainCharacterMove::FlyingFlyUpContinuously(bool flyUp) {
  auto* flying = states->As<States::Flying>();
  if (!flying) return Logging::LogError("not in flying state");
  if (flyUp && !IsFloorLocked()) LockFloorPosition();
  flying->isFlyingUpContinuously = flyUp;
}

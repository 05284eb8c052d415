#include "heroine/states/InsideBubble.h"

#include "audio/AudioPlayer.h"
#include "camera/CameraFollow.h"
#include "camera/OverlayFx.h"
#include "challenges/ChallengeFloorChallenges.h"
#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "objects/insects/SpikeRowAutoscroll.h"
#include "stage/MainLoop.h"
#include "ui/play/UIChallengeFloor.h"

using States = MainCharacterMove::States;
using engine::Random::Range;

namespace {

constexpr float fadeStart = 5, fadeEnd = 5.3f;  // seconds

float EitherSide() { return Random::Value() > 0.5f ? 1.0f : -1.0f; }

Box View() {
  engine::Camera* camera = MainLoop::Instance() ? MainLoop::Instance()->MainCamera() : nullptr;
  return camera ? camera->View() : Box();
}

}  // namespace

void States::InsideBubble::begin() {
  if (SpikeRowAutoscroll::IsAnyAppearedOrAppearing()) SpikeRowAutoscroll::Disappear(SpikeRowAutoscroll::Groups::All);
  if (She().IsFlyingBehaviour()) Machine().SpawnDragonflyFlyOff(true);
  She().behaviour = Behaviours::Normal;
  hasFinishedFadeToWhite = false;
  if (CameraFollow* camera = CameraFollow::Instance()) camera->StopMoving();
  Ground().LockPosition();
  Play("insideBubbleIdle");
  AudioPlayer::mainCharacterEnterBubble.Play();
  Physics().collisionEnabled = Physics().enforceMinimumVelocityEnabled = Physics().horizontalDragEnabled = false;
  Physics().SetVelocity({EitherSide() * Range(0.1f, 0.3f), Range(0.7f, 1.0f), 0});
  ChallengeFloorChallenges::OnMainCharacterGoInsideBubble();
  Machine().StartInvulnerable(true, false);
  She().LosePowerup(true);
  UIChallengeFloor::DestroyPowerup();

  screen.Take(VexaUI::TakenScreen::Borders | VexaUI::TakenScreen::Gear);
  OverlayFx::Instance().QueueFadeInCommand(startTime + fadeStart, 0.2f, Color::white);
  OverlayFx::Instance().QueueFadeOutCommand(startTime + fadeStart + 0.5f, 0.2f, Color::white,
                                            {.removeAllCommandsOfSameType = false});
}

void States::InsideBubble::Initialize(Vector2 newMoveToPosition, bool newFaceRight) {
  moveToPosition = newMoveToPosition;
  faceRight = newFaceRight;
  She().FaceSide(faceRight, false);
}

Vector3 States::InsideBubble::MoveDirection() const {
  constexpr float belowView = 2;
  if (hasFinishedFadeToWhite) return Vector3(moveToPosition, 0) - Machine().Position();
  Box view = View();
  return Vector3(view.center.x, view.Min().y - belowView, 0) - Machine().Position();
}

void States::InsideBubble::update(float deltaTime) {
  if (!hasFinishedFadeToWhite) DriftAway(deltaTime);
  if (!hasFinishedFadeToWhite && Passed() >= fadeEnd) ComeBackAbove();
  if (hasFinishedFadeToWhite) FloatDown(deltaTime);
}

void States::InsideBubble::DriftAway(float deltaTime) {
  constexpr float pull = 0.9f, fastestDown = -0.5f;
  Vector3 velocity = Physics().Velocity() + Normalized(MoveDirection()) * (deltaTime * pull);
  Physics().SetVelocity({velocity.x, std::max(velocity.y, fastestDown), 0});
}

// Behind the white she is moved above the view of the safe place.
void States::InsideBubble::ComeBackAbove() {
  constexpr float aboveView = 1;
  She().object().SetPosition({moveToPosition, 0});
  if (CameraFollow* camera = CameraFollow::Instance()) camera->RestoreSettings(true);
  ChallengeFloorChallenges::OnMainCharacterInsideBubbleStartedShowingChallengeFloorExit();
  Box view = View();
  She().object().SetPosition({view.center.x + EitherSide() * Range(2.0f, 4.0f), view.Max().y + aboveView, 0});
  hasFinishedFadeToWhite = true;
}

void States::InsideBubble::FloatDown(float deltaTime) {
  constexpr float pull = 7, patience = 15, arrived = 0.0005f, fastest = 0.2f;
  Vector3 velocity = Physics().Velocity() + Normalized(MoveDirection()) * (deltaTime * pull);
  if (glm::dot(velocity, velocity) > fastest) velocity = Normalized(velocity) * fastest;
  Physics().SetVelocity(velocity);
  Vector3 offset = MoveDirection();
  if (glm::dot(offset, offset) >= arrived && Passed() < patience) return;
  She().MoveToPosition({moveToPosition, 0});
  She().FaceSide(faceRight, false);
  Machine().SwitchToFalling();
}

void States::InsideBubble::end(StateType) {
  screen.GiveBack();
  if (CameraFollow* camera = CameraFollow::Instance()) camera->CancelStopMoving();
  Ground().UnlockPosition();
  Physics().collisionEnabled = Physics().enforceMinimumVelocityEnabled = Physics().horizontalDragEnabled = true;
  Physics().Clear();
  Machine().EndInvulnerable();
  ChallengeFloorChallenges::OnMainCharacterLeaveBubble();
  AudioPlayer::PlayRandom(AudioPlayer::bouncyBubbleBurst);
  FxSprite::Spawn(Machine().Position(), FxSprite::Clips::MainCharacterInsideBubbleBurst, EitherSide() > 0);
}

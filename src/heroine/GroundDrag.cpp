#include "heroine/GroundDrag.h"

#include "heroine/Controls.h"
#include "kit/GameTime.h"
#include "kit/Haptics.h"
#include "kit/MiscMethods.h"
#include "ui/pages/TakenScreen.h"

using Floor = MainCharacterMove::Floor;

namespace {

// The ground follows the finger, and gathers momentum from it.
constexpr float stepUnderFinger = 0.6f;   // units for each that the controls report
constexpr float longestStep = 1.8f;       // units a frame
constexpr float swingUnderFinger = 1.4f;  // units a second for each that the controls report
constexpr float fastestSwing = 160;       // units a second
constexpr float slowestSwing = 0.15f;     // units a second
constexpr float swingSmoothing = 1e-19f;  // share of a change of speed that is still to come after a second

// Once let go, it glides on, ever more slowly.
constexpr float keptSwing = 0.2f;     // share of the swing
constexpr float slowestGlide = 0.1f;  // units a second
constexpr float glideTime = 1.33f;    // seconds for each unit a second
constexpr float longestGlide = 1.5f;  // seconds

// Sick, or riding the dragonfly on the ground, she is slow.
constexpr float slowDrag = 0.057f, slowGlide = 0.5f;  // shares

constexpr float hardHit = 100;  // units a second against a wall that are felt in the hand

}  // namespace

Floor::Floor(MainCharacterMove& heroine) : heroine(heroine) { Start<FreeState>(0.0f); }

void Floor::Update() {
  if (VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Steering)) {
    Current().OnHorizontalCollision();
    SetLastDisplacement(0);
  } else {
    StateFamily::Update();
  }
  lastDisplacementFiltered = MiscMethods::Damp(lastDisplacementFiltered, lastDisplacement, 1e-8f, GameTime::deltaTime);
  if (std::abs(lastDisplacementFiltered) > 0.001f) lastHorizontalNonZeroDisplacementFiltered = lastDisplacementFiltered;
}

void Floor::SetLastDisplacement(float displacement) {
  lastDisplacement = displacement;
  accumulatedDisplacement += displacement;
}

void Floor::OnHorizontalCollision() {
  lastDisplacementFiltered = 0;
  Current().OnHorizontalCollision();
}

void Floor::OnLand() { Current().OnLand(); }

void Floor::ClearDisplacements() {
  lastDisplacement = lastDisplacementFiltered = lastHorizontalNonZeroDisplacementFiltered = accumulatedDisplacement = 0;
}

void Floor::LockPosition() {
  if (IsLockedPosition()) return Logging::LogError("floor was asked to lock but it's already locked");
  SwitchTo<LockedState>();
}

void Floor::UnlockPosition() {
  if (!IsLockedPosition()) return Logging::LogError("floor was asked to unlock but it's not locked");
  SwitchTo<FreeState>(0.0f);
}

bool Floor::IsSlow() const {
  return heroine.behaviour == Behaviours::Sick || (heroine.behaviour == Behaviours::Flying && heroine.IsOnTheFloor());
}

float Floor::FilteredVelocity() const {
  constexpr float share = 0.15f;
  if (IsLockedPosition()) return 0;
  return share * (IsDragging() ? stateMachine.Find<DragState>()->accumulatedVelocity
                               : stateMachine.Find<FreeState>()->velocity);
}

/// How far the finger moves it in this frame.
float Floor::StepUnderFinger() const {
  return Clamp(DraggedDistance() * stepUnderFinger * GameTime::timeScale, -longestStep, longestStep);
}

float Floor::DraggedDistance() const { return heroine.Controls().FloorMovedDistance() * (IsSlow() ? slowDrag : 1); }

void Floor::FreeState::Initialize(float newStartVelocity) {
  startVelocity = velocity = std::abs(newStartVelocity) < slowestGlide ? 0 : newStartVelocity;
  Machine().SetLastDisplacement(GameTime::deltaTime * velocity);
}

void Floor::FreeState::update(float deltaTime) {
  MainCharacterMove& heroine = Machine().heroine;
  if (heroine.Controls().IsMovingFloor()) return SwitchTo<DragState>();
  Machine().SetLastDisplacement(deltaTime * velocity);
  float duration = std::min(std::abs(startVelocity) * glideTime, longestGlide);
  float share = duration == 0 ? 1 : std::min(Passed() / duration, 1.0f);
  velocity = startVelocity * heroine.curves.floorVelocityDampCurve.At(share);
}

void Floor::FreeState::OnHorizontalCollision() {
  if (std::abs(velocity) > hardHit) Haptics::Vibrate(HapticsPattern::RigidImpact);
  startVelocity = velocity = 0;
}

void Floor::FreeState::OnLand() {
  constexpr float kept = 0.07f;
  if (Machine().heroine.behaviour == Behaviours::Flying) startVelocity *= kept;
}

void Floor::DragState::begin() {
  accumulatedVelocity = 0;
  Machine().SetLastDisplacement(0);
}

void Floor::DragState::update(float deltaTime) {
  if (!Machine().heroine.Controls().IsMovingFloor())
    return SwitchTo<FreeState>(accumulatedVelocity * keptSwing * (Machine().IsSlow() ? slowGlide : 1));
  float swing = deltaTime == 0 ? 0 : Machine().DraggedDistance() * GameTime::timeScale * swingUnderFinger / deltaTime;
  accumulatedVelocity =
      MiscMethods::Damp(accumulatedVelocity, Clamp(swing, -fastestSwing, fastestSwing), swingSmoothing, deltaTime);
  if (std::abs(accumulatedVelocity) < slowestSwing) accumulatedVelocity = 0;
  Machine().SetLastDisplacement(Machine().StepUnderFinger());
}

void Floor::DragState::OnHorizontalCollision() {
  if (std::abs(accumulatedVelocity) > hardHit) Haptics::Vibrate(HapticsPattern::RigidImpact);
  accumulatedVelocity = 0;
}

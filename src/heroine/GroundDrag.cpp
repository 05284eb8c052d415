#include "heroine/GroundDrag.h"

#include "heroine/Controls.h"
#include "kit/Haptics.h"
#include "kit/MiscMethods.h"

using Floor = MainCharacterMove::Floor;

Floor::Floor(MainCharacterMove& heroine) : heroine(heroine) { Start<FreeState>(0.0f); }

void Floor::Update() {
  StateFamily::Update();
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

void Floor::FreeState::Initialize(float newStartVelocity) {
  constexpr float rest = 0.1f;
  startVelocity = velocity = std::abs(newStartVelocity) < rest ? 0 : newStartVelocity;
  Owner().SetLastDisplacement(GameTime::deltaTime * velocity);
}

void Floor::FreeState::update(float deltaTime) {
  MainCharacterMove& heroine = Owner().heroine;
  if (heroine.Controls().IsMovingFloor()) return SwitchTo<DragState>();
  Owner().SetLastDisplacement(deltaTime * velocity);
  float duration = std::min(std::abs(startVelocity) * 1.33f, 1.5f);
  float share = duration == 0 ? 1 : std::min(Passed() / duration, 1.0f);
  velocity = startVelocity * heroine.curves.floorVelocityDampCurve.At(share);
}

void Floor::FreeState::OnHorizontalCollision() {
  if (std::abs(velocity) > 100) Haptics::Vibrate(HapticsPattern::RigidImpact);
  startVelocity = velocity = 0;
}

void Floor::FreeState::OnLand() {
  if (Owner().heroine.behaviour == Behaviours::Flying) startVelocity *= 0.07f;
}

void Floor::DragState::begin() {
  accumulatedVelocity = 0;
  Owner().SetLastDisplacement(0);
}

void Floor::DragState::update(float deltaTime) {
  BaseControls& controls = Owner().heroine.Controls();
  bool isSlow = Owner().IsSlow();
  if (!controls.IsMovingFloor()) return SwitchTo<FreeState>(accumulatedVelocity * 0.2f * (isSlow ? 0.5f : 1));
  float distance = controls.FloorMovedDistance() * (isSlow ? 0.057f : 1);
  float target = deltaTime == 0 ? 0 : Clamp(distance * 1.4f / deltaTime, -160, 160);
  accumulatedVelocity = MiscMethods::Damp(accumulatedVelocity, target, 1e-19f, deltaTime);
  if (std::abs(accumulatedVelocity) < 0.15f) accumulatedVelocity = 0;
  Owner().SetLastDisplacement(Clamp(distance * 0.6f * GameTime::timeScale, -1.8f, 1.8f));
}

void Floor::DragState::OnHorizontalCollision() {
  if (std::abs(accumulatedVelocity) > 100) Haptics::Vibrate(HapticsPattern::RigidImpact);
  accumulatedVelocity = 0;
}

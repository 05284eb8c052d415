#include "pickups/TriggerPickup.h"

#include "heroine/MainCharacterMove.h"
#include "kit/ActiveOnly.h"

void ZoneBehaviour::OnCreate() {
  if (!object().Get<TriggerPickup>())
    Logging::LogError(object().name + " needs a TriggerPickup beside its " + Class().name);
}

void ZoneBehaviour::Mark(engine::Marks& marks) const { marks.Area(ZoneBounds()); }

TriggerPickup& ZoneBehaviour::Zone() const { return object().Require<TriggerPickup>(); }
Box ZoneBehaviour::ZoneBounds() const { return Zone().Bounds(); }
bool ZoneBehaviour::IsSheInZone() const { return Zone().IsOverlappingMainCharacter(0); }
bool ZoneBehaviour::HasAppearedAroundHer() const { return Zone().HasBeenPickedUpInstantaneously(); }

void TriggerPickup::OnCreate() {
  BasePickup::OnCreate();
  sprite = &object().Require<Sprite>();
}

void TriggerPickup::Reset() {
  BasePickup::Reset();
  onExitMethod = {};
}

void TriggerPickup::SetOnExitMethod(PickedUpMethod method) {
  ActiveOnly::Set(object(), onExitMethod, std::move(method), "exit method already set");
}

// A behaviour beside it marks the zone itself.
void TriggerPickup::Mark(engine::Marks& marks) const {
  if (!object().Get<ZoneBehaviour>()) marks.Area(Bounds());
}

void TriggerPickup::SwitchOff() {
  object().Require<Sprite>().isIgnored = true;  // it may not be created yet
  object().SetActive(false);
}

// She comes and goes

void TriggerPickup::Pickedup(Side pickupSide, bool pickedUpInstantaneously) {
  BasePickup::Pickedup(pickupSide, pickedUpInstantaneously);
  for (ZoneBehaviour* behaviour : object().GetAll<ZoneBehaviour>())
    if (std::exchange(behaviour->isArmed, false) || behaviour->ArmedFor() == ZoneBehaviour::Arming::WithZone)
      behaviour->OnEntered(pickupSide);
}

void TriggerPickup::MainCharacterLeftFromSide(Side side) {
  onExitMethod(*this, side);
  for (ZoneBehaviour* behaviour : object().GetAll<ZoneBehaviour>()) behaviour->OnLeft(side);
}

// Checks every frame that she is still there: she may have been placed elsewhere, which is not reported as leaving.
void TriggerPickup::OnLateStep() {
  constexpr float margin = 0.3f;  // a step that brings her here may be cut short
  BasePickup::OnLateStep();
  if (HasBeenPickedUp() && !IsOverlappingMainCharacter(margin)) ArmBehaviours(ZoneBehaviour::Arming::EachVisit);
}

void TriggerPickup::TriggerIfOverlapping() {
  if (!IsOverlappingMainCharacter(0)) return;
  MainCharacterMove::Instance()->OnPlacedInZone(*this);
  if (CanBePickedUp()) Pickedup(Side::Bottom, true);
}

void TriggerPickup::ArmBehaviours(ZoneBehaviour::Arming least) {
  for (ZoneBehaviour* behaviour : object().GetAll<ZoneBehaviour>()) {
    if (behaviour->ArmedFor() < least) continue;
    behaviour->isArmed = true;
    Arm();
  }
}

void TriggerPickup::BeginAnew() {
  ArmBehaviours(ZoneBehaviour::Arming::EachLife);
  if (object().IsActive()) TriggerIfOverlapping();
}

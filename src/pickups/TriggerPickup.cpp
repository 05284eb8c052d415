#include "pickups/TriggerPickup.h"

#include "kit/ActiveOnly.h"

void ZoneBehaviour::OnCreate() {
  if (!object().Get<TriggerPickup>())
    Logging::LogError(object().name + " needs a TriggerPickup beside its " + Class().name);
}

TriggerPickup& ZoneBehaviour::Zone() const { return object().Require<TriggerPickup>(); }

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

void TriggerPickup::SwitchOff() {
  object().Require<Sprite>().isIgnored = true;  // it may not be created yet
  object().SetActive(false);
}

// She comes and goes

void TriggerPickup::Pickedup(Side pickupSide, bool pickedUpInstantaneously) {
  BasePickup::Pickedup(pickupSide, pickedUpInstantaneously);
  for (ZoneBehaviour* behaviour : object().GetAll<ZoneBehaviour>())
    if (std::exchange(behaviour->isArmed, false)) behaviour->OnEntered(pickupSide);
}

void TriggerPickup::MainCharacterLeftFromSide(Side side) {
  onExitMethod(*this, side);
  ArmBehaviours(ZoneBehaviour::Arming::EachVisit);
  for (ZoneBehaviour* behaviour : object().GetAll<ZoneBehaviour>()) behaviour->OnLeft(side);
}

void TriggerPickup::TriggerIfOverlapping() {
  if (IsOverlappingMainCharacter(0) && CanBePickedUp()) Pickedup(Side::Bottom, true);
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

#include "pickups/TriggerPickup.h"

#include "kit/ActiveOnly.h"

Instances<TriggerPickup> TriggerPickup::instances;

void TriggerPickup::OnCreate() {
  BasePickup::OnCreate();
  sprite = &object().Require<Sprite>();
  instances.Add(*this);
}

void TriggerPickup::Reset() {
  BasePickup::Reset();
  onExitMethod = {};
}

void TriggerPickup::SetOnExitMethod(PickedUpMethod method) {
  ActiveOnly::Set(object(), onExitMethod, std::move(method), "exit method already set");
}

void TriggerPickup::TriggerIfOverlapping() {
  if (IsOverlappingMainCharacter(0) && CanBePickedUp()) Pickedup(Side::Bottom, true);
}

void TriggerPickup::OnMainCharacterSpawn() {
  instances.ForEach([](TriggerPickup& zone) {
    if (zone.object().IsActive()) zone.TriggerIfOverlapping();
  });
}

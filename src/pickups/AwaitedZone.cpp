#include "pickups/AwaitedZone.h"

#include "pickups/TriggerPickup.h"

void AwaitedZone::FindBeside(const Component& waiting, const char* name) {
  if (Object* found = waiting.object().Sibling(name)) zone = found->Get<TriggerPickup>();
}

void AwaitedZone::FindBelow(const Object& holder) { zone = holder.GetBelow<TriggerPickup>(); }

bool AwaitedZone::Take() { return !isTaken && (isTaken = IsEntered()); }

bool AwaitedZone::IsEntered() const { return zone && zone->HasBeenEntered(); }

void AwaitedZone::Arm() {
  isTaken = false;
  if (zone) zone->Arm();
}

void AwaitedZone::SwitchOff() const {
  if (zone) zone->SwitchOff();
}

void AwaitedZone::StayInPlace() {
  if (!zone) return;
  if (!place) place = zone->object().Position();
  zone->object().SetPosition(*place);
}

#include "pickups/TriggerPickup.h"

#include "frame/Logging.h"

std::vector<engine::Ref<TriggerPickup>> TriggerPickup::instances;

void TriggerPickup::OnCreate() {
  BasePickup::OnCreate();
  sprite = &object().Require<Sprite>();
  instances.push_back(this);
}

void TriggerPickup::OnDestroyed() {
  BasePickup::OnDestroyed();
  std::erase_if(instances, [this](const auto& entry) { return entry == this; });
}

void TriggerPickup::Reset() {
  BasePickup::Reset();
  onExitMethod = {};
}

void TriggerPickup::SetOnExitMethod(PickedUpMethod method) {
  if (!CheckActive()) return;
  if (onExitMethod) return Logging::LogError("exit method already set");
  onExitMethod = std::move(method);
}

void TriggerPickup::TriggerIfOverlapping() {
  if (IsOverlappingMainCharacter(0) && CanBePickedUp()) Pickedup(Side::Bottom, true);
}

void TriggerPickup::OnMainCharacterSpawn() {
  for (size_t i = 0; i < instances.size(); ++i)
    if (TriggerPickup* zone = instances[i]; zone && zone->object().IsActive()) zone->TriggerIfOverlapping();
}

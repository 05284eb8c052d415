#include "pickups/Spawner.h"

#include "kit/GameTime.h"
#include "pickups/TriggerPickup.h"

void TriggeredSpawner::OnCreate() {
  BaseSpawner::OnCreate();
  triggerPickup = object().Get<TriggerPickup>();
  if (!triggerPickup) Logging::LogError("trigger pickup not found");
}

// The first ones come in the frame in which she enters.
void TriggeredSpawner::OnFirstRun() {
  if (triggerPickup) triggerPickup->SetOnPickedUpMethod({this, [this](BasePickup&, Side) { OnStep(); }});
}

void TriggeredSpawner::OnStep() {
  if (triggerPickup && triggerPickup->HasBeenEntered() && WaveTime() >= delaySpawningByTime) BaseSpawner::OnStep();
}

float TriggeredSpawner::WaveTime() const { return GameTime::time - triggerPickup->HasBeenPickedUpTime(); }

void TriggeredSpawner::ForceTrigger() {
  if (triggerPickup) triggerPickup->SimulatePickedUp(false);
  SetSpawningEnabled(true);
}

void TriggeredSpawner::Reset() {
  BaseSpawner::Reset();
  if (triggerPickup) triggerPickup->Arm();
}

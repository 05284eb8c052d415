#include "enemies/ClayheadSeries.h"

#include "pickups/PickupSecretParticles.h"

void ClayheadSeries::Describe(Fields& fields) { MEMBERS(fields, steps, iSpawnSecret, spawnPickup); }

void ClayheadSeries::OnFirstRun() {
  for (size_t i = 0; i < steps.size(); ++i)
    for (const auto& head : steps[i].clayheads) {
      if (!head) continue;
      head->reappearOption = Clayhead::ReappearOptions::Never;  // its step brings it back
      head->SetOnMainCharacterBouncedOffMethod({this, &ClayheadSeries::OnMainCharacterBouncedOff});
      if (i > 0) head->Disappear();
    }
  iCurrentStep = steps.empty() ? -1 : 0;
  SpawnPickup();
}

void ClayheadSeries::StartStep(int i) {
  iCurrentStep = i;
  for (const auto& head : steps[static_cast<size_t>(i)].clayheads)
    if (head) head->Appear(i == iSpawnSecret);
}

void ClayheadSeries::EndStep(int i) {
  for (const auto& head : steps[static_cast<size_t>(i)].clayheads)
    if (head && head->IsIdle()) head->Disappear();
}

void ClayheadSeries::OnMainCharacterBouncedOff(Clayhead& head) {
  if (iCurrentStep < 0)
    return Logging::LogError(object().name +
                             ": if main character bounced off a clayhead there should be an active step");
  EndStep(iCurrentStep);
  if (!keepSpawning) return;
  int next = iCurrentStep + 1;
  iCurrentStep = -1;
  if (next < static_cast<int>(steps.size())) StartStep(next);
}

void ClayheadSeries::BeginAnew() {
  if (iCurrentStep >= 0) EndStep(iCurrentStep);
  if (!steps.empty()) StartStep(0);
  if (!spawnedPickup) SpawnPickup();
}

// The waiting pickup

void ClayheadSeries::SpawnPickup() {
  constexpr int mostPickedUp = 3;
  constexpr float lifeTime = 30;
  const Object* place = object().Child("spawnPickupPosition");
  Pooling* pools = Pooling::Instance();
  if (spawnPickup == Pooling::Prefab::None || pickedUpCount >= mostPickedUp || !place || !pools) return;
  spawnedPickup = pools->Spawn<BasePickup>(spawnPickup, place->Position());
  if (!spawnedPickup) return;
  spawnedPickup->SetLifeTimeLeft(lifeTime);
  spawnedPickup->SetOnPickedUpMethod({this, [this](BasePickup&, Side) {
                                        ++pickedUpCount;
                                        ClearSpawnedPickup();
                                      }});
  spawnedPickup->SetOnDisappearedMethod({this, [this](BasePickup&) { ClearSpawnedPickup(); }});
  sparkles = PickupSecretParticles::Spawn(place->Position(), 0.6f, 0.1f);
}

void ClayheadSeries::ClearSpawnedPickup() {
  spawnedPickup->ClearOnPickedUpMethod();
  spawnedPickup->ClearOnDisappearedMethod();
  spawnedPickup = nullptr;
  if (auto shown = std::exchange(sparkles, {})) shown->SwitchStateToDisappearing();
}

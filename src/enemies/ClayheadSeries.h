#pragma once
#include "enemies/Clayhead.h"
#include "pickups/BasePickup.h"

class PickupSecretParticles;

/// Clay heads that come out step by step: a bounce on one clears its step and calls the next. A pickup waits at its
/// child "spawnPickupPosition".
class ClayheadSeries : public Component {
 public:
  void Describe(Fields& fields) override;

  bool keepSpawning = true;  // goes on after a step

  void BeginAnew();

 protected:
  void OnFirstRun() override;

 private:
  struct Step {
    std::vector<Ref<Clayhead>> clayheads;
    void Describe(Fields& fields) { MEMBERS(fields, clayheads); }
  };

  void StartStep(int i);
  void EndStep(int i);
  void OnMainCharacterBouncedOff(Clayhead& head);
  void SpawnPickup();
  void ClearSpawnedPickup();

  std::vector<Step> steps;
  int iSpawnSecret = -1;  // the step whose heads rise out of the ground
  Pooling::Prefab spawnPickup = Pooling::Prefab::None;

  int iCurrentStep = -1;  // -1: none is out
  Ref<BasePickup> spawnedPickup;
  Ref<PickupSecretParticles> sparkles;  // over it
  int pickedUpCount = 0;
};

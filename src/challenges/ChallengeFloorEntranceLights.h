#pragma once
#include "challenges/LampRow.h"

/// The lamps of the house: they run, faster while its blocks roll, and shine when these rest.
class ChallengeFloorEntranceLights : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, lights, extraLights); }

  void IncreaseFlashSpeed() { row->SetSpeed(20); }
  void StartFlashing() { row->Flash(90); }

 protected:
  void OnFirstRun() override { row.emplace(lights, extraLights, LampRow::State::Spinning, 3.5f); }
  void OnStep() override { row->Step(); }

 private:
  LampRow::Lamps lights, extraLights;  // authored
  std::optional<LampRow> row;
};

#pragma once
#include "challenges/LampRow.h"

/// The lamps around the exit of a challenge floor: green when it was won, red when it was lost.
class ChallengeFloorExitLights : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, lights); }
  void ChallengeEnded(bool success);

 protected:
  void OnFirstRun() override;
  void OnStep() override { row->Step(); }

 private:
  struct Light {
    Ref<engine::Sprite> light;
    bool isCorner = false;
    void Describe(Fields& fields) { MEMBERS(fields, light, isCorner); }
  };
  std::vector<Light> lights;  // authored
  std::optional<LampRow> row;
};

#pragma once
#include "pickups/TriggerPickup.h"

/// On a trigger zone: the heroine leaves her power-up behind, and with it the hazards of the challenge. Fires once.
class LosePowerupTrigger : public Component {
 public:
  void Describe(Fields& fields) override { fields("alsoLoseChallengeFloorModifiers", alsoLoseChallengeFloorModifiers); }

 protected:
  void OnFirstRun() override;

 private:
  void OnEntered(BasePickup&, Side);

  bool alsoLoseChallengeFloorModifiers = true;
};

#pragma once
#include "collision/ZoneBehaviour.h"

/// A zone in which the heroine leaves her power-up behind, and with it the hazards of the challenge.
class LosePowerupTrigger : public ZoneBehaviour {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, alsoLoseChallengeFloorModifiers); }

 protected:
  void OnEntered(Side) override;

 private:
  bool alsoLoseChallengeFloorModifiers = true;
};

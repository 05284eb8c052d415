#pragma once
#include "challenges/hazards/RisingHazard.h"

/// A picture block that has grown thorns. It never turns.
class SpikeBlock : public HazardKind<SpikeBlock> {
 public:
  static HazardSwarm::Manner SwarmManner();

  void Initialize() override;
  void Disappear() override;

 protected:
  void OnLateStep() override;

 private:
  float velocity = 0;
  bool hasDisappeared = false;
};

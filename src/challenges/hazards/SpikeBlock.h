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
  /// They rise in lanes, between which she finds a way. In each they are equally fast, and so far apart that she can
  /// fall through: false while it has no room there.
  bool EnterLane(Vector3 place);

  float velocity = 0;
  bool hasDisappeared = false;
};

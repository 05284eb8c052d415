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
  /// Takes a place in a lane; false while there is no room. Blocks rise in lanes, between which she can pass. In each
  /// lane they are equally fast, and far enough apart for her to fall through.
  bool EnterLane(Vector3 place);

  float velocity = 0;
  bool hasDisappeared = false;
};

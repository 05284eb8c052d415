#pragma once
#include "effects/WallSlamSmoke.h"
#include "objects/furnace/SquashBlock.h"

/// Several squash blocks that move as one: those below it. Smoke comes out where they slam together.
class SquashBlockGroup : public Component, public SquashMover {
 public:
  SquashBlockGroup() : SquashMover(static_cast<Component&>(*this)) {}

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override { Update(); }

 private:
  struct WallSlamSmokeSet {
    Ref<Object> root;       // of its smoke points
    float triggerTime = 0;  // share of the ride's time; sets are sorted by it
    int order = 0;
    float showProbability = 1;  // of each point

    void Describe(Fields& fields) { MEMBERS(fields, root, triggerTime, order, showProbability); }
  };

  void Snap() override;
  void Show(StateNames look) override;
  void KillMainCharacter() const override;
  void OnMoved(float share) override;

  std::vector<WallSlamSmokeSet> wallSlamSmokeSets;

  std::vector<SquashBlock*> squashBlocks;  // below it, so they live as long
  std::vector<WallSlamSmoke> smoke;
  size_t iNextSmoke = 0;
  float lastShare = 0;
};

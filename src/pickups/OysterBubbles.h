#pragma once
#include "engine/graphics/ParticleSystem.h"
#include "kit/Spawnable.h"

class AnimatedPickup;

/// The bubbles of an oyster, on the same object as its pickup. They rise from the children "bubbles0" and "bubbles1"
/// while it waits, and burst out of it when she takes it.
class OysterBubbles : public Component {
 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  Ref<AnimatedPickup> pickup;
  std::vector<Ref<engine::ParticleSystem>> streams;
  bool wasTaken = false;
};

/// A cloud of bubbles that goes back to its pool when the last one has burst.
class OysterChestBubblesBurst : public PoolMessageReceiver {
 public:
  void OnSpawned() override;

 protected:
  void OnLateStep() override;

 private:
  Ref<engine::ParticleSystem> bubbles;
  float endTime = 0;  // game time
};

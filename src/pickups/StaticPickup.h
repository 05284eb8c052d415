#pragma once
#include "pickups/AnimatedPickup.h"

/// A collectable that stays where it is.
class StaticPickup : public AnimatedPickup {
 public:
  void Disappear() override;
};

#include "pickups/BuriedPickupSensor.h"

#include "pickups/AnimatedPickup.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

namespace {

struct Treasure : TestScene {
  Treasure() : TestScene("machines") {
    DropHeroine({27, 7.6f});
    Run(0.2f);
  }
  /// Tugs at the pearls as she does by dragging the ground over them. True once they have come loose.
  bool Pull(float seconds, float speed) {
    return RunUntil(seconds, [&] {
      sensor.PullOut(speed);
      return sensor.HasPlucked();
    });
  }
  int CountBuried() const {
    int count = 0;
    for (auto* pickup : sensor.object().Parent()->AllBelow<AnimatedPickup>()) count += pickup->IsBuried();
    return count;
  }
  BuriedPickupSensor& sensor = Get<BuriedPickupSensor>("buriedPearls");
};

}  // namespace

TEST(BuriedPickupSensor, LetsItsPearlsOutAfterAStrongPull) {
  Treasure treasure;
  EXPECT_EQ(treasure.CountBuried(), 5);
  EXPECT_FALSE(treasure.Pull(10, 1.6f)) << "too weak";
  EXPECT_TRUE(treasure.Pull(1, 3));
  treasure.Run(0.5f);
  EXPECT_EQ(treasure.CountBuried(), 0);
}

TEST(BuriedPickupSensor, PaysForBeingKeptInTheAir) {
  Treasure treasure;
  ASSERT_TRUE(treasure.Pull(10, 6));
  auto countPearls = [] { return engine::Scenes::All<AnimatedPickup>().size(); };
  size_t before = countPearls();
  bool hasStarted = treasure.RunUntil(20, [&] {
    bool isLow = treasure.sensor.object().Position().y < 9 && treasure.sensor.Body().Body().velocity.y < 0;
    if (isLow) treasure.sensor.PullOut(treasure.sensor.object().Position().x > 30.6f ? 6.0f : -6.0f);
    return countPearls() > before;
  });
  EXPECT_TRUE(hasStarted);
}

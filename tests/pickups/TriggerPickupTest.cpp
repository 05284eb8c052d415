#include "pickups/TriggerPickup.h"

#include "support/Level.h"

#include <gtest/gtest.h>

TEST(TriggerPickup, FiresOnceUntilItIsArmedAgain) {
  Level level({"...1...", ".......", ".......", ".......", ".......", ".......", "..0....", "#######"});
  Heroine& heroine = level.AddHeroine('0');
  auto& zone = level.Add<TriggerPickup>("_prefabs/triggerPickup", level.At('1'));
  int fired = 0, left = 0;
  zone.SetOnPickedUpMethod({&zone, [&](BasePickup&, Side side) {
                              EXPECT_EQ(side, Side::Top);
                              ++fired;
                            }});
  zone.SetOnExitMethod({&zone, [&](BasePickup&, Side side) {
                          EXPECT_EQ(side, Side::Bottom);
                          ++left;
                        }});
  auto fallThrough = [&] {
    heroine.MoveToPosition(level.At('1') + engine::Vector3(0, 2, 0));
    level.Run(1.5f);
  };
  fallThrough();
  fallThrough();
  EXPECT_EQ(fired, 1);
  zone.Arm();
  fallThrough();
  EXPECT_EQ(fired, 2);
  EXPECT_EQ(left, 3) << "every passage ends, fired or not";
}

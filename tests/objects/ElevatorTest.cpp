#include "objects/Elevator.h"

#include "support/TestScene.h"

#include <gtest/gtest.h>

using engine::Vector3;

namespace {

constexpr float low = 7.05f, high = 14.25f, x = 16.2f;  // of the one in the scene

struct Ride : TestScene {
  Ride() : TestScene("machines") {}
  float Height() const { return elevator.object().Position().y; }
  Elevator& elevator = Get<Elevator>("elevator");
};

}  // namespace

TEST(Elevator, CarriesHerSafelyUpAndDownAgain) {
  Ride ride;
  Heroine& heroine = ride.DropHeroine({x, low + 1.6f});
  ASSERT_TRUE(ride.RunUntil(2, [&] { return ride.Height() > low + 1; }));
  EXPECT_TRUE(heroine.IsFloorLocked());
  ASSERT_TRUE(ride.RunUntil(2, [&] { return ride.Height() == high; }));
  ride.Run(0.5f);
  EXPECT_FALSE(heroine.IsFloorLocked());
  EXPECT_GT(heroine.object().Position().y, high);
  ride.Run(2);
  EXPECT_EQ(ride.Height(), high) << "it waits until she has left its button";

  heroine.MoveToPosition({x + 1, high + 0.6f, 0});
  ride.Run(0.2f);
  heroine.MoveToPosition({x, high + 1.6f, 0});
  ASSERT_TRUE(ride.RunUntil(3, [&] { return ride.Height() == low; }));
  ride.Run(0.5f);
  EXPECT_NEAR(heroine.object().Position().y, low + 0.6f, 0.2f);
}

TEST(Elevator, ComesToHerAndTurnsBackWhenSheLeaves) {
  Ride ride;
  Vector3 above{20, high + 0.6f, 0}, below{20, low + 0.6f, 0};
  Heroine& heroine = ride.DropHeroine(below);
  ride.Run(0.5f);
  heroine.MoveToPosition(above);
  ASSERT_TRUE(ride.RunUntil(1, [&] { return ride.Height() > low + 0.5f; }));
  EXPECT_FALSE(heroine.IsFloorLocked());
  EXPECT_EQ(heroine.object().Position().x, above.x) << "it comes for her, not she to it";
  heroine.MoveToPosition(below);
  float highest = 0;
  ASSERT_TRUE(ride.RunUntil(3, [&] {
    highest = std::max(highest, ride.Height());
    return ride.Height() == low;
  }));
  EXPECT_LT(highest, high - 5) << "it turned back at once";

  ride.DropHeroine(above);
  EXPECT_EQ(ride.Height(), high) << "when she begins anew it is there";
}

TEST(Elevator, StaysWhereItIsTurnedOff) {
  Ride ride;
  ride.DropHeroine({x, low + 1.6f});
  ride.elevator.TurnOffAfterNextFinishedMovingToNotch(1);
  ASSERT_TRUE(ride.RunUntil(3, [&] { return ride.Height() == high; }));
  ride.Run(0.2f);
  ride.Heroine().MoveToPosition({20, low + 0.6f, 0});
  ride.Run(2);
  EXPECT_EQ(ride.Height(), high);
  ride.elevator.TurnOn(true, true);
  ride.Run(2);
  EXPECT_EQ(ride.Height(), low);
}

TEST(Elevator, LetsGoOfHerWhenSheDiesOnTheWayUp) {
  Ride ride;
  Heroine& heroine = ride.DropHeroine({4, low + 0.6f});
  heroine.MoveToPosition({x, low + 1.6f, 0});
  ASSERT_TRUE(ride.RunUntil(2, [&] { return ride.Height() > low + 1; }));
  heroine.DieOrGoInsideBubble();
  ASSERT_TRUE(heroine.IsDying());
  ASSERT_TRUE(ride.RunUntil(8, [&] { return !heroine.IsDying(); }));
  EXPECT_EQ(ride.Height(), low);
  ride.Run(4);
  EXPECT_TRUE(heroine.IsFloorLocked()) << "until the player taps, as in every new life";
}

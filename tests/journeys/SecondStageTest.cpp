#include <gtest/gtest.h>

#include "heroine/MainCharacterMove.h"
#include "support/Player.h"

// Over the hills, leftwards through the halls, back in the deep, and down the inside of the thorn.
TEST(Journey, SecondStageOnFoot) {
  Player player("1-2", "second stage");
  for (float x : {16.0f, 30.0f, 47.0f, 50.5f, 57.8f, 50.0f, 36.0f, 32.0f, 24.0f, 15.2f, 22.0f,
                  27.4f, 33.0f, 42.0f, 53.0f, 60.0f, 65.4f, 60.4f, 65.4f, 60.4f, 65.4f, 71.4f})
    ASSERT_TRUE(player.WalkTo(x)) << "stuck at " << player.Place().x << ", " << player.Place().y << " on the way to "
                                  << x;
  EXPECT_TRUE(player.Wait(20, [&] { return MainCharacterMove::Instance() && player.Place().x < 10; })) << "no end";
}

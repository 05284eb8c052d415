#include "support/Player.h"

#include "character/MainCharacterMove.h"

#include <gtest/gtest.h>

TEST(FirstStage, CanBeWalkedToItsEnd) {
  Player player("1-1", "whole stage");
  for (float x : {12.0f, 16.0f, 20.0f, 24.0f, 27.0f, 30.5f}) {
    ASSERT_TRUE(player.WalkTo(x)) << "stuck at " << player.Place().x << ", " << player.Place().y << " on the way to " << x;
  }
}

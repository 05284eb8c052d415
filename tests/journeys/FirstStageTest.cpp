#include <gtest/gtest.h>

#include "character/MainCharacterMove.h"
#include "support/Player.h"

namespace {

MainCharacterMove& Heroine() { return *MainCharacterMove::Instance(); }

}  // namespace

TEST(FirstStage, CanBePlayedToItsEnd) {
  Player player("1-1", "whole stage");
  auto walk = [&](float x) {
    ASSERT_TRUE(player.WalkTo(x)) << "stuck at " << player.Place().x << ", " << player.Place().y << " on the way to "
                                  << x;
  };
  auto ride = [&](float seconds, auto condition) { ASSERT_TRUE(player.Wait(seconds, condition)); };

  for (float x : {12.0f, 16.0f, 20.0f, 24.0f, 27.0f, 30.5f}) ASSERT_NO_FATAL_FAILURE(walk(x));
}

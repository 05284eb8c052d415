#include <gtest/gtest.h>

#include "heroine/MainCharacterMove.h"
#include "levelgen/BaseLevelGenerator.h"
#include "stage/MainLoop.h"
#include "support/Player.h"

namespace {

BaseLevelGenerator& Generator() { return *MainLoop::Instance()->BaseLevelGenerator(); }

/// From piece to piece, without the ways through them.
void FallThroughFloor(Player& player) {
  const auto& chunks = Generator().Chunks();
  for (const auto& chunk : chunks) {
    Vector2 end = chunk->EndSocketWorldPosition(*Generator().DestTilemaps()[0]);
    Vector3 above(end + Vector2(0, 1), 0);
    MainCharacterMove::Instance()->RespawnTo(above, RespawnTypes::RespawnUnnoticeable, false);
    player.Wait(1.2f);
  }
}

}  // namespace

TEST(Journey, TenFloorsInARow) {
  Player player("1-7", "endless floors");
  for (int floor = 1; floor <= 10; ++floor) {
    SCOPED_TRACE(floor);
    ASSERT_TRUE(player.Wait(30, [&] { return Generator().GeneratedSectionInRunCount() == floor; }));
    player.Wait(0.5f);
    ASSERT_NO_FATAL_FAILURE(FallThroughFloor(player));
  }
}

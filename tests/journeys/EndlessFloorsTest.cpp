#include <gtest/gtest.h>

#include "audio/AudioHub.h"
#include "heroine/MainCharacterMove.h"
#include "levelgen/BaseLevelGenerator.h"
#include "levelgen/FloorNumber.h"
#include "stage/MainLoop.h"
#include "support/Player.h"

namespace {

BaseLevelGenerator& Generator() { return *MainLoop::Instance()->BaseLevelGenerator(); }

/// Takes her past the sign, then from the end of each piece to the next, without walking through them.
void FallThroughFloor(Player& player) {
  const engine::TileMap& map = *Generator().DestTilemaps()[0];
  const auto& chunks = Generator().Chunks();
  auto dropAt = [&](Vector2 socket) {
    MainCharacterMove::Instance()->RespawnTo(Vector3(socket, 0), RespawnTypes::RespawnUnnoticeable, false);
    player.Wait(1.2f);
  };
  dropAt(chunks.front()->StartSocketWorldPosition(map));
  player.WalkTo(chunks.front()->EndSocketWorldPosition(map).x);
  for (const auto& chunk : chunks) dropAt(chunk->EndSocketWorldPosition(map) + Vector2(0, 1));
}

}  // namespace

TEST(Journey, TenFloorsInARow) {
  Player player("1-7", "endless floors");
  for (int floor = 1; floor <= 10; ++floor) {
    SCOPED_TRACE(floor);
    ASSERT_TRUE(player.Wait(30, [&] { return Generator().GeneratedSectionInRunCount() == floor; }));
    player.Wait(0.5f);
    ASSERT_NO_FATAL_FAILURE(FallThroughFloor(player));
    EXPECT_EQ(FloorNumber::TriggeredCount(), floor);
    if (floor <= 3) continue;
    for (size_t i = 0; i < 3; ++i)
      EXPECT_TRUE(AudioHub::Current().musicLayers.at(i).IsFadedInOrFadingIn()) << "music of the floors, " << i;
  }
}

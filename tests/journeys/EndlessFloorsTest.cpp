#include <gtest/gtest.h>

#include "audio/AudioHub.h"
#include "audio/AudioManager.h"
#include "enemies/Lizard.h"
#include "engine/device/Device.h"
#include "engine/graphics/Camera.h"
#include "heroine/MainCharacterMove.h"
#include "levelgen/BaseLevelGenerator.h"
#include "levelgen/FloorNumber.h"
#include "objects/insects/SpikeRowAutoscroll.h"
#include "services/SaveGame.h"
#include "services/SaveGameManager.h"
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

/// A player who has just come into a piece of floors that consist of it alone.
struct PlayerInPiece : Player {
  PlayerInPiece(const std::string& place, const std::string& piece)
      : Player(Choose(place, piece), piece, Pictures::No) {
    engine::Device::SetArguments({});
    EXPECT_TRUE(Wait(30, [] { return Generator().GeneratedSectionInRunCount() == 1; }));
    Wait(1);
    chunk = Generator().Chunks().at(1).get();
    entrance = chunk->StartSocketWorldPosition(*Generator().DestTilemaps()[0]);
    ahead = chunk->isFlipped ? -1 : 1;
    MainCharacterMove::Instance()->RespawnTo(Vector3(entrance, 0), RespawnTypes::RespawnUnnoticeable, false);
    Wait(2);
  }

  const LevelGeneration::ChunkInstanceInfo* chunk;
  Vector2 entrance;
  float ahead;  // 1 to the right, -1 where the piece is mirrored

 private:
  static std::string Choose(const std::string& place, const std::string& piece) {
    SaveGame::Clear();
    engine::Device::SetArguments({"-biome=" + place, "-piece=" + piece, "-seed=3"});
    return "1-7";
  }
};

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

TEST(Journey, TheFloorsKeepTheirMelodyRunAfterRun) {
  Player player("1-7", "run after run", Player::Pictures::No);
  for (int run = 1; run <= 5; ++run) {
    SCOPED_TRACE(run);
    ASSERT_TRUE(player.Wait(30, [] { return Player::CanSteer(); }));
    MainCharacterMove::Instance()->DieOrGoInsideBubble();
    ASSERT_TRUE(player.LeaveResults("again"));
  }
  AudioManager::FadeInCoreMusicLayers(3, 1, false);  // as at the third floor
  EXPECT_TRUE(AudioHub::Current().musicLayers.at(2).IsFadedInOrFadingIn());
}

TEST(Journey, BootsCarryHerNoFurtherThanIntoTheColumn) {
  Player player("1-7", "boots", Player::Pictures::No);
  ASSERT_TRUE(player.Wait(30, [] { return Generator().GeneratedSectionInRunCount() == 1; }));
  player.Wait(3);
  const engine::TileMap& map = *Generator().DestTilemaps()[0];
  auto& heroine = *MainCharacterMove::Instance();
  auto putAt = [&](Vector2 place) {
    heroine.RespawnTo(Vector3(place, 0), RespawnTypes::RespawnUnnoticeable, false);
    player.Wait(2);
  };
  Vector2 opening = Generator().CurrentFloor().firstChunkStartSocket;
  putAt(Generator().Chunks()[2]->StartSocketWorldPosition(map));  // nothing of the column is in view
  putAt(opening);
  heroine.ReceivePowerup(Powerups::FloatyBoots);
  for (int hop = 0; hop < 9; ++hop) {
    player.Tap();
    float last = player.Place().y;
    player.Wait(1, [&] { return std::exchange(last, player.Place().y) > player.Place().y; });
  }
  EXPECT_GT(player.Place().y, opening.y + 3);
  player.WalkTo(opening.x + 9, 3);
  EXPECT_TRUE(player.Wait(10, [] { return Player::CanSteer(); }));
  EXPECT_LT(player.Place().y, opening.y) << "she is not back on the floor";
}

// She gets on at the bottom of the hall, and flies up to the gems on the ledge. Only the way up counts.
TEST(Journey, ADragonflyCarriesHerUpOnTheFloors) {
  PlayerInPiece player("S1_4", "flight");
  const MainCharacterMove& heroine = *MainCharacterMove::Instance();
  float ledge = player.Place().y;
  for (int frame = 0; frame < 600 && !heroine.IsFlyingBehaviour(); ++frame) player.Drag(player.ahead);
  ASSERT_TRUE(heroine.IsFlyingBehaviour());
  const int& flown = GameServices::SaveGameManager::CurrentSave().Achievements["Endless_Lvl3_WingsOfParadise"];
  int before = flown;
  for (int stroke = 0; stroke < 20 && player.Place().y < ledge; ++stroke) player.Tap(), player.Wait(0.3f);
  for (int frame = 0; frame < 300 && !heroine.IsOnTheFloor(); ++frame) player.Drag(player.ahead);
  EXPECT_GE(flown, before + 5);
}

// She waits on the ledge for the tongue, and runs off it onto that.
TEST(Journey, ALizardsTongueCanBeReachedOnTheFloors) {
  PlayerInPiece player("S1_6", "cloister");
  float edge = player.entrance.x + player.ahead * 1.6f;
  ASSERT_TRUE(player.WalkTo(edge));
  const Object* tongue = nullptr;
  for (const Lizard* lizard : player.chunk->GetComponentsInChildren<Lizard>())
    if (std::abs(lizard->object().Position().x - edge) < 4) tongue = lizard->object().Child("tongue");
  ASSERT_TRUE(tongue);
  for (bool isOut : {false, true}) ASSERT_TRUE(player.Wait(8, [&] { return tongue->IsActive() == isOut; }));
  const int& bounces = GameServices::SaveGameManager::CurrentSave().Achievements["Endless_Lvl5_Slippery"];
  for (int frame = 0; frame < 60 && bounces == 0; ++frame) player.Drag(player.ahead * 0.5f);
  EXPECT_EQ(bounces, 1);
}

// She runs off the ledge, off the flower below it, and out along the ground.
TEST(Journey, ThornsLurkBelowTheFlowersUntilSheLeaves) {
  PlayerInPiece player("S1_4", "thornsBelow");
  auto walk = [&](float way, float seconds) { player.WalkTo(player.entrance.x + player.ahead * way, seconds); };
  walk(5, 3);
  walk(7, 3);
  player.Wait(3);
  const auto& thorns = *engine::Scenes::All<SpikeRowAutoscroll>().at(0);
  EXPECT_GT(thorns.Bounds().Max().y, engine::Camera::Main()->View().Min().y) << "they are out of the view";
  walk(3, 3);
  walk(11, 5);
  EXPECT_TRUE(thorns.isIgnored) << "they are in her way out";
}

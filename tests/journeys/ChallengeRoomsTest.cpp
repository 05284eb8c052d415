#include <gtest/gtest.h>

#include "challenges/rooms/ChallengeRoomProgressTrackerCorner.h"
#include "enemies/SmallSpikes.h"
#include "engine/sprites/SpriteAnimator.h"
#include "objects/SpikyPillar.h"
#include "objects/furnace/ActivePlatform.h"
#include "services/GameSettings.h"
#include "support/RoomPlayer.h"
#include "ui/play/UIGameHudStats.h"

namespace {

/// A player in the seam, whose five eyelets have a thorn and a pillar above each.
struct Seam : RoomPlayer {
  Seam() : RoomPlayer("1-2", "seam", {6.2f, 0.8f, 0}) {
    GameServices::GameSettings::Instance().HasSeenEmChallengeRoomTutorial = true;
  }

  float PlaceOf(int lane) const { return room.Position().x + static_cast<float>(lane - 3) * 1.2f; }
  bool IsFree(int lane) const {
    const auto& thorn = Part<engine::SpriteAnimator>("left thorn", lane);
    bool falls = thorn.ShownOn().visible && thorn.IsPlaying() && !thorn.IsPlaying("disappear");
    return !falls && Part<BaseSmallSpikes>("stitch", lane).Phase() == BaseSmallSpikes::Phases::Hidden &&
           Part<SpikyPillar>("pillar", lane).Phase() == SpikyPillar::Phases::Idling;
  }
  /// Moves for one frame, to the nearest eyelet at which nothing stirs.
  void Dodge() {
    auto distance = [&](int lane) { return PlaceOf(lane) - Place().x; };
    int best = 0;
    for (int lane = 1; lane <= 5; ++lane)
      if (IsFree(lane) && (best == 0 || std::abs(distance(lane)) < std::abs(distance(best)))) best = lane;
    Drag(best == 0 || std::abs(distance(best)) < 0.2f ? 0 : engine::Clamp(distance(best) * 3, -1, 1));
  }
  int LitCorners() const {
    int count = 0;
    for (int i = 0; i < 4; ++i) {
      const auto& corner = Part<ChallengeRoomProgressTrackerCorner>("challengeRoomProgressTracker/corner", i);
      count += !corner.IsFlickering() && corner.CurrentHighlightAlpha() > 0;
    }
    return count;
  }
};

}  // namespace

// A player who stops dodging is hit, in each of the four waves, and finds everything as it was at first.
TEST(Journey, TheSeamIsWonByDodging) {
  SaveGame::Clear();
  Seam player;
  for (int wave = 0; wave < 4; ++wave) {
    SCOPED_TRACE(wave);
    player.Enter(0);
    while (player.LitCorners() < wave && !player.IsDying()) player.Dodge();
    ASSERT_FALSE(player.IsDying());
    player.ExpectLost();
    EXPECT_EQ(player.LitCorners(), 0);
  }

  player.Enter(0);
  CurrentGameData::SetPearls(1);  // counters show themselves to who stands still with a pearl
  while (player.LitCorners() < 4 && !player.IsDying()) {
    player.Dodge();
    ASSERT_FALSE(UIGameHudStats::AreSeen()) << "they hide the lamps that warn her";
  }
  ASSERT_FALSE(player.IsDying());
  player.ExpectWon(RedcoinCollectedSlateIds::Stage1_2);
  Heroine::Instance()->MoveToPosition({14, 37.4f, 0});
  EXPECT_TRUE(player.WalkTo(13));
  EXPECT_TRUE(
      engine::Scenes::Find("sign of the seam")->Get<engine::SpriteAnimator>("icon")->IsPlaying("icon_completing"));
}

TEST(Journey, TheGongsAreWonFromTheHighestDown) {
  SaveGame::Clear();
  RoomPlayer player("1-5", "gongs", {4.6f, 0.8f, 0});
  float middle = player.room.Position().x;
  // Drags her to a gong, and stops when she stands on it.
  auto strike = [&](int gong) {
    const auto& plate = player.Part<ActivePlatform>("activePlatform", gong);
    float x = std::min(plate.object().Position().x, middle + 1.4f);  // past the threshold
    for (int frame = 0; frame < 300 && !player.IsDying(); ++frame) {
      if (plate.IsMainCharacterStanding()) return true;
      player.Drag(engine::Clamp((x - player.Place().x) * 3, -1, 1));
    }
    return false;
  };
  for (const std::vector<int>& order : std::vector<std::vector<int>>{{1, 2}, {0}, {0, 1}}) {
    SCOPED_TRACE(order.size());
    player.Enter(3);
    if (order.front() > 0)  // a hand that flies past the first one
      Heroine::Instance()->MoveToPosition(player.Part<ActivePlatform>("activePlatform", 1).object().Position() +
                                          engine::Vector3(0, 1.5f, 0));
    for (int gong : order) ASSERT_TRUE(strike(gong)) << gong;
    player.Wait(5, player.IsDying);  // beside each a stove opens
    player.ExpectLost();
  }

  player.Enter(3);
  for (int gong : {0, 1, 2}) ASSERT_TRUE(strike(gong)) << gong;
  constexpr float coin = 9;
  player.Wait(10);  // light lifts her out
  EXPECT_TRUE(player.WalkTo(middle + coin));
  player.ExpectWon(RedcoinCollectedSlateIds::Stage1_5_A, coin);
  EXPECT_EQ(engine::Scenes::Find("sign of the gongs")->Get<engine::SpriteAnimator>("icon")->Current()->name,
            "icon_completing")
      << "she does not pass below it again, so it lights beside her coin";
}

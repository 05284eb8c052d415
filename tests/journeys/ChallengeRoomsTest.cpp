#include <gtest/gtest.h>

#include "challenges/rooms/ChallengeRoomProgressTrackerCorner.h"
#include "enemies/SmallSpikes.h"
#include "engine/sprites/SpriteAnimator.h"
#include "heroine/Heroine.h"
#include "objects/SpikyPillar.h"
#include "objects/furnace/ActivePlatform.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"
#include "support/Player.h"
#include "ui/pages/TakenScreen.h"

using engine::Object, VexaUI::TakenScreen;

namespace {

/// Among five eyelets, under as many thorns and pillars.
struct Seam : Player {
  using Player::Player;

  const Object& room = *engine::Scenes::Find("seam");

  template <class T>
  T& Part(const std::string& name) const {
    return *room.Child(name)->GetBelow<T>(engine::Inactive::Include);
  }
  float PlaceOf(int lane) const { return room.Position().x + static_cast<float>(lane - 3) * 1.2f; }
  bool IsFree(int lane) const {
    std::string number = std::to_string(lane);
    const auto& thorn = Part<engine::SpriteAnimator>("left thorn" + number);
    bool falls = thorn.ShownOn().visible && thorn.IsPlaying() && !thorn.IsPlaying("disappear");
    return !falls && Part<BaseSmallSpikes>("stitch" + number).Phase() == BaseSmallSpikes::Phases::Hidden &&
           Part<SpikyPillar>("pillar" + number).Phase() == SpikyPillar::Phases::Idling;
  }
  /// For a frame: to the nearest eyelet at which nothing stirs.
  void Dodge() {
    auto way = [&](int lane) { return PlaceOf(lane) - Place().x; };
    int best = 0;
    for (int lane = 1; lane <= 5; ++lane)
      if (IsFree(lane) && (best == 0 || std::abs(way(lane)) < std::abs(way(best)))) best = lane;
    Drag(best == 0 || std::abs(way(best)) < 0.2f ? 0 : engine::Clamp(way(best) * 3, -1, 1));
  }
  int LitCorners() const {
    int count = 0;
    for (const char* name : {"corner0", "corner1", "corner2", "corner3"}) {
      const auto& corner = Part<ChallengeRoomProgressTrackerCorner>("challengeRoomProgressTracker/" + std::string(name));
      count += !corner.IsFlickering() && corner.CurrentHighlightAlpha() > 0;
    }
    return count;
  }
  /// From its mouth into the middle.
  void Enter() {
    Heroine::Instance()->MoveToPosition({9, 37.4f, 0});
    Wait(0.5f);
    ASSERT_TRUE(WalkTo(PlaceOf(3)));
  }
};

}  // namespace

// Whoever stops dodging is hit in each of the four waves, and finds all as it was.
TEST(Journey, TheSeamIsWonByWhoWatchesIt) {
  SaveGame::Clear();
  Seam player("1-2", "seam");
  auto isDying = [] { return Heroine::Instance()->IsDying(); };
  for (int wave = 0; wave < 4; ++wave) {
    SCOPED_TRACE(wave);
    player.Enter();
    EXPECT_TRUE(CurrentGameData::HasSetEndTime()) << "the run's clock stands still";
    while (player.LitCorners() < wave && !isDying()) player.Dodge();
    ASSERT_FALSE(isDying());
    EXPECT_TRUE(player.Wait(15, isDying));
    EXPECT_TRUE(player.Wait(10, [] { return !Heroine::Instance()->IsDyingOrAppearing(); }));
    EXPECT_EQ(player.LitCorners(), 0);
    EXPECT_FALSE(CurrentGameData::HasSetEndTime());
  }

  player.Enter();
  while (player.LitCorners() < 4 && !isDying()) player.Dodge();
  ASSERT_FALSE(isDying());
  EXPECT_TRUE(player.Wait(5, [] { return SaveGame::HasCollectedSlateId(RedcoinCollectedSlateIds::Stage1_2); }));
  EXPECT_TRUE(player.Wait(30, [] { return !TakenScreen::Has(TakenScreen::Counters); })) << "the coin hops to her";
  EXPECT_TRUE(player.WalkTo(9.6f));
  EXPECT_FALSE(CurrentGameData::HasSetEndTime());
  Heroine::Instance()->MoveToPosition({14, 37.4f, 0});
  EXPECT_TRUE(player.WalkTo(13));
  EXPECT_TRUE(
      engine::Scenes::Find("sign of the seam")->Get<engine::SpriteAnimator>("icon")->IsPlaying("icon_completing"));
}

TEST(Journey, TheGongsAreWonFromTheHighestDown) {
  SaveGame::Clear();
  Player player("1-5", "gongs");
  auto isDying = [] { return Heroine::Instance()->IsDying(); };
  const Object& room = *engine::Scenes::Find("gongs");
  // Drags her there, and stops when she stands on it.
  auto strike = [&](int gong) {
    const auto& plate = *room.Get<ActivePlatform>("activePlatform" + std::to_string(gong));
    float x = std::min(plate.object().Position().x, room.Position().x + 1.4f);  // past the threshold
    for (int frame = 0; frame < 300 && !isDying(); ++frame) {
      if (plate.IsMainCharacterStanding()) return true;
      player.Drag(engine::Clamp((x - player.Place().x) * 3, -1, 1));
    }
    return false;
  };
  auto enter = [&] {
    Heroine::Instance()->MoveToPosition(room.Position() + engine::Vector3(4.6f, 0.8f, 0));
    player.Wait(0.5f);
  };
  for (const std::vector<int>& order : std::vector<std::vector<int>>{{1, 2}, {0}, {0, 1}}) {
    SCOPED_TRACE(order.size());
    enter();
    for (int gong : order) ASSERT_TRUE(strike(gong)) << gong;
    player.Wait(5, isDying);                                     // beside the first two a stove opens
    if (!isDying()) player.WalkTo(room.Position().x - 3.4f, 2);  // and nothing leads up to the first again
    EXPECT_TRUE(player.Wait(5, isDying));
    EXPECT_TRUE(player.Wait(10, [] { return !Heroine::Instance()->IsDyingOrAppearing(); }));
  }

  enter();
  for (int gong : {0, 1, 2}) ASSERT_TRUE(strike(gong)) << gong;
  EXPECT_TRUE(player.Wait(12, [] { return SaveGame::HasCollectedSlateId(RedcoinCollectedSlateIds::Stage1_5_A); }));
  player.Wait(3);
  EXPECT_TRUE(player.WalkTo(room.Position().x + 9));
  EXPECT_TRUE(player.Wait(12, [] { return !TakenScreen::Has(TakenScreen::Counters); }));
  EXPECT_FALSE(CurrentGameData::HasSetEndTime());
}

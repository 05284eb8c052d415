#include "challenges/rooms/ChallengeRoomProgressTracker.h"

#include <gtest/gtest.h>

#include "support/Level.h"

// The second step comes while the thread still runs to the first corner.
TEST(ChallengeRoomProgressTracker, LightsCornerAfterCornerAndGoesOutAtOnce) {
  Level level({"....", ".1..", "####"});
  auto& tracker = level.Add<ChallengeRoomProgressTracker>("_prefabs/_challenges/progressTracker", level.At('1'));
  auto alphas = [&] {
    std::string lit;
    for (int i = 0; i < 4; ++i)
      lit += tracker.object()
                         .Get<ChallengeRoomProgressTrackerCorner>("corner" + std::to_string(i))
                         ->CurrentHighlightAlpha() > 0
                 ? '1'
                 : '0';
    return lit;
  };
  EXPECT_EQ(alphas(), "0000");
  tracker.UnlockNextCorner();
  level.Run(0.5f);
  tracker.UnlockNextCorner();
  EXPECT_TRUE(level.RunUntil(4, [&] { return !tracker.IsUnlockingCornerOrCompleting(); }));
  EXPECT_EQ(alphas(), "1100");
  tracker.Restart(true, true);
  level.Run(0.4f);
  EXPECT_EQ(alphas(), "0000");

  for (int step = 0; step < 4; ++step) {
    tracker.UnlockNextCorner();
    EXPECT_TRUE(level.RunUntil(5, [&] { return !tracker.IsUnlockingCornerOrCompleting(); }));
  }
  EXPECT_EQ(alphas(), "1111");
  EXPECT_GT(tracker.object().Get<engine::Sprite>("highlightSprite")->color.a, 0.5f) << "the block sleeps on";
  tracker.object().Get<ChallengeRoomProgressTrackerCorner>("corner1")->Lock(true);
  level.Run(1);
  EXPECT_EQ(alphas(), "1011");
}

TEST(ChallengeRoomProgressTracker, FlickersAtALoss) {
  Level level({"....", ".1..", "####"});
  auto& tracker = level.Add<ChallengeRoomProgressTracker>("_prefabs/_challenges/progressTracker", level.At('1'));
  tracker.UnlockNextCorner();
  level.Run(3);
  tracker.SwitchToIncomplete(true, true);
  const auto& block = *tracker.object().Get<engine::Sprite>("highlightSprite");
  EXPECT_TRUE(level.RunUntil(0.35f, [&] { return block.color.a > 0; }));
  level.Run(0.4f);
  EXPECT_EQ(block.color.a, 0);
}

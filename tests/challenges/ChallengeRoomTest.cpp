#include "challenges/rooms/ChallengeRoom_12.h"

#include <gtest/gtest.h>

#include "challenges/rooms/ChallengeRoomEntrance.h"
#include "challenges/rooms/ChallengeRoomProgressTrackerCorner.h"
#include "engine/sprites/SpriteAnimator.h"
#include "services/SaveGame.h"
#include "support/Level.h"
#include "support/TestScene.h"

TEST(ChallengeRoom, ShowsWhetherItWasDoneInAnEarlierVisit) {
  constexpr auto slate = RedcoinCollectedSlateIds::Stage1_2;
  for (bool isDone : {false, true}) {
    SaveGame::Clear();
    if (isDone) SaveGame::UpdateStageCollectedSlateIdData(CleanLevelLoader::StageNames::S1_2, {&slate, 1});
    TestScene scene("seam");
    EXPECT_EQ(scene.Get<ChallengeRoomProgressTrackerCorner>("seam").CurrentHighlightAlpha() > 0, isDone);
    EXPECT_TRUE(scene.Get<engine::SpriteAnimator>("sign").IsPlaying(isDone ? "frame_complete" : "frame_incomplete"));
    const engine::Object& thread = *scene.Get<ChallengeRoom_12>("seam").object().Child("thread below");
    EXPECT_EQ(thread.Get<engine::Renderer>()->visible, isDone);
  }
}

TEST(ChallengeRoomEntrance, RemembersThatItIsCompleteUntilItIsSwitchedOn) {
  Level level({"....", ".1..", "####"});
  auto& holder = level.Add(R"({"name": "holder", "children": [
    {"template": "_prefabs/_challenges/roomEntrance", "name": "sign", "active": false}]})",
                           level.At('1'));
  auto& sign = *holder.GetBelow<ChallengeRoomEntrance>(engine::Inactive::Include);
  sign.SetComplete();
  sign.CompleteOnTrigger();
  sign.object().SetActive(true);
  EXPECT_TRUE(sign.object().Get<engine::SpriteAnimator>("frame")->IsPlaying("frame_complete"));
}

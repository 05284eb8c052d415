#include <gtest/gtest.h>

#include "heroine/MainCharacterMove.h"
#include "heroine/RecordedGames.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "support/SteppedByHand.h"

namespace {

struct Exhibition : SteppedByHand {
  explicit Exhibition(float rate) {
    SaveGame::Clear();
    frame = 1 / rate;
    engine::Scenes::Load("UI_PreGameMenu");
    Run(0.5f);
  }
  /// Checks that the next recorded run begins and reaches the end of its stage.
  void ExpectNextToArrive() {
    RecordedGames::PlayNextRecordedGame();
    auto isReplaying = [] { return MainCharacterMove::Instance() && MainCharacterMove::Instance()->IsReplayingGame(); };
    ASSERT_TRUE(RunUntil(20, isReplaying));
    auto stage = CleanLevelLoader::CurrentStageName();
    auto hasLeft = [&] { return CleanLevelLoader::CurrentStageName() != stage; };
    RunUntil(240, [&] { return SaveGame::IsStageStateCompleted(stage) || hasLeft(); });
    EXPECT_TRUE(SaveGame::IsStageStateCompleted(stage)) << "she never comes to the end of " << engine::NameOf(stage);
  }
};

}  // namespace

TEST(Journey, RecordedRunsArriveAtAnyRateOfFrames) {
  for (float rate : {30.0f, 30.0f, 60.0f, 60.0f, 120.0f, 120.0f}) {  // there are two, in turn
    SCOPED_TRACE(rate);
    Exhibition(rate).ExpectNextToArrive();
  }
}

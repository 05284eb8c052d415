#include "heroine/GameRecorder.h"

#include "heroine/MainCharacterMove.h"
#include "support/Level.h"
#include "support/Logged.h"
#include "support/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(GameRecorder, RecordsHowFarTheGroundWasDragged) {
  TemporaryFolder folder;
  Path file = folder.path / "recording.asset";
  Level level({".........", ".1.......", "#########"});
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  auto& recorder = Scenes::New("recorder")->Add<GameRecorder>();
  recorder.StartRecording(file);
  level.Drag(0.3f, 0.5f);
  level.Run(2);
  recorder.EndRecording();
  Bytes bytes = Files::Read(file).value();

  auto replay = GameRecorder::BytesToReplayData(bytes);
  ASSERT_TRUE(replay && replay->positions.size() > 5);
  EXPECT_LT(replay->positions.back().x, -1);
  EXPECT_NEAR(replay->positions.back().x, heroine.FloorAccumulatedDisplacement(), 0.001f);

  bytes.pop_back();
  EXPECT_EQ(GameRecorder::BytesToReplayData(bytes)->positions.size(), replay->positions.size() - 1) << "cut off";
  Logged logged;
  for (const Bytes& broken : {Bytes{}, Bytes{1, 0}, Bytes{9, 0, 0, 0, 'a'}, Bytes{255, 255, 255, 255, 'a'}})
    EXPECT_FALSE(GameRecorder::BytesToReplayData(broken));
}

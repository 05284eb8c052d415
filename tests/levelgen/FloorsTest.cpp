#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "heroine/MainCharacterMove.h"
#include "levelgen/BaseLevelGenerator.h"
#include "stage/MainLoop.h"
#include "support/TestScene.h"

namespace {

using ResetTypes = BaseLevelGenerator::GenerationResetTypes;

/// An endless run, begun anew.
class EndlessRun : public TestScene {
 public:
  explicit EndlessRun(int seed) : TestScene(Begin(seed)) { Finish(); }
  ~EndlessRun() { engine::Device::SetArguments({}); }

  BaseLevelGenerator& Generator() const { return *MainLoop::Instance()->BaseLevelGenerator(); }
  void NextFloor() {
    Generator().Generate(ResetTypes::OnPlayerCompleteSection, false);
    Finish();
  }
  void Finish() {
    while (Generator().IsGenerating()) Run(frame);
  }

  /// All that makes the floor: its tiles, and where its objects stand.
  std::string Print() const {
    std::ostringstream all;
    for (const engine::TileMap* map : Generator().DestTilemaps())
      for (int layer = 0; layer < map->LayerCount(); ++layer)
        for (int y = 0; y < map->Height(); ++y)
          for (int x = 0; x < map->Width(); ++x)
            if (int raw = map->Raw(x, y, layer); raw >= 0) all << layer << ' ' << x << ' ' << y << ' ' << raw << '\n';
    for (const auto& chunk : Generator().Chunks())
      for (const auto& object : chunk->objectsInChunk) {
        Vector3 place = object->Position();
        all << chunk->Name() << ' ' << object->name << ' ' << place.x << ' ' << place.y << '\n';
      }
    return all.str();
  }

 private:
  static const char* Begin(int seed) {
    engine::Device::SetArguments({"-seed=" + std::to_string(seed)});
    return "1-7";
  }
};

}  // namespace

TEST(Floors, AreTheSameForTheSameSeed) {
  std::string first, second;
  {
    EndlessRun run(7);
    first = run.Print();
    run.NextFloor();
    second = run.Print();
    EXPECT_NE(first, second);
  }
  EndlessRun run(7);
  EXPECT_EQ(run.Print(), first);
  run.Generator().Generate();  // her next life
  run.Finish();
  EXPECT_EQ(run.Print(), first);
  run.NextFloor();
  EXPECT_EQ(run.Print(), second);
}

TEST(Floors, NeverFail) {
  const char* wanted = std::getenv("FLOORS");
  int count = wanted ? std::atoi(wanted) : 30;
  constexpr int floorsEach = 10;
  for (int seed = 0; seed < count; seed += floorsEach) {
    SCOPED_TRACE(seed);
    EndlessRun run(seed);
    for (int floor = 1; floor < floorsEach; ++floor) run.NextFloor();
    EXPECT_EQ(run.Generator().FailedGenerationAttemptCount(), 0);
    EXPECT_EQ(run.Generator().GeneratedSectionInRunCount(), floorsEach);
  }
}

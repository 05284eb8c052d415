// A frame with 1,000 pearls, which should cost less than a millisecond more than the same frame without them.
#include <benchmark/benchmark.h>

#include "Folders.h"
#include "Game.h"
#include "engine/files/Files.h"
#include "pickups/Spawner.h"
#include "support/Level.h"

namespace {

constexpr int width = 110, height = 20;

std::unique_ptr<Level> MakeLevel() {
  static bool isRegistered = false;
  if (!std::exchange(isRegistered, true)) {
    engine::Files::AddContentFolder(Folders::content);
    RegisterGame();
  }
  std::vector<std::string> rows(height, std::string(width, '.'));
  rows[height / 2] = std::string(width, 'o');
  rows.back() = std::string(width, '#');
  return std::make_unique<Level>(rows);
}

void FrameOfPearls(benchmark::State& state, const char* kind) {
  auto level = MakeLevel();
  for (int i = 0; i < state.range(0); ++i) level->Add(kind, level->CellCenter(5 + i % 100, 5 + i / 100));
  level->Run(3);  // so that those that fall lie still
  for (auto _ : state) engine::Frames::Run(level->frame);
}
BENCHMARK_CAPTURE(FrameOfPearls, static, "_prefabs/_pickups/pearlStatic")
    ->Arg(0)
    ->Arg(1000)
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOfPearls, physics, "_prefabs/_pickups/pearlPhysics")->Arg(1000)->Unit(benchmark::kMicrosecond);

/// They run along a rail.
void FrameOfTrain(benchmark::State& state) {
  auto level = MakeLevel();
  engine::Object* object = engine::Scenes::New("train");
  object->SetActive(false);
  auto& train = object->Add<Spawner>();
  train.start.lifeTime = 0;
  train.pattern.spawnBehaviour = SpawnPattern::SpawnBehaviours::SnakeAutoAdvance;
  train.pattern.spawnCount = train.pattern.snakeLength = static_cast<int>(state.range(0));
  train.pattern.spawnInterval = 0.001f;
  train.pattern.path = {.tileTrackTileMap = &level->Map(),
                        .tileTrackLayer = 1,
                        .iTileTrack = {0, height / 2 - 1},
                        .tileTrackStartDistanceAlongTile = 0};
  train.pattern.snakeAutoAdvanceSpeed = 40;
  object->SetActive(true);
  level->Run(3);
  for (auto _ : state) engine::Frames::Run(level->frame);
}
BENCHMARK(FrameOfTrain)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace

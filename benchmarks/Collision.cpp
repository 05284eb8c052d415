// A level of 200 x 200 tiles with sprites all over it: 1,000 sweeps, and a frame of 200 bodies that fall, roll and
// bounce. Twice the sprites should not cost twice as much.
#include <benchmark/benchmark.h>

#include "Folders.h"
#include "Game.h"
#include "engine/files/Files.h"
#include "engine/maths/Random.h"
#include "support/Bodies.h"
#include "support/Level.h"

using engine::Box, engine::Vector2, engine::Vector3, engine::Random::Range;

namespace {

constexpr int size = 200;

Level MakeLevel() {
  static bool isRegistered = false;
  if (!std::exchange(isRegistered, true)) {
    engine::Files::AddContentFolder(Folders::content);
    RegisterGame();
  }
  engine::Random::Seed(1);
  std::vector<std::string> rows(size, std::string(size, '.'));
  for (auto& row : rows)
    for (char& tile : row)
      if (Range(0, 12) == 0) tile = "###=/\\"[Range(0, 6)];
  rows.back() = std::string(size, '#');
  return Level(rows);
}

Vector3 Anywhere(const Level& level) { return level.CellCenter(Range(0, size), Range(1, size)); }

void AddBlocks(const Level& level, int64_t count) {
  for (int64_t i = 0; i < count; ++i) Bodies::AddBlock(Anywhere(level), {Range(0.4f, 2.0f), Range(0.4f, 1.0f)});
}

void Sweeps(benchmark::State& state) {
  Level level = MakeLevel();
  AddBlocks(level, state.range(0));
  TileMapList tileMaps{&level.Map()};
  Collision::ObstacleSearch search;
  search.tileMaps = &tileMaps;
  search.sprites = &Sprite::solidSprites;
  search.searchDistance = 0.2f;
  std::vector<Box> boxes;
  for (int i = 0; i < 1000; ++i) boxes.emplace_back(Anywhere(level), Vector3(0.3f, 0.3f, 50));
  Collision::Obstacle found;
  for (auto _ : state)
    for (size_t i = 0; i < boxes.size(); ++i) {
      search.searchDirection = Side::FromInt(static_cast<int>(i % 4));
      benchmark::DoNotOptimize(Collision::FindObstacle(boxes[i], search, found));
    }
}
BENCHMARK(Sweeps)->Arg(0)->Arg(300)->Arg(600)->Unit(benchmark::kMicrosecond);

void FrameOfBodies(benchmark::State& state) {
  Level level = MakeLevel();
  AddBlocks(level, state.range(0));
  std::vector<PhysicsSprite*> balls;
  for (int i = 0; i < 200; ++i) balls.push_back(&Bodies::AddBall(Anywhere(level)));
  int frame = 0;
  for (auto _ : state) {
    if (frame++ % 60 == 0)
      for (PhysicsSprite* ball : balls) ball->Body().velocity = {Range(-1.0f, 1.0f), Range(0.0f, 1.0f), 0};
    level.Run(1 / 60.0f);
  }
}
BENCHMARK(FrameOfBodies)->Arg(0)->Arg(300)->Arg(600)->Unit(benchmark::kMicrosecond);

}  // namespace

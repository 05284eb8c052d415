// A frame with 1,000 pearls, which should cost less than a millisecond more than the same frame without them.
#include <benchmark/benchmark.h>

#include "Folders.h"
#include "Game.h"
#include "engine/files/Files.h"
#include "support/Level.h"

namespace {

void FrameOfPearls(benchmark::State& state, const char* kind) {
  static bool isRegistered = false;
  if (!std::exchange(isRegistered, true)) {
    engine::Files::AddContentFolder(Folders::content);
    RegisterGame();
  }
  constexpr int width = 110, height = 20;
  std::vector<std::string> rows(height, std::string(width, '.'));
  rows.back() = std::string(width, '#');
  Level level(rows);
  for (int i = 0; i < state.range(0); ++i) level.Add(kind, level.CellCenter(5 + i % 100, 5 + i / 100));
  level.Run(3);  // so that those that fall lie still
  for (auto _ : state) engine::Frames::Run(level.frame);
}
BENCHMARK_CAPTURE(FrameOfPearls, static, "_prefabs/_pickups/pearlStatic")
    ->Arg(0)
    ->Arg(1000)
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOfPearls, physics, "_prefabs/_pickups/pearlPhysics")->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace

// The largest map that a level may have: 1024 x 2816 cells in 16 layers, a twentieth of them filled, as rooms and
// corridors are. Cells in use are read beside the same cells in plain arrays.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <chrono>

#include "engine/App.h"
#include "engine/maths/Random.h"
#include "engine/tilemaps/TileMap.h"

using namespace engine;

namespace {

constexpr int width = 1024, height = 2816, layerCount = 16, room = 48;

double Megabytes() { return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6; }

void Fill(TileMap& map) {
  Random::Seed(1);
  constexpr int rooms = width * height / 20 / (room * room);
  for (int layer = 0; layer < layerCount; ++layer)
    for (int i = 0; i < rooms; ++i) {
      int left = Random::Range(0, width - room), bottom = Random::Range(0, height - room);
      for (int cell = 0; cell < room * room; ++cell)
        map.SetTile(left + cell % room, bottom + cell / room, layer, Random::Range(0, 500));
    }
}

TileMap& MakeMap() {
  App::Register();
  TileCells cells;
  cells.data = std::make_shared<TileMapData>();
  for (int i = 0; i < layerCount; ++i) cells.layers.emplace_back("layer", i, 0);
  cells.Resize(width, height);
  TileMap& map = Scenes::New("tilemap")->Add<TileMap>();
  map.SetCells(std::move(cells));
  return map;
}

void BuildInSteps(benchmark::State& state) {
  double before = Megabytes(), longest = 0;
  TileMap& map = MakeMap();
  for (auto _ : state) {
    state.PauseTiming();
    for (int i = 0; i < layerCount; ++i) map.Layer(i).Clear();
    Fill(map);
    Frames::Run(0.01f);  // gives back what was destroyed
    state.ResumeTiming();
    Routine build = map.BuildInSteps();
    for (bool goesOn = true; goesOn;) {
      auto start = std::chrono::steady_clock::now();
      goesOn = build.Step();
      longest = std::max(longest,
                         std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
  }
  state.counters["longest_slice_ms"] = longest;
  state.counters["megabytes"] = Megabytes() - before;
  Frames::Quit();
}

template <class Read>
void ReadAround(benchmark::State& state, Read read) {  // as collision does: small areas here and there
  int x = 0, y = 0;
  for (auto _ : state) {
    x = (x + 331) % (width - 8);
    y = (y + 577) % (height - 8);
    for (int cell = 0; cell < 64; ++cell) benchmark::DoNotOptimize(read(x + cell % 8, y + cell / 8));
  }
  state.SetItemsProcessed(state.iterations() * 64);
}

void ReadTileMap(benchmark::State& state) {
  TileMap& map = MakeMap();
  Fill(map);
  ReadAround(state, [&](int x, int y) { return map.Tile(x, y, 0); });
  Frames::Quit();
}

void ReadPlainArray(benchmark::State& state) {
  std::vector<int> cells(width * height, 1);
  ReadAround(state, [&](int x, int y) { return cells[static_cast<size_t>(y * width + x)]; });
}

BENCHMARK(BuildInSteps)->Unit(benchmark::kMillisecond)->Iterations(5);
BENCHMARK(ReadTileMap);
BENCHMARK(ReadPlainArray);

}  // namespace

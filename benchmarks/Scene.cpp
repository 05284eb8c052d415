// The cost of the scene layer: a frame of many components, and copying a template.
#include <benchmark/benchmark.h>

#include "engine/scene/Scene.h"
#include "engine/time/Time.h"

using namespace engine;

namespace {

class Walker : public Component {
 public:
  void OnStep() override = 0;
  void OnLateStep() override = 0;
};

template <int factor>
class WalkerOf : public Walker {
 public:
  void OnStep() override { x += speed * factor; }
  void OnLateStep() override { y += x * 0.5f; }
  float x = 0, y = 0, speed = 1;
};

constexpr int count = 10'000;

std::vector<Walker*> MakeWalkers() {  // of four classes, mixed
  std::vector<Walker*> walkers;
  for (int i = 0; i < count; i += 4) {
    walkers.push_back(&Scenes::New("walker")->Add<WalkerOf<0>>());
    walkers.push_back(&Scenes::New("walker")->Add<WalkerOf<1>>());
    walkers.push_back(&Scenes::New("walker")->Add<WalkerOf<2>>());
    walkers.push_back(&Scenes::New("walker")->Add<WalkerOf<3>>());
  }
  return walkers;
}

void FrameOfComponents(benchmark::State& state) {
  MakeWalkers();
  for (auto _ : state) Frames::Run(0.01f);
  Frames::Quit();
}
BENCHMARK(FrameOfComponents)->Unit(benchmark::kMicrosecond);

void PlainLoop(benchmark::State& state) {  // the same virtual calls on the same objects
  std::vector<Walker*> walkers = MakeWalkers();
  for (auto _ : state) {
    for (Walker* walker : walkers) walker->OnStep();
    for (Walker* walker : walkers) walker->OnLateStep();
    benchmark::ClobberMemory();
  }
  Frames::Quit();
}
BENCHMARK(PlainLoop)->Unit(benchmark::kMicrosecond);

void CopyTemplate(benchmark::State& state) {  // 10 objects with 20 components
  Object* original = Scenes::New("original");
  for (int i = 0; i < 10; ++i) {
    Object* object = i == 0 ? original : Scenes::New("part", {}, original);
    object->Add<WalkerOf<0>>();
    object->Add<WalkerOf<1>>();
  }
  for (auto _ : state) {
    for (int i = 0; i < 100; ++i) benchmark::DoNotOptimize(Instantiate(original, {}));
    state.PauseTiming();
    for (Object* copy : std::vector(Scenes::Roots(Inactive::Skip)[0]->Children()))
      if (copy != original) copy->Destroy();
    Frames::Run(0.01f);
    state.ResumeTiming();
  }
  state.SetItemsProcessed(state.iterations() * 100);
  Frames::Quit();
}
BENCHMARK(CopyTemplate)->Unit(benchmark::kMicrosecond);

}  // namespace

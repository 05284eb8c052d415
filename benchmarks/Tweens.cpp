// 10,000 objects that move along: by tweens, and by the loop that one would write for just that.
#include <benchmark/benchmark.h>

#include "engine/scene/Scene.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"

using namespace engine;

namespace {

constexpr int count = 10'000;
constexpr float seconds = 1e6f;  // they don't end while they are measured
const Vector3 target(100, 200, 0);

std::vector<Object*> MakeObjects() {
  std::vector<Object*> objects;
  for (int i = 0; i < count; ++i) objects.push_back(Scenes::New("mover"));
  return objects;
}

void RunningTweens(benchmark::State& state) {
  for (Object* object : MakeObjects()) Tweens::MoveLocal(*object, target, seconds);
  Time::BeginFrame(0.01f);
  for (auto _ : state) Tweens::Frame();
  Tweens::StopAll();
  Frames::Quit();
}
BENCHMARK(RunningTweens)->Unit(benchmark::kMicrosecond);

void PlainLoop(benchmark::State& state) {
  struct Mover {
    Object* object;
    Vector3 from;
    float time = 0;
  };
  std::vector<Mover> movers;
  for (Object* object : MakeObjects()) movers.push_back({object, object->LocalPosition()});
  for (auto _ : state)
    for (Mover& mover : movers) {
      mover.time += 0.01f;
      float left = 1 - mover.time / seconds;
      mover.object->SetLocalPosition(mover.from + (target - mover.from) * (1 - left * left));
    }
  Frames::Quit();
}
BENCHMARK(PlainLoop)->Name("PlainLoopOfMoves")->Unit(benchmark::kMicrosecond);

}  // namespace

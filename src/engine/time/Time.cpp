#include "engine/time/Time.h"

#include <chrono>
#include <ctime>

#include "engine/maths/Random.h"

namespace engine::Time {

namespace {

constexpr float longestFrame = 0.1f;  // after a hitch play slows down instead of jumping

using Clock = std::chrono::steady_clock;

struct State {
  Clock::time_point start = Clock::now();
  bool stepped = false;
  double steppedSeconds = 0, takenBack = 0;
  double now = 0, unscaledNow = 0, sceneActive = 0;
  float delta = 0, unscaledDelta = 0, scale = 1;
  int frame = 0;
};

State& Get() {
  static State state;
  return state;
}

std::map<std::string, float (*)(), std::less<>>& Clocks() {
  static std::map<std::string, float (*)(), std::less<>> clocks;
  return clocks;
}

double RealSeconds() {
  const State& state = Get();
  double passed =
      state.stepped ? state.steppedSeconds : std::chrono::duration<double>(Clock::now() - state.start).count();
  return passed - state.takenBack;
}

}  // namespace

double Now() { return Get().now; }
float Delta() { return Get().delta; }
int Frame() { return Get().frame; }
float Scale() { return Get().scale; }
void SetScale(float scale) { Get().scale = scale; }
float UnscaledNow() { return static_cast<float>(Get().unscaledNow); }
float UnscaledDelta() { return Get().unscaledDelta; }
double SinceStart() { return RealSeconds(); }
float SinceSceneActive() { return static_cast<float>(Get().now - Get().sceneActive); }
int32_t Ticks() {
  // Not since the program's start: games that begin alike would be alike
  double seconds = Get().stepped ? Get().steppedSeconds
                                 : std::chrono::duration<double>(Clock::now().time_since_epoch()).count();
  return static_cast<int32_t>(static_cast<uint32_t>(static_cast<int64_t>(seconds * 1000)));
}

UtcTime Utc() {
  constexpr int64_t steppedStart = 1'700'000'000'000'000;
  if (Get().stepped) return {steppedStart + static_cast<int64_t>(Get().steppedSeconds * 1e6)};
  auto now = std::chrono::system_clock::now().time_since_epoch();
  return {std::chrono::duration_cast<std::chrono::microseconds>(now).count()};
}

LocalTime ToLocal(UtcTime time) {
  std::time_t seconds = time.microseconds / 1'000'000;
  std::tm local{};
  Get().stepped ? gmtime_r(&seconds, &local) : localtime_r(&seconds, &local);
  return {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min, local.tm_sec};
}

void AddClock(std::string name, float (*delta)()) { Clocks()[std::move(name)] = delta; }

float DeltaOf(std::string_view clock) {
  auto found = Clocks().find(clock);
  return found == Clocks().end() ? Delta() : found->second();
}

void StepByHand() {
  Get() = State{};
  Get().stepped = true;
  Random::Seed(1);
}

bool IsSteppedByHand() { return Get().stepped; }

void BeginFrame(float seconds) {
  State& state = Get();
  if (state.stepped) state.steppedSeconds += seconds;
  state.unscaledDelta = seconds;
  state.unscaledNow += seconds;
  state.delta = std::min(seconds * state.scale, longestFrame);
  state.now += state.delta;
  ++state.frame;
}

void SceneBecameActive() { Get().sceneActive = Get().now; }
void TakeBack(double seconds) { Get().takenBack += seconds; }

}  // namespace engine::Time

namespace engine {

void Stopwatch::Start() { start = Time::RealSeconds(); }
int64_t Stopwatch::Milliseconds() const { return static_cast<int64_t>((Time::RealSeconds() - start) * 1000); }

}  // namespace engine

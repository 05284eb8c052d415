#pragma once
#include <cstdint>
#include <string>
#include <string_view>

/// The platform's clocks. In a stepped run (tests, journeys, pictures) every one of them starts at a
/// fixed value and moves only by the steps given, so equal runs give equal frames.
namespace engine::Time {

// Scaled time: constant within a frame, stopped by a scale of 0. A frame counts at most 0.1 s of it.
double Now();  // a float would no longer tell frames apart evenly after some hours
float Delta();
int Frame();
float Scale();
void SetScale(float scale);

float UnscaledNow();
float UnscaledDelta();
double SinceStart();       // real time, read at the call
float SinceSceneActive();  // scaled time since the active scene became active
int32_t Ticks();           // milliseconds of the system; wraps

struct UtcTime {
  int64_t microseconds = 0;  // since 1970
};
struct LocalTime {
  int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0;
};
UtcTime Utc();
LocalTime ToLocal(UtcTime time);

/// Lets content name a clock of the game ("game", "interface") by its frame time.
void AddClock(std::string name, float (*delta)());
/// Frame time of a named clock; of scaled time for an empty or unknown name.
float DeltaOf(std::string_view clock);

// For whoever drives the frames.
void StepByHand();  // from now on real time stands still between frames
bool IsSteppedByHand();
void BeginFrame(float seconds);  // real time that has passed since the last frame
void SceneBecameActive();
void TakeBack(double seconds);  // real time that passed while nobody could see the game

}  // namespace engine::Time

namespace engine {

/// Milliseconds of real time since its last start. Stands still within a frame of a stepped run.
class Stopwatch {
 public:
  Stopwatch() { Start(); }
  void Start();
  int64_t Milliseconds() const;

 private:
  double start = 0;
};

}  // namespace engine

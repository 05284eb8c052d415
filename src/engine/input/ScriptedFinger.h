#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/Vector.h"

namespace engine {

/// A finger that follows a script, for tests and pictures. Places are shares of the screen, 0 to 1 from the lower left.
/// The text has a line for each action, with its time in seconds; `over` lets the finger glide there:
///   1.0 down 0.5 0.3
///   1.2 move 0.9 0.3 over 0.5
///   2.0 up
class ScriptedFinger {
 public:
  explicit ScriptedFinger(int number = 0) : number(number) {}

  ScriptedFinger& Down(float time, Vector2 place) { return Add({time, Deed::Down, place, 0}); }
  ScriptedFinger& Move(float time, Vector2 place, float over = 0) { return Add({time, Deed::Move, place, over}); }
  ScriptedFinger& Up(float time) { return Add({time, Deed::Up, {}, 0}); }
  ScriptedFinger& Tap(float time, Vector2 place = {0.5f, 0.5f}) { return Down(time, place).Up(time + 0.05f); }

  /// Adds what the text says. Returns nothing, or a complaint that names the line.
  std::string Read(const std::string& script);

  /// Does everything that is due at that time. Call it once before each frame, with rising times. While it is up, the
  /// finger belongs to the player.
  void Play(float time);

 private:
  enum class Deed { Down, Move, Up };
  struct Step {
    float time;
    Deed deed;
    Vector2 place;
    float over;  // seconds
  };
  ScriptedFinger& Add(Step step);
  Vector2 PlaceAt(float time) const;

  int number;
  std::vector<Step> steps;
  size_t next = 0;
  bool isDown = false;
  Step glide{0, Deed::Move, {}, 0};  // the last deed that led somewhere
  Vector2 from;                      // where it began
};

}  // namespace engine

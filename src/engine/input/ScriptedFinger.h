#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/Vector.h"

namespace engine {

/// A finger that follows a script, for tests and pictures. Places are shares of the screen, 0 to 1 from the lower left.
/// As text it has a line for each deed, with its time in seconds; `over` lets the finger glide there:
///   1.0 down 0.5 0.3
///   1.2 move 0.9 0.3 over 0.5
///   2.0 up
class ScriptedFinger {
 public:
  ScriptedFinger& Down(float time, Vector2 place);
  ScriptedFinger& Move(float time, Vector2 place, float over = 0);
  ScriptedFinger& Up(float time);
  ScriptedFinger& Tap(float time, Vector2 place = {0.5f, 0.5f});

  /// Nothing, or a complaint that names the line.
  std::string Read(std::string_view script);

  /// Does what is due at that time. Call it once before each frame, with rising times.
  void Play(float time);

 private:
  enum class Deed { Down, Move, Up };
  struct Step {
    float time;
    Deed deed;
    Vector2 place;
    float over;
  };

  std::vector<Step> steps;
  size_t next = 0;
  Vector2 from, place;
};

}  // namespace engine

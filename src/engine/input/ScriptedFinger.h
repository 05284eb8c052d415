#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/Vector.h"

namespace engine {

/// A finger that follows a script, for tests and pictures. Places are shares of the screen, 0 to 1 from the
/// lower left; between two lines it glides. One line for each deed, with its time in seconds:
///   1.0 down 0.5 0.3
///   1.8 move 0.9 0.3
///   2.0 up
class ScriptedFinger {
 public:
  void Down(float time, Vector2 place) { steps.push_back({time, Deed::Down, place}); }
  void Move(float time, Vector2 place) { steps.push_back({time, Deed::Move, place}); }
  void Up(float time) { steps.push_back({time, Deed::Up, {}}); }
  void Tap(float time, Vector2 place = {0.5f, 0.5f}) { Down(time, place), Up(time + 0.05f); }
  /// False when a line makes no sense; `reason` then says which.
  bool Read(std::string_view script, std::string& reason);

  /// Touches the screen as it stands at that time. Call it once a frame, with rising times.
  void Play(float time);

 private:
  enum class Deed { Down, Move, Up };
  struct Step {
    float time;
    Deed deed;
    Vector2 place;
  };
  std::vector<Step> steps;
  size_t next = 0;
  Vector2 place;  // at the last step played
  float since = 0;
};

}  // namespace engine

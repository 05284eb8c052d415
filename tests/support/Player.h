#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/maths/Vector.h"

/// A player who drags one finger, as a person does. Each journey leaves its pictures in a folder of its own below the
/// build folder; with JOURNEY_SOUND=1 in the environment also its sound, and with JOURNEY_RECORDING=1 the run itself,
/// for exhibitions.
///
///   Player player("1-1", "spikes");
///   player.WalkTo(24);
///   player.Wait(3, [] { return Heroine::Instance()->IsDying(); });
class Player {
 public:
  enum class Pictures { Yes, No };

  /// Opens the scene and waits until she can be steered.
  Player(const std::string& scene, std::string journey, Pictures pictures = Pictures::Yes);
  ~Player();

  /// Drags until she stands within 0.3 units of `x`; false when she does not get there in time.
  bool WalkTo(float x, float seconds = 20);
  /// Leaves her alone until the condition holds; false when it does not in that time.
  bool Wait(float seconds, const std::function<bool()>& condition);
  void Wait(float seconds);
  /// Waits until she is in that scene; false when she does not get there in time.
  bool ArrivesIn(std::string_view scene);
  /// The same, where she comes out of a portal: wakes her with a tap, and waits until she can be steered.
  bool WakesIn(std::string_view scene);
  void Tap();
  /// Goes through the pages at the end of a run, and presses a stone on the last one: "home" or "again".
  bool LeaveResults(std::string_view exit);
  /// Moves one finger between two places, given as shares of the screen.
  void Swipe(engine::Vector2 from, engine::Vector2 to, float seconds);
  /// Presses an element of the interface, given by its path in the scene; false when it can't be seen.
  bool Press(std::string_view path);
  /// Drags for one frame. The direction is 1 to the right and -1 to the left, or less for a slow hand.
  void Drag(float direction);

  engine::Vector3 Place() const;
  /// Whether she stands there and the player can steer her.
  static bool CanSteer();
  /// Seconds without progress although she could be steered: up to now, and the most so far.
  float Stop() const { return stop; }
  float LongestStop() const { return longestStop; }

 private:
  void Frame();
  void Release();
  bool WritesSound() const;

  std::string folder;  // empty without drawing
  int frame = 0, liftedAt = 0;
  float fingerX = 0;  // share of the screen; 0 while it is up
  engine::Vector3 stoppedAt;
  float stop = 0, longestStop = 0;
};

#pragma once
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"

/// Lamps of a challenge floor that shine together: they run in waves, or flash up and then stay on.
class LampRow {
 public:
  enum class State { Off, On, Spinning, Flashing };
  using Lamps = std::vector<Ref<engine::Sprite>>;

  /// `extras` shine with the others, but are dark while these run.
  LampRow(Lamps lamps, Lamps extras, State state, float speed);

  void SwitchTo(State newState);
  void Flash(float newSpeed);
  void SetSpeed(float newSpeed) { speed = newSpeed; }
  void Step();

 private:
  void SetAlpha(float alpha) const;

  Lamps lamps, extras;
  State state;
  float speed, flashingTime = 0;
};

#pragma once
#include "engine/scene/Scene.h"
#include "engine/time/Time.h"
#include "heroine/Heroine.h"

/// The game, run frame by frame without pictures or sound; the common base of `Level` and `TestScene`.
class SteppedByHand {
 public:
  void Run(float seconds) {
    constexpr float rounding = 1e-4f;
    for (float passed = 0; passed < seconds - rounding; passed += frame) engine::Frames::Run(frame);
  }
  /// Runs until the condition holds; false when it does not in that time.
  template <class Condition>
  bool RunUntil(float seconds, Condition condition) {
    for (float passed = 0; passed < seconds; passed += frame) {
      if (condition()) return true;
      engine::Frames::Run(frame);
    }
    return condition();
  }

  /// Begins her next life there.
  static void ReviveHeroine(engine::Vector3 place);

  float frame = 1 / 60.0f;  // seconds

 protected:
  SteppedByHand() { engine::Time::StepByHand(); }
  ~SteppedByHand() { engine::Frames::Quit(); }

  /// The first T on the object or below it.
  template <class T>
  static T& Part(const engine::Object& object) {
    if (T* found = object.GetBelow<T>()) return *found;
    throw std::invalid_argument(object.name + " has no " + engine::ReadableName(typeid(T)) +
                                ". Is the class registered, and in the template?");
  }
  /// Puts her there as if she had come out of her portal, ready to be steered.
  static void Release(Heroine& heroine, engine::Vector3 place);
  void PassClockGate() { Run(0.2f); }  // the game clock begins after a few frames
};

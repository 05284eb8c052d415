#pragma once
#include "engine/maths/Curve.h"
#include "engine/maths/Easings.h"
#include "engine/maths/Functions.h"
#include "engine/scene/Callback.h"

namespace engine {

/// What a `Tween` is a handle to: the timing of a change, with a delay and one or more rounds.
class Motion {
 public:
  enum class State { Playing, Waiting, Over, Part };  // a part goes with its sequence
  enum class Calls { Run, Skip };

  explicit Motion(Owner* owner = nullptr, double length = 0) : owner(owner), length(length) {}
  virtual ~Motion() = default;

  Ref<Owner> owner;  // none for a sequence
  double length;     // of a round
  float delay = 0;
  int rounds = 1;  // 0: endless
  Wrap wrap = Wrap::Loop;
  Easing easing = Easing::QuadraticEaseOut;
  float (*curve)(float) = nullptr;  // in place of the easing
  Callback<void()> onUpdate, onComplete;

  State state = State::Playing;
  bool isReusable = false;
  bool isListed = false;  // among those that are looked at each frame
  int since = 0;          // the frame in which it was last set going

  double WholeLength() const;  // delay and all rounds
  double Time() const { return time; }
  float RoundTime() const;
  virtual bool IsGone() const { return !owner; }  // nothing is left that it could change

  /// Plays on to a moment of its whole length, with all callbacks on the way.
  void PlayTo(double moment);
  /// Jumps to a moment. The callbacks of a sequence's parts may be skipped.
  void MoveTo(double moment, Calls calls);
  /// Goes back to before its first round, with the values that it began with.
  void Rewind();
  /// Makes the next move begin anew, from the values of that moment.
  virtual void Forget();
  void Complete();
  void Stop();

 protected:
  virtual void Begin() {}
  virtual void Show(double seconds, Calls calls) = 0;  // a moment of a round
  virtual void ShowStart() = 0;                        // of a round
  float Share(double seconds) const;                   // of the way to the end, eased
  /// Counts its moves. When a callback has moved it, the code that made the call sees that here and stops.
  uint32_t Moves() const { return moves; }
  static void Call(const Callback<void()>& callback);

 private:
  double time = 0;
  int round = 0;
  bool hasBegun = false;
  uint32_t moves = 0;
};

/// A value between two others; `share` may lie outside of 0 to 1. Types that cannot be added and multiplied have a
/// function of this name beside them.
template <class T>
T Mix(const T& a, const T& b, float share) {
  if constexpr (std::is_integral_v<T>)
    return static_cast<T>(RoundToEven(Mix(static_cast<float>(a), static_cast<float>(b), share)));
  else
    return a * (1 - share) + b * share;
}

/// Changes one value from what it is to another.
template <class Get, class Set>
class Change final : public Motion {
 public:
  using Value = std::decay_t<std::invoke_result_t<Get>>;

  Change(Owner& owner, Get get, Set set, Value to, float seconds)
      : Motion(&owner, seconds), get(std::move(get)), set(std::move(set)), to(std::move(to)) {}

 private:
  void Begin() override { from = get(); }
  void Show(double seconds, Calls) override {
    float share = Share(seconds);
    set(share == 1 ? to : Mix(from, to, share));
  }
  void ShowStart() override { set(from); }

  Get get;
  Set set;
  Value from{}, to;
};

}  // namespace engine

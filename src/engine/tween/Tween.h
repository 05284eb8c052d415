#pragma once
#include "engine/tween/Motion.h"

namespace engine {

class Object;

/// A change over scaled time, made with the functions of `Tweens`, below. It starts by itself in the same frame, from
/// the value that it finds, and ends silently when its owner is destroyed. Copies are the same tween, which may be kept
/// beyond its end.
class Tween {
 public:
  Tween() = default;  // none: what it is told has no effect
  explicit Tween(std::shared_ptr<Motion> motion) : motion(std::move(motion)) {}

  Tween Ease(Easing easing);                // QuadraticEaseOut by default
  Tween Ease(float (*curve)(float));        // given 0 to 1; `Easings::Flash`
  Tween Delay(float seconds);               // the start value is that of afterwards
  Tween Loops(int count, Wrap wrap);        // 0: endless
  Tween OnUpdate(Callback<void()> call);    // after each change
  Tween OnComplete(Callback<void()> call);  // in place of the one before
  /// Waits for `Restart`, now and after each end.
  Tween Reusable();

  void Play();  // goes on after `Pause`
  void Pause();
  void Restart();            // from the beginning, and from the value of that moment
  void GoTo(float seconds);  // and plays on if it was playing; skips the calls on the way
  void Complete();           // goes to the end and runs `OnComplete`; an endless one stops
  void Stop();               // where it is, without any call

  bool IsPlaying() const { return motion && motion->state == Motion::State::Playing; }
  float LoopTime() const { return motion ? motion->RoundTime() : 0; }  // since the present round began

 protected:
  friend class Sequence;
  std::shared_ptr<Motion> motion;

 private:
  std::shared_ptr<Motion> Find() const;  // none when it is over for good, or a part of a sequence
};

/// Tweens, pauses and calls in a row, as one tween. A part goes with its sequence only, whoever its owner is.
class Sequence : public Tween {
 public:
  Sequence();

  Sequence Append(const Tween& tween);
  Sequence Join(const Tween& tween);  // beginning with the last that was appended
  Sequence Insert(float at, const Tween& tween);
  Sequence Insert(float at, Callback<void()> call);
  Sequence Wait(float seconds);
  Sequence Call(Callback<void()> call);  // in every round

  float Length() const;  // of a round

 private:
  void Begin();
};

/// Whatever has a value can be tweened. Short forms for the types of a module belong beside them, in its own header:
///
///   inline Tween Widen(Box& box, float width, float seconds) { return To(box, box.width, width, seconds); }
///
/// `Complete` and `Stop` find a tween by its owner: the object for place, scale, angle and rectangle, the component for
/// all else.
namespace Tweens {

/// Changes a value from what it is to another. `get` returns it, `set` takes it.
template <class Get, class Set>
Tween To(Owner& owner, Get get, Set set, typename Change<Get, Set>::Value to, float seconds);
/// The same for a field that lives as long as its owner.
template <class Value>
Tween To(Owner& owner, Value& field, std::type_identity_t<Value> to, float seconds);

/// The opacity of anything with an `alpha` or a `color`: sprites, images, texts, canvas groups.
template <class T>
Tween Fade(T& shown, float alpha, float seconds);
template <class T>
Tween Tint(T& shown, Color color, float seconds);
/// A shader value of a renderer's own material; `Graphics::ValueId` gives its id.
template <class T>
Tween Shade(T& renderer, int valueId, float to, float seconds);

Tween Move(Object& object, Vector3 position, float seconds);
Tween MoveLocal(Object& object, Vector3 localPosition, float seconds);
Tween Scale(Object& object, Vector3 localScale, float seconds);
Tween Turn(Object& object, float localAngle, float seconds);  // the shorter way

// These end where they started. If one starts while another is still running, it takes over that one's resting value.
/// Makes its scale swing by `strength` to both sides, less and less.
Tween Punch(Object& object, Vector2 strength, float seconds);
inline Tween Punch(Object& object, float strength, float seconds) { return Punch(object, Vector2(strength), seconds); }
/// Jolts its place about, less and less, up to `strength` units away.
Tween Shake(Object& object, float strength, float seconds);
Tween Shake(Owner& owner, std::function<Vector2()> get, std::function<void(Vector2)> set, float strength,
            float seconds);

// These act on tweens that run by themselves: parts of sequences and waiting tweens stay as they are.
void Complete(const Owner& owner);
void Stop(const Owner& owner);
void StopAll();

/// Starts a motion, for tweens that `To` cannot make.
Tween Start(std::shared_ptr<Motion> motion);
void Frame();

}  // namespace Tweens

template <class Get, class Set>
Tween Tweens::To(Owner& owner, Get get, Set set, typename Change<Get, Set>::Value to, float seconds) {
  return Start(std::make_shared<Change<Get, Set>>(owner, std::move(get), std::move(set), std::move(to), seconds));
}

template <class Value>
Tween Tweens::To(Owner& owner, Value& field, std::type_identity_t<Value> to, float seconds) {
  return To(
      owner, [&field] { return field; }, [&field](const Value& value) { field = value; }, std::move(to), seconds);
}

template <class T>
Tween Tweens::Fade(T& shown, float alpha, float seconds) {
  if constexpr (requires { shown.alpha; })
    return To(shown, shown.alpha, alpha, seconds);
  else
    return To(shown, shown.color.a, alpha, seconds);
}

template <class T>
Tween Tweens::Tint(T& shown, Color color, float seconds) {
  return To(shown, shown.color, color, seconds);
}

template <class T>
Tween Tweens::Shade(T& renderer, int valueId, float to, float seconds) {
  return To(
      renderer, [&renderer, valueId] { return renderer.OwnMaterial().values.GetFloat(valueId); },
      [&renderer, valueId](float value) { renderer.OwnMaterial().values.Set(valueId, value); }, to, seconds);
}

}  // namespace engine

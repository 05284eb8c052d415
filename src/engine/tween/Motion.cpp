#include "engine/tween/Motion.h"

#include <limits>

#include "engine/scene/Living.h"

namespace engine {

double Motion::WholeLength() const {
  return rounds == 0 ? std::numeric_limits<double>::infinity() : delay + length * rounds;
}
float Motion::RoundTime() const { return static_cast<float>(std::max(0.0, time - delay - length * round)); }

void Motion::PlayTo(double moment) {
  uint32_t move = moves + 1;
  MoveTo(moment, Calls::Run);
  if (moves != move || moment < WholeLength()) return;
  if (state == State::Playing) state = State::Over;
  Call(onComplete);
}

void Motion::MoveTo(double moment, Calls calls) {
  if (moment < delay) {
    Rewind();
    time = moment;
    return;
  }
  uint32_t move = ++moves;
  time = moment;
  if (!std::exchange(hasBegun, true)) Begin();

  double passed = moment - delay;
  bool isAtEnd = moment >= WholeLength();
  int newRound = isAtEnd ? rounds - 1 : length > 0 ? static_cast<int>(passed / length) : 0;
  auto show = [&](double seconds) {
    bool isReturning = wrap == Wrap::BackAndForth && round % 2 == 1;
    Show(isReturning ? length - seconds : seconds, calls);
    return moves == move;
  };
  for (; calls == Calls::Run && round < newRound; ++round) {  // so that the calls of each round run
    if (!show(length)) return;
    if (wrap != Wrap::BackAndForth) ShowStart();
  }
  round = newRound;
  if (show(isAtEnd ? length : std::clamp(passed - length * round, 0.0, length))) Call(onUpdate);
}

void Motion::Rewind() {
  ++moves;
  time = 0;
  round = 0;
  if (hasBegun) ShowStart();
}

void Motion::Forget() {
  ++moves;
  time = 0;
  round = 0;
  hasBegun = false;
}

void Motion::Complete() {
  if (std::isinf(WholeLength())) return Stop();
  if (state == State::Over) Forget();
  MoveTo(WholeLength(), Calls::Skip);
  state = State::Over;
  Call(onComplete);
}

void Motion::Stop() {
  Forget();
  state = State::Over;
}

float Motion::Share(double seconds) const {
  float p = length > 0 ? static_cast<float>(seconds / length) : 1;
  return curve ? curve(p) : p == 1 ? 1 : Easings::Interpolate(p, easing);
}

// Runs a callback as the owner's own code, so that new objects join its scene.
void Motion::Call(const Callback<void()>& callback) {
  if (!callback) return;
  auto* component = dynamic_cast<Component*>(callback.GetOwner());
  if (component)
    Living::Run(*component, [&] { callback(); });
  else
    callback();
}

}  // namespace engine

#pragma once

/// A state that leads on to the next one when its time is over.
template <class BaseState, class Next>
struct Lasting : BaseState {
  explicit Lasting(float seconds) : seconds(seconds) {}
  void update(float) override {
    if (this->Passed() >= seconds) this->template SwitchTo<Next>();
  }
  const float seconds;
};

#pragma once
#include "kit/GameTime.h"
#include "kit/StateMachine.h"

/// A state that goes on while play is paused, on the interface clock. It overrides `Begin` in place of `begin`.
template <class T>
class GuiState : public SKState<T> {
 public:
  void begin() final {
    this->startTime = GameTime::guiTime;
    Begin();
  }

 protected:
  virtual void Begin() {}
  float Passed() const { return GameTime::guiTime - this->startTime; }
};

#pragma once
#include "kit/GameTime.h"
#include "kit/StateMachine.h"

/// A state of what goes on while play is paused: it counts on the interface clock. It begins with `Begin`.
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

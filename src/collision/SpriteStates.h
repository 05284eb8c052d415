#pragma once
#include "kit/StateMachine.h"

/// Base of states in which a level object is not there: it is neither seen nor touched.
///   struct Gone : Absent<BaseState> {};
template <class BaseState>
struct Absent : BaseState {
  void begin() override { Set(true); }
  void end(StateType) override { Set(false); }

 private:
  void Set(bool isAbsent) {
    this->Thing().isIgnored = isAbsent;
    this->Thing().SetHidden(isAbsent);
  }
};

/// Base of states in which a level object is visible, but nothing touches it.
template <class BaseState>
struct Passable : BaseState {
  void begin() override { this->Thing().isIgnored = true; }
  void end(StateType) override { this->Thing().isIgnored = false; }
};

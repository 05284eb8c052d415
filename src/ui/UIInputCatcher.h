#pragma once
#include "engine/interface/PointerListener.h"
#include "kit/Platform.h"

/// An element below everything else on the screen: while the pointer is on it, the heroine can be steered.
class UIInputCatcher : public Component, public engine::PointerListener {
 public:
  static bool IsInputOverCatcher() { return isInputOverCatcher; }

  void OnEnter(const engine::PointerEvent&) override;
  void OnExit(const engine::PointerEvent&) override;

 protected:
  void OnDisabled() override { isInputOverCatcher = true; }

 private:
  static inline bool isInputOverCatcher = true;
};

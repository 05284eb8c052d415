#pragma once
#include "engine/interface/PointerListener.h"
#include "kit/Platform.h"

namespace VexaUI {

/// Reads one long swipe to a side. Lifted too early, or drawn back, the finger has begun nothing.
class UISwipeProgressController : public Component, public engine::PointerListener {
 public:
  Event<float> onSwipeProgress;  // 0 to 1
  Event<> onSwipeProgressComplete, onSwipeProgressCanceled;
  Event<> onTapped;  // when the player doesn't know to swipe

  void Describe(Fields& fields) override;
  bool OnBeginDrag(const engine::PointerEvent&) override;
  bool OnDrag(const engine::PointerEvent& event) override;
  void OnEndDrag(const engine::PointerEvent&) override;
  bool OnClick(const engine::PointerEvent&) override { return onTapped(), true; }

 private:
  float progressDistanceThreshold = 60;  // for the whole swipe; the screen is 187 wide
  bool useBothDirections = true;         // else only to the left
  float direction = 0;                   // 1 to the right, -1 to the left: that in which the finger set out
  float currentProgress = 0;
};

}  // namespace VexaUI

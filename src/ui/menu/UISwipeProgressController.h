#pragma once
#include "engine/interface/PointerListener.h"
#include "kit/Platform.h"

namespace VexaUI {

/// Reads one long swipe, in either direction. Even a short one is enough: when the finger is lifted, the progress runs
/// on by itself.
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

 protected:
  void OnStep() override;
  void OnDisabled() override { isRunningOn = false; }

 private:
  void SetProgress(float newProgress);

  float progressDistanceThreshold = 77;  // units, for the whole swipe
  float shortestSwipe = 5;
  float currentDragDistance = 0, currentProgress = 0;
  bool isRunningOn = false;
};

}  // namespace VexaUI

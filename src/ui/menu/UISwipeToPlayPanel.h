#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "kit/Platform.h"

namespace VexaUI {

/// The groove of the title. Light runs in from both ends as the finger goes on, and a gleam wanders over its words.
class UISwipeToPlayPanel : public Component {
 public:
  void SetProgress(float progress);
  void RevertProgress() { isReverting = true; }
  void ShowHand() { hand->SetActive(true); }  // swipes by example; comes by itself after a while

  void Describe(Fields& fields) override;

 protected:
  void OnStep() override;

 private:
  void Gleam(float share);

  Ref<engine::Image> fillImageL, fillImageR;
  Ref<engine::Mask> labelMaskL, labelMaskR;  // over the bright words, each from its end of the groove
  Ref<Object> hand;
  Event<float> onProgress;

  float currentProgress = 0;
  bool isReverting = false;
  float time = 0;  // seconds, since it was last touched
};

}  // namespace VexaUI

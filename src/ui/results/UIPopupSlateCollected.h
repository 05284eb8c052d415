#pragma once
#include "engine/interface/Image.h"
#include "engine/tween/Tween.h"
#include "kit/RedcoinCollectedSlateIds.h"
#include "ui/pages/TakenScreen.h"
#include "ui/pages/UIScreen.h"
#include "ui/results/UIScoreLabel.h"

namespace VexaUI {

/// The page with the piece of a slate that she has just found, and the number of pieces that she now has of its stage.
/// Play waits until the player closes it, by the stone in the corner.
class UIPopupSlateCollected : public UIScreen {
 public:
  static void OpenScreen(RedcoinCollectedSlateIds slateId, const Callback<void()>& onClose);

  void Describe(Fields& fields) override;

 protected:
  void OnClose() override;

 private:
  void Show(RedcoinCollectedSlateIds slateId, const Callback<void()>& onClose);

  Ref<engine::Image> slateImage, shadowImage, bedImage, light;
  Ref<UIScoreLabel> scoreLabel;
  Callback<void()> onCloseMethod;
  engine::Sequence appearSequence, idleSequence;
  TakenScreen screen;
};

}  // namespace VexaUI

#pragma once
#include "engine/interface/PointerListener.h"
#include "engine/text/Text.h"
#include "services/SaveGameManager.h"
#include "ui/pages/UIScreen.h"
#include "ui/pages/UIValueToSprite.h"

namespace VexaUI {

/// The question which save to keep after playing on two devices. The game doesn't begin before she answers.
class UIPopupCloudSave : public UIScreen, public engine::PointerListener {
 public:
  /// Whether the question is still open.
  static bool IsNeeded();

  void Describe(Fields& fields) override;
  /// The swipe that was meant to begin the game chooses nothing.
  bool OnBeginDrag(const engine::PointerEvent&) override { return true; }

 private:
  void OnOpen() override;
  void OnLocalButtonPressed();
  void OnCloudButtonPressed();
  void Answer(DravonCloudSave::CloudSaveResolution resolution);

  Ref<engine::Text> localDateLabel, cloudDateLabel, localProgressLabel, cloudProgressLabel;
  Ref<Object> localNewTagObject, cloudNewTagObject;
  Ref<UIValueToSprite> localMoon, cloudMoon;
};

}  // namespace VexaUI

#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/text/Text.h"
#include "kit/Platform.h"
#include "kit/SceneMemory.h"
#include "ui/pages/TakenScreen.h"

namespace VexaUI {

enum class UIGearButtonState { None, Hidden, Gear, Close, Back, Skip, Highlight };

/// The stone in the corner. In play it opens the menu; while pages are open it closes the last one; while somebody has
/// taken it (`TakenScreen`) it is away. So callers only ask it for `Skip` and `Highlight`, and end either with `None`.
class UIGearButton : public Component, public OnlyOne<UIGearButton> {
 public:
  static void SetButtonState(UIGearButtonState newState);
  /// For scenes that can be skipped.
  static Event<>& OnSkipButtonPressed();

  /// Shows an icon beside the gear: the number of slate pieces to be laid down. It opens the view of all slates.
  static void ShowSlateIcon(bool doShow, int numOfSlates = 0);
  /// Makes room for the button of the games service, on devices that have one.
  static void UpdateButtonAnchor(bool isBelowServiceButton);
  static float RoomAbove();  // that it makes

  static UIGearButtonState State() { return Instance() ? Instance()->state : UIGearButtonState::None; }

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  UIGearButtonState Wanted() const;
  void Show(UIGearButtonState newState);
  float DistanceToLintel() const;
  void OnButtonPressed();
  void OnSlatesPressed();
  void OnStorySlateGroupDisappeared();
  void OnBackground();

  std::string menu = "inGameMenu";  // the page that it opens
  float waitTime = 3;               // seconds, after the scene has come
  Ref<engine::Image> icon, glow;
  Ref<engine::CanvasGroup> slateIcon;
  Ref<engine::Text> slateCountLabel;
  Event<> onSkipButtonPressed;

  UIGearButtonState state = UIGearButtonState::None, asked = UIGearButtonState::None;
  float away = 1;  // 0 there, 1 above the screen
  float room = 0, aside = 0;
  bool isBelow = false, showsSlates = false;
  TakenScreen screen;  // while all slates are shown
};

}  // namespace VexaUI

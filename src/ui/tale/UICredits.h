#pragma once
#include "engine/interface/ScrollView.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"
#include "ui/pages/UITallScreen.h"

namespace engine {
class Text;
}

namespace VexaUI {

/// Lets the `ScrollView` beside it run through a long text. A finger stops it, and drags it.
class UICreditsController : public Component, public engine::PointerListener {
 public:
  bool interactive = true;

  void Describe(Fields& fields) override;

  void StartScrolling(bool resetPosition, float delay);
  void StopScrolling(bool resetPosition);
  void SetScrollingTime(float seconds) { scrollTime = seconds; }
  engine::ScrollView& List() const { return object().Require<engine::ScrollView>(); }

  bool OnDown(const engine::PointerEvent&) override;
  void OnUp(const engine::PointerEvent&) override;

 protected:
  void OnCreate() override;

 private:
  Ref<engine::Text> textLabel;
  std::string creditsTextFile;  // in content/resources/
  float scrollTime = 60;        // seconds, for the whole text
  engine::Tween scrollTween;
};

/// The credits as a page of the menu.
class UICredits : public UITallScreen {
 public:
  static UICredits* Instance();
  void Describe(Fields& fields) override;

 private:
  void OnOpen() override;
  void OnClose() override;

  Ref<UICreditsController> creditsController;
};

}  // namespace VexaUI

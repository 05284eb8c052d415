#pragma once
#include "engine/interface/Element.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"

namespace VexaUI {

/// A small banner that says that progress was saved. It slides in from the upper edge, and hangs below
/// the place of a new trophy.
class UISaveNotification : public Component {
 public:
  static void Show(float delay, float timeToHold);  // seconds

  void Describe(Fields& fields) override { MEMBERS(fields, banner); }

 protected:
  void OnStep() override;

 private:
  void Slide(float delay, float timeToHold);

  Ref<engine::Element> banner;
  engine::Sequence sequence;
};

}  // namespace VexaUI

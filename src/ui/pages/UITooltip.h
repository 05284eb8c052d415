#pragma once
#include "engine/tween/Tween.h"
#include "ui/UILabel.h"

namespace VexaUI {

/// A label beside something that has been touched.
class UITooltip : public Component {
 public:
  /// Shows a term, or a text as it is, at a distance from the middle of the target.
  void Show(const std::string& text, const Object& target, Vector2 offset, bool useTerm,
            const engine::Localisation::Parameters& parameters = {});
  void ShowAndHide(const std::string& text, const Object& target, Vector2 offset, bool useTerm,
                   const engine::Localisation::Parameters& parameters = {});
  void Hide();

  void Describe(Fields& fields) override { MEMBERS(fields, label); }

 private:
  void FadeOut(float delay);

  Ref<UILabel> label;
  bool isShown = false;
};

}  // namespace VexaUI

#pragma once
#include "engine/localisation/Localisation.h"
#include "kit/Platform.h"

namespace engine {
class Localized;
class Text;
}  // namespace engine

namespace Achievements {
struct Achievement;
}

namespace VexaUI {

/// Fits the text beside it to the player's language. Content binds `OnLocalize` to the text's translation.
class UILabel : public Component {
 public:
  bool changeColorForHindi = false;
  Color textColorForHindi;

  void Describe(Fields& fields) override;

  engine::Text& Text() const;
  engine::Localized& Localize() const;
  /// In the player's language by a term, or as it is.
  void Show(const std::string& text, bool isTerm);
  void SetParameters(const engine::Localisation::Parameters& parameters);
  /// The numbers that its next aim names.
  void SetAchievementLocalizationParameters(const Achievements::Achievement& achievement);
  /// A text for what is no label, in the size that the player's language needs.
  static std::string Sized(const std::string& text);
  /// In the languages with fine strokes.
  void SetUseGradient();
  void OnLocalize();

 private:
  void ShowColorOf(std::string_view language);

  std::optional<Color> originalTextColor;  // while the other one is shown
};

}  // namespace VexaUI

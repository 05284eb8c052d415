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
  /// Shows a term in the player's language, or a text as it is.
  void Show(const std::string& text, bool isTerm);
  void SetParameters(const engine::Localisation::Parameters& parameters);
  /// Fills in the numbers that the achievement's next tier names; what is counted for it as "1,227/2,000".
  void SetAchievementLocalizationParameters(const Achievements::Achievement& achievement);
  /// Gives a text that is not shown by a label the size that the player's language needs.
  static std::string Sized(const std::string& text);
  /// Uses a gradient in the languages with fine strokes.
  void SetUseGradient();
  void OnLocalize();

 private:
  void ShowColorOf(std::string_view language);

  std::optional<Color> originalTextColor;  // kept while the one for Hindi is shown
};

}  // namespace VexaUI

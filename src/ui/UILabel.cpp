#include "ui/UILabel.h"

#include "engine/localisation/Localized.h"
#include "engine/text/Text.h"
#include "services/Achievement.h"
#include "ui/HindiCorrector.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

namespace {

struct Writing {
  std::string_view language;
  float lineSpacing, characterSpacing, maximumSize;
};
constexpr Writing writings[] = {{"ar", -50, 0, 12},     {"zh-CN", 0, 0, 12}, {"zh-TW", 0, 0, 12},
                                {"hi", -50, -1.7f, 12}, {"he", 0, 0, 12},    {"ja", 0, 0, 12},
                                {"ko", 0, 0, 12},       {"th", -25, 0, 12},  {"any other", 25, 0, 8}};

const Writing& WritingOf(std::string_view language) {
  return *std::find_if(std::begin(writings), std::end(writings) - 1,
                       [&](const Writing& known) { return known.language == language; });
}

engine::Anchor Aligned(engine::Anchor align, bool toTheRight) {
  int index = static_cast<int>(align), column = index % 3;
  return column == 1 ? align : static_cast<engine::Anchor>(index - column + (toTheRight ? 2 : 0));
}

void Replace(std::string& text, std::string_view from, std::string_view to) {
  for (size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size()) text.replace(at, from.size(), to);
}

/// Tone marks stand before the vowel that is drawn below them.
void CorrectThai(std::string& text) {
  Replace(text, "\u0E33", "\u0E4D\u0E32");
  for (std::string tone : {"\u0E4B", "\u0E49", "\u0E4A", "\u0E48"})
    Replace(text, tone + "\u0E4D\u0E32", "\u0E4D" + tone + "\u0E32");
}

}  // namespace

void UILabel::Describe(Fields& fields) {
  MEMBERS(fields, changeColorForHindi, textColorForHindi);
  fields.Operation("OnLocalize", &UILabel::OnLocalize);
}

engine::Text& UILabel::Text() const { return object().Require<engine::Text>(); }
engine::Localized& UILabel::Localize() const { return object().Require<engine::Localized>(); }

void UILabel::Show(const std::string& text, bool isTerm) {
  Localize().SetTerm(isTerm ? text : "");
  if (!isTerm) Text().Set(text);
}

void UILabel::SetParameters(const engine::Localisation::Parameters& parameters) {
  for (const auto& [name, value] : parameters) Localize().SetParameter(name, value);
}

void UILabel::SetAchievementLocalizationParameters(const Achievements::Achievement& achievement) {
  using namespace UIUtils;
  for (const Achievements::Parameter& parameter : achievement.GetNextTier().Parameters) {
    bool isTime = parameter.Name == "TIME", isOnItsWay = parameter.Name == "COUNT" && !achievement.Unlocked();
    std::string value = isTime ? GetTimeString(parameter.Value) : GetNumberString(parameter.Value);
    if (isOnItsWay) value = GetNumberString(achievement.Value()) + "/" + value;
    Localize().SetParameter(parameter.Name, WrapStringInNumberFontTag(value));
  }
}

std::string UILabel::Sized(const std::string& text) {
  int size = static_cast<int>(WritingOf(engine::Localisation::Code()).maximumSize);
  return "<size=" + std::to_string(size) + "px>" + text + "</size>";
}

void UILabel::SetUseGradient() { Text().gradient = &WritingOf(engine::Localisation::Code()) != std::end(writings) - 1; }

void UILabel::OnLocalize() {
  engine::Text& text = Text();
  std::string language = engine::Localisation::Code(), &translation = Localize().translation;
  text.align = Aligned(text.align, engine::Localisation::IsRightToLeft());
  if (language == "th") CorrectThai(translation);
  if (language == "hi") translation = HindiCorrector::Correct(translation);

  const Writing& writing = WritingOf(language);
  text.lineSpacing = writing.lineSpacing;
  text.characterSpacing = writing.characterSpacing;
  text.maximumSize = writing.maximumSize;
  if (changeColorForHindi) ShowColorOf(language);
}

void UILabel::ShowColorOf(std::string_view language) {
  engine::Text& text = Text();
  if (language == "hi" || language == "ar") {
    if (!originalTextColor) originalTextColor = text.color;
    text.color = textColorForHindi;
  } else if (originalTextColor) {
    text.color = *std::exchange(originalTextColor, {});
  }
}

}  // namespace VexaUI

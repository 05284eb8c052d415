#include "ui/tale/UICredits.h"

#include "engine/files/Files.h"
#include "engine/text/Text.h"
#include "kit/Logging.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

/// Turns the tags of the credits file into those of texts.
static std::string Marked(std::string text) {
  auto colored = [](Color color) {
    char tag[20];
    auto part = [](float share) { return static_cast<int>(std::lround(255 * share)); };
    std::snprintf(tag, sizeof tag, "<color=#%02X%02X%02X>", part(color.r), part(color.g), part(color.b));
    return std::string(tag);
  };
  const std::pair<std::string, std::string> tags[] = {{"{[title]}", colored(TextColorEnergy) + "<size=12px>"},
                                                      {"{[/title]}", "</color></size>"},
                                                      {"{[subtitle]}", colored(TextColorSilver)},
                                                      {"{[/subtitle]}", "</color>"}};
  for (const auto& [tag, replacement] : tags)
    for (size_t at = 0; (at = text.find(tag, at)) != std::string::npos; at += replacement.size())
      text.replace(at, tag.size(), replacement);
  return text;
}

void UICreditsController::Describe(Fields& fields) {
  MEMBERS(fields, interactive, textLabel, creditsTextFile, scrollTime);
}

void UICreditsController::OnCreate() {
  auto file = engine::Files::FindContent("resources/" + creditsTextFile);
  auto text = file ? engine::Files::ReadText(*file) : std::nullopt;
  if (!text) return Logging::LogError("there are no credits " + creditsTextFile);
  textLabel->Set(Marked(std::move(*text)));
}

void UICreditsController::StartScrolling(bool resetPosition, float delay) {
  constexpr float end = 0.01f;
  engine::ScrollView& list = List();
  scrollTween.Stop();
  if (resetPosition) list.SetPosition(1);
  float position = list.Position();
  if (position <= end) return;
  scrollTween = engine::Tweens::To(
      list, [&list] { return list.Position(); }, [&list](float value) { list.SetPosition(value); }, 0.0f,
      scrollTime * position);
  scrollTween.Ease(engine::Easing::Linear).Delay(delay);
}

void UICreditsController::StopScrolling(bool resetPosition) {
  scrollTween.Stop();
  if (resetPosition) List().SetPosition(1);
}

bool UICreditsController::OnDown(const engine::PointerEvent&) {
  if (interactive) scrollTween.Stop();
  return interactive;
}

void UICreditsController::OnUp(const engine::PointerEvent&) {
  if (interactive) StartScrolling(false, 0);
}

UICredits* UICredits::Instance() { return UIScreenRoot::Only<UICredits>("credits"); }

void UICredits::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, creditsController);
}

void UICredits::OnOpen() {
  UITallScreen::OnOpen();
  creditsController->StartScrolling(true, 1);
}

void UICredits::OnClose() {
  UITallScreen::OnClose();
  creditsController->StopScrolling(false);
}

}  // namespace VexaUI

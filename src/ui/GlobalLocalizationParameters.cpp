#include "ui/GlobalLocalizationParameters.h"

#include <algorithm>

#include "engine/localisation/Localisation.h"
#include "ui/pages/UIUtils.h"

namespace GlobalLocalizationParameters {

namespace {

struct Icon {
  std::string_view parameter, sprite;
  int size = 8;
};
constexpr Icon icons[] = {{"medal icon", "medals_s"},  {"medals icon", "medals_s"}, {"pearl icon", "pearls_s"},
                          {"pearls icon", "pearls_s"}, {"time icon", "time_s"},     {"death icon", "deaths_s"},
                          {"floor icon", "floors_s"},  {"floors icon", "floors_s"}, {"velocity icon", "velocity_s"},
                          {"gear icon", "gear_m", 14}};

/// Right-to-left texts hold the tag backwards, without its size: `Localisation::FixRightToLeft`.
std::string TagOf(const Icon& icon, bool isBackwards) {
  std::string name(icon.sprite);
  if (isBackwards) return "\"snoci_txet_iu\"=etirps> <\"" + std::string(name.rbegin(), name.rend()) + "\"=eman";
  return "<size=" + std::to_string(icon.size) + "px><sprite=\"ui_text_icons\" name=\"" + name + "\"></size>";
}

std::string TagOf(engine::Color color) {
  engine::ByteColor bytes = color.ToBytes();
  char tag[20];
  std::snprintf(tag, sizeof tag, "<color=#%02x%02x%02x>", bytes.r, bytes.g, bytes.b);
  return tag;
}

}  // namespace

std::optional<std::string> GetParameterValue(std::string_view paramName) {
  std::string name(paramName);
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char letter) { return std::tolower(letter); });
  bool isBackwards = engine::Localisation::IsRightToLeft();
  for (const Icon& icon : icons)
    if (icon.parameter == name) return TagOf(icon, isBackwards);
  if (name == "color normal") return isBackwards ? "" : TagOf(VexaUI::TextColorNormal);
  if (name == "color vexa") return isBackwards ? "" : TagOf(VexaUI::TextColorVexa);
  if (name == "/color" || name == "/color normal" || name == "/color vexa") return isBackwards ? "" : "</color>";
  return {};
}

void Register() {
  static engine::Owner program;
  engine::Localisation::AddParameters({&program, GetParameterValue});
}

}  // namespace GlobalLocalizationParameters

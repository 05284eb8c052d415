#include "services/LocaleManager.h"

#include "engine/localisation/Localisation.h"
#include "kit/Logging.h"
#include "services/DravonManager.h"
#include "services/GameSettings.h"

namespace LocaleManager {

namespace {

Dravon::DravonSdk::Locale current;

void Log(std::string_view what) {
  Logging::Log(what);
  Logging::Log("Country: " + current.country);
  Logging::Log("Language: " + current.language);
  Logging::Log("Variant: " + current.variant.value_or(""));
}

}  // namespace

void SetLocale(const Dravon::DravonSdk::Locale& locale) {
  current = locale;
  Log("Setting locale:");
  engine::Localisation::SetByCode(DravonLocaleCodeToGameLocaleCode(locale.language, locale.country));
}

void UpdateLocale(const std::string& language) {
  current.language = GameLocaleCodeToDravonLocaleCode(language);
  GameServices::GameSettings::Instance().Language = language;
  Log("Updating locale:");
  DravonManager::SetLocale(current);
  GameServices::GameSettings::Save();
}

std::string DravonLocaleCodeToGameLocaleCode(std::string language, std::string country) {
  std::transform(language.begin(), language.end(), language.begin(), [](unsigned char c) { return std::tolower(c); });
  std::transform(country.begin(), country.end(), country.begin(), [](unsigned char c) { return std::toupper(c); });
  if (language == "pt") return country == "PT" ? "pt-PT" : "pt-BR";
  if (language == "es") return country == "ES" ? "es-ES" : "es-US";
  if (language == "zh-hans") return "zh-CN";
  return language == "zh-hant" ? "zh-TW" : language;
}

std::string GameLocaleCodeToDravonLocaleCode(const std::string& code) {
  if (code.starts_with("pt") || code.starts_with("es")) return code.substr(0, 2);
  if (code == "zh-CN") return "zh-Hans";
  return code == "zh-TW" ? "zh-Hant" : code;
}

}  // namespace LocaleManager

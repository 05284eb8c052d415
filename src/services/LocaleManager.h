#pragma once
#include "services/sdk/DravonSdk.h"

/// Keeps the game's language and that of the player's profile in step. The service keeps language and country apart,
/// "pt" and "PT", where the game has one code, "pt-PT".
namespace LocaleManager {

/// The player has signed in. A language that she chose in the game comes with her save and wins.
void SetLocale(const Dravon::DravonSdk::Locale& locale);
/// She has chosen a language of the game, by its code.
void UpdateLocale(const std::string& language);

std::string DravonLocaleCodeToGameLocaleCode(std::string language, std::string country);
std::string GameLocaleCodeToDravonLocaleCode(const std::string& code);

}  // namespace LocaleManager

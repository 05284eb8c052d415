#pragma once
#include <string>
#include <string_view>
#include <vector>

/// The game's texts in the player's language, from content/resources/terms.csv: a row a term, a column a language.
namespace engine::Localisation {

/// The term itself where there is no text for it; that is reported once.
std::string Text(std::string_view term);

std::vector<std::string> Codes();  // of the languages that there are: "en", "de"
std::string Code();
/// The choice is remembered. An unknown code keeps the present language.
bool SetByCode(std::string_view code);

}  // namespace engine::Localisation

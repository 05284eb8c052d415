#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Callback.h"
#include "engine/time/Time.h"

/// The game's texts in the player's language, from content/resources/terms.csv: a row a term, a column a language.
namespace engine::Localisation {

// The language, by its code ("en", "zh-CN") or its English name ("German"). The choice is remembered; an unknown one
// changes nothing.
std::vector<std::string> Codes();
std::string Code();
std::string Name();
bool SetByCode(std::string_view code);
bool SetByName(std::string_view name);
extern Event<> onChanged;

/// Values for the parameters of a text: "{[VALUE]} of {[TOTAL]}".
using Parameters = std::map<std::string, std::string, std::less<>>;

/// The text of a term. Without one it is the term itself, which is reported once. A parameter that nobody knows stays
/// as it is written.
std::string Text(std::string_view term, const Parameters& parameters = {});
std::vector<std::string> Terms();

/// A source of parameters for all texts. Each source is asked in turn until one answers.
using ParameterSource = Callback<std::optional<std::string>(std::string_view name)>;
void AddParameters(ParameterSource source);

bool IsRightToLeft(std::string_view code = Code());
/// Texts of right-to-left languages hold their icons backwards. This turns them round; words find their order
/// when they are drawn.
std::string FixRightToLeft(std::string text, std::string_view code);

std::string Number(int64_t value, std::string_view code = Code());  // 12,345,678; in Hindi 1,23,45,678
std::string DateTime(Time::LocalTime time, std::string_view code);  // both short

}  // namespace engine::Localisation

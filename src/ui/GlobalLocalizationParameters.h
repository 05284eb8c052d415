#pragma once
#include <optional>
#include <string>
#include <string_view>

/// Parameters that any text may use: {[PEARLS ICON]}, {[COLOR VEXA]}.
namespace GlobalLocalizationParameters {

void Register();
std::optional<std::string> GetParameterValue(std::string_view paramName);

}  // namespace GlobalLocalizationParameters

#pragma once
// For source files only: the library's header takes a second to compile.
#include <nlohmann/json.hpp>
#include <optional>
#include <string>

namespace engine {

using Json = nlohmann::ordered_json;

/// A JSON file below one of the content folders. None when it is missing or broken, which is reported.
std::optional<Json> ReadJson(const std::string& file);
/// What went wrong, without the library's own numbers.
std::string ReasonOf(const std::exception& error);

}  // namespace engine

#pragma once
// For source files only: the library's header takes a second to compile.
#include <nlohmann/json.hpp>
#include <optional>
#include <string>

namespace engine {

using Json = nlohmann::ordered_json;

/// A JSON file below one of the content folders. None when it is missing or broken, which is reported.
std::optional<Json> ReadJson(const std::string& file);
void ReportBroken(const std::string& file, const std::exception& error);

/// The result of `make` for a file. None, with one report, when the file can't be read or `make` throws.
template <class Make>
auto FromJson(const std::string& file, std::optional<Json> json, Make make) -> decltype(make(*json)) {
  if (!json) return nullptr;
  try {
    return make(*json);
  } catch (const std::exception& error) {
    ReportBroken(file, error);
    return nullptr;
  }
}
template <class Make>
auto FromJson(const std::string& file, Make make) {
  return FromJson(file, ReadJson(file), make);
}

}  // namespace engine

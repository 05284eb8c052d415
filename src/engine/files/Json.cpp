#include "engine/files/Json.h"

#include "engine/device/Device.h"
#include "engine/files/Files.h"

namespace engine {

std::string ReasonOf(const std::exception& error) {  // "[json.exception.parse_error.101] parse error at line 3, ..."
  std::string reason = error.what();
  size_t number = reason.starts_with("[json") ? reason.find("] ") : reason.npos;
  return number == reason.npos ? reason : reason.substr(number + 2);
}

std::optional<Json> ReadJson(const std::string& file) {
  auto path = Files::FindContent(file);
  std::optional<std::string> text = path ? Files::ReadText(*path) : std::nullopt;
  if (!text) {
    Device::Log(LogLevel::Error, file + ": there is no such file");
    return {};
  }
  try {
    return Json::parse(*text, nullptr, true, true);  // with comments
  } catch (const Json::exception& error) {
    std::string reason = ReasonOf(error), lead = "parse error at ";
    Device::Log(LogLevel::Error, reason.starts_with(lead) ? file + ", " + reason.substr(lead.size()) : file + ": " + reason);
    return {};
  }
}

}  // namespace engine

#include "engine/files/Json.h"

#include "engine/device/Device.h"
#include "engine/files/Files.h"

namespace engine {

void ReportBroken(const std::string& file, const std::exception& error) {
  std::string reason = error.what();  // the library's begin with "[json.exception.parse_error.101] "
  if (reason.starts_with("[json")) reason.erase(0, reason.find("] ") + 2);
  const std::string lead = "parse error at ";
  bool hasPlace = reason.starts_with(lead);
  Device::Log(LogLevel::Error, file + (hasPlace ? ", " + reason.substr(lead.size()) : ": " + reason));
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
    ReportBroken(file, error);
    return {};
  }
}

}  // namespace engine

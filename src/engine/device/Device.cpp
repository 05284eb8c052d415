#include "engine/device/Device.h"

#include <cstdio>

namespace engine::Device {

namespace {
Kind platform = Kind::Phone;
std::vector<std::string> arguments;
void (*logListener)(LogLevel, std::string_view) = nullptr;
}  // namespace

Kind Platform() { return platform; }
void SetPlatform(Kind kind) { platform = kind; }
std::string Model() { return "desktop"; }
std::vector<std::string> Arguments() { return arguments; }
void SetArguments(std::vector<std::string> given) { arguments = std::move(given); }

void Log(LogLevel level, std::string_view text) {
  if (logListener) return logListener(level, text);
  static constexpr const char* names[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%.*s\n", names[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
}

void SetLogListener(void (*listener)(LogLevel, std::string_view)) { logListener = listener; }

}  // namespace engine::Device

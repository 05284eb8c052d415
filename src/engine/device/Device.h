#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogLevel { Info, Warning, Error };

/// What the game knows of the device it runs on.
namespace Device {

enum class Kind { Phone, Desktop, Editor };

Kind Platform();  // a phone, also on a desktop: it picks controls and prompts
void SetPlatform(Kind kind);
std::string Model();

std::vector<std::string> Arguments();
void SetArguments(std::vector<std::string> arguments);

/// One line to the error stream. Tests can listen instead.
void Log(LogLevel level, std::string_view text);
/// Takes over all log lines until it is replaced; none gives them back to the error stream.
void SetLogListener(void (*listener)(LogLevel, std::string_view));

}  // namespace Device
}  // namespace engine

#pragma once
#include <string_view>

#include "engine/device/Device.h"

/// Messages from the game to its developers. The game itself never depends on them.
namespace Logging {

inline void Log(std::string_view message) { engine::Device::Log(engine::LogLevel::Info, message); }
inline void LogWarning(std::string_view message) { engine::Device::Log(engine::LogLevel::Warning, message); }
inline void LogError(std::string_view message) { engine::Device::Log(engine::LogLevel::Error, message); }

}  // namespace Logging

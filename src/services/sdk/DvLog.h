#pragma once
#include <string_view>

#include "engine/device/Device.h"

/// The trace of what passes between the game and the games service. Unlike `Logging` it is kept in released builds, so
/// it never gets what is secret.
namespace DvLog {

inline void Log(std::string_view message) { engine::Device::Log(engine::LogLevel::Info, message); }

}  // namespace DvLog

#include "support/Logged.h"

#include "engine/device/Device.h"

namespace {
std::vector<std::string> lines;
}

Logged::Logged() {
  lines.clear();
  engine::Device::SetLogListener([](engine::LogLevel, std::string_view line) { lines.emplace_back(line); });
}
Logged::~Logged() { engine::Device::SetLogListener(nullptr); }
const std::vector<std::string>& Logged::Lines() const { return lines; }

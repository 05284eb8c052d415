#include "support/Logged.h"

#include "engine/device/Device.h"

#include <gtest/gtest.h>

#include <iostream>

namespace {
std::vector<std::string> lines;
}

Logged::Logged() {
  lines.clear();
  engine::Device::SetLogListener([](engine::LogLevel, std::string_view line) { lines.emplace_back(line); });
}
Logged::~Logged() { FailOnErrors(); }
const std::vector<std::string>& Logged::Lines() const { return lines; }

void Logged::FailOnErrors() {
  engine::Device::SetLogListener([](engine::LogLevel level, std::string_view line) {
    if (level == engine::LogLevel::Error)
      ADD_FAILURE() << "logged an error: " << line;
    else
      std::cerr << line << '\n';
  });
}

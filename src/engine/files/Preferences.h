#pragma once
#include <string>
#include <string_view>

/// Small settings of the device, kept between runs. Reading a missing one stores its fallback.
namespace engine::Preferences {

bool Has(std::string_view key);
float Float(std::string_view key, float fallback);
int Int(std::string_view key, int fallback);
std::string Text(std::string_view key, std::string_view fallback);
void Set(std::string_view key, float value);
void Set(std::string_view key, int value);
void Set(std::string_view key, std::string_view value);
void Flush();  // writes them to the data folder

}  // namespace engine::Preferences

#include "engine/files/Preferences.h"

#include <sstream>

#include "engine/files/Files.h"

namespace engine::Preferences {

namespace {

using Values = std::map<std::string, std::string, std::less<>>;

Path FilePath() { return Files::DataFolder() / "preferences"; }

Values& Get() {  // one line each: key, blank, value
  static Values values = [] {
    Values read;
    std::istringstream lines(Files::ReadText(FilePath()).value_or(""));
    for (std::string line; std::getline(lines, line);)
      if (size_t blank = line.find(' '); blank != line.npos) read[line.substr(0, blank)] = line.substr(blank + 1);
    return read;
  }();
  return values;
}

std::string ToText(double value) {
  char text[32];
  std::snprintf(text, sizeof text, "%.9g", value);
  return text;
}

double Number(std::string_view key, double fallback) {
  return std::strtod(Text(key, ToText(fallback)).c_str(), nullptr);
}

}  // namespace

bool Has(std::string_view key) { return Get().contains(key); }
std::string Text(std::string_view key, std::string_view fallback) { return Get().emplace(key, fallback).first->second; }
float Float(std::string_view key, float fallback) { return static_cast<float>(Number(key, fallback)); }
int Int(std::string_view key, int fallback) { return static_cast<int>(Number(key, fallback)); }
void Set(std::string_view key, std::string_view value) { Get().insert_or_assign(std::string(key), std::string(value)); }
void Set(std::string_view key, float value) { Set(key, ToText(value)); }
void Set(std::string_view key, int value) { Set(key, ToText(value)); }

void Flush() {
  std::string lines;
  for (auto& [key, value] : Get()) lines += key + ' ' + value + '\n';
  Files::Write(FilePath(), lines);
}

}  // namespace engine::Preferences

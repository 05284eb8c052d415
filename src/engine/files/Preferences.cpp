#include "engine/files/Preferences.h"

#include <sstream>

#include "engine/files/Files.h"

namespace engine::Preferences {

namespace {

using Values = std::map<std::string, double, std::less<>>;

Path FilePath() { return Files::DataFolder() / "preferences"; }

Values& Get() {  // one line each: key, blank, value
  static Values values = [] {
    Values read;
    std::istringstream lines(Files::ReadText(FilePath()).value_or(""));
    std::string key;
    double value;
    while (lines >> key >> value) read[key] = value;
    return read;
  }();
  return values;
}

double Read(std::string_view key, double fallback) { return Get().emplace(key, fallback).first->second; }

}  // namespace

bool Has(std::string_view key) { return Get().contains(key); }
float Float(std::string_view key, float fallback) { return static_cast<float>(Read(key, fallback)); }
int Int(std::string_view key, int fallback) { return static_cast<int>(Read(key, fallback)); }
void Set(std::string_view key, float value) { Get().insert_or_assign(std::string(key), value); }
void Set(std::string_view key, int value) { Get().insert_or_assign(std::string(key), value); }

void Flush() {
  std::ostringstream lines;
  lines.precision(9);
  for (auto& [key, value] : Get()) lines << key << ' ' << value << '\n';
  Files::Write(FilePath(), lines.str());
}

}  // namespace engine::Preferences

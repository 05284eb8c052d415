#pragma once
#include <string>

namespace engine {
class Document;
}

/// Which build this is, from content/resources/BuildInfo.json. Whoever publishes the game writes that file.
struct BuildInfo {
  static constexpr const char* version = "1.0";  // of the game
  std::string BuildNumber;                       // empty without the file

  std::string VersionLabel() const { return std::string(version) + " (" + BuildNumber + ")"; }

  static const BuildInfo& Instance();
  void Store(engine::Document& document);
};

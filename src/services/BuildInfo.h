#pragma once
#include <string>

namespace engine {
class Document;
}

/// Which build this is, from content/resources/BuildInfo.json. Whoever publishes the game writes that file.
struct BuildInfo {
  std::string BuildNumber;  // empty without the file

  static const BuildInfo& Instance();
  void Store(engine::Document& document);
};

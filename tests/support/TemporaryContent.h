#pragma once
#include <unistd.h>

#include "engine/files/Files.h"

/// A content folder of a test's own, gone with the test.
class TemporaryContent {
 public:
  TemporaryContent() { engine::Files::AddContentFolder(folder); }
  ~TemporaryContent() { std::filesystem::remove_all(folder); }

  void Write(const std::string& path, std::string_view text) const { engine::Files::Write(folder / path, text); }

  const engine::Path folder = std::filesystem::temp_directory_path() / ("content" + std::to_string(getpid()));
};

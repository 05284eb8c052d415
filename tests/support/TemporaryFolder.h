#pragma once
#include <unistd.h>

#include "engine/files/Files.h"

/// A folder of a test's own, gone with the test.
struct TemporaryFolder {
  TemporaryFolder() { std::filesystem::create_directories(path); }
  ~TemporaryFolder() { std::filesystem::remove_all(path); }

  const engine::Path path = std::filesystem::temp_directory_path() / ("test" + std::to_string(getpid()));
};

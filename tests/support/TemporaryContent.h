#pragma once
#include "support/TemporaryFolder.h"

/// A content folder of a test's own, gone with the test.
struct TemporaryContent : TemporaryFolder {
  TemporaryContent() { engine::Files::AddContentFolder(path); }

  void Write(const std::string& file, std::string_view text) const { engine::Files::Write(path / file, text); }
};

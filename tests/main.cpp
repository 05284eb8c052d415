#include <gtest/gtest.h>

#include "Folders.h"
#include "Game.h"
#include "engine/files/Files.h"
#include "support/Logged.h"

// What the library of fonts keeps until the end is not ours.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }
// Looking into the thread storage of loaded libraries ends a test now and then: it takes addresses for headers.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  engine::Files::AddContentFolder(Folders::testContent);
  engine::Files::AddContentFolder(Folders::content);
  engine::Files::UseTemporaryDataFolder();
  RegisterGame();
  Logged::FailOnErrors();
  return RUN_ALL_TESTS();
}

#include <gtest/gtest.h>

#include "Folders.h"
#include "Game.h"
#include "engine/files/Files.h"
#include "services/SaveGameManager.h"
#include "support/Logged.h"

// What the font library keeps until the end is not our leak.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }
// Now and then the sanitizer crashes a test when it looks into the thread storage of loaded libraries.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

namespace {
/// Every test begins as a new player, whatever ran before it.
struct NewPlayer : testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override { GameServices::SaveGameManager::SetCurrentSave({}); }
};
}  // namespace

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  engine::Files::AddContentFolder(Folders::testContent);
  engine::Files::AddContentFolder(Folders::content);
  engine::Files::UseTemporaryDataFolder();
  RegisterGame();
  Logged::FailOnErrors();
  testing::UnitTest::GetInstance()->listeners().Append(new NewPlayer);
  return RUN_ALL_TESTS();
}

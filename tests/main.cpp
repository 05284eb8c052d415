#include <gtest/gtest.h>

#include "Game.h"
#include "engine/files/Files.h"

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  engine::Files::AddContentFolder(TEST_CONTENT_FOLDER);
  engine::Files::AddContentFolder(CONTENT_FOLDER);
  RegisterGame();
  return RUN_ALL_TESTS();
}

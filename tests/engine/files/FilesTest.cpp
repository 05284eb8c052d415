#include "engine/files/Files.h"

#include <gtest/gtest.h>

#include "support/TemporaryFolder.h"

using namespace engine;

TEST(Files, OnlyOneGameAtATimeUsesTheDataFolderWhichIsPrivate) {
  TemporaryFolder around;
  Path before = Files::DataFolder(), folder = around.path / "new";
  Files::SetDataFolder(folder);
  EXPECT_TRUE(Files::TakeDataFolder());
  EXPECT_EQ(std::filesystem::status(folder).permissions(), std::filesystem::perms::owner_all);
  EXPECT_FALSE(Files::TakeDataFolder()) << "as a second game would";
  Files::SetDataFolder(before);
}

TEST(Files, AForeignIdCannotLeadToAnotherFolder) {
  EXPECT_EQ(Files::NameFor("player_7-A"), "player_7-A");
  EXPECT_EQ(Files::NameFor("../a b"), "%2E%2E%2Fa%20b");
}

#include "engine/device/CrashReports.h"

#include <gmock/gmock.h>

#include "support/TemporaryFolder.h"

using namespace engine;

TEST(CrashReportsDeathTest, TellWhatLedToACrash) {
  TemporaryFolder folder;
  Path before = Files::DataFolder();
  Files::SetDataFolder(folder.path);
  auto crash = [] {
    CrashReports::Start("key");
    CrashReports::Set("User", "guid", "old");
    CrashReports::Set("User", "guid", "new");
    for (int i = 0; i < 120; ++i) CrashReports::LeaveBreadcrumb("step " + std::to_string(i));
    CrashReports::Report("it creaks");
    CrashReports::Report("it creaks");
    std::abort();
  };
  EXPECT_DEATH(crash(), "");
  std::string report = Files::ReadText(folder.path / "crash-reports").value_or("");
  EXPECT_THAT(report,
              testing::MatchesRegex(
                  "error: it creaks\nproject key\nUser\n  guid: new\nbreadcrumbs\n  step 20\n(.|\n)*  step 119\n"
                  "crash: the program gave up\nproject key\n(.|\n)*  step 119\n(.|\n)*"));
  Files::SetDataFolder(before);
}

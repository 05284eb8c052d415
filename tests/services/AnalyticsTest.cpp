#include <gmock/gmock.h>

#include "services/AchievementsSystem.h"
#include "services/AnalyticsClient.h"
#include "services/AnalyticsManager.h"
#include "support/Level.h"
#include "support/Logged.h"

using enum CleanLevelLoader::StageNames;

namespace {

struct TestAnalytics : AnalyticsClient {
  engine::Result<bool> IsConsentRequired() override { return engine::AnswerLater(isConsentRequired); }
  void Start(const std::string& userId) override { user = userId, ++starts; }
  bool HasStarted() const override { return starts > 0; }
  const std::string& UserId() const override { return user; }
  void RecordEvent(const std::string& name, const Parameters& parameters) override {
    events.push_back(name);
    for (auto& [key, value] : parameters)
      if (auto* text = std::get_if<std::string>(&value))
        events.back() += " " + *text;
      else if (auto* number = std::get_if<float>(&value))
        events.back() += " " + std::to_string(*number);
  }

  bool isConsentRequired = false;
  int starts = 0;
  std::string user;
  std::vector<std::string> events;
};

}  // namespace

TEST(Analytics, SendNothingWithoutConsent) {
  auto* client = new TestAnalytics;
  AnalyticsClient::Set(std::unique_ptr<AnalyticsClient>(client));
  Level level({"..."});
  Logged log;
  client->isConsentRequired = true;
  AnalyticsManager::Start("user 1");
  level.Run(0.1f);
  AnalyticsManager::TempleStarted(S1_2);
  EXPECT_THAT(client->events, testing::IsEmpty());

  client->isConsentRequired = false;
  for (const char* user : {"user 1", "user 1", "user 2"}) {
    AnalyticsManager::Start(user);
    level.Run(0.1f);
  }
  EXPECT_EQ(client->starts, 2);
  AnalyticsManager::PlayerDiedTemple(S1_2, "None", 12, {3, 4});
  AnalyticsManager::DungeonUnlocked(S1_4, 5400);
  AnalyticsManager::AchievementUnlocked(*Achievements::AchievementsSystem::GetAchievement("Endless_CannonballRun"));
  AnalyticsManager::AchievementUnlocked(*Achievements::AchievementsSystem::GetAchievement("Story_Untouchable"));
  std::string here = engine::NameOf(CleanLevelLoader::CurrentStageNameNotOverridden()) + "_temple ";
  EXPECT_THAT(client->events,
              testing::ElementsAre("playerDied S1_2_temple None 12.000000", "dungeonUnlocked S1_4_dungeon 90.000000",
                                   "achievementUnlocked " + here + "Endless_CannonballRun_TFalse",
                                   "achievementUnlocked " + here + "Story_Untouchable"));
  for (const std::string& line : log.Lines())
    for (const char* user : {"user 1", "user 2"}) EXPECT_EQ(line.find(user), std::string::npos) << line;
  AnalyticsClient::Set(nullptr);
}

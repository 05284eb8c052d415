#include "services/AnalyticsManager.h"

#include <sstream>

#include "kit/Logging.h"
#include "services/Achievement.h"
#include "services/AnalyticsClient.h"
#include "services/SaveGame.h"
#include "stage/MainLoop.h"

namespace AnalyticsManager {

namespace {

using engine::NameOf;

std::string Temple(StageNames stage) { return NameOf(stage) + "_temple"; }
std::string Dungeon(StageNames biome) { return NameOf(biome) + "_dungeon"; }

std::string CurrentLevel() {
  StageNames stage = CleanLevelLoader::CurrentStageNameNotOverridden();
  const MainLoop* loop = MainLoop::Instance();
  if (loop && loop->behaviour == MainLoop::Behaviours::Default) return Temple(stage);
  if (CleanLevelLoader::IsGeneratedLevel()) return Dungeon(CleanLevelLoader::CurrentPlace());
  return NameOf(stage);
}

std::ostream& operator<<(std::ostream& line, Vector2 place) { return line << place.x << ' ' << place.y; }

void Record(std::string_view operation, const std::string& event, const AnalyticsClient::Parameters& parameters) {
  AnalyticsClient& client = AnalyticsClient::Get();
  if (!client.HasStarted()) return;
  std::ostringstream line;
  line << "[ANALYTICS] " << operation << std::boolalpha;
  for (const auto& [key, value] : parameters) {
    line << ' ' << key << '=';
    std::visit([&line](const auto& shown) { line << shown; }, value);
  }
  Logging::Log(line.str());
  client.RecordEvent(event, parameters);
}

AnalyticsClient::Parameters TempleRun(StageNames stage, float duration, int pearls, int deaths, int slates) {
  return {{"levelName", Temple(stage)},
          {"levelDuration", duration},
          {"pearls", pearls},
          {"deaths", deaths},
          {"slates", slates}};
}

AnalyticsClient::Parameters DungeonRun(StageNames biome, float duration, int pearls, int floor) {
  return {{"levelName", Dungeon(biome)}, {"levelDuration", duration}, {"pearls", pearls}, {"floor", floor}};
}

void HandleIsConsentRequired(bool required, const std::string& userId) {
  AnalyticsClient& client = AnalyticsClient::Get();
  if (required) return Logging::LogError("analytics will not start: the player's consent is required");
  if (!client.HasStarted() || userId.empty() || userId != client.UserId()) client.Start(userId);
}

}  // namespace

void Start(std::string_view userId) {
  static engine::Owner always;
  AnalyticsClient::Get().IsConsentRequired().Then(
      {&always, [user = std::string(userId)](bool required) { HandleIsConsentRequired(required, user); }});
}

void TempleStarted(StageNames stage) { Record("TempleStarted", "templeStarted", {{"levelName", Temple(stage)}}); }

void TempleEnded(StageNames stage, float duration, int pearls, int deaths, int slates) {
  Record("TempleEnded", "templeEnded", TempleRun(stage, duration, pearls, deaths, slates));
}

void TempleExited(StageNames stage, float duration, int pearls, int deaths, int slates) {
  Record("TempleExited", "templeExited", TempleRun(stage, duration, pearls, deaths, slates));
}

void TempleChallengePlayed(StageNames stage, ChallengeFloorChallenges::Tiers tier) {
  if (AnalyticsClient::Get().HasStarted())
    Logging::Log("[ANALYTICS] TempleChallengePlayed " + Temple(stage) + " " + NameOf(tier));
}

void PlayerDiedTemple(StageNames stage, std::string_view deathReason, float duration, Vector2 place) {
  Record("PlayerDiedTemple", "playerDied",
         {{"levelName", Temple(stage)},
          {"deathReason", std::string(deathReason)},
          {"levelDuration", duration},
          {"deathPosition", place}});
}

void DungeonStart(StageNames biome) { Record("DungeonStart", "dungeonStarted", {{"levelName", Dungeon(biome)}}); }

void DungeonEnded(StageNames biome, float duration, int pearls, int floor) {
  Record("DungeonEnded", "dungeonEnded", DungeonRun(biome, duration, pearls, floor));
}

void DungeonExited(StageNames biome, float duration, int pearls, int floor) {
  Record("DungeonExited", "dungeonExited", DungeonRun(biome, duration, pearls, floor));
}

void DungeonUnlocked(StageNames biome, float secondsToUnlock) {
  Record("DungeonUnlocked", "dungeonUnlocked",
         {{"levelName", Dungeon(biome)}, {"timeToUnlockDungeon", secondsToUnlock / 60}});
}

void TreasureRoomUnlocked(float secondsToUnlock) {
  Record("TreasureRoomUnlocked", "dungeonUnlocked",
         {{"levelName", "treasureRoom"}, {"timeToUnlockDungeon", secondsToUnlock / 60}});
}

void PlayerDiedDungeon(StageNames stage, std::string_view deathReason, float duration, Vector2 place, int floor,
                       std::string_view chunkId) {
  Record("PlayerDiedDungeon", "playerDied",
         {{"levelName", Dungeon(stage)},
          {"deathReason", std::string(deathReason)},
          {"levelDuration", duration},
          {"deathPosition", place},
          {"floor", floor},
          {"chunkId", std::string(chunkId)}});
}

void DungeonChallengePlayed(StageNames biome, bool completed, float duration, bool timeObjective,
                            ChallengeFloorChallenges::PlayerPearlBehaviours collectionObjective,
                            ChallengeFloorChallenges::Modifiers modifier, ChallengeFloorChallenges::Tiers tier) {
  Record("DungeonChallengePlayed", "dungeonChallengePlayed",
         {{"levelName", Dungeon(biome)},
          {"dungeonChallengeCompleted", completed},
          {"levelDuration", duration},
          {"timeObjective", timeObjective},
          {"collectionObjective", NameOf(collectionObjective)},
          {"modifier", NameOf(modifier)},
          {"templeChallengeTier", NameOf(tier)}});
}

void AchievementUnlocked(const Achievements::Achievement& achievement) {
  std::string name = achievement.Id;
  if (achievement.Tiered()) name += achievement.UnlockedTier() ? "_TTrue" : "_TFalse";
  Record("AchievementUnlocked", "achievementUnlocked", {{"levelName", CurrentLevel()}, {"achievementName", name}});
}

void PictureShared(StageNames stage, bool shared) {
  Record("PictureShared", "pictureShared", {{"levelName", Temple(stage)}, {"sharedPicture", shared}});
}

void ScoreShared(int score) { Record("ScoreShared", "scoreShared", {{"levelName", CurrentLevel()}, {"score", score}}); }

}  // namespace AnalyticsManager

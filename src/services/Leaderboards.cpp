#include "services/Leaderboards.h"

#include "services/backend/BackendLeaderboardsService.h"

namespace Achievements {
namespace LeaderboardUtils {

using StageNames = CleanLevelLoader::StageNames;

static std::string WorldOf(StageNames stage) {
  switch (stage) {
    case StageNames::S1_1: return "Tutorial";
    case StageNames::S1_2: return "Spikes";
    case StageNames::S1_3: return "Water";
    case StageNames::S1_4: return "Insects";
    case StageNames::S1_5: return "Furnace";
    case StageNames::S1_6: return "Sky";
    default: return "";
  }
}

std::string TempleLevelNameToLeaderboardId(StageNames stage) {
  std::string world = WorldOf(stage);
  return world.empty() ? "" : world + "Story";
}

std::string DungeonLevelNameToLeaderboardId(StageNames biome) {
  std::string world = WorldOf(biome);
  return world.empty() || biome == StageNames::S1_1 ? "" : world + "Endless";
}

}  // namespace LeaderboardUtils
namespace LeaderboardsSystem {

using GameServices::BackendLeaderboardsService;

void UpdatePlayerValueInLeaderboard(const std::string& id, int value) {
  if (auto* service = BackendLeaderboardsService::Instance()) service->UpdateLeaderboard(id, value);
}

void GetLeaderboard(const std::string& id, const OnResult& onResult) { GetUpdatedLeaderboard(id, -1, onResult); }

void GetUpdatedLeaderboard(const std::string& id, int score, const OnResult& onResult) {
  if (auto* service = BackendLeaderboardsService::Instance())
    service->RequestLeaderboard(id, score, onResult);
  else
    onResult({});
}

}  // namespace LeaderboardsSystem
}  // namespace Achievements

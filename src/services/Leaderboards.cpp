#include "services/Leaderboards.h"

namespace Achievements::LeaderboardUtils {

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

}  // namespace Achievements::LeaderboardUtils

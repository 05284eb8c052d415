#include "hub/LevelPortal.h"

#include "engine/scene/Enum.h"
#include "kit/Logging.h"

std::string LevelPortal::HubBiomeLevelPortalNameFromStageName(CleanLevelLoader::StageNames stage) {
  using enum CleanLevelLoader::StageNames;
  switch (stage) {
    case S1_2: return "levelPortalDungeon_s1_2";
    case S1_3: return "levelPortalDungeon_s1_3";
    case S1_4: return "levelPortalDungeon_s1_4";
    case S1_5: return "levelPortalDungeon_s1_5";
    case S1_6: return "levelPortalDungeon_s1_6";
    default: Logging::LogError("unexpected stage name: " + engine::NameOf(stage)); return {};
  }
}

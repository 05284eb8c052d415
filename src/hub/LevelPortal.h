#pragma once
#include <string>

#include "stage/CleanLevelLoader.h"

/// The portals of the hub are remembered by the names of their objects.
namespace LevelPortal {

/// Of the way to a biome's endless floors.
std::string HubBiomeLevelPortalNameFromStageName(CleanLevelLoader::StageNames stage);

}  // namespace LevelPortal

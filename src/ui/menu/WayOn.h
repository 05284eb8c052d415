#pragma once
#include "stage/CleanLevelLoader.h"

/// Where the title leads, by what the save tells of her. Who goes past something that the hall would have shown her
/// has seen it.
namespace WayOn {

using StageNames = CleanLevelLoader::StageNames;

StageNames ToStory();
StageNames ToEndlessFloors();

}  // namespace WayOn

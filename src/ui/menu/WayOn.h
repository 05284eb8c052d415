#pragma once
#include "stage/CleanLevelLoader.h"

/// Where the title leads, depending on the save. If it leads past something that the hall would have shown her, that
/// counts as seen.
namespace WayOn {

using StageNames = CleanLevelLoader::StageNames;

StageNames ToStory();
StageNames ToEndlessFloors();

}  // namespace WayOn

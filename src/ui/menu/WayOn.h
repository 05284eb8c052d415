#pragma once
#include "stage/CleanLevelLoader.h"

/// Where the title leads, by what the save tells of her. Who goes past something that the hall would have shown her
/// has seen it.
namespace WayOn {

using StageNames = CleanLevelLoader::StageNames;

/// The player may choose between the story and the endless floors.
bool IsOpenToEndlessFloors();
/// Something waits in the hall that both ways would miss.
bool MustBeginInHall();

StageNames ToStory();
StageNames ToEndlessFloors();

}  // namespace WayOn

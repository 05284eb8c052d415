#include "kit/Notices.h"
#include "levelgen/BaseLevelGenerator.h"
#include "levelgen/FloorNumber.h"

void RegisterLevelgen() {
  Register<BaseLevelGenerator>();
  Register<FloorNumber>();
  Register<LevelGenerationChunk>();
  Register<LevelGenerationDifficultyRanked>();
  Register<LevelGenerationFillPatternSetSelected>();
  Register<LevelGenerationFlippedSprites>();
  Register<LevelGenerationNestedChunk>();
  Notices::AddLoopVolume(AmbientLoop::RollingSlot, FloorNumber::FindRollingSlotLoopVolume);
}

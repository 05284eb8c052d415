#include "levelgen/BaseLevelGenerator.h"

void RegisterLevelgen() {
  Register<BaseLevelGenerator>();
  Register<LevelGenerationChunk>();
  Register<LevelGenerationDifficultyRanked>();
  Register<LevelGenerationFillPatternSetSelected>();
  Register<LevelGenerationFlippedSprites>();
  Register<LevelGenerationNestedChunk>();
}

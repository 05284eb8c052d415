#include "levelgen/BiomeLevelGenerators.h"

void RegisterLevelgen() {
  Register<LevelGenerator1_2>();
  Register<LevelGenerator1_3>();
  Register<LevelGenerator1_4>();
  Register<LevelGenerator1_5>();
  Register<LevelGenerator1_6>();
  Register<LevelGenerationChunk>();
  Register<LevelGenerationDifficultyRanked>();
  Register<LevelGenerationFillPatternSetSelected>();
  Register<LevelGenerationFlippedSprites>();
  Register<LevelGenerationNestedChunk>();
}

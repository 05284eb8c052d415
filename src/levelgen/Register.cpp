#include "kit/Notices.h"
#include "levelgen/BiomeLevelGenerators.h"
#include "levelgen/ChunkDebugText.h"
#include "levelgen/FloorNumber.h"
#include "levelgen/authoring/MiscTools.h"
#include "levelgen/authoring/TilemapEdgeFiller.h"
#include "levelgen/authoring/TilemapImporter.h"

void RegisterLevelgen() {
  Register<LevelGenerator1_2>();
  Register<LevelGenerator1_3>();
  Register<LevelGenerator1_4>();
  Register<LevelGenerator1_5>();
  Register<LevelGenerator1_6>();
  Register<ChunkDebugText>();
  Register<FloorNumber>();
  Register<LevelGenerationChunk>();
  Register<LevelGenerationDifficultyRanked>();
  Register<LevelGenerationFillPatternSetSelected>();
  Register<LevelGenerationFlippedSprites>();
  Register<LevelGenerationNestedChunk>();
  Register<MiscTools>();
  Register<TilemapEdgeFiller>();
  Register<TilemapImporter>();
  Notices::AddLoopVolume(AmbientLoop::RollingSlot, &FloorNumber::FindProximityVolume);
}

#pragma once
#include "levelgen/FillPattern.h"
#include "levelgen/LevelLayout.h"
#include "levelgen/Section.h"

// Checks for the mistakes that authors of floors can make. Each logs what it finds and changes nothing. The game runs
// none of them: the tests do, over all content.

namespace LevelGeneration {

/// The rules that the maps of chunks must follow.
struct MiddlegroundRules {
  int layerIndex = 0;
  std::string tilemapName = "tilemap";
  int defaultSolidTileId = -1;  // what a secret passage opens into
  SpriteIdSet validTileIds;
};

/// False only when a secret passage can't be built; all other faults are just logged.
bool CheckChunkPrefabInfos(const MiddlegroundRules& rules, const std::vector<const ChunkPrefabInfo*>& chunkPrefabInfos);
bool CheckChunkMiddlegroundLayerTileId(const MiddlegroundRules& rules, const ChunkPrefabInfo& chunkPrefabInfo);

// These stop at the first fault.
bool CheckLevelLayouts(const std::vector<LevelLayout>& levelLayouts);
bool CheckSectionNames(const std::vector<Section>& sections);
bool CheckSectionSidewallFillWitdhOverride(const std::vector<Section>& sections, int sidewallFillWidth);
bool CheckSectionInvalidSequences(const std::vector<Section>& sections);
bool CheckLevelLayoutInvalidSequences(const std::vector<LevelLayout>& levelLayouts,
                                      const std::vector<Section>& sections);

/// Whether floors of each kind can be built for all players of a biome, however far they are in it and in its
/// challenges. Goes on after a fault.
bool CheckFloorsForAllPlayers(const LevelLayout& layout, const std::vector<Section>& sections,
                              const ChunkCatalogue& catalogue, StageNames biome);

}  // namespace LevelGeneration

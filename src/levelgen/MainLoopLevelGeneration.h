#pragma once
#include "levelgen/BaseLevelGenerator.h"
#include "stage/MainLoop.h"

/// Brings the biome's generator into an endless scene and has it begin.
///
/// For trying things out it takes the switches that `./play --help` lists.
class MainLoop::LevelGeneration {
 public:
  using StageNames = CleanLevelLoader::StageNames;

  /// For the tiles of the biome, before anything asks how they feel.
  static void AddTileColliderInfo(StageNames biome, const LevelGenerationData& data);
  /// What the switches ask for, and the scene, goes into the save.
  static void ApplyOverrides(const LevelGenerationData& data);
  /// The biome at hand; the first one when there is no generator for the one in the save.
  static StageNames ActiveBiome(const LevelGenerationData& data);

  LevelGeneration(StageNames biome, const LevelGenerationData& data, Object& root);

  void InitializeLighting() const;
  void StartGeneration();
  ::BaseLevelGenerator* Generator() const { return baseLevelGenerator; }

 private:
  void SwitchToBiome(StageNames biome);

  const LevelGenerationData& levelGenerationData;
  Ref<Object> root;
  Ref<::BaseLevelGenerator> baseLevelGenerator;
  StageNames biomeStageName;
};

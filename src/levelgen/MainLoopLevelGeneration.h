#pragma once
#include "levelgen/BaseLevelGenerator.h"
#include "stage/MainLoop.h"

/// Brings the generator of the player's biome into an endless scene and has it begin.
///
/// For trying things out it takes the switches that `./play --help` lists.
class MainLoop::LevelGeneration {
 public:
  /// Chooses the biome, and makes known how its tiles feel before anything asks.
  explicit LevelGeneration(const LevelGenerationData& data);

  void StartGeneration();
  ::BaseLevelGenerator* Generator() const { return baseLevelGenerator; }

 private:
  using StageNames = CleanLevelLoader::StageNames;

  void ApplyOverrides() const;
  const std::string& GeneratorPath(StageNames biome) const;
  void SwitchToBiome();
  void AddSurroundings() const;

  const LevelGenerationData& levelGenerationData;
  StageNames biomeStageName;
  Ref<Object> root;
  Ref<::BaseLevelGenerator> baseLevelGenerator;
};

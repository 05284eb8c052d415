#include "levelgen/MainLoopLevelGeneration.h"

#include "collision/TileColliderInfo.h"
#include "engine/device/Device.h"
#include "engine/scene/Templates.h"
#include "kit/Logging.h"
#include "scenery/Lighting.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"

using StageNames = CleanLevelLoader::StageNames;

void MainLoop::LevelGenerationData::Describe(Fields& fields) {
  fields("levelGeneration1_2PrefabPath", levelGeneration1_2PrefabPath)(
      "levelGeneration1_2BackgroundPrefabPath", levelGeneration1_2BackgroundPrefabPath)("levelGeneration1_3PrefabPath",
                                                                                        levelGeneration1_3PrefabPath)(
      "levelGeneration1_4PrefabPath", levelGeneration1_4PrefabPath)("levelGeneration1_4SpikeRowAutoscrollPrefabPath",
                                                                    levelGeneration1_4SpikeRowAutoscrollPrefabPath)(
      "levelGeneration1_5PrefabPath", levelGeneration1_5PrefabPath)(
      "levelGeneration1_6PrefabPath", levelGeneration1_6PrefabPath)("levelGeneration1_6BackgroundPrefabPath",
                                                                    levelGeneration1_6BackgroundPrefabPath)(
      "overrideActiveBiome", overrideActiveBiome)("forcedSeed", forcedSeed)("forceSeed", forceSeed);
}

namespace {

using Data = MainLoop::LevelGenerationData;

const std::string& GeneratorPath(StageNames biome, const Data& data) {
  static const std::string none;
  switch (biome) {
    case StageNames::S1_2: return data.levelGeneration1_2PrefabPath;
    case StageNames::S1_3: return data.levelGeneration1_3PrefabPath;
    case StageNames::S1_4: return data.levelGeneration1_4PrefabPath;
    case StageNames::S1_5: return data.levelGeneration1_5PrefabPath;
    case StageNames::S1_6: return data.levelGeneration1_6PrefabPath;
    default: Logging::LogError("unexpected biome stage name: " + engine::NameOf(biome)); return none;
  }
}

Object* FindTemplate(const std::string& path) { return path.empty() ? nullptr : engine::Templates::Find(path); }

/// The value of a switch like "-seed=5".
std::optional<std::string> FindSwitch(const std::string& name) {
  for (const std::string& argument : engine::Device::Arguments())
    if (argument.starts_with("-" + name + "=")) return argument.substr(name.size() + 2);
  return {};
}

}  // namespace

void MainLoop::LevelGeneration::ApplyOverrides(const LevelGenerationData& data) {
  using ::LevelGeneration::DifficultyRanks;
  if (data.overrideActiveBiome != StageNames::None)
    SaveGame::UpdateLevelGenerationDataActiveBiome(data.overrideActiveBiome);
  if (auto biome = FindSwitch("biome")) {
    auto stage = engine::ValueOf<StageNames>(*biome);
    if (stage)
      SaveGame::UpdateLevelGenerationDataActiveBiome(*stage);
    else
      Logging::LogError("there is no biome " + *biome);
  }
  if (auto difficulty = FindSwitch("difficulty"))
    SaveGame::UpdateLevelGenerationDataPlayerRanks(
        static_cast<DifficultyRanks>(1 << std::clamp(std::atoi(difficulty->c_str()), 0, 2)),
        SaveGame::GetLevelGenerationData().progressionRank);
}

StageNames MainLoop::LevelGeneration::ActiveBiome(const LevelGenerationData& data) {
  StageNames biome = SaveGame::GetLevelGenerationData().activeBiomeStageName;
  if (FindTemplate(GeneratorPath(biome, data))) return biome;
  Logging::LogError("there are no floors of " + engine::NameOf(biome) + " yet");
  return StageNames::S1_2;
}

void MainLoop::LevelGeneration::AddTileColliderInfo(StageNames biome, const LevelGenerationData& data) {
  Object* generator = FindTemplate(GeneratorPath(biome, data));
  if (!generator) return;
  TileMapList maps;
  for (engine::TileMap* map : generator->AllBelow<engine::TileMap>()) maps.push_back(map);
  TileCollision::AddTileColliderInfo(maps);
}

MainLoop::LevelGeneration::LevelGeneration(StageNames biome, const LevelGenerationData& data, Object& root)
    : levelGenerationData(data), root(&root), biomeStageName(biome) {
  SwitchToBiome(biome);
}

void MainLoop::LevelGeneration::SwitchToBiome(StageNames biome) {
  while (root->ChildCount() > 0) root->ChildAt(0)->DestroyNow();
  Object* original = FindTemplate(GeneratorPath(biome, levelGenerationData));
  if (!original) return;
  Object* made = Instantiate(original, {}, engine::unturned, root);
  baseLevelGenerator = made->Get<::BaseLevelGenerator>();
  if (!baseLevelGenerator) return Logging::LogError(original->name + " has no level generator");
  if (auto piece = FindSwitch("piece")) baseLevelGenerator->UseOnly(*piece);
  auto seed = FindSwitch("seed");
  baseLevelGenerator->Init(seed ? std::atoi(seed->c_str()) : levelGenerationData.forcedSeed,
                           seed.has_value() || levelGenerationData.forceSeed);
  if (biome == StageNames::S1_2)
    if (Object* background = FindTemplate(levelGenerationData.levelGeneration1_2BackgroundPrefabPath))
      Instantiate(background, {}, engine::unturned, root);
  if (biome == StageNames::S1_4 || biome == StageNames::S1_6) UNBUILT();  // the row of spikes, the sky
}

void MainLoop::LevelGeneration::InitializeLighting() const {
  if (Lighting* lighting = Lighting::Instance()) lighting->SetAllMaterialsPropertyValues(biomeStageName);
}

void MainLoop::LevelGeneration::StartGeneration() {
  if (!baseLevelGenerator) return;
  baseLevelGenerator->Generate();
  baseLevelGenerator->TeleportToOffLevelBetweenFloorChunksWhileLevelIsGenerating(true);
  CurrentGameData::StartCountingTime();
}

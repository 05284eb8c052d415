#include "levelgen/MainLoopLevelGeneration.h"

#include <sstream>

#include "challenges/ChallengeRules.h"
#include "collision/TileColliderInfo.h"
#include "collision/TileMaps.h"
#include "engine/device/Device.h"
#include "engine/graphics/CameraAnchor.h"
#include "engine/scene/Templates.h"
#include "kit/Logging.h"
#include "kit/MiscMethods.h"
#include "levelgen/FloorNumber.h"
#include "levelgen/Progression.h"
#include "scenery/Lighting.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"

void MainLoop::LevelGenerationData::Describe(Fields& fields) {
  MEMBERS(fields, levelGeneration1_2PrefabPath, levelGeneration1_2BackgroundPrefabPath, levelGeneration1_3PrefabPath,
          levelGeneration1_4PrefabPath, levelGeneration1_4SpikeRowAutoscrollPrefabPath, levelGeneration1_5PrefabPath,
          levelGeneration1_6PrefabPath, levelGeneration1_6BackgroundPrefabPath, overrideActiveBiome, forcedSeed,
          forceSeed);
}

namespace {

Object* FindTemplate(const std::string& path) { return path.empty() ? nullptr : engine::Templates::Find(path); }

/// The value of a switch like "-seed=5".
std::optional<std::string> FindSwitch(const std::string& name) {
  for (const std::string& argument : engine::Device::Arguments())
    if (argument.starts_with("-" + name + "=")) return argument.substr(name.size() + 2);
  return {};
}

/// Opens a biome with all its kinds of floors.
void OpenBiome(const std::string& name) {
  using LevelGeneration::ProgressionRanks;
  constexpr int thirds = 2;
  auto biome = engine::ValueOf<CleanLevelLoader::StageNames>(name);
  int first = biome ? static_cast<int>(LevelGeneration::FindBiomeUnlockRank(*biome)) : -1;
  if (first < 0) return Logging::LogError("there is no biome " + name);
  const SaveGame::LevelGenerationData& player = SaveGame::GetLevelGenerationData();
  SaveGame::UpdateLevelGenerationDataPlayerRanks(
      player.DifficultyRank(), std::max(player.progressionRank, static_cast<ProgressionRanks>(first + thirds)));
  SaveGame::UpdateLevelGenerationDataActiveBiome(*biome);
}

/// Gives the player the progress of somebody who has won that many.
void PretendToHaveWon(int challenges) {
  using namespace ChallengeFloorChallenges;
  Tiers tier = Tiers::Tier0;
  for (; tier != Tiers::Tier4 && challenges >= GetChallengeCountForTier(tier); tier = NextTier(tier))
    challenges -= GetChallengeCountForTier(tier);
  SaveGame::UpdateChallengeFloorData(SaveGame::GetLevelGenerationData().activeBiomeStageName, tier,
                                     tier == Tiers::Tier4 ? 0 : challenges);
}

/// "9": as after nine that were won; "PickupPearls,PearlMagnet": with this rule.
void UseOnlyChallenges(BaseLevelGenerator& generator, const std::string& wanted) {
  using namespace ChallengeFloorChallenges;
  std::optional<ChallengeCombo> rule;
  std::istringstream words(wanted);
  for (std::string word; std::getline(words, word, ',');) {
    auto behaviour = engine::ValueOf<PlayerPearlBehaviours>(word);
    auto modifier = engine::ValueOf<Modifiers>(word);
    if (std::isdigit(word[0])) {
      PretendToHaveWon(std::atoi(word.c_str()));
    } else if (behaviour || modifier) {
      if (!rule) rule = {.timeChallenge = true};
      if (behaviour) rule->playerPearlBehaviour = *behaviour;
      if (modifier) rule->modifiers = *modifier;
    } else {
      Logging::LogError("there is no rule " + word);
    }
  }
  generator.UseOnlyChallenges(rule);
}

}  // namespace

MainLoop::LevelGeneration::LevelGeneration(const LevelGenerationData& data) : levelGenerationData(data) {
  ApplyOverrides();
  biomeStageName = SaveGame::GetLevelGenerationData().activeBiomeStageName;
  if (!FindTemplate(GeneratorPath(biomeStageName))) {
    Logging::LogError("there are no floors of " + engine::NameOf(biomeStageName) + " yet");
    biomeStageName = StageNames::S1_2;
    SaveGame::UpdateLevelGenerationDataActiveBiome(biomeStageName);  // what is won there counts there
  }
  TileMapList maps;
  if (Object* generator = FindTemplate(GeneratorPath(biomeStageName)))
    for (engine::TileMap* map : generator->AllBelow<engine::TileMap>()) maps.push_back(map);
  TileCollision::AddTileColliderInfo(maps);
}

void MainLoop::LevelGeneration::ApplyOverrides() const {
  using ::LevelGeneration::DifficultyRanks;
  if (levelGenerationData.overrideActiveBiome != StageNames::None)
    SaveGame::UpdateLevelGenerationDataActiveBiome(levelGenerationData.overrideActiveBiome);
  bool comesFromFloors = CleanLevelLoader::PreviousStageNameNotOverridden() == CleanLevelLoader::endlessModeStageName;
  if (auto wanted = FindSwitch("biome"); wanted && !comesFromFloors) OpenBiome(*wanted);
  if (auto difficulty = FindSwitch("difficulty"))
    SaveGame::UpdateLevelGenerationDataPlayerRanks(
        static_cast<DifficultyRanks>(1 << std::clamp(std::atoi(difficulty->c_str()), 0, 2)),
        SaveGame::GetLevelGenerationData().progressionRank);
}

const std::string& MainLoop::LevelGeneration::GeneratorPath(StageNames biome) const {
  static const std::string none;
  switch (biome) {
    case StageNames::S1_2: return levelGenerationData.levelGeneration1_2PrefabPath;
    case StageNames::S1_3: return levelGenerationData.levelGeneration1_3PrefabPath;
    case StageNames::S1_4: return levelGenerationData.levelGeneration1_4PrefabPath;
    case StageNames::S1_5: return levelGenerationData.levelGeneration1_5PrefabPath;
    case StageNames::S1_6: return levelGenerationData.levelGeneration1_6PrefabPath;
    default: Logging::LogError("unexpected biome stage name: " + engine::NameOf(biome)); return none;
  }
}

void MainLoop::LevelGeneration::SwitchToBiome() {
  Object* original = FindTemplate(GeneratorPath(biomeStageName));
  if (!original) return;
  baseLevelGenerator = Instantiate(original, {}, engine::unturned, root)->Get<::BaseLevelGenerator>();
  if (!baseLevelGenerator) return Logging::LogError(original->name + " has no level generator");
  if (auto piece = FindSwitch("piece")) baseLevelGenerator->UseOnly(*piece);
  if (auto rule = FindSwitch("challenge")) UseOnlyChallenges(*baseLevelGenerator, *rule);
  if (auto kind = FindSwitch("kind")) baseLevelGenerator->UseOnlyKind(*kind);
  const auto& switches = engine::Device::Arguments();
  baseLevelGenerator->showChunkDebugInfo = std::ranges::find(switches, "-names") != switches.end();
  auto seed = FindSwitch("seed");
  baseLevelGenerator->Init(seed ? std::atoi(seed->c_str()) : levelGenerationData.forcedSeed,
                           seed.has_value() || levelGenerationData.forceSeed);
  AddSurroundings();
}

/// What some biomes have besides their floors.
void MainLoop::LevelGeneration::AddSurroundings() const {
  const LevelGenerationData& data = levelGenerationData;
  engine::Camera* camera = MainLoop::Instance()->MainCamera();
  if (biomeStageName == StageNames::S1_2) {
    if (Object* background = FindTemplate(data.levelGeneration1_2BackgroundPrefabPath))
      Instantiate(background, {}, engine::unturned, root);
  } else if (biomeStageName == StageNames::S1_4 && camera) {
    Object* spikes = FindTemplate(data.levelGeneration1_4SpikeRowAutoscrollPrefabPath);
    auto* corner = MiscMethods::FindCameraAnchorComponent(engine::Anchor::LowerRight, camera->object());
    if (spikes && corner) Instantiate(spikes, {}, engine::unturned, &corner->object())->SetLocalPosition({});
  } else if (biomeStageName == StageNames::S1_6 && camera) {
    if (Object* sky = FindTemplate(data.levelGeneration1_6BackgroundPrefabPath))
      Instantiate(sky, Vector3(Flat(camera->object().Position()), 0), engine::unturned, &camera->object());
  }
}

void MainLoop::LevelGeneration::StartGeneration() {
  root = engine::Scenes::New("levelGenerationRoot");
  SwitchToBiome();
  TileMaps::Reset();
  FloorNumber::Clear();
  if (Lighting* lighting = Lighting::Instance()) lighting->SetAllMaterialsPropertyValues(biomeStageName);
  if (!baseLevelGenerator) return;
  baseLevelGenerator->Generate();
  baseLevelGenerator->TeleportToOffLevelBetweenFloorChunksWhileLevelIsGenerating(true);
  CurrentGameData::StartCountingTime();
}

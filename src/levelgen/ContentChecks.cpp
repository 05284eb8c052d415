#include "levelgen/ContentChecks.h"

#include "challenges/ChallengeRules.h"
#include "engine/sprites/BoxCollider.h"
#include "kit/ExtensionMethods.h"
#include "kit/GlobalRandom.h"
#include "kit/Logging.h"
#include "levelgen/ChallengeCombos.h"
#include "levelgen/NestedChunk.h"
#include "levelgen/Progression.h"
#include "pickups/Spawner.h"
#include "services/SaveGame.h"

namespace LevelGeneration {

namespace {

bool Refuse(const std::string& why) {
  Logging::LogError(why);
  return false;
}

// Folders

void CheckFolders(const ChunkPrefabInfo& chunk) {
  static const engine::Tag folderObjectTag = "folderGameObject";
  constexpr float nowhere = 1e-10f;
  for (const Object* folder : ExtensionMethods::FindInHierarchyWithTag(*chunk.root, folderObjectTag)) {
    std::string name = "folder object: " + folder->name + " in chunk: " + chunk.name;
    auto* ranked = folder->Get<LevelGenerationDifficultyRanked>();
    if (!ranked)
      Logging::LogError(name + " has no LevelGenerationDifficultyRanked");
    else if (ranked->difficultyRank != everyRank)
      Logging::LogError(name + " isn't there for every difficulty rank");
    Vector3 place = folder->Position();
    if (glm::dot(place, place) >= nowhere) Logging::LogError(name + " isn't at position zero");
  }
}

void CheckMessages(const ChunkPrefabInfo& chunk) {
  for (const LevelGenerationNestedChunk* nested : chunk.root->AllBelow<LevelGenerationNestedChunk>())
    if (nested->IsBroadcastingAndUsingConditionallyPlacedNestedChunkMessageFlags())
      Logging::LogWarning(
          "chunk: " + chunk.name +
          " contains a place that waits for messages, so nobody hears its own: " + nested->object().name);
}

// Secret passages

/// One of the places where the passage may be dug.
struct Passage {
  const LevelGenerationNestedChunk* nestedChunk;
  Point iTile;
  int minY, maxY;  // how far it may be moved
  bool isFlipped;

  const std::string& Name() const { return nestedChunk->object().name; }
};
constexpr int passageRows = 13;

std::vector<std::vector<Passage>> FindSecretPassages(const ChunkPrefabInfo& chunk) {
  std::vector<std::vector<Passage>> all;
  for (const LevelGenerationNestedChunk* nested : chunk.root->AllBelow<LevelGenerationNestedChunk>()) {
    if (!ExtensionMethods::CaseInsensitiveContains(nested->object().name, "secretPassage")) continue;
    std::vector<Passage>& alternatives = all.emplace_back();
    for (const auto& group : nested->chunkPrefabs) {
      if (std::ranges::none_of(group.chunkPrefabs, [](auto& each) { return each.chunkPrefab != nullptr; })) continue;
      Vector3 anchor = (group.transform ? *group.transform : nested->object()).Position();
      Point iTile = FloorToPoint(chunk.maps[0].tileMap->FractionalCellAt(Vector3(Flat(anchor), 0)));
      auto [minY, maxY] = std::minmax({group.tileRandomOffsetMin.y, group.tileRandomOffsetMax.y});
      alternatives.push_back({nested, iTile, minY, maxY, group.isFlipped});
    }
  }
  return all;
}

bool IsWithinHeight(const Passage& passage, const ChunkPrefabInfo& chunk) {
  constexpr int lowest = 3;
  if (passage.iTile.y + passage.minY >= lowest && passage.iTile.y + passage.maxY <= chunk.height - passageRows)
    return true;
  return Refuse("chunk: " + chunk.name + " contains secret passage that is too low or too high: " + passage.Name());
}

bool OpensIntoRock(const Passage& passage, const ChunkPrefabInfo& chunk, const MiddlegroundRules& rules) {
  auto map = std::ranges::find_if(chunk.maps, [&](auto& each) {
    return ExtensionMethods::CaseInsensitiveEquals(each.tileMap->object().name, rules.tilemapName);
  });
  int first = passage.iTile.y + passage.minY, end = passage.iTile.y + passage.maxY + passageRows;
  for (int y = first; map != chunk.maps.end() && y < end; ++y)
    if (int tile = map->tileMap->Tile(passage.iTile.x, y, rules.layerIndex); tile != rules.defaultSolidTileId)
      return Refuse("chunk: " + chunk.name + " contains secret passage with the entrance on unexpected tile ids: " +
                    std::to_string(tile) + " " + passage.Name());
  return true;
}

bool AreApart(const Passage& a, const Passage& b, const ChunkPrefabInfo& chunk) {
  constexpr int apart = 16;
  int above = b.iTile.y + b.minY - (a.iTile.y + a.maxY), below = a.iTile.y + a.minY - (b.iTile.y + b.maxY);
  if (a.isFlipped != b.isFlipped || std::max(above, below) >= apart) return true;
  return Refuse("chunk: " + chunk.name + " contains secret passages that are too close to each other in: " + a.Name() +
                " and: " + b.Name());
}

bool CheckSecretPassages(const ChunkPrefabInfo& chunk, const MiddlegroundRules& rules) {
  auto passages = FindSecretPassages(chunk);
  bool ok = true;
  for (const auto& alternatives : passages)
    for (const Passage& passage : alternatives) ok &= IsWithinHeight(passage, chunk);
  for (const auto& alternatives : passages)
    for (const Passage& passage : alternatives) ok &= OpensIntoRock(passage, chunk, rules);
  for (const auto& some : passages)
    for (const auto& others : passages)
      for (const Passage& a : some)
        for (const Passage& b : others) ok &= &some == &others || AreApart(a, b, chunk);
  return ok;
}

// Spawners

/// At the end of its track a prize appears; beyond the edge of the map there may be rock.
void CheckPrizeAtTrackEnd(const BaseSpawner& spawner, const ChunkPrefabInfo& chunk) {
  constexpr float straight = 0.01f;
  const TileTrackPath& path = spawner.TrackPath();
  if (!path.tileTrackTileMap || spawner.prizeDisplaceToVerticalOffsetFromTileTrackEnd ||
      !spawner.kinds.IsPrizePrefabNotNone())
    return;
  std::string start = "chunk: " + chunk.name + " contains spawner ", name = spawner.object().name;
  if (!path.Start().Info()) return Logging::LogError(start + "pointing to invalid tiletrack: " + name);
  auto track = path.Build();
  if (track->IsLooping()) return;
  Point last = track->GetTileIndexAtTile(track->TileCount() - 1);
  Vector3 tangent = track->EvaluateTangentNormalised(1);
  auto leaves = [](int tile, int count, float direction) {
    return (tile == 0 && direction < -straight) || (tile == count - 1 && direction > straight);
  };
  if (leaves(last.x, path.tileTrackTileMap->Width(), tangent.x) ||
      leaves(last.y, path.tileTrackTileMap->Height(), tangent.y))
    Logging::LogError(start +
                      "with tiletrack going off the edge but spawner isn't marked as Prize Displace To Vertical Offset "
                      "From Tile Track End: " +
                      name + " last tile index: " + last.ToString() + " last tangent: (" + std::to_string(tangent.x) +
                      ", " + std::to_string(tangent.y) + ")");
}

/// What falls on her when she can't step aside is no gift.
void CheckRoomBesideSpawnPoint(const TriggeredSpawner& spawner, const ChunkPrefabInfo& chunk) {
  constexpr float narrow = 2.5f, near = 3;
  auto* collider = spawner.object().Get<engine::BoxCollider>();
  const Object* spawnPoint = spawner.object().Child("spawnPoint");
  if (spawner.TrackPath().tileTrackTileMap || !collider || !spawnPoint) return;
  Vector3 low = collider->WorldBox().Min(), high = collider->WorldBox().Max(), point = spawnPoint->Position();
  if (high.x - low.x <= narrow && point.x >= low.x && point.x <= high.x && point.y >= low.y && point.y < high.y + near)
    Logging::LogWarning("chunk: " + chunk.name +
                        " contains a narrow triggered spawner with a spawn position that you can't easily avoid: " +
                        spawner.object().name);
}

}  // namespace

bool CheckChunkPrefabInfos(const MiddlegroundRules& rules,
                           const std::vector<const ChunkPrefabInfo*>& chunkPrefabInfos) {
  bool ok = true;
  for (const ChunkPrefabInfo* chunk : chunkPrefabInfos) {
    CheckFolders(*chunk);
    CheckMessages(*chunk);
    if (!CheckChunkMiddlegroundLayerTileId(rules, *chunk))
      Logging::LogWarning("found an invalid tile sprite id in chunk: " + chunk->name);
    if (chunk->maps.empty()) continue;
    ok &= CheckSecretPassages(*chunk, rules);
    for (const BaseSpawner* spawner : chunk->root->AllBelow<BaseSpawner>()) CheckPrizeAtTrackEnd(*spawner, *chunk);
    for (const TriggeredSpawner* spawner : chunk->root->AllBelow<TriggeredSpawner>())
      CheckRoomBesideSpawnPoint(*spawner, *chunk);
  }
  return ok;
}

bool CheckChunkMiddlegroundLayerTileId(const MiddlegroundRules& rules, const ChunkPrefabInfo& chunkPrefabInfo) {
  for (const ChunkPrefabInfo::Map& map : chunkPrefabInfo.maps)
    for (int y = 0; y < map.tileMap->Height(); ++y)
      for (int x = 0; x < map.tileMap->Width(); ++x)
        if (int tile = map.tileMap->Tile(x, y, rules.layerIndex); tile >= 0 && !rules.validTileIds.Contains(tile)) {
          Logging::LogWarning("chunk: " + chunkPrefabInfo.name + " found invalid tile sprite id: " +
                              std::to_string(tile) + " at tile:" + Point{x, y}.ToString());
          return false;
        }
  return true;
}

// Sections and layouts

bool CheckLevelLayouts(const std::vector<LevelLayout>& levelLayouts) {
  for (const LevelLayout& layout : levelLayouts) {
    int challenges = 0;
    for (const LevelLayoutSlot& slot : layout.levelLayoutSlots) {
      if (!slot.isChallenge) continue;
      ++challenges;
      for (const LevelLayoutSlotSection& section : slot.levelLayoutSlotSections) {
        std::string where = section.section + " level layout slot: " + slot.name + " level layout: " + layout.name;
        if (section.challengeCombos.empty())
          return Refuse("section in slot marked as isChallenge has no challenge combos: " + where);
        for (const auto& combo : section.challengeCombos)
          if (!combo.IsValid())
            return Refuse("section in slot marked as isChallenge has an invalid challenge combo: " + where +
                          " challenge combo: " + combo.ToString());
      }
    }
    if (challenges > 1)
      return Refuse("level layout: " + layout.name +
                    " has more than one slot marked as challenge: " + std::to_string(challenges));
  }
  return true;
}

bool CheckSectionNames(const std::vector<Section>& sections) {
  for (size_t i = 0; i < sections.size(); ++i)
    for (size_t j = 0; j < i; ++j)
      if (ExtensionMethods::CaseInsensitiveEquals(sections[i].name, sections[j].name))
        return Refuse("there are two sections with the same name: " + sections[j].name);
  return true;
}

bool CheckSectionSidewallFillWitdhOverride(const std::vector<Section>& sections, int sidewallFillWidth) {
  for (const Section& section : sections)
    if (sidewallFillWidth < section.sidewallFillWidthOverride)
      return Refuse("section fill width override has to be smaller than default value: " + section.name);
  return true;
}

bool CheckSectionInvalidSequences(const std::vector<Section>& sections) {
  auto isUsed = [](const Section& section, const Ref<Object>& chunk) {
    for (const Section::Part& part : section.parts)
      for (const Section::PartSlot& slot : part.partSlots)
        if (std::ranges::any_of(slot.chunks, [&](auto& each) { return each.Find() == chunk.Find(); })) return true;
    return false;
  };
  for (const Section& section : sections)
    for (const Section::InvalidSequence& sequence : section.invalidSequences) {
      if (sequence.chunks.size() < 2)
        return Refuse("invalid sequence: " + sequence.name + " in section: " + section.name + " is too short.");
      for (const Ref<Object>& chunk : sequence.chunks)
        if (!isUsed(section, chunk))
          return Refuse("chunk: " + (chunk ? chunk->name : "none") + " in invalid sequence: " + sequence.name +
                        " for section: " + section.name + " not actually being used in section parts");
    }
  return true;
}

bool CheckLevelLayoutInvalidSequences(const std::vector<LevelLayout>& levelLayouts,
                                      const std::vector<Section>& sections) {
  for (const LevelLayout& layout : levelLayouts)
    for (const LevelLayoutInvalidSequence& sequence : layout.invalidSequences) {
      if (sequence.sectionNames.size() < 2)
        return Refuse("invalid sequence: " + sequence.name + " in level layout: " + layout.name + " is too short.");
      for (const std::string& name : sequence.sectionNames)
        if (std::ranges::none_of(sections, [&](auto& section) { return section.name == name; }))
          return Refuse("couldn't find section with name: " + name +
                        " referenced in level layout invalid sequence: " + sequence.name);
    }
  return true;
}

// Players

namespace {

/// Gives the player back her progress after a check that changes it.
class SomebodyElse {
 public:
  ~SomebodyElse() { SaveGame::GetLevelGenerationData() = player; }

 private:
  SaveGame::LevelGenerationData player = SaveGame::GetLevelGenerationData();
};

bool CheckChallengeSlots(const LevelLayout& layout, StageNames biome, ProgressionRanks rank) {
  using namespace ChallengeFloorChallenges;
  const SaveGame::ChallengeFloorData before = SaveGame::GetChallengeFloorData(biome);
  bool ok = true;
  for (Tiers tier = Tiers::Tier0;; tier = NextTier(tier)) {
    int count = tier == Tiers::Tier4 ? 1 : GetChallengeCountForTier(tier);
    for (int completed = 0; completed < count; ++completed) {
      SaveGame::UpdateChallengeFloorData(biome, tier, completed);
      ok &= ExcludeInvalidChallengeCombos(layout).WithoutLockedSections(rank).KeepsEverySlot(
          "at " + engine::NameOf(rank) + ", " + engine::NameOf(tier) + ", challenge " + std::to_string(completed + 1));
    }
    if (tier == Tiers::Tier4) break;
  }
  SaveGame::UpdateChallengeFloorData(biome, before.unlockedChallengeTier,
                                     before.completedChallengeInChallengeTierCount);
  return ok;
}

bool CheckRows(const LevelLayoutSlotSection& authored, const Section& section, const ChunkCatalogue& catalogue,
               ProgressionRanks rank) {
  constexpr int rowsEach = 20;
  for (int count = authored.chunkCountMin; count < std::max(authored.chunkCountMax, authored.chunkCountMin + 1);
       ++count)
    for (int seed = 0; seed < rowsEach; ++seed) {
      GlobalRandom::Reset(seed);
      if (GenerateSection(section, count, false, false, catalogue, {}, false).chunks.empty())
        return Refuse("section: " + section.name + " gives no row of " + std::to_string(count) + " chunks at " +
                      engine::NameOf(rank));
    }
  return true;
}

}  // namespace

bool CheckFloorsForAllPlayers(const LevelLayout& layout, const std::vector<Section>& sections,
                              const ChunkCatalogue& catalogue, StageNames biome) {
  constexpr int ranksOfBiome = 3;
  SomebodyElse player;
  GlobalRandom::Undisturbed floor;
  SaveGame::UpdateLevelGenerationDataActiveBiome(biome);
  bool ok = true;
  for (int third = 0; third < ranksOfBiome; ++third) {
    auto rank = static_cast<ProgressionRanks>(static_cast<int>(FindBiomeUnlockRank(biome)) + third);
    SaveGame::UpdateLevelGenerationDataPlayerRanks(DifficultyRanks::Rank0, rank);
    ok &= CheckChallengeSlots(layout, biome, rank);
    for (const LevelLayoutSlot& slot : layout.WithoutLockedSections(rank).levelLayoutSlots)
      for (const LevelLayoutSlotSection& authored : slot.levelLayoutSlotSections) {
        auto section = std::ranges::find(sections, authored.section, &Section::name);
        ok &= section == sections.end() ? Refuse("couldn't find section with name: " + authored.section)
                                        : CheckRows(authored, *section, catalogue, rank);
      }
  }
  return ok;
}

}  // namespace LevelGeneration

// How `BaseLevelGenerator` makes one floor: it chooses a section, draws its chunks, places them, tells their objects,
// and builds the maps.
#include "camera/ActionArea.h"
#include "challenges/ChallengeRules.h"
#include "effects/FloorShadow.h"
#include "enemies/Bee.h"
#include "kit/Logging.h"
#include "kit/Spawnable.h"
#include "levelgen/BaseLevelGenerator.h"
#include "levelgen/ChunkDebugText.h"
#include "levelgen/Progression.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/MainLoop.h"

using LevelGeneration::LevelLayoutSection, LevelGeneration::SectionChunks;

namespace {

constexpr Point largestTilemap{1024, 2815};
constexpr int attemptCount = 101;  // of each step, with one seed after the other

/// Silences some errors while many objects are made and moved at once.
struct FewerErrorLogs {
  FewerErrorLogs() { Set(true); }
  ~FewerErrorLogs() { Set(false); }
  static void Set(bool fewer) { Spawnable::disableSomeErrorLogs = fewer; }
};

void SetDrawingShadows(bool isOn) {
  MainLoop* mainLoop = MainLoop::Instance();
  if (auto* shadows = mainLoop ? mainLoop->object().Get<DrawShadows>() : nullptr) shadows->SetEnabled(isOn);
}

}  // namespace

Routine BaseLevelGenerator::GenerateNextSection(bool& ok) {
  if (generatedSectionInRunCount == 0) SaveGame::ClearLevelGenerationDataPlayerDifficultyRankOverride();
  std::optional<LevelLayoutSection> layout = SelectLevelLayoutSection();
  if (layout) {
    chunkRoot->SetActive(false);
    fillPatternRoot->SetActive(false);
    FewerErrorLogs fewer;
    co_await GenerateSection(*layout, ok);
    co_yield {};  // they all wake up at once
    chunkRoot->SetActive(true);
    fillPatternRoot->SetActive(true);
    if (ActionArea* area = ActionArea::Instance()) area->Reset();
  }
  sectionSelector->Update(ok);
  if (ok) restingSections.clear();
  if (layout) restingSections.push_back(layout->section);
  if (!ok) co_return;
  if (layout->isChallenge)
    challengeComboSelector.OnSelect(floor.challengeCombo.playerPearlBehaviour, floor.challengeCombo.modifiers);
  RememberFloor();
  ++generatedSectionInRunCount;
  RaiseDifficulty();
  floor.isTimed = layout->isTimed;
  floor.medalTimes = CalculateMedalTimes(*FindSection(layout->section));
}

std::vector<Box> BaseLevelGenerator::ExtractPartBounds(const SectionChunks& selected) const {
  std::vector<Box> all;
  int last = -1;  // rooms belong to no part, so each has its own box
  for (size_t i = 0; i < chunks.size(); ++i) {
    Point min, max;
    chunks[i]->prefab->FindUncroppedBounds(chunks[i]->isFlipped, chunks[i]->iDestTile, min, max);
    const engine::TileMap& map = *tiles.destTilemaps[0];
    Box bounds = Box::Between(map.CellPosition(min.x, min.y), map.CellPosition(max.x + 1, max.y + 1));
    int part = selected.data.symbolGenerationData[i].partPlaceIndex;
    if (part < 0 || part != last)
      all.push_back(bounds);
    else
      all.back().Enclose(bounds);
    last = part;
  }
  return all;
}

void BaseLevelGenerator::RememberFloor() {
  const engine::TileMap& map = *tiles.destTilemaps[0];
  const ChunkInstanceInfo &first = *chunks.front(), &last = *chunks.back();
  floor.bounds = first.WorldCroppedBounds(map);
  for (const auto& chunk : chunks) floor.bounds.Enclose(chunk->WorldCroppedBounds(map));
  floor.firstChunkStartSocket = first.StartSocketWorldPosition(map);
  floor.lastChunkStartSocket = last.StartSocketWorldPosition(map);
  floor.lastChunkEndSocket = last.EndSocketWorldPosition(map);
  floor.previousToLastChunkBounds = chunks.size() < 2 ? Box() : chunks[chunks.size() - 2]->WorldCroppedBounds(map);
  floor.firstChunkStartMovingRight = first.StartMovingRight();
}

void BaseLevelGenerator::RaiseDifficulty() const {
  using LevelGeneration::DifficultyRanks;
  constexpr int floorsEach = 4;
  DifficultyRanks rank = SaveGame::GetLevelGenerationData().DifficultyRank();
  if (generatedSectionInRunCount % floorsEach != 0 || !increaseDifficultyRankAfterNewGeneration ||
      rank == DifficultyRanks::Rank2)
    return;
  DifficultyRanks harder = LevelGeneration::IncreaseDifficultyRank(rank);
  SaveGame::UpdateLevelGenerationDataPlayerDifficultyRankOverride(harder);
  Logging::Log("Player temporarily ascended difficulty rank from: " + engine::NameOf(rank) +
               " to: " + engine::NameOf(harder));
}

CurrentGameData::MedalTimes BaseLevelGenerator::CalculateMedalTimes(const LevelGeneration::Section& section) const {
  using namespace ChallengeFloorChallenges;
  using LevelGeneration::DifficultyRanks;
  auto harder = [](DifficultyRanks rank) {
    return rank == DifficultyRanks::Rank2 ? rank : LevelGeneration::IncreaseDifficultyRank(rank);
  };
  auto time = [&](Tiers tier, DifficultyRanks rank) {
    return CalculateChallengeTime(section.baselineTimeDurationScale, floor.stats, tier, PlayerPearlBehaviours::Ignore,
                                  Modifiers::None, rank, false);
  };
  DifficultyRanks rank = SaveGame::GetLevelGenerationData().DifficultyRank();
  return {time(Tiers::Tier1, rank), time(Tiers::Tier2, harder(rank)), time(Tiers::Tier3, harder(harder(rank)))};
}

// Which section, and which chunks

/// Leaves out locked sections. While others remain, it also leaves out the one that she comes from and those that have
/// just failed, or she might wait for them for ever. After many failures there is no challenge.
LevelGeneration::LevelLayout BaseLevelGenerator::FindPossibleSections() const {
  using LevelGeneration::LevelLayout, LevelGeneration::LevelLayoutSlot;
  if (usesOnlyOneRule) return levelLayouts[0];
  auto hasSections = [](const LevelLayoutSlot& slot) { return !slot.levelLayoutSlotSections.empty(); };
  LevelLayout unlocked = LevelGeneration::ExcludeInvalidChallengeCombos(levelLayouts[0])
                             .WithoutLockedSections(SaveGame::GetLevelGenerationData().progressionRank);
  unlocked.KeepsEverySlot("for this player");
  constexpr size_t many = 6;
  if (restingSections.size() > many)
    for (LevelLayoutSlot& slot : unlocked.levelLayoutSlots)
      if (slot.isChallenge) slot.levelLayoutSlotSections.clear();
  LevelLayout left = unlocked;
  for (LevelLayoutSlot& slot : left.levelLayoutSlots)
    std::erase_if(slot.levelLayoutSlotSections,
                  [&](const auto& each) { return std::ranges::count(restingSections, each.section) > 0; });
  for (const LevelLayout* layout : {&left, &unlocked})
    if (std::ranges::any_of(layout->levelLayoutSlots, hasSections)) return *layout;
  return levelLayouts[0];
}

std::optional<LevelLayoutSection> BaseLevelGenerator::SelectLevelLayoutSection() {
  constexpr int drawCount = 100;
  const SaveGame::LevelGenerationData& player = SaveGame::GetLevelGenerationData();
  LevelGeneration::LevelLayout layout = FindPossibleSections();
  sectionSelector->EnableSectionsOnly(layout);
  for (int attempt = 0; attempt < drawCount; ++attempt) {
    GlobalRandom::Reset(seed + attempt);
    auto selected = sectionSelector->SelectNext(*GlobalRandom::Random());
    if (!selected) {
      Logging::LogError("section selector couldn't select next section");
      continue;
    }
    const auto& slot = layout.levelLayoutSlots[static_cast<size_t>(selected->sectionType)];
    const auto& offered = slot.levelLayoutSlotSections;
    auto authored = std::find_if(offered.begin(), offered.end(),
                                 [&](auto& section) { return section.section == selected->sectionName; });
    if (authored == offered.end()) {
      Logging::LogError("couldn't find section with name: " + selected->sectionName +
                        " inside level layout slot: " + slot.name);
      continue;
    }
    bool hasOwnCounts =
        slot.isChallenge && authored->challengeChunkCountMin > 0 && authored->challengeChunkCountMax > 0;
    return LevelLayoutSection{authored->section,
                              usesOnlyOnePiece ? player.DifficultyRank()
                                               : SectionSelector::ToSectionDifficultRank(
                                                     player.DifficultyRank(), selected->sectionDifficultyLevel),
                              hasOwnCounts ? authored->challengeChunkCountMin : authored->chunkCountMin,
                              hasOwnCounts ? authored->challengeChunkCountMax : authored->chunkCountMax,
                              slot.showNewFloorNumber,
                              slot.isTimed,
                              slot.isChallenge,
                              *authored};
  }
  Logging::LogError("ran out of attempts");
  return {};
}

const LevelGeneration::Section* BaseLevelGenerator::FindSection(std::string_view name) const {
  auto found = std::find_if(sections.begin(), sections.end(), [&](auto& section) { return section.name == name; });
  return found == sections.end() ? nullptr : &*found;
}

Routine BaseLevelGenerator::SelectSectionChunks(const LevelLayoutSection& layout,
                                                const LevelGeneration::Section& section, SectionChunks& selected) {
  if (static_cast<int>(layout.chunksDifficultyRank) < 1) {
    Logging::LogError("section:  " + section.name + " has invalid chunks difficulty rank");
    co_return;
  }
  for (int attempt = 0; attempt < attemptCount; ++attempt) {
    GlobalRandom::Reset(seed + attempt);
    int count = ExtensionMethods::Range(*GlobalRandom::Random(), layout.chunkCountMin, layout.chunkCountMax);
    selected = LevelGeneration::GenerateSection(section, count, layout.isChallenge, layout.showNewFloorNumber,
                                                chunkPrefabInfos, rooms, layout.authored.logHistogram);
    if (!selected.chunks.empty() && static_cast<int>(selected.chunks.size()) >= layout.chunkCountMin) co_return;
    Logging::LogError("couldn't generate section");
    if (stopWatch.IsOutOfTime()) co_yield {};
  }
  selected = {};
  Logging::LogError("ran out of attempts");
}

// From chunks to a floor

Routine BaseLevelGenerator::GenerateSection(const LevelLayoutSection& layout, bool& ok) {
  const LevelGeneration::Section* section = FindSection(layout.section);
  if (!section) {
    Logging::LogError("couldn't find section with name: " + layout.section);
    co_return;
  }
  SectionChunks selected;
  co_await SelectSectionChunks(layout, *section, selected);
  if (selected.chunks.empty()) co_return;

  constexpr int besideSidewall = 8, aboveAndBelow = 10;  // tiles that stay free
  int flipRandomize = GlobalRandom::Random()->NextBelow(100);
  Point iTileStart, dimensions;
  LevelGeneration::ChunkChain(*section, selected, flipRandomize, turnAroundAfterChunk)
      .Measure({sidewallFillWidth + besideSidewall, aboveAndBelow}, iTileStart, dimensions);
  if (!IsWithinLimits(dimensions)) co_return;

  bool isPlaced = false;
  co_await ClearLevel();
  const engine::TileMap& first = *tiles.destTilemaps[0];
  if (first.Width() < dimensions.x || first.Height() < dimensions.y)
    for (engine::TileMap* map : tiles.destTilemaps) {
      map->Resize(dimensions.x, dimensions.y, engine::Cells::Drop);
      if (stopWatch.IsOutOfTime()) co_yield {};
    }
  co_await PlaceChunks(layout, *section, selected, flipRandomize, iTileStart, isPlaced);
  if (!isPlaced) {
    Logging::LogError("couldn't place chunks");
    co_return;
  }
  floor.partBounds = ExtractPartBounds(selected);
  if (showChunkDebugInfo)
    ChunkDebugText::ShowAll(chunks, *tiles.destTilemaps[0],
                            section->name + ", difficulty " + engine::NameOf(layout.chunksDifficultyRank), *chunkRoot);
  co_await wallPatterns->FillSection(chosenWallPatterns, chunks, tiles, *fillPatternRoot, stopWatch);

  bool isAccepted = true;
  co_await NotifyOnPlaceSectionChunks(layout, isAccepted);
  if (!isAccepted) {
    Logging::LogError("couldn't notify place chunks for section: " + section->name);
    co_return;
  }
  bool isDressed = false;
  co_await FillEdges(layout, isDressed);
  if (!isDressed) {
    Logging::LogError("couldn't fill edge decorations");
    co_return;
  }
  co_yield {};  // building counts its own time
  for (engine::TileMap* map : tiles.destTilemaps) {
    map->look = section->look;
    co_await map->BuildInSteps(3);
  }
  ok = true;
}

bool BaseLevelGenerator::IsWithinLimits(Point dimensions) const {
  if (dimensions.x <= largestTilemap.x && dimensions.y <= largestTilemap.y) return true;
  Logging::LogError("generated map size: " + dimensions.ToString() + " exceeds maximum tilemap size: " +
                    std::to_string(largestTilemap.x) + " x " + std::to_string(largestTilemap.y + 1));
  return false;
}

Routine BaseLevelGenerator::PlaceChunks(const LevelLayoutSection& layout, const LevelGeneration::Section& section,
                                        const SectionChunks& selected, int flipRandomize, Point iTileStart, bool& ok) {
  ChunkPlacer::Section common{static_cast<int>(selected.chunks.size()), layout.isChallenge, layout.chunksDifficultyRank,
                              LevelGeneration::FillPatternSets::Nothing, checkNoOverlappingChunks};
  for (int attempt = 0; attempt < attemptCount; ++attempt) {
    if (attempt > 0) co_await ClearLevel();
    GlobalRandom::Reset(seed + attempt);
    auto walls = WallPatterns::SelectFillPatterns(layout.authored, *GlobalRandom::Random());
    if (!walls) {
      Logging::LogError("couldn't determine what fill patterns to use");
      co_return;
    }
    chosenWallPatterns = *walls;
    common.set = walls->set;
    ChunkPlacer placer(tiles, *chunkRoot, chunkPrefabInfos, common, stopWatch);
    co_await PlaceChunksForSection(placer, section, selected, flipRandomize, iTileStart, ok);
    if (ok) co_return;
    Logging::LogError("couldn't place chunks for section: " + section.name);
  }
  Logging::LogError("ran out of attempts");
}

Routine BaseLevelGenerator::PlaceChunksForSection(ChunkPlacer& placer, const LevelGeneration::Section& section,
                                                  const SectionChunks& selected, int flipRandomize, Point iTileStart,
                                                  bool& ok) {
  LevelGeneration::ChunkChain chain(section, selected, flipRandomize, turnAroundAfterChunk);
  ChunkPlacer::Spot spot{.iDestTile = iTileStart};
  for (size_t i = 0; i < selected.chunks.size(); ++i) {
    const LevelGeneration::ChunkPrefabInfo& chunk = *selected.chunks[i];
    const ChunkInstanceInfo* last = chunks.empty() ? nullptr : chunks.back().get();
    spot.iChunkWithinSection = static_cast<int>(i);
    spot.flip = chain.IsNextChunkFlipped(last && last->EndMovingRight(), i);
    const auto& walls = chunk.assets.levelGenerationChunkSidewallFillData;
    spot.sidewallFillWidth = walls && walls->disableSidewall          ? 0
                             : section.sidewallFillWidthOverride >= 0 ? section.sidewallFillWidthOverride
                                                                      : sidewallFillWidth;
    bool hasTurned =
        chunks.size() >= 2 && last->prefab->AdvanceDownwards() != chunks[chunks.size() - 2]->prefab->AdvanceDownwards();
    spot.previous = last && !hasTurned ? last->cropped : std::nullopt;

    std::unique_ptr<ChunkInstanceInfo> placed;
    co_await placer.Place(chunk, spot, placed);
    if (!placed) {
      Logging::LogError("couldn't place chunk: " + std::to_string(i) + ", " + chunk.name);
      co_return;
    }
    spot.iDestTile = placed->EndSocketDestTileIndex() + chunk.NextChunkSocketOffset();
    chunks.push_back(std::move(placed));
  }
  ok = true;
}

Routine BaseLevelGenerator::ClearLevel() {
  floor = {};
  sectionProgress = 0;
  chunks.clear();
  CleanLevelLoader::ClearInstances();
  if (ActionArea* area = ActionArea::Instance()) area->Clear();
  SetDrawingShadows(false);
  MiscMethods::DespawnOrDestroyAllSpawnables();
  const std::array roots{chunkRoot, fillPatternRoot};
  for (const Ref<Object>& root : roots)
    while (root->ChildCount() > 0) {
      root->ChildAt(root->ChildCount() - 1)->DestroyNow();
      if (stopWatch.IsOutOfTime()) co_yield {};
    }
  for (engine::TileMap* map : tiles.destTilemaps)
    for (int i = 0; i < map->LayerCount(); ++i) {
      map->Layer(i).Clear();
      if (stopWatch.IsOutOfTime()) co_yield {};
    }
  if (ActionArea* area = ActionArea::Instance()) area->Reset();
  SetDrawingShadows(true);
}

/// From the first to the last one that a challenge leads through.
std::pair<int, int> BaseLevelGenerator::FindChallengeChunks(
    const LevelGeneration::LevelLayoutSlotSection& authored) const {
  auto find = [this](const auto& room) {
    auto found = std::find_if(chunks.begin(), chunks.end(), [&](auto& chunk) { return chunk->prefab == room.get(); });
    return static_cast<int>(found - chunks.begin());
  };
  return {find(rooms.challengeFloorEntrance) + 1 + authored.challengeStartChunkIndexOffset,
          find(rooms.challengeFloorExit) - 1 - authored.challengeEndChunkIndexOffset};
}

// Telling its objects

Routine BaseLevelGenerator::NotifyOnPlaceSectionChunks(const LevelLayoutSection& layout, bool& ok) {
  using enum NotifiedOnPlaceChunkOrder;
  Bee::OnStartPlaceChunks();
  std::vector<ChunkInstanceInfo*> placed;
  for (const auto& chunk : chunks) placed.push_back(chunk.get());
  auto [first, last] =
      layout.isChallenge ? FindChallengeChunks(layout.authored) : std::pair(0, static_cast<int>(placed.size()) - 1);
  if (first > last || last >= static_cast<int>(placed.size())) {
    Logging::LogError("couldn't find challenge floor start or end for section: " + layout.section);
    ok = false;
    co_return;
  }
  static constexpr std::array orders{Order0, Order1, Order2, OrderGenerationComplete};
  for (NotifiedOnPlaceChunkOrder order : orders) {
    SectionPlacement notice{.order = order, .destTilemaps = tiles.destTilemaps, .generator = this};
    notice.isTimed = layout.isTimed;
    notice.isChallenge = layout.isChallenge;
    notice.challengeTweaks = &layout.authored.challengeTweaks;
    notice.sectionChunkInstanceInfos = &placed;
    notice.challengeFloorCalculateStatsFirstChunkIndex = first;
    notice.challengeFloorCalculateStatsLastChunkIndex = last;
    if (order == Order2) {
      floor.stats = LevelGeneration::CalculateSectionStats(placed, first, last, *tiles.destTilemaps[0]);
      if (showChunkDebugInfo) Logging::Log(floor.stats.ToString());
      if (layout.isChallenge) {
        auto drawn = challengeComboSelector.Draw(layout.authored.challengeCombos, floor.stats, *GlobalRandom::Random());
        if (!drawn) {
          Logging::LogError("couldn't find any ChallengeCombos that we can use for the actual generated section: " +
                            layout.section);
          ok = false;
          co_return;
        }
        floor.challengeCombo = *drawn;
      }
      notice.challengeCombo = &floor.challengeCombo;
      notice.sectionStats = &floor.stats;
    }
    for (ChunkInstanceInfo* chunk : placed)
      for (const Ref<INotifiedOnPlaceChunk> notified : chunk->GetComponentsInChildren<INotifiedOnPlaceChunk>()) {
        if (notified && !notified->OnPlaceSectionChunks(notice)) {
          auto* component = dynamic_cast<Component*>(notified.Find());
          Logging::LogError("couldn't notify OnPlaceSectionChunks for section: " + layout.section +
                            ", chunk: " + chunk->Name() + ", object: " + (component ? component->object().name : ""));
          ok = false;
          co_return;
        }
        if (stopWatch.IsOutOfTime()) co_yield {};
      }
  }
}

// Dresses the edges between two rows: those of the whole section or, if it first leads up, of its descent.
Routine BaseLevelGenerator::FillEdges(const LevelLayoutSection& layout, bool& ok) {
  size_t ascent = layout.isChallenge ? static_cast<size_t>(FindChallengeChunks(layout.authored).first - 1) : 2;
  size_t fromEnd = layout.isChallenge ? 4 : 3;
  int a = chunks.front()->iDestTile.y, b = chunks.back()->EndSocketDestTileIndex().y;
  using Data = LevelGeneration::LevelGenerationChunkAdvanceDirectionData;
  const Data* direction = chunks.size() > std::max(ascent, fromEnd)
                              ? chunks[ascent]->prefab->assets.levelGenerationChunkAdvanceDirectionData.get()
                              : nullptr;
  if (direction && direction->advanceDirection == Data::AdvanceDirections::Up) {
    a = chunks[ascent]->EndSocketDestTileIndex().y;
    b = chunks[chunks.size() - fromEnd]->EndSocketDestTileIndex().y;
  }
  co_await FillEdgeDecorations(std::min(a, b), std::max(a, b), ok);
}

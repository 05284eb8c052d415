#include "levelgen/BaseLevelGenerator.h"

#include "camera/CameraFollow.h"
#include "engine/scene/Templates.h"
#include "engine/time/Time.h"
#include "heroine/MainCharacterMove.h"
#include "kit/Logging.h"
#include "levelgen/FloorNumber.h"
#include "services/BuildInfo.h"
#include "stage/CurrentGameData.h"
#include "ui/results/UIEndOfRun.h"

using LevelGeneration::ChunkPrefabInfo;

void BaseLevelGenerator::Describe(Fields& fields) {
  fields("startSocketTileId", sockets.start)("endSocketTileId", sockets.end);
  MEMBERS(fields, defaultMiddlegroundSolidTileId, middlegroundFillSpriteId, backgroundFillSpriteId,
          backgroundLayerIndex, middlegroundReplaceExtraLayerIndex, challengeFloorEntranceChunkPrefab,
          challengeFloorExitChunkPrefab, floorNumberRoomChunkPrefab, floorEndChunkPrefab, chunkPrefabFolder,
          sidewallFillWidth, checkNoOverlappingChunks, sections, levelLayouts, unlockNextBiomeStageName, biomeStageName,
          chunkFlipReplacementPrefab, needDestTilemapClearColor, destTilemapClearColor, defaultTilemapDimensions);
}

void BaseLevelGenerator::Mark(engine::Marks& marks) const {
  if (!isGenerating)
    for (const Box& part : floor.partBounds) marks.Outline(part);
  if (betweenGeneratedFloorsChunks) betweenGeneratedFloorsChunks->Mark(marks);
}

// Setting up

void BaseLevelGenerator::Init(int newForcedSeed, bool newForceSeed) {
  constexpr size_t turnAroundLength = 40;
  if (hasInit) return Logging::LogError("already init");
  if (!GlobalRandom::IsInitialized()) return Logging::LogError("the scene of the level generator has no GlobalRandom");
  if (sockets.start < 0 || sockets.end < 0)
    return Logging::LogError("Please provide sprite ids for tiles marking start and end socket");
  if (levelLayouts.empty() || levelLayouts[0].levelLayoutSlots.size() < LevelGeneration::LevelLayout::slotCount)
    return Logging::LogError("the level layout needs slots for intro, obstacle, bonus, challenge and outro sections");
  forcedSeed = newForcedSeed;
  forceSeed = newForceSeed;
  sectionSelector = std::make_unique<SectionSelector>(levelLayouts[0]);

  chunkRoot = engine::Scenes::New("chunks", object().Position(), &object());
  fillPatternRoot = engine::Scenes::New("fillPatterns", object().Position(), &object());
  dropLight = engine::Scenes::Find("dropLight");
  if (!FindTiles()) return Logging::LogError("couldn't find not ignored tilemap");
  LoadChunks();
  if (!betweenGeneratedFloorsChunks->HasEveryType()) return;
  if (auto* map = chunkFlipReplacementPrefab ? chunkFlipReplacementPrefab->GetBelow<engine::TileMap>() : nullptr)
    LevelGeneration::AddTileReplacementInfos(*map, true, tiles.tileFlipReplacementInfos);
  wallPatterns = std::make_unique<WallPatterns>(levelLayouts, tiles.destTilemaps);

  turnAroundAfterChunk = LevelGeneration::GenerateTurnAroundChunk(turnAroundLength);
  if (turnAroundAfterChunk.size() < turnAroundLength)
    return Logging::LogError("couldn't generate turn around after chunk list");
  hasInit = true;
}

void BaseLevelGenerator::UseOnly(std::string_view piece) {
  Object* chunk = engine::Templates::Find(chunkPrefabFolder + "/" + std::string(piece));
  if (!chunk) return Logging::LogError("there is no piece " + std::string(piece));
  LevelGeneration::Section::Part only;
  only.partSlots.emplace_back().chunks = {chunk};
  for (LevelGeneration::Section& section : sections) section.parts = {only};
  usesOnlyOnePiece = true;
}

void BaseLevelGenerator::UseOnlyChallenges(const std::optional<ChallengeFloorChallenges::ChallengeCombo>& rule) {
  auto& slots = levelLayouts[0].levelLayoutSlots;
  LevelGeneration::LevelLayoutSlot challenges = slots[static_cast<size_t>(SectionSelector::SectionTypes::Challenge)];
  if (rule)
    for (auto& section : challenges.levelLayoutSlotSections) section.challengeCombos = {*rule};
  std::ranges::fill(slots, challenges);
  usesOnlyOneRule = rule.has_value();
}

void BaseLevelGenerator::UseOnlyKind(std::string_view section) {
  std::optional<LevelGeneration::LevelLayoutSlotSection> only;
  for (const auto& slot : levelLayouts[0].levelLayoutSlots)
    for (const auto& each : slot.levelLayoutSlotSections)
      if (each.section == section) only = each;
  if (!only) return Logging::LogError("there is no kind of floors " + std::string(section));
  auto& slots = levelLayouts[0].levelLayoutSlots;
  for (auto& slot : slots) slot.levelLayoutSlotSections = {*only};
  using enum SectionSelector::SectionTypes;
  if (only->challengeCombos.empty()) slots[static_cast<size_t>(Challenge)] = slots[static_cast<size_t>(Obstacle)];
}

bool BaseLevelGenerator::FindTiles() {
  for (engine::TileMap* map : object().AllBelow<engine::TileMap>()) {
    tiles.destTilemaps.push_back(map);
    if (ExtensionMethods::CaseInsensitiveEquals(map->object().name, "tilemap")) tiles.middleground = map;
    map->Resize(defaultTilemapDimensions.x, defaultTilemapDimensions.y);
    if (!needDestTilemapClearColor || map->Colors()) continue;
    map->AddColors();
    map->Colors()->clear = destTilemapClearColor;
  }
  FillDestTilemapActiveLayerIndices();
  tiles.backgroundLayerIndex = backgroundLayerIndex;
  tiles.middlegroundReplaceExtraLayerIndex = middlegroundReplaceExtraLayerIndex;
  tiles.defaultMiddlegroundSolidTileId = defaultMiddlegroundSolidTileId;
  tiles.middlegroundFillSpriteId = middlegroundFillSpriteId;
  tiles.backgroundFillSpriteId = backgroundFillSpriteId;
  tiles.dontCopyTileSpriteIds = {sockets.start, sockets.end};
  return tiles.middleground;
}

void BaseLevelGenerator::LoadChunks() {
  auto analyse = [this](Object* root) {
    return root ? std::make_unique<ChunkPrefabInfo>(*root, sockets, tiles.SolidLayer().hash) : nullptr;
  };
  std::vector<std::unique_ptr<ChunkPrefabInfo>> between;
  for (Object* root : engine::Templates::In(chunkPrefabFolder)) {
    auto chunk = analyse(root);
    if (!chunk->HasSockets()) Logging::LogError("chunk: " + chunk->name + " has no start or end socket");
    if (chunk->IsUsedBetweenGeneratedFloors())
      between.push_back(std::move(chunk));
    else
      chunkPrefabInfos[root] = std::move(chunk);
  }
  betweenGeneratedFloorsChunks = std::make_unique<BetweenGeneratedFloorsChunks>(*this, std::move(between));
  rooms = {analyse(floorNumberRoomChunkPrefab), analyse(challengeFloorEntranceChunkPrefab),
           analyse(challengeFloorExitChunkPrefab), analyse(floorEndChunkPrefab)};
  if (!rooms.challengeFloorEntrance || !rooms.challengeFloorExit)
    Logging::LogError("couldn't find challenge floor entrance or exit");
}

void BaseLevelGenerator::OnFirstRun() {
  VexaUI::UIEndOfRun::Prepare();
  if (MainCharacterMove* heroine = MainCharacterMove::Instance()) heroine->useDeathPickups = false;
}

/// The room from its left wall to its right one. Anything lower than a storey is no wall.
static Vector2 FindRoom(const engine::TileMap& map, Vector3 place) {
  constexpr int below = 4, above = 8, farthest = 30;  // cells
  Point cell = FloorToPoint(map.FractionalCellAt(place));
  auto findWall = [&](int step) {
    int x = cell.x;
    auto isOpen = [&] {
      for (int y = cell.y - below; y <= cell.y + above; ++y)
        if (map.Tile(x, y, 0) < 0) return true;
      return false;
    };
    while (std::abs(x - cell.x) < farthest && isOpen()) x += step;
    return x;
  };
  return {map.CellPosition(findWall(-1) + 1, 0).x, map.CellPosition(findWall(1), 0).x};
}

void BaseLevelGenerator::OnStep() {
  if (!hasInit) return;
  betweenGeneratedFloorsChunks->Update();
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (CameraFollow* camera = CameraFollow::Instance(); camera && heroine)
    camera->KeepInRoom(FindRoom(*tiles.middleground, heroine->object().Position()));
  if (!heroine || betweenGeneratedFloorsChunks->IsOffLevel() || heroine->IsDying() || chunks.empty()) return;
  float progress =
      InverseLerp(floor.firstChunkStartSocket.y, floor.lastChunkEndSocket.y, heroine->object().Position().y);
  sectionProgress = std::max(sectionProgress, progress);
}

// One floor after the other

void BaseLevelGenerator::Generate() {
  firstGenerationAttemptSeed = -1;
  failedGenerationAttemptCount = 0;
  CurrentGameData::ResetCompletedTrackingTimeSectionsBaselineTimeDuration();  // of a run that was left
  Generate(GenerationResetTypes::Full, false);
  isRunOver = false;
  if (auto exit = std::exchange(earlyExit, {})) OnEndOfRunScreenExit(*exit);
}

void BaseLevelGenerator::Generate(GenerationResetTypes resetType, bool teleportWhenComplete) {
  if (!hasInit) return Logging::LogError("not initialized");
  if (isGenerating) {
    Logging::Log("Already generating - canceling and restarting");
    CancelGeneration();
  }
  if (resetType == GenerationResetTypes::Full) {
    CurrentGameData::Clear();
    generatedSectionInRunCount = 0;
  }
  ResetGeneration();
  CameraFollow* camera = CameraFollow::Instance();
  if (resetType != GenerationResetTypes::OnPlayerCompleteSection && camera) camera->Reset();
  if (resetType == GenerationResetTypes::Full) {
    betweenGeneratedFloorsChunks->Reset();
    sectionSelector->Reset();
    restingSections.clear();
  }
  isGenerating = true;
  generationResult = false;
  teleportMainCharacterToTopOfNewLevelOnGenerationComplete = teleportWhenComplete;
  StartRoutine(GenerateRoutine());
}

void BaseLevelGenerator::ResetGeneration() {
  if (failedGenerationAttemptCount == 0 && generatedSectionInRunCount == 0) {
    firstGenerationAttemptSeed = forceSeed ? forcedSeed : engine::Time::Ticks();
    Logging::Log("Floors of version " + BuildInfo::Instance().VersionLabel() + " with seed " +
                 std::to_string(firstGenerationAttemptSeed));  // another version may build others
  }
  seed = static_cast<int>(static_cast<unsigned>(firstGenerationAttemptSeed) +
                          static_cast<unsigned>(failedGenerationAttemptCount + generatedSectionInRunCount));
}

// It begins in the next frame, so whoever asks for a floor can still say what is to happen then. A floor that does not
// work is tried again with the next seed.
Routine BaseLevelGenerator::GenerateRoutine() {
  co_yield {};
  for (bool ok = false; !ok;) {
    for (Routine work = GenerateNextSection(ok); stopWatch.Start(), work.Step();) co_yield {};
    if (ok) break;
    Logging::LogError("couldn't generate a floor with seed " + std::to_string(seed));
    ++failedGenerationAttemptCount;
    if (generatedSectionInRunCount == 0) CurrentGameData::Clear();
    ResetGeneration();
    if (CameraFollow* camera = CameraFollow::Instance()) camera->Reset();
    co_yield {};
  }
  isGenerating = false;
  generationResult = true;
  OnGenerationComplete();
}

void BaseLevelGenerator::OnGenerationComplete() {
  bool isFirst = generatedSectionInRunCount == 1;
  if (teleportMainCharacterToTopOfNewLevelOnGenerationComplete) {
    betweenGeneratedFloorsChunks->TeleportToTopOfNewLevelOnGenerationComplete(isFirst);
    if (isFirst) OnRunStart();
  }
  if (!isFirst) FloorNumber::OnNewSectionGenerate(floor.medalTimes, floor.isTimed);
}

void BaseLevelGenerator::CancelGeneration() {
  if (!isGenerating) return Logging::LogError("not generating");
  StopRoutines();
  isGenerating = generationResult = false;
}

bool BaseLevelGenerator::GenerationResult() const {
  if (isGenerating) Logging::LogError("not finished running");
  return !isGenerating && generationResult;
}

bool BaseLevelGenerator::Contains(Vector2 place) const {
  return !hasInit || floor.bounds.Contains(Vector3(place, 0)) || betweenGeneratedFloorsChunks->Contains(place);
}

void BaseLevelGenerator::TeleportToOffLevelBetweenFloorChunksWhileLevelIsGenerating(bool showMainCharacterAppearing) {
  if (!hasInit) return;
  betweenGeneratedFloorsChunks->TeleportToOffLevelBetweenFloorChunksWhileLevelIsGenerating(showMainCharacterAppearing);
  teleportMainCharacterToTopOfNewLevelOnGenerationComplete = true;
}

void BaseLevelGenerator::TeleportToTopOfNewLevelOnGenerationComplete() {
  betweenGeneratedFloorsChunks->TeleportToTopOfNewLevelOnGenerationComplete(true);
}

void BaseLevelGenerator::OnRunStart() {
  FloorNumber::Initialise(floor.medalTimes, floor.isTimed);
  if (MainCharacterMove* heroine = MainCharacterMove::Instance()) heroine->LosePowerup(false);
}

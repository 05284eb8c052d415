#include "levelgen/BetweenGeneratedFloorsChunks.h"

#include "camera/ActionArea.h"
#include "camera/CameraFollow.h"
#include "collision/Collision.h"
#include "collision/Sprite.h"
#include "effects/SpriteTrail.h"
#include "enemies/Clayhead.h"
#include "heroine/MainCharacterMove.h"
#include "kit/Logging.h"
#include "kit/MiscMethods.h"
#include "levelgen/BaseLevelGenerator.h"
#include "pickups/BaseSpawner.h"
#include "scenery/Parallax.h"
#include "stage/MainLoop.h"

using LevelGeneration::BetweenGeneratedFloorsChunk, LevelGeneration::ChunkPrefabInfo, LevelGeneration::tileSideLength;

namespace {

constexpr Vector2 oneRow{0, tileSideLength};
constexpr Vector2 offLevel{-400, 0};
constexpr float outOfSight = 3.2f, outOfSightInFirstFall = 4;  // above the view
constexpr float closeToBottom = 1;

Vector2 ToUnits(Point tiles) { return Vector2(tiles) * tileSideLength; }

Box View() { return MiscMethods::CalculateCameraBounds(1, 1, *MainLoop::Instance()->MainCamera()); }

void FollowHer(bool snap) {
  CameraFollow* camera = CameraFollow::Instance();
  if (!camera) return;
  camera->StopShowingPoint();  // it belongs to the floor that she has left
  camera->PlayerFollow({}, snap);
}

}  // namespace

// A piece

BetweenGeneratedFloorsChunk::BetweenGeneratedFloorsChunk(const ChunkPrefabInfo& prefab, Object& parent)
    : prefab(prefab) {
  root = engine::Scenes::New(prefab.name);
  ChunkCopies copies(prefab, {root, false, ChunkCopies::SocketInTemplate(prefab), 0}, DifficultyRanks::Rank0,
                     FillPatternSets::Nothing);
  copies.ignoreTilemaps = false;
  copies.CopyAll();
  for (engine::TileMap* map : root->AllBelow<engine::TileMap>(Inactive::Include)) map->Remove();  // its pictures stay
  for (Sprite* sprite : root->AllBelow<Sprite>()) {
    sprite->dontClearInstance = true;
    sprites.push_back(sprite);
  }
  for (BaseSpawner* spawner : root->AllBelow<BaseSpawner>()) spawners.push_back(spawner);
  // They sleep with the piece. The action area would also wake those that stay away.
  for (ActionAreaElement* element : root->AllBelow<ActionAreaElement>()) element->SetEnabled(false);
  for (Clayhead* head : root->AllBelow<Clayhead>()) clayheads.push_back(head);

  if (prefab.cropped) {
    int top, bottom;
    prefab.FindTopAndBottom({}, top, bottom);
    Point low{prefab.cropped->min - prefab.iTileStartSocket.x, bottom};
    Point high{prefab.cropped->max - prefab.iTileStartSocket.x, top};
    bounds = {Vector3(ToUnits(low + high) * 0.5f, 0), Vector3(ToUnits(high - low + Point{1, 1}), 0)};
  } else {
    Logging::LogError("couldn't determine bounds for chunk used between generated floors: " + prefab.name);
    bounds = {{}, Vector3(1)};
  }
  root->SetParent(&parent);
  isPlaced = true;
  Remove();
}

void BetweenGeneratedFloorsChunk::Place(bool newFlip, Vector2 startSocketWorldPosition) {
  if (isPlaced) return Logging::LogError("already placed: " + prefab.name);
  placedPosition = Flat(Collision::AlignedToPixel(Vector3(startSocketWorldPosition, 0)));
  flip = newFlip;
  Vector2 socket = ToUnits(prefab.iTileStartSocket);
  if (flip) socket.x = -socket.x;
  root->SetPosition(Collision::AlignedToPixel(Vector3(placedPosition - socket, 0)));
  root->SetLocalScale({flip ? -1 : 1, 1, 1});
  ResetCollisionBounds();
  root->SetActive(true);
  for (const auto& spawner : spawners) spawner->OnBetweenGeneratedFloorsChunkPlace(flip);
  for (const auto& head : clayheads) {
    bool appears = Random::Value() > 0.5f;
    head->object().SetActive(appears);
    if (appears) head->Appear(false);
  }
  isPlaced = true;
}

void BetweenGeneratedFloorsChunk::KeepEmpty() {
  for (const auto& spawner : spawners) spawner->object().SetActive(false);
}

void BetweenGeneratedFloorsChunk::Remove() {
  constexpr Vector3 away{-1000, -1000, 0};
  if (!isPlaced) return Logging::LogError("not placed: " + prefab.name);
  for (const auto& spawner : spawners) spawner->OnBetweenGeneratedFloorsChunkRemove();
  root->SetActive(false);
  root->SetPosition(away);
  isPlaced = flip = false;
}

void BetweenGeneratedFloorsChunk::Move(Vector2 offset) {
  if (!isPlaced) return Logging::LogError("not placed: " + prefab.name);
  root->SetPosition(root->Position() + Vector3(offset, 0));
  placedPosition += offset;
  ResetCollisionBounds();
  for (const auto& spawner : spawners) spawner->OnBetweenGeneratedFloorsChunkMove(offset);
}

void BetweenGeneratedFloorsChunk::ResetCollisionBounds() {
  for (const auto& sprite : sprites)
    if (sprite) sprite->ResetCollisionBoundsAfterMoving();
}

Box BetweenGeneratedFloorsChunk::Bounds() const {
  Box box = bounds;
  if (flip) box.center.x = -box.center.x;
  box.center += Vector3(placedPosition, 0);
  return box;
}

Vector2 BetweenGeneratedFloorsChunk::EndSocketWorldPosition() const {
  return placedPosition + ToUnits(prefab.StartToEndSocketTileOffset(flip));
}

bool BetweenGeneratedFloorsChunk::IsOutOfView(const Box& view, float extraDistance) const {
  const auto& direction = prefab.assets.levelGenerationChunkAdvanceDirectionData;
  using enum LevelGenerationChunkAdvanceDirectionData::AdvanceDirections;
  if (direction && direction->advanceDirection == Up) return view.Min().y >= Bounds().Max().y;
  return view.Max().y <= Bounds().Min().y - extraDistance;
}

// Which piece comes next

BetweenGeneratedFloorsChunks::BetweenGeneratedFloorsChunks(BaseLevelGenerator& generator,
                                                           std::vector<std::unique_ptr<ChunkPrefabInfo>> given)
    : generator(generator), prefabs(std::move(given)) {
  constexpr int seed = -1, instancesOfEach = 2;
  GlobalRandom::Reset(seed);
  for (const auto& prefab : prefabs) {
    Types type = prefab->assets.levelGenerationChunkData->betweenGeneratedFloorChunkType;
    if (type == Types::Invalid) {
      Logging::LogError("unexpected between generated floor chunk type: " + prefab->name);
      continue;
    }
    Kind& kind = KindOf(type);
    kind.prefabs.push_back(prefab.get());
    for (int i = 0; i < (type == Types::MainCharacterSpawn ? 1 : instancesOfEach); ++i) AddChunk(kind, *prefab);
  }
  for (size_t i = 0; i < kinds.size(); ++i)
    if (kinds[i].prefabs.empty())
      Logging::LogError("the column between floors has no chunk of the type " + engine::NameOf(static_cast<Types>(i)));
}

bool BetweenGeneratedFloorsChunks::HasEveryType() const {
  return std::ranges::none_of(kinds, [](const Kind& kind) { return kind.prefabs.empty(); });
}

BetweenGeneratedFloorsChunk& BetweenGeneratedFloorsChunks::AddChunk(Kind& kind, const ChunkPrefabInfo& prefab) {
  GlobalRandom::Undisturbed floor;
  kind.chunks.push_back(std::make_unique<Chunk>(prefab, generator.object()));
  return *kind.chunks.back();
}

const ChunkPrefabInfo& BetweenGeneratedFloorsChunks::GetOtherPrefab(const Kind& kind) const {
  size_t count = kind.prefabs.size(), first = static_cast<size_t>(Random::Range(0, static_cast<int>(count)));
  for (size_t i = 0; i < count; ++i)
    if (auto* prefab = kind.prefabs[(first + i) % count]; prefab != kind.lastSelected) return *prefab;
  return *kind.prefabs[first];
}

BetweenGeneratedFloorsChunk& BetweenGeneratedFloorsChunks::GetAvailableChunk(Types type) {
  Kind& kind = KindOf(type);
  size_t count = kind.chunks.size(), first = static_cast<size_t>(Random::Range(0, static_cast<int>(count)));
  Chunk* chosen = nullptr;
  for (size_t i = 0; i < count && !chosen; ++i) {
    Chunk& chunk = *kind.chunks[(first + i) % count];
    bool isOther = &chunk.Prefab() != kind.lastSelected || kind.prefabs.size() == 1;
    if (!chunk.IsPlaced() && isOther) chosen = &chunk;
  }
  if (!chosen) chosen = &AddChunk(kind, GetOtherPrefab(kind));
  kind.lastSelected = &chosen->Prefab();
  return *chosen;
}

static bool DrawFlip(const BetweenGeneratedFloorsChunk& chunk) {
  return Random::Value() > 0.5f &&
         chunk.Prefab().assets.levelGenerationChunkData->whenUsedBetweenGeneratedFloorsCanFlip;
}

static LevelGeneration::BetweenGeneratedFloorChunkTypes DrawFillingType() {
  using enum LevelGeneration::BetweenGeneratedFloorChunkTypes;
  return Random::Value() > 0.3f ? LShape : StraightShort;
}

BetweenGeneratedFloorsChunk& BetweenGeneratedFloorsChunks::PlaceBelow(Types type, Vector2 socket) {
  Chunk& chunk = GetAvailableChunk(type);
  chunk.Place(DrawFlip(chunk), socket - oneRow);
  return chunk;
}

// Its course

void BetweenGeneratedFloorsChunks::Reset() {
  for (Chunk* chunk : PlacedChunks()) chunk->Remove();
  rollingState = RollingStates::Idling;
  hasResetCamera = false;
  highestPlacedChunk = nullptr;
}

void BetweenGeneratedFloorsChunks::Update() {
  switch (rollingState) {
    case RollingStates::Idling: return;
    case RollingStates::WaitingToStartRollingBottom:
      StartRollingBottom();
      if (rollingState == RollingStates::WaitingToStartRollingBottom) FollowHerUp();
      return;
    case RollingStates::RollingBottom: return RollBottom();
    case RollingStates::RollingBottomOffLevel: RemoveChunksAboveCamera(); return AddBottomChunkIfNeeded();
    case RollingStates::WaitingForTopChunksToGoOffScreen:
      FollowHerUp();
      RemoveChunksAboveCamera();
      if (!PlacedChunks().empty()) return;
      Reset();
      rollingState = RollingStates::WaitingToStartRollingBottom;
  }
}

/// Boots may carry her out of the floor again, where she came in: there the column goes on. It has no ledge to rest on,
/// and nothing to take a second time.
void BetweenGeneratedFloorsChunks::FollowHerUp() {
  Chunk* highest = PlacedChunks().empty() ? nullptr : FindHighestPlacedChunk();
  Vector2 socket = highest ? highest->StartSocketWorldPosition() : generator.CurrentFloor().firstChunkStartSocket;
  FillUpToCameraTop(socket + oneRow, Filling::EmptyAndStraight);
  if (!PlacedChunks().empty()) rollingState = RollingStates::WaitingForTopChunksToGoOffScreen;
}

/// As soon as she comes to the end of the floor, the column is laid below it, longer than the view.
void BetweenGeneratedFloorsChunks::StartRollingBottom() {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  const BaseLevelGenerator::Floor& floor = generator.CurrentFloor();
  const Box& above = floor.previousToLastChunkBounds;
  Box view = View();
  if (!heroine || view.Min().y > floor.lastChunkStartSocket.y) return;
  float x = heroine->object().Position().x;
  if (x < above.Min().x || x > above.Max().x) return;
  Reset();
  // High above a flower the view may be further below her than it reaches.
  float separation = std::max(CameraFollow::Instance()->WantToSeparateFromMainCharacter().y, 0.0f);
  PlaceChunksToFillStraight(view.extents.y + separation + outOfSightInFirstFall, floor.lastChunkEndSocket);
  highestPlacedChunk = FindHighestPlacedChunk();
  rollingState = RollingStates::RollingBottom;
}

void BetweenGeneratedFloorsChunks::RollBottom() {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine) return;
  if (!hasResetCamera && highestPlacedChunk && heroine->MakeBounds().Max().y < highestPlacedChunk->Bounds().Max().y) {
    FollowHer(false);
    hasResetCamera = true;
  }
  if (highestPlacedChunk && !heroine->IsDying() &&
      View().Max().y < highestPlacedChunk->StartSocketWorldPosition().y - outOfSightInFirstFall)
    return MoveOffLevel();
  RemoveChunksAboveCamera();
  AddBottomChunkIfNeeded();
}

void BetweenGeneratedFloorsChunks::MoveOffLevel() {
  MoveChunks(offLevel);
  MainCharacterMove::Instance()->TeleportToPosition(offLevel);
  Parallax::OnMainCharacterTeleported(offLevel.x, offLevel.y);
  rollingState = RollingStates::RollingBottomOffLevel;
  HideDropLight();
  generator.Generate(BaseLevelGenerator::GenerationResetTypes::OnPlayerCompleteSection, true);
}

void BetweenGeneratedFloorsChunks::TeleportToOffLevelBetweenFloorChunksWhileLevelIsGenerating(bool showAppearing) {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine) return;
  Reset();
  Chunk& spawn = GetAvailableChunk(Types::MainCharacterSpawn);
  spawn.Place(DrawFlip(spawn), offLevel - oneRow);
  rollingState = RollingStates::RollingBottomOffLevel;
  heroine->RespawnTo(
      Vector3(offLevel, 0),
      showAppearing ? RespawnTypes::RespawnToOnTheFloorAppearing : RespawnTypes::RespawnOnTheFloorStandingStill, false);
  FollowHer(true);
  if (!spawn.Prefab().StartMovingRight(spawn.IsFlipped())) heroine->FaceSide(false, !showAppearing);
  FillUpToCameraTop(offLevel);
  FillDownToCameraBottom(spawn.EndSocketWorldPosition());
  ShowDropLight();
  Parallax::Reset(offLevel.x, offLevel.y);
}

void BetweenGeneratedFloorsChunks::TeleportToTopOfNewLevelOnGenerationComplete(bool isFirstSectionInRun) {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine) return;
  Vector2 top = generator.CurrentFloor().firstChunkStartSocket;
  if (rollingState == RollingStates::Idling) {
    heroine->RespawnTo(Vector3(top, 0), RespawnTypes::RespawnOnTheFloorStandingStill, false);
    heroine->FaceSide(generator.CurrentFloor().firstChunkStartMovingRight, true);
    FollowHer(true);
    Reset();
    FillUpToCameraTop(top + oneRow);
    ShowDropLight();
  } else if (Chunk* lowest = IsOffLevel() ? FindLowestPlacedChunk() : nullptr) {
    Vector2 offset = top - lowest->EndSocketWorldPosition() + oneRow;
    MoveChunks(offset);
    Parallax::OnMainCharacterTeleported(offset.x, offset.y);
    heroine->RespawnTo(heroine->object().Position() + Vector3(offset, 0), RespawnTypes::RespawnUnnoticeable, false);
    heroine->TeleportDustFxSpritesToPosition(offset);
    if (auto* trail = heroine->object().GetBelow<SpriteTrail>()) trail->OnMainCharacterTeleported(offset);
    FollowHer(true);
    if (Object* light = generator.DropLight()) light->SetPosition(light->Position() + Vector3(offset, 0));
  } else {
    return Logging::LogError("unexpected state: " + engine::NameOf(rollingState));
  }
  rollingState = RollingStates::WaitingForTopChunksToGoOffScreen;
  Vector3 place = heroine->object().Position();
  if (isFirstSectionInRun) Parallax::Reset(place.x, place.y);
}

// Laying it

void BetweenGeneratedFloorsChunks::PlaceChunksToFillStraight(float height, Vector2 socket) {
  for (float laid = 0; laid <= height;) {
    bool isShort = height - laid <= outOfSight || Random::Value() <= 0.3f;
    Chunk& chunk = PlaceBelow(isShort ? Types::StraightShort : Types::StraightLong, socket);
    socket = chunk.EndSocketWorldPosition();
    laid += chunk.Bounds().Size().y;
  }
}

void BetweenGeneratedFloorsChunks::FillUpToCameraTop(Vector2 socket, Filling filling) {
  constexpr float halfTile = tileSideLength / 2;
  float top = View().Max().y + outOfSight;
  while (socket.y - halfTile <= top) {
    bool isEmpty = filling == Filling::EmptyAndStraight;
    Chunk& chunk = GetAvailableChunk(isEmpty ? Types::StraightShort : DrawFillingType());
    bool flip = DrawFlip(chunk);
    chunk.Place(flip, socket - ToUnits(chunk.Prefab().StartToEndSocketTileOffset(flip)));
    if (isEmpty) chunk.KeepEmpty();
    socket = chunk.StartSocketWorldPosition() + oneRow;
  }
}

void BetweenGeneratedFloorsChunks::FillDownToCameraBottom(Vector2 socket) {
  constexpr float halfTile = tileSideLength / 2;
  float bottom = View().Min().y;
  while (bottom <= socket.y - halfTile) socket = PlaceBelow(DrawFillingType(), socket).EndSocketWorldPosition();
}

void BetweenGeneratedFloorsChunks::AddBottomChunkIfNeeded() {
  Chunk* lowest = FindLowestPlacedChunk();
  if (lowest && View().Min().y < lowest->Bounds().Min().y + closeToBottom)
    PlaceBelow(DrawFillingType(), lowest->EndSocketWorldPosition());
}

void BetweenGeneratedFloorsChunks::RemoveChunksAboveCamera() {
  Box view = View();
  for (Chunk* chunk : PlacedChunks())
    if (chunk->IsOutOfView(view, outOfSight)) chunk->Remove();
}

void BetweenGeneratedFloorsChunks::MoveChunks(Vector2 offset) {
  for (Chunk* chunk : PlacedChunks()) chunk->Move(offset);
}

bool BetweenGeneratedFloorsChunks::Contains(Vector2 place) const {
  auto placed = PlacedChunks();
  return std::any_of(placed.begin(), placed.end(),
                     [place](auto* chunk) { return chunk->Bounds().Contains(Vector3(place, 0)); });
}

void BetweenGeneratedFloorsChunks::Mark(engine::Marks& marks) const {
  for (const Chunk* chunk : PlacedChunks()) marks.Outline(chunk->Bounds());
}

std::vector<BetweenGeneratedFloorsChunk*> BetweenGeneratedFloorsChunks::PlacedChunks() const {
  std::vector<Chunk*> placed;
  for (const Kind& kind : kinds)
    for (const auto& chunk : kind.chunks)
      if (chunk->IsPlaced()) placed.push_back(chunk.get());
  return placed;
}

BetweenGeneratedFloorsChunk* BetweenGeneratedFloorsChunks::FindHighestPlacedChunk() const {
  auto placed = PlacedChunks();
  auto highest = std::max_element(placed.begin(), placed.end(),
                                  [](auto* a, auto* b) { return a->Bounds().Max().y < b->Bounds().Max().y; });
  if (highest == placed.end()) Logging::LogError("couldn't find highest placed chunk");
  return highest == placed.end() ? nullptr : *highest;
}

BetweenGeneratedFloorsChunk* BetweenGeneratedFloorsChunks::FindLowestPlacedChunk() const {
  auto placed = PlacedChunks();
  auto lowest = std::min_element(placed.begin(), placed.end(),
                                 [](auto* a, auto* b) { return a->Bounds().Min().y < b->Bounds().Min().y; });
  if (lowest == placed.end()) Logging::LogError("couldn't find lowest placed chunk");
  return lowest == placed.end() ? nullptr : *lowest;
}

// The light that falls with her

void BetweenGeneratedFloorsChunks::ShowDropLight() {
  constexpr Vector2 above{0, 12};
  Object* light = generator.DropLight();
  if (!light) return;
  light->SetActive(true);
  light->SetPosition(Vector3(Flat(MainCharacterMove::Instance()->object().Position()) + above, 0));
}

void BetweenGeneratedFloorsChunks::HideDropLight() {
  if (Object* light = generator.DropLight()) light->SetActive(false);
}

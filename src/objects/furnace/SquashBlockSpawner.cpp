#include "objects/furnace/SquashBlockSpawner.h"

#include "audio/SoundEmitter.h"
#include "camera/ActionArea.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"

namespace {
constexpr float tile = 0.4f;  // units
}

void SquashBlockSpawner::Describe(Fields& fields) {
  TileTrackRider::Describe(fields);
  MEMBERS(fields, spawnBlocks, verticalMovement, spawningBottomOrLeft, moveVelocity, scaleMoveVelocityWithRank,
          spawnBlocksGridLengthOverride, notifyWhenMovedOption, offsetX, offsetY, offsetAmplitude, offsetFrequency);
  fields.Operation("OnElementEnteredActiveArea", &SquashBlockSpawner::OnElementEnteredActiveArea);
  fields.Operation("OnElementLeftActiveArea", &SquashBlockSpawner::DestroyAllSquashBlocks);
}

// Its place on a floor

void SquashBlockSpawner::OnPlaceChunk(const ChunkPlacement& chunk) {
  TileTrackRider::OnPlaceChunk(chunk);
  isMirrored = chunk.flip;
  if (scaleMoveVelocityWithRank) moveVelocity *= LevelGeneration::RankFactor(chunk.difficultyRank, 1, 1.2f, 1.4f);
  for (SpawnBlock& block : spawnBlocks) {
    Point& cell = block.tileIndex;
    if (verticalMovement && isMirrored) cell.x = -cell.x;  // a level track already runs the other way
    int& row = verticalMovement ? cell.y : cell.x;
    if (spawningBottomOrLeft) row = -row;  // the first row goes ahead
  }
}

void SquashBlockSpawner::OnPlaced() {
  if (!tileTrack || spawnBlocks.empty() || moveVelocity <= 0) return;
  loopMoveTime = static_cast<float>(tileTrack->TileCount()) / moveVelocity;
  Point low = spawnBlocks[0].tileIndex, high = low;
  for (SpawnBlock& block : spawnBlocks) {
    Point& cell = block.tileIndex;
    low = {std::min(low.x, cell.x), std::min(low.y, cell.y)};
    high = {std::max(high.x, cell.x), std::max(high.y, cell.y)};
    if (!verticalMovement) std::swap(cell.x, cell.y);  // from now on y is the row
  }
  rowCount = std::max((verticalMovement ? high.y - low.y : high.x - low.x) + 1, spawnBlocksGridLengthOverride);
  for (SpawnBlock& block : spawnBlocks) block.tileIndex.y = MiscMethods::Repeat(block.tileIndex.y, rowCount);
  CoverStream(low, high);
}

/// Keeps it awake, and heard, wherever its blocks are.
void SquashBlockSpawner::CoverStream(Point low, Point high) const {
  constexpr float silentHeight = 5, loudHeight = 7;
  auto* element = object().GetAbove<ActionAreaElement>();
  if (!element) return;
  element->RecalculateBounds();
  Vector3 across = verticalMovement ? Vector3(1, 0, 0) : Vector3(0, 1, 0);
  Vector3 middle = low + high, size = high - low + Point{1, 1};
  Box stream = element->Bounds(), strip = stream;
  strip.center += across * middle * (tile / 2);
  strip.extents += across * size * (tile / 2);
  stream.Enclose(strip);
  element->OverrideBounds(stream);
  auto* emitter = object().GetBelow<SquashBlockSpawnerSoundEmitter>();
  if (!emitter) return;
  emitter->OverrideBounds(stream);
  emitter->SetVolumeScale(Clamp01(InverseLerp(silentHeight, loudHeight, stream.Size().y)));
}

// The stream

float SquashBlockSpawner::CurrentRow() const { return (GameTime::time + timeOffset) * moveVelocity; }

void SquashBlockSpawner::OnElementEnteredActiveArea() {
  if (!HasStream()) return;
  DestroyAllSquashBlocks();
  int row = static_cast<int>(std::floor(CurrentRow()));
  SpawnRows(row - tileTrack->TileCount() + 1, row);
}

void SquashBlockSpawner::DestroyAllSquashBlocks() {
  for (const auto& block : std::exchange(squashBlocks, {}))
    if (block) block->DespawnOrDestroy();
}

void SquashBlockSpawner::OnStep() {
  if (!HasStream() || ClosesTrack()) return;
  int row = static_cast<int>(std::floor(CurrentRow()));
  if (iLastRow < row) SpawnRows(std::max(iLastRow, row - tileTrack->TileCount()) + 1, row);
}

void SquashBlockSpawner::SpawnRows(int first, int last) {
  for (int row = first; row <= last; ++row)
    for (const SpawnBlock& block : spawnBlocks)
      if (block.tileIndex.y == MiscMethods::Repeat(row, rowCount) && block.hideLikelyhood < 1 &&
          Random::Value() >= block.hideLikelyhood)
        SpawnSquashBlock(block, (CurrentRow() - static_cast<float>(row)) / moveVelocity);
  iLastRow = last;
}

void SquashBlockSpawner::SpawnSquashBlock(const SpawnBlock& spawnBlock, float secondsAgo) {
  Pooling* pools = Pooling::Instance();
  auto* block = pools ? pools->Spawn<SquashBlockPooled>(SquashBlockPrefab(spawnBlock.blockSize), {}) : nullptr;
  if (!block) return;
  std::string size = engine::NameOf(spawnBlock.blockSize).substr(std::string_view("Size").size());
  Vector2 middle = Vector2(size[0] - '0', size[2] - '0') * (tile / 2);
  float across = static_cast<float>(spawnBlock.tileIndex.x) * tile;
  block->spawner = this;
  block->displacement = Vector2(isMirrored ? -middle.x : middle.x, middle.y) +
                        (verticalMovement ? Vector2(across, 0) : Vector2(0, across));
  // The offset shifts the pattern, and also each block along the track.
  block->startTime = GameTime::time - secondsAgo - timeOffset;
  block->object().SetPosition(PlaceOf(*block, block->MoveTime()));
  block->sprite->info.canSquashMainCharacter = verticalMovement;
  block->sprite->ResetCollisionBoundsAfterMoving();
  block->sprite->info.notifyWhenMovedOption = notifyWhenMovedOption;
  block->sprite->KillMainCharacterIfOverlapping();
  squashBlocks.push_back(block);
  block->object().Require<Spawnable>().SetOnDespawnedOrDestroyedMethod(
      {this, [this](Spawnable& gone) { std::erase(squashBlocks, gone.Get<SquashBlockPooled>()); }});
}

Vector3 SquashBlockSpawner::PlaceOf(const SquashBlockPooled& block, float share) const {
  Vector2 wobble(offsetX.At(offsetFrequency.x * GameTime::time), offsetY.At(offsetFrequency.y * GameTime::time));
  return TrackPosition(share) + Vector3(block.displacement + wobble * offsetAmplitude, 0);
}

// A jelly

void SquashBlockPooled::OnCreate() {
  sprite = &object().Require<GenericSprite>();
  object().GetBelow<SpriteAnimator>()->Play(SquashBlockClip(blockSize, "idle"));
}

float SquashBlockPooled::MoveTime() const {
  float time = (GameTime::time - startTime) / spawner->loopMoveTime;
  return spawner->ClosesTrack() ? time - std::floor(time) : std::min(time, 1.0f);
}

void SquashBlockPooled::OnStep() {
  if (!spawner) return DespawnOrDestroy();
  float share = MoveTime();
  object().SetPosition(spawner->PlaceOf(*this, share));
  if (share >= 1) DespawnOrDestroy();
}

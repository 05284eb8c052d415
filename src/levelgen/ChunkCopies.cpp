#include "levelgen/ChunkCopies.h"

#include "collision/Sprite.h"
#include "kit/ExtensionMethods.h"
#include "levelgen/NestedChunk.h"

using LevelGeneration::ChunkPrefabInfo, LevelGeneration::tileSideLength, LevelGeneration::tileCenterOffset;

namespace {

bool IsTilemap(const Object& object) { return ExtensionMethods::CaseInsensitiveContains(object.name, "tilemap"); }
bool HoldsNestedChunk(const Object& object) {
  return object.GetBelow<LevelGenerationNestedChunk>(Inactive::Include) != nullptr;
}

Quaternion FlipRotation(const Object& original) {
  float angle = original.LocalAngle();
  auto isNear = [&](float degrees) { return std::abs(angle - degrees) < 2; };
  if (!isNear(90) && !isNear(270)) return original.LocalRotation();
  return engine::Turned(isNear(90) ? 270.0f : 90.0f);
}

void MirrorBelow(const Object& parent) {
  for (Object* child : parent.Children()) {
    ExtensionMethods::MirrorLocalX(*child);
    child->SetLocalRotation(FlipRotation(*child));
    MirrorBelow(*child);
  }
}

}  // namespace

void ChunkCopies::CopyAll() {
  for (Object* child : chunk.root->Children()) {
    bool isRanked = child->GetAbove<LevelGenerationDifficultyRanked>() != nullptr;
    if (!child->IsSelfActive() || !IsWanted(*child) || HoldsOnlyMaps(*child)) continue;
    if (HoldsNestedChunk(*child) && !isRanked) continue;  // filled after all else
    Copy(*child, FindShiftForPosition(Flat(child->Position()), chunk));
  }
}

void ChunkCopies::CopyDirectly(const Object& original) {
  if (original.IsSelfActive() && IsWanted(original) && !HoldsOnlyMaps(original)) Copy(original, {});
}

bool ChunkCopies::IsWanted(const Object& original) const {
  auto* ranked = original.GetAbove<LevelGenerationDifficultyRanked>();
  if (ranked && !LevelGeneration::IsWithinDifficultyRank(rank, ranked->difficultyRank)) return false;
  auto* selected = original.GetAbove<LevelGenerationFillPatternSetSelected>();
  return !selected || LevelGeneration::IsFillPatternSetMatching(set, selected->levelLayoutSlotSectionFillPatternSet);
}

bool ChunkCopies::HoldsOnlyMaps(const Object& original) const {
  if (!ignoreTilemaps) return false;
  if (IsTilemap(original)) return true;
  bool isFolder = original.GetAbove<LevelGenerationDifficultyRanked>() ||
                  (original.GetAbove<LevelGenerationFillPatternSetSelected>() && original.ChildCount() > 0);
  const auto& children = original.Children();
  return isFolder && std::all_of(children.begin(), children.end(), [](Object* child) { return IsTilemap(*child); });
}

void ChunkCopies::Copy(const Object& original, const std::optional<Span>& span) {
  Object* copy;
  if (original.Get<LevelGenerationDifficultyRanked>()) {
    copy = engine::Scenes::New(original.name);
    copy->SetParent(place.parent);
    for (Object* child : original.Children())
      if (!(ignoreTilemaps && IsTilemap(*child)) && !HoldsNestedChunk(*child)) CopySingle(*child, span, copy);
  } else {
    copy = CopySingle(original, span, place.parent);
  }
  made.push_back(copy);
  for (Sprite* sprite : copy->AllBelow<Sprite>()) sprite->ResetCollisionBoundsAfterMoving();
}

Object* ChunkCopies::CopySingle(const Object& original, const std::optional<Span>& span, Object* parent) const {
  Vector2 position = Flat(original.Position());
  if (span) position = ShiftPosition(position, place.shift, *span);
  Vector2 offset = position - SocketInTemplate(chunk);
  if (place.flip) offset.x = -offset.x;
  // It sleeps until it is mirrored, so that it begins its life as it will stand
  Object* asleep = engine::Scenes::New("asleep");
  asleep->SetActive(false);
  Object* copy = Instantiate(&original, Vector3(place.socket + offset, 0),
                             place.flip ? FlipRotation(original) : original.LocalRotation(), asleep);
  copy->name = original.name;
  if (place.flip) MirrorBelow(*copy);
  copy->SetParent(nullptr);  // here it begins: its parent is off while a floor is built
  copy->SetParent(parent);
  asleep->DestroyNow();
  return copy;
}

Vector2 ChunkCopies::SocketInTemplate(const ChunkPrefabInfo& chunk) {
  if (chunk.maps.empty()) return {};
  return Flat(chunk.maps[0].tileMap->CellPosition(chunk.iTileStartSocket.x, chunk.iTileStartSocket.y)) +
         tileCenterOffset;
}

std::optional<ChunkCopies::Span> ChunkCopies::FindShiftForPosition(Vector2 position, const ChunkPrefabInfo& chunk) {
  if (chunk.maps.empty()) return {};
  const engine::TileMap& tileMap = *chunk.maps[0].tileMap;
  auto row = static_cast<int>(std::floor(tileMap.FractionalCellAt(Vector3(position, 0)).y));
  if (row < 0 || row >= chunk.height || !chunk.innerSpans[static_cast<size_t>(row)]) return {};
  auto span = *chunk.innerSpans[static_cast<size_t>(row)];
  return Span{tileMap.CellPosition(span.min, row).x, tileMap.CellPosition(span.max, row).x + tileSideLength};
}

Vector2 ChunkCopies::ShiftPosition(Vector2 position, int shiftTiles, const Span& span) {
  if (shiftTiles == 0 || position.x < span.left || position.x > span.right) return position;
  float moved = position.x + static_cast<float>(shiftTiles) * tileSideLength - span.left;
  return {span.left + engine::Repeat(moved, span.right - span.left), position.y};
}

#include "levelgen/FillPattern.h"

#include "collision/Sprite.h"
#include "kit/ExtensionMethods.h"
#include "kit/Logging.h"
#include "levelgen/NestedChunk.h"

namespace LevelGeneration {

using engine::TileMap;

SpriteIdSet::SpriteIdSet(const TileMap& map, bool addEmptyTiles) {
  for (int layer = 0; layer < map.LayerCount(); ++layer)
    for (int y = 0; y < map.Height(); ++y)
      for (int x = 0; x < map.Width(); ++x)
        if (int id = map.Tile(x, y, layer); id >= 0 || addEmptyTiles) spriteIds.insert(id);
}

void AddTileReplacementInfos(const TileMap& map, bool bothWays, TileReplacementInfos& infos) {
  constexpr int replacedLayer = 0, replacementLayer = 3;
  for (int y = 0; y < map.Height(); ++y)
    for (int x = 0; x < map.Width(); ++x) {
      int tile = map.Tile(x, y, replacedLayer), replacement = map.Tile(x, y, replacementLayer);
      if (tile < 0) continue;
      if (replacement < 0) Logging::LogError("invalid mapping to replacement tile, shouldn't be empty");
      infos[tile] = replacement;
      if (bothWays && replacement >= 0) infos[replacement] = tile;
    }
}

FillPattern::FillPattern(const Object& root, const Object* tileReplacement) {
  for (const TileMap* map : root.AllBelow<TileMap>()) srcTilemaps.push_back(map);
  if (srcTilemaps.empty()) {
    Logging::LogError("fill pattern: " + root.name + " has no tilemap");
    return;
  }
  FindObjects(root);
  if (auto* map = tileReplacement ? tileReplacement->GetBelow<TileMap>() : nullptr)
    AddTileReplacementInfos(*map, false, tileReplacementInfos);
}

void FillPattern::FindObjects(const Object& root) {
  for (Object* child : root.Children()) {
    if (child->Get<TileMap>() || child->GetBelow<LevelGenerationNestedChunk>(Inactive::Include)) continue;
    Point cell = FloorToPoint(srcTilemaps[0]->FractionalCellAt(child->Position()));
    things.push_back({{MiscMethods::Repeat(cell.x, Width()), MiscMethods::Repeat(cell.y, Height())},
                      Flat(child->Position()) - Vector2(cell) * tileSideLength,
                      child});
  }
}

Point FillPattern::GetSourceTilemapRandomOffset(SeededRandom& random) const {
  int x = ExtensionMethods::Range(random, 0, Width());
  return {x, ExtensionMethods::Range(random, 0, Height())};
}

Routine FillPattern::Fill(Area area, Point sourceOffset, const TileMapList& destTilemaps, Object& parent,
                          MiscMethods::RoutineStopWatch& stopWatch) const {
  auto replace = [this](TileMap& map, int x, int y, int layer) {
    auto found = tileReplacementInfos.find(map.Tile(x, y, layer));
    if (found == tileReplacementInfos.end()) return false;
    map.SetTile(x, y, layer, found->second);
    return true;
  };
  int width = Width(), height = Height();
  if (area.replaceExtraLayer >= 0 && !tileReplacementInfos.empty())
    for (int y = area.min.y; y <= area.max.y; ++y) {
      for (int x = area.min.x; x <= area.max.x; ++x) replace(*area.map, x, y, area.replaceExtraLayer);
      if (stopWatch.IsOutOfTime()) co_yield {};
    }
  sourceOffset.y = MiscMethods::Repeat(sourceOffset.y - 1 - area.jDestTileTopAtHeight, height);
  for (int y = area.min.y; y <= area.max.y; ++y) {
    for (int x = area.min.x; x <= area.max.x; ++x) {
      if (replace(*area.map, x, y, area.layer)) continue;
      if (area.keys && !area.keys->Contains(area.map->Tile(x, y, area.layer))) continue;
      Point source{MiscMethods::Repeat(x + sourceOffset.x, width), MiscMethods::Repeat(y + sourceOffset.y, height)};
      bool isHidden = area.layer != 0 && area.map->Tile(x, y, 0) >= 0;  // behind something: nobody would see a thing
      if (CopyCell(source, {x, y}, destTilemaps) && !isHidden) CopyObjects(source, {x, y}, *destTilemaps[0], parent);
    }
    if (stopWatch.IsOutOfTime()) co_yield {};
  }
}

// Layer by layer, in their order: only chunks and edges look for layers of the same kind.
bool FillPattern::CopyCell(Point source, Point dest, const TileMapList& destTilemaps) const {
  bool isWritten = false;
  for (const TileMap* from : srcTilemaps)
    for (TileMap* to : destTilemaps)
      for (int layer = 0; from->Data() == to->Data() && layer < std::min(from->LayerCount(), to->LayerCount()); ++layer)
        if (int raw = from->Raw(source.x, source.y, layer); raw >= 0) {
          to->SetRaw(dest.x, dest.y, layer, raw);
          isWritten = true;
        }
  return isWritten;
}

void FillPattern::CopyObjects(Point source, Point dest, const TileMap& destTilemap, Object& parent) const {
  for (const Thing& thing : things) {
    if (thing.cell != source) continue;
    Vector2 place = Flat(destTilemap.object().Position()) + Vector2(dest) * tileSideLength + thing.away;
    Object* copy = Instantiate(thing.original, Vector3(place, 0));
    copy->name = thing.original->name;
    copy->SetParent(&parent);
    for (Sprite* sprite : copy->AllBelow<Sprite>()) sprite->ResetCollisionBoundsAfterMoving();
  }
}

}  // namespace LevelGeneration

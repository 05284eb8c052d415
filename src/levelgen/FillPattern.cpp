/*
 * Repeats a small template over an area of the level and sets copies of its objects into it. The
 * constructor sorts the template into plain maps, pictures and objects, each remembered by its
 * cell. Fill first swaps tiles that have a replacement, then dresses the remaining cells that
 * match the keys, and notes in a Room which of them can be seen. Only when the whole area is
 * dressed does it go over it again to place the pictures, which need to know their surroundings.
 * Source cells wrap at the size of the first map, so that map sets the period of the whole
 * pattern.
 */
#include "levelgen/FillPattern.h"

#include "collision/Sprite.h"
#include "engine/sprites/Sprite.h"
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

// When a tile occurs in several cells, the last one read wins. With `bothWays`, tile 5 over
// replacement 9 stores 5 to 9 and 9 to 5. An empty replacement gets no way back, as a key of -1
// would match empty cells.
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

FillPattern::FillPattern(const Object& root, const Object* tileReplacement) : pictures(root) {
  for (const TileMap* map : root.AllBelow<TileMap>())
    if (!PatternPictures::AreDrawnIn(*map)) srcTilemaps.push_back(map);
  if (srcTilemaps.empty()) {
    Logging::LogError("fill pattern: " + root.name + " has no tilemap");
    return;
  }
  FindObjects(root);
  if (auto* map = tileReplacement ? tileReplacement->GetBelow<TileMap>() : nullptr)
    AddTileReplacementInfos(*map, false, tileReplacementInfos);
}

// Looks at direct children only, and needs the first map to turn positions into cells. The cell is
// wrapped into the pattern, but the offset is measured from the unwrapped one: in a pattern 8
// wide, an object at column 9 is filed under column 1 and keeps its small offset within the tile.
void FillPattern::FindObjects(const Object& root) {
  for (Object* child : root.Children()) {
    if (child->Get<TileMap>() || child->GetBelow<LevelGenerationNestedChunk>(Inactive::Include)) continue;
    Point cell = FloorToPoint(srcTilemaps[0]->FractionalCellAt(child->Position()));
    auto* picture = child->GetBelow<engine::Sprite>(Inactive::Include);
    things.push_back({{MiscMethods::Repeat(cell.x, Width()), MiscMethods::Repeat(cell.y, Height())},
                      Flat(child->Position()) - Vector2(cell) * tileSideLength,
                      picture ? picture->Bounds().Max().y - child->Position().y : 0,
                      child});
  }
}

Point FillPattern::GetSourceTilemapRandomOffset(SeededRandom& random) const {
  // Drawn before y; the order of the two draws is part of what a seed yields.
  int x = ExtensionMethods::Range(random, 0, Width());
  return {x, ExtensionMethods::Range(random, 0, Height())};
}

/// The dressed cells that nothing hides, and no picture covers yet.
class FillPattern::Room {
 public:
  Room(Point min, Point max) : min(min), size(max - min + Point{1, 1}), isFree(static_cast<size_t>(size.x * size.y)) {}

  void Set(Point cell, bool free) { isFree[Index(cell)] = free; }

  /// A picture wants a free cell all around it. It moves up or down a little to get that.
  std::optional<Point> FindPlace(const PatternPictures::Picture& picture, Point offset) const {
    // Nearest rows come first, up to 6 away, and the picture moves as a whole, never sideways.
    for (int up : {0, 1, -1, 2, -2, 3, -3, 4, -4, 5, -5, 6, -6})
      if (Point moved = offset + Point{0, up};
          std::ranges::all_of(picture, [&](Point cell) { return IsFreeAround(cell + moved); }))
        return moved;
    return {};
  }

 private:
  size_t Index(Point cell) const { return static_cast<size_t>((cell.y - min.y) * size.x + cell.x - min.x); }
  // The border of the area is refused first, because the nine cells looked at must all lie inside:
  // `Index` doesn't check. In an area 10 wide, columns 1 to 8 can hold a picture.
  bool IsFreeAround(Point cell) const {
    Point place = cell - min;
    if (place.x < 1 || place.y < 1 || place.x > size.x - 2 || place.y > size.y - 2) return false;
    for (int y = -1; y <= 1; ++y)
      for (int x = -1; x <= 1; ++x)
        if (!isFree[Index(cell + Point{x, y})]) return false;
    return true;
  }

  // `size` must stay declared before `isFree`, whose initialiser reads it. All cells begin as not
  // free, so those that Fill skips count as occupied.
  Point min, size;
  std::vector<bool> isFree;
};

// The references, and the keys that the area points to, are used again after each yield, so they
// have to outlive the routine.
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
  // Makes the chosen row show the top of the pattern when the offset is 0. With height 4 and that
  // row at 10, -11 wraps to 1, and row 10 then reads (10 + 1) mod 4 = 3, the uppermost.
  sourceOffset.y = MiscMethods::Repeat(sourceOffset.y - 1 - area.jDestTileTopAtHeight, height);
  auto sourceOf = [&](int x, int y) {
    return Point{MiscMethods::Repeat(x + sourceOffset.x, width), MiscMethods::Repeat(y + sourceOffset.y, height)};
  };
  float top = area.map->CellPosition(0, area.jDestTileTopAtHeight + 1).y;
  Room room(area.min, area.max);
  for (int y = area.min.y; y <= area.max.y; ++y) {
    for (int x = area.min.x; x <= area.max.x; ++x) {
      // A replaced cell is finished: it gets no pattern, no objects, and isn't free for pictures.
      if (replace(*area.map, x, y, area.layer)) continue;
      if (area.keys && !area.keys->Contains(area.map->Tile(x, y, area.layer))) continue;
      Point source = sourceOf(x, y);
      bool isHidden = area.layer != 0 && area.map->Tile(x, y, 0) >= 0;  // behind something: nobody would see a thing
      room.Set({x, y}, !isHidden);
      // Hidden cells still get their tiles, but no objects. Objects in cells that belong to a
      // picture wait for CopyPicture, or they would stand there even where the picture finds no
      // place.
      if (CopyCell(source, {x, y}, destTilemaps) && !isHidden && !pictures.Cover(source))
        CopyObjects(source, {x, y}, *destTilemaps[0], parent, top);
    }
    if (stopWatch.IsOutOfTime()) co_yield {};
  }
  // A pass of its own: pictures may move to rows above or below, where the first loop would draw
  // over them, and their room is known only when all cells are marked.
  for (int y = area.min.y; y <= area.max.y; ++y) {
    for (int x = area.min.x; x <= area.max.x; ++x) {
      const PatternPictures::Picture* picture = pictures.BeginningAt(sourceOf(x, y));
      auto offset = picture ? room.FindPlace(*picture, Point{x, y} - (*picture)[0]) : std::nullopt;
      if (!offset) continue;
      CopyPicture(*picture, *offset, destTilemaps, parent);
      // As a picture wants free cells around it, this also keeps the next one from touching it.
      for (Point cell : *picture) room.Set(cell + *offset, false);
    }
    if (stopWatch.IsOutOfTime()) co_yield {};
  }
}

bool FillPattern::CopyCell(Point source, Point dest, const TileMapList& destTilemaps) const {
  bool isWritten = false;
  // `|=` copies from every map even after one has written something; `||` would stop at the first.
  for (const TileMap* from : srcTilemaps) isWritten |= CopyPatternCell(*from, source, dest, destTilemaps);
  return isWritten;
}

void FillPattern::CopyPicture(const PatternPictures::Picture& picture, Point offset, const TileMapList& destTilemaps,
                              Object& parent) const {
  pictures.Copy(picture, offset, destTilemaps);
  // A picture may run over the edge of the pattern, while objects are filed under wrapped cells,
  // hence the wrapping for the lookup. No highest point is given, so none of its objects is left
  // out for its height.
  for (Point cell : picture) CopyObjects(pictures.Wrapped(cell), cell + offset, *destTilemaps[0], parent);
}

void FillPattern::CopyObjects(Point source, Point dest, const TileMap& destTilemap, Object& parent,
                              float highest) const {
  for (const Thing& thing : things) {
    if (thing.cell != source) continue;
    Vector2 place = Flat(destTilemap.object().Position()) + Vector2(dest) * tileSideLength + thing.offset;
    // Compares the top of the object's picture, not its foot, with the limit. Objects without a
    // picture have height 0.
    if (place.y + thing.height > highest) continue;
    Object* copy = Instantiate(thing.original, Vector3(place, 0));
    copy->name = thing.original->name;
    copy->SetParent(&parent);
    for (Sprite* sprite : copy->AllBelow<Sprite>()) sprite->ResetCollisionBoundsAfterMoving();
  }
}

}  // namespace LevelGeneration

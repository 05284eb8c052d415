#pragma once
#include <unordered_map>
#include <unordered_set>

#include "kit/MiscMethods.h"
#include "kit/SeededRandom.h"
#include "levelgen/PatternPictures.h"

namespace LevelGeneration {

/// Tiles of one kind. -1 among them stands for an empty cell.
struct SpriteIdSet {
  std::unordered_set<int> spriteIds;

  SpriteIdSet() = default;
  SpriteIdSet(std::initializer_list<int> ids) : spriteIds(ids) {}
  /// Every tile that a map shows; with `addEmptyTiles` also -1, when one of its cells is empty.
  explicit SpriteIdSet(const engine::TileMap& map, bool addEmptyTiles = false);

  bool Contains(int id) const { return spriteIds.contains(id); }
};

/// Maps each tile to the one that replaces it.
using TileReplacementInfos = std::unordered_map<int, int>;

/// Reads them from a map that has a tile in layer 0, and in the same cell of layer 3 the one that replaces it.
void AddTileReplacementInfos(const engine::TileMap& map, bool bothWays, TileReplacementInfos& infos);

/// A small map that is repeated over marked cells of the level, with the objects that stand in it.
class FillPattern {
 public:
  FillPattern(const Object& root, const Object* tileReplacement);

  int Width() const { return srcTilemaps[0]->Width(); }
  int Height() const { return srcTilemaps[0]->Height(); }
  const std::vector<const engine::TileMap*>& SrcTilemaps() const { return srcTilemaps; }
  Point GetSourceTilemapRandomOffset(SeededRandom& random) const;

  struct Area {
    engine::TileMap* map;  // the one whose cells are looked at
    int layer;
    const SpriteIdSet* keys = nullptr;  // cells with other tiles stay as they are; none: every cell is dressed
    int replaceExtraLayer = -1;         // in which tiles are replaced too
    Point min = {}, max = {};           // both are dressed
    int jDestTileTopAtHeight = 0;       // the row that shows the uppermost one of the pattern
  };
  Routine Fill(Area area, Point sourceOffset, const TileMapList& destTilemaps, Object& parent,
               MiscMethods::RoutineStopWatch& stopWatch) const;

 private:
  struct Thing {
    Point cell;      // where it stands
    Vector2 offset;  // from that cell's place
    float height;    // of its picture above that
    Ref<Object> original;
  };

  class Room;  // for pictures

  void FindObjects(const Object& root);
  bool CopyCell(Point source, Point dest, const TileMapList& destTilemaps) const;
  void CopyPicture(const PatternPictures::Picture& picture, Point offset, const TileMapList& destTilemaps,
                   Object& parent) const;
  void CopyObjects(Point source, Point dest, const engine::TileMap& destTilemap, Object& parent,
                   float highest = std::numeric_limits<float>::max()) const;  // what would stand out above is left out

  std::vector<const engine::TileMap*> srcTilemaps;  // the first one is as large as the pattern
  PatternPictures pictures;
  std::vector<Thing> things;
  TileReplacementInfos tileReplacementInfos;
};

}  // namespace LevelGeneration

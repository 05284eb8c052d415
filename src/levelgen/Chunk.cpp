#include "levelgen/Chunk.h"


namespace LevelGeneration {

using engine::TileMap;

namespace {

const engine::TileLayer* FindLayerByHash(const TileMap& tileMap, int hash) {
  for (int i = 0; i < tileMap.LayerCount(); ++i)
    if (tileMap.Layer(i).hash == hash) return &tileMap.Layer(i);
  return nullptr;
}

}  // namespace

bool ChunkPrefabInfo::Map::IsFor(DifficultyRanks wantedRank, FillPatternSets wantedSet) const {
  return (!rank || IsWithinDifficultyRank(wantedRank, *rank)) && (!set || IsFillPatternSetMatching(wantedSet, *set));
}

// Looking through a template

ChunkPrefabInfo::ChunkPrefabInfo(Object& root, const SocketTiles& sockets, int solidLayerHash)
    : root(&root), name(root.name) {
  if (auto* chunk = root.Get<LevelGenerationChunk>()) assets = chunk->assets;
  FindMaps();
  if (maps.empty()) return;
  width = maps[0].tileMap->Width();
  height = maps[0].tileMap->Height();
  iTileStartSocket = FindTile(sockets.start);
  iTileEndSocket = FindTile(sockets.end);
  for (int row = 0; row < height; ++row) innerSpans.push_back(FindInnerSpan(row, solidLayerHash));
  FindCroppedColumns(solidLayerHash);
}

void ChunkPrefabInfo::FindMaps() {
  std::vector<std::string> rankNames;  // of the objects that hold the ranks
  for (TileMap* tileMap :
       root->AllBelow<TileMap>(IsUsedBetweenGeneratedFloors() ? Inactive::Include : Inactive::Skip)) {
    Map map{tileMap, {}, {}};
    auto* ranked = tileMap->object().GetAbove<LevelGenerationDifficultyRanked>();
    if (ranked) map.rank = ranked->difficultyRank;
    if (auto* selected = tileMap->object().GetAbove<LevelGenerationFillPatternSetSelected>())
      map.set = selected->levelLayoutSlotSectionFillPatternSet;
    std::string rankName = ranked ? ranked->object().name : "";
    auto after = std::find_if(rankNames.begin(), rankNames.end(), [&](auto& other) { return other < rankName; });
    maps.insert(maps.begin() + (after - rankNames.begin()), map);
    rankNames.insert(after, rankName);
  }
}

Point ChunkPrefabInfo::FindTile(int sprite) const {
  for (const Map& map : maps)
    for (int layer = 0; layer < map.tileMap->LayerCount(); ++layer)
      for (int y = 0; y < map.tileMap->Height(); ++y)
        for (int x = 0; x < map.tileMap->Width(); ++x)
          if (map.tileMap->Tile(x, y, layer) == sprite) return {x, y};
  return Point::none;
}

/// The column behind the wall at one end of a row.
static std::optional<int> FindEndOfWall(const engine::TileLayer& layer, int row, bool fromLeft) {
  int wall = -1, last = layer.Width() - 1;
  for (int i = 0; i <= last; ++i) {
    int x = fromLeft ? i : last - i, sprite = engine::RawTile::Sprite(layer.Raw(x, row));
    if (wall < 0)
      wall = sprite;
    else if (sprite != wall)
      return x;
  }
  return {};
}

std::optional<ChunkPrefabInfo::InnerSpan> ChunkPrefabInfo::FindInnerSpan(int row, int solidLayerHash) const {
  auto find = [&](bool fromLeft) -> std::optional<int> {
    for (const Map& map : maps)
      if (auto* layer = FindLayerByHash(*map.tileMap, solidLayerHash)) {
        if (row >= layer->Height()) return {};
        if (auto end = FindEndOfWall(*layer, row, fromLeft)) return end;
      }
    return {};
  };
  auto min = find(true), max = find(false);
  return min && max && *min < *max ? std::optional(InnerSpan{*min, *max}) : std::nullopt;
}

void ChunkPrefabInfo::FindCroppedColumns(int solidLayerHash) {
  if (assets.levelGenerationChunkData && assets.levelGenerationChunkData->forceCroppedBoundsToTilemapDimensions) {
    cropped = {0, width - 1};
    return;
  }
  auto map = std::find_if(maps.begin(), maps.end(),
                          [&](const Map& each) { return FindLayerByHash(*each.tileMap, solidLayerHash) != nullptr; });
  if (map == maps.end()) return;
  const TileMap& tileMap = *map->tileMap;
  for (int layer = 0; layer < tileMap.LayerCount(); ++layer)
    for (int y = 0; y < tileMap.Height(); ++y)
      for (int x = 0; x < tileMap.Width(); ++x)
        if (tileMap.Tile(x, y, layer) >= 0)
          cropped = cropped ? Columns{std::min(cropped->min, x), std::max(cropped->max, x)} : Columns{x, x};
}

// Directions and sockets

bool ChunkPrefabInfo::IsUsedBetweenGeneratedFloors() const {
  return assets.levelGenerationChunkData && assets.levelGenerationChunkData->isUsedBetweenGeneratedFloors;
}
bool ChunkPrefabInfo::StartMovingRight(bool isFlipped) const {
  return (!assets.levelGenerationChunkData || assets.levelGenerationChunkData->startMovingRight) != isFlipped;
}
bool ChunkPrefabInfo::EndMovingRight(bool isFlipped) const {
  return (!assets.levelGenerationChunkData || assets.levelGenerationChunkData->endMovingRight) != isFlipped;
}

Point ChunkPrefabInfo::StartToEndSocketTileOffset(bool isFlipped) const {
  Point offset = iTileEndSocket - iTileStartSocket;
  return {isFlipped ? -offset.x : offset.x, offset.y};
}

bool ChunkPrefabInfo::AdvanceDownwards() const {
  using Data = LevelGenerationChunkAdvanceDirectionData;
  const auto& direction = assets.levelGenerationChunkAdvanceDirectionData;
  return iTileEndSocket.y < iTileStartSocket.y ||
         (direction && direction->advanceDirection == Data::AdvanceDirections::Down);
}

// Places

std::optional<ChunkPrefabInfo::Columns> ChunkPrefabInfo::CroppedColumns(bool isFlipped, Point iDestTile) const {
  if (!cropped) return {};
  int start = iTileStartSocket.x;
  if (isFlipped) return Columns{iDestTile.x + start - cropped->max, iDestTile.x + start - cropped->min};
  return Columns{iDestTile.x + cropped->min - start, iDestTile.x + cropped->max - start};
}

// Its start lies in its lowest row when it leads up, else in its highest.
void ChunkPrefabInfo::FindTopAndBottom(Point iDestTile, int& top, int& bottom) const {
  bool isUpwards = iTileEndSocket.y > iTileStartSocket.y || (iTileEndSocket.y == 0 && iTileStartSocket.y == 0);
  top = isUpwards ? iDestTile.y + height - 1 : iDestTile.y;
  bottom = isUpwards ? iDestTile.y : iDestTile.y + 1 - height;
}

void ChunkPrefabInfo::FindUncroppedBounds(bool isFlipped, Point iDestTile, Point& min, Point& max) const {
  int left = isFlipped ? iDestTile.x + iTileStartSocket.x - (width - 1) : iDestTile.x - iTileStartSocket.x;
  min = {left, iDestTile.y - iTileStartSocket.y};
  max = min + Point{width - 1, height - 1};
}

// In the level

static Vector2 TileCenter(const TileMap& tileMap, Point tile) {
  return Flat(tileMap.CellPosition(tile.x, tile.y)) + tileCenterOffset;
}

Vector2 ChunkInstanceInfo::StartSocketWorldPosition(const TileMap& destTilemap) const {
  return TileCenter(destTilemap, iDestTile);
}
Vector2 ChunkInstanceInfo::EndSocketWorldPosition(const TileMap& destTilemap) const {
  return TileCenter(destTilemap, EndSocketDestTileIndex());
}

Box ChunkInstanceInfo::WorldCroppedBounds(const TileMap& destTilemap) const {
  int start = iDestTile.y, end = EndSocketDestTileIndex().y;
  auto columns = cropped.value_or(ChunkPrefabInfo::Columns{-1, -1});
  return Box::Between(destTilemap.CellPosition(columns.min, std::min(start, end)),
                      destTilemap.CellPosition(columns.max, std::max(start, end)));
}

}  // namespace LevelGeneration

#pragma once
#include "engine/tilemaps/TileMap.h"
#include "levelgen/ChunkData.h"

namespace LevelGeneration {

inline constexpr float tileSideLength = 0.4f;
inline constexpr Vector2 tileCenterOffset{0.2f, 0.2f};  // from a tile's lower left corner

/// The two tiles that mark where she comes into a chunk and where she leaves it.
struct SocketTiles {
  int start = -1, end = -1;
};

/// A chunk's template, looked through once. Chunks are chained socket to socket: the next one's start goes one row
/// beyond this one's end.
struct ChunkPrefabInfo {
  /// A map of the template. Maps of a rank or a set come before the common ones, and hide their tiles in the same
  /// cells.
  struct Map {
    Ref<engine::TileMap> tileMap;
    std::optional<DifficultyRanks> rank;
    std::optional<FillPatternSets> set;
    bool IsFor(DifficultyRanks wantedRank, FillPatternSets wantedSet) const;
  };
  /// The columns of a row between the side walls.
  struct InnerSpan {
    int min, max;
  };
  struct Columns {
    int min, max;
  };

  ChunkPrefabInfo(Object& root, const SocketTiles& sockets, int solidLayerHash);

  Ref<Object> root;
  std::string name;
  ChunkAssets assets;
  std::vector<Map> maps;
  int width = 0, height = 0;  // of every map
  Point iTileStartSocket = Point::none, iTileEndSocket = Point::none;
  std::vector<std::optional<InnerSpan>> innerSpans;  // by row
  std::optional<Columns> cropped;                    // those in use

  bool HasSockets() const { return iTileStartSocket.x >= 0 && iTileEndSocket.x >= 0; }
  bool IsUsedBetweenGeneratedFloors() const;
  bool StartMovingRight(bool isFlipped) const;
  bool EndMovingRight(bool isFlipped) const;

  Point StartToEndSocketTileOffset(bool isFlipped) const;
  bool AdvanceDownwards() const;
  Point NextChunkSocketOffset() const { return {0, AdvanceDownwards() ? -1 : 1}; }

  /// Columns and rows of the level that the chunk takes when its start socket lies there.
  std::optional<Columns> CroppedColumns(bool isFlipped, Point iDestTile) const;
  void FindTopAndBottom(Point iDestTile, int& top, int& bottom) const;
  void FindUncroppedBounds(bool isFlipped, Point iDestTile, Point& min, Point& max) const;

 private:
  void FindMaps();
  Point FindTile(int sprite) const;
  std::optional<InnerSpan> FindInnerSpan(int row, int solidLayerHash) const;
  void FindCroppedColumns(int solidLayerHash);
};

/// A chunk that stands in the level.
struct ChunkInstanceInfo {
  const ChunkPrefabInfo* prefab = nullptr;  // lives as long as the generator
  Point iDestTile;                          // of its start socket
  bool isFlipped = false;
  std::vector<Ref<Object>> objectsInChunk;
  std::vector<std::unique_ptr<ChunkInstanceInfo>> childChunkInstanceInfos;
  std::optional<ChunkPrefabInfo::Columns> cropped;           // in the level
  Point iFilledMin = Point::none, iFilledMax = Point::none;  // with the walls beside it

  const std::string& Name() const { return prefab->name; }
  bool StartMovingRight() const { return prefab->StartMovingRight(isFlipped); }
  bool EndMovingRight() const { return prefab->EndMovingRight(isFlipped); }
  Point EndSocketDestTileIndex() const { return iDestTile + prefab->StartToEndSocketTileOffset(isFlipped); }
  Vector2 StartSocketWorldPosition(const engine::TileMap& destTilemap) const;
  Vector2 EndSocketWorldPosition(const engine::TileMap& destTilemap) const;
  Box WorldCroppedBounds(const engine::TileMap& destTilemap) const;

  /// Finds components of its objects and those of the chunks within it, inactive ones included.
  template <class T>
  std::vector<T*> GetComponentsInChildren() const {
    std::vector<T*> all;
    for (const auto& object : objectsInChunk)
      if (object)
        for (T* found : object->AllBelow<T>(Inactive::Include)) all.push_back(found);
    for (const auto& child : childChunkInstanceInfos)
      for (T* found : child->GetComponentsInChildren<T>()) all.push_back(found);
    return all;
  }
};

}  // namespace LevelGeneration

#pragma once
#include <set>
#include <unordered_map>

#include "kit/MiscMethods.h"
#include "levelgen/ChunkCopies.h"
#include "levelgen/NestedChunk.h"

/// The maps that floors are built in, and the tiles that have a special role there.
struct LevelTiles {
  TileMapList destTilemaps;
  Ref<engine::TileMap> middleground;  // one of them; things collide with its layer 0
  int backgroundLayerIndex = 0;
  int defaultMiddlegroundSolidTileId = -1;
  int middlegroundFillSpriteId = -1, backgroundFillSpriteId = -1;  // of the walls beside chunks, and of what is behind
  int middlegroundReplaceExtraLayerIndex = -1;                     // in which patterns of walls replace tiles too
  std::set<int> dontCopyTileSpriteIds;
  std::unordered_map<int, int> tileFlipReplacementInfos = {};  // what takes the place of a tile in mirrored chunks

  engine::TileLayer& SolidLayer() const { return middleground->Layer(0); }
};

/// Writes chunks into the level: their tiles, the walls beside them, copies of their objects, and the chunks within
/// them. What was written stays when it fails; the level is cleared before the next try.
class ChunkPlacer {
 public:
  using ChunkPrefabInfo = LevelGeneration::ChunkPrefabInfo;
  using ChunkInstanceInfo = LevelGeneration::ChunkInstanceInfo;
  using Columns = ChunkPrefabInfo::Columns;

  struct Section {  // that the chunks belong to
    int chunkCount = 0;
    bool isChallenge = false;
    LevelGeneration::DifficultyRanks difficultyRank = LevelGeneration::DifficultyRanks::Rank0;
    LevelGeneration::FillPatternSets set = LevelGeneration::FillPatternSets::Nothing;
    bool checkNoOverlappingChunks = false;
  };
  struct Spot {
    Point iDestTile;  // of the start socket
    bool flip = false;
    int iChunkWithinSection = 0;
    bool isNested = false;
    int sidewallFillWidth = 0;
    std::optional<Columns> previous = {};  // those of the chunk before it, when the walls go on from there
  };

  ChunkPlacer(const LevelTiles& tiles, Object& root, const std::map<Object*, std::unique_ptr<ChunkPrefabInfo>>& known,
              const Section& section, MiscMethods::RoutineStopWatch& stopWatch)
      : tiles(tiles), root(root), known(known), section(section), stopWatch(stopWatch) {}

  /// `placed` stays empty when it fails.
  Routine Place(const ChunkPrefabInfo& chunk, Spot spot, std::unique_ptr<ChunkInstanceInfo>& placed);

  /// Whether no layer has a tile in these columns, over the chunk's whole height. While placing, only the solid layer
  /// matters.
  bool CheckPlaceChunkAreaIsEmpty(const ChunkPrefabInfo& chunk, Point iDestTile, Columns columns) const;

  static Columns FindFillSidewallBounds(int fillWidth, Columns chunk, const std::optional<Columns>& previous,
                                        int layerWidth);

 private:
  struct Copying;
  struct SourceLayers;

  bool IsAreaEmpty(const ChunkPrefabInfo& chunk, Point iDestTile, Columns columns,
                   const engine::TileLayer& layer) const;
  Routine CopyTiles(const ChunkPrefabInfo& chunk, Spot spot, int shift, bool& ok);
  bool CopyCell(const ChunkPrefabInfo& chunk, const SourceLayers& sources, Point source, Point dest, bool flip) const;
  bool MayOverwrite(const ChunkPrefabInfo& chunk, Point dest, int newSprite) const;
  void FillSidewallsAndBackground(const ChunkPrefabInfo& chunk, Point iDestTile, Columns fill) const;
  void PlaceLight(const ChunkPrefabInfo& chunk, const Spot& spot) const;
  Routine FillNestedChunk(const LevelGenerationNestedChunk& nested, const ChunkPrefabInfo& chunk, Spot spot, int shift,
                          int incoming, ChunkCopies& copies, ChunkInstanceInfo& made, int& outgoing, bool& ok);
  void Notify(const ChunkInstanceInfo& chunk, const Spot& spot, int messages) const;

  const LevelTiles& tiles;
  Object& root;
  const std::map<Object*, std::unique_ptr<ChunkPrefabInfo>>& known;
  Section section;
  MiscMethods::RoutineStopWatch& stopWatch;
};

#pragma once
#include "engine/graphics/Renderer.h"
#include "engine/tilemaps/TileLayer.h"
#include "engine/tilemaps/TileMapData.h"

namespace engine {

/// The picture of one block of a tile map's cells, as they were at the last build. It needs the map no longer.
class TilePicture : public Renderer {
 public:
  Box Bounds() const override;

 protected:
  void Draw(Painter& painter) const override;

 private:
  friend class TileMap;
  /// The corners of its tiles.
  struct Column {
    bool isReady = false;
    std::vector<Vertex> filling{};
    mutable std::vector<Vertex> withHoles{};
    std::vector<std::pair<size_t, int>> animated{};  // where the corners of each moving tile begin; its raw value
  };
  const Column& ColumnAt(int x) const;

  std::shared_ptr<const BlockGrid<int>::Block> cells;
  std::shared_ptr<const TileMapData> data;
  std::shared_ptr<const TileColors> colors;  // none: white
  int left = 0, bottom = 0;                  // of the block in the map
  Box local;                                 // around its tiles
  mutable std::vector<Column> columns;       // none before it is first seen
};

}  // namespace engine

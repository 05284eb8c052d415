#pragma once
#include "engine/graphics/Renderer.h"
#include "engine/tilemaps/TileLayer.h"
#include "engine/tilemaps/TileMapData.h"

namespace engine {

/// Shows one block of a tile map's cells as they were at the last build. It needs the map no longer.
class TilePicture : public Renderer {
 public:
  Box Bounds() const override;

 protected:
  void Draw(Painter& painter) const override;

 private:
  friend class TileMap;
  std::shared_ptr<const BlockGrid<int>::Block> cells;
  std::shared_ptr<const TileMapData> data;
  std::shared_ptr<const TileColors> colors;  // none: white
  int left = 0, bottom = 0;                  // of the block in the map
  Box local;                                 // around its tiles
};

}  // namespace engine

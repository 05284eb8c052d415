#include "collision/CheckTileMapCollisions.h"

#include "collision/TileCollision.h"
#include "collision/TileMaps.h"
#include "engine/tilemaps/TileMap.h"
#include "heroine/Heroine.h"

void CheckTileMapCollisions::Mark(engine::Marks& marks) const {
  constexpr int reach = 32;  // tiles
  const Heroine* heroine = Heroine::Instance();
  const TileMapList& maps = TileMaps::TileMapsInMainCharacterActionArea();
  if (!heroine || maps.empty()) return;
  const engine::TileMap& map = *maps[0];
  int column, row;
  map.CellAt(heroine->object().Position(), column, row);
  for (int y = row - reach; y <= row + reach; ++y)
    for (int x = column - reach; x <= column + reach; ++x)
      if (map.Tile(x, y, 0) >= 0 && !TileCollision::HasAtLeastOneSolidSideTile({x, y}, map))
        TileCollision::DrawTile({x, y}, map, marks);
}

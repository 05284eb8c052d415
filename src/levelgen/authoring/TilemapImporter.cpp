#include "levelgen/authoring/TilemapImporter.h"

#include "engine/tilemaps/MapFiles.h"

engine::TileMap* TilemapImporter::Import() {
  auto cells = engine::Resources::Load<engine::TileCells>(Path());
  if (!cells) return nullptr;
  auto& map = object().Add<engine::TileMap>();
  map.SetCells(*cells);
  return &map;
}

bool TilemapImporter::Export() const { return engine::WriteCells(object().Require<engine::TileMap>(), Path()); }

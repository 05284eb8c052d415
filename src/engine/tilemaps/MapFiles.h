#pragma once
#include "engine/tilemaps/TileMap.h"

namespace engine {

/// Writes the map's cells into the file "_tilemaps/NAME" from which they came. All else in it stays as it is.
bool WriteCells(const TileMap& map, std::string_view path);

}  // namespace engine

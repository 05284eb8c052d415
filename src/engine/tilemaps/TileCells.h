#pragma once
#include "engine/tilemaps/TileLayer.h"
#include "engine/tilemaps/TileMapData.h"

namespace engine {

class Reader;

/// All cells of a map, as they are stored in a map of Tiled. Copies share what neither of them has changed, so a
/// template's map is copied at once.
struct TileCells {
  std::shared_ptr<TileMapData> data;
  int width = 0, height = 0;
  std::vector<TileLayer> layers;

  /// Keeps the cells that fit.
  void Resize(int newWidth, int newHeight);
  void Read(const Reader& reader);  // an authored field: the path of the map
};

/// "_tilemaps/NAME": NAME.tmj
template <>
struct AssetLoader<TileCells> {
  static std::shared_ptr<TileCells> Load(std::string_view path);
};

}  // namespace engine

#pragma once
#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// The tileset that the tile maps of a level share. Equal data means that maps can write into each other.
class TileMapData {
 public:
  std::shared_ptr<const SpriteCollection> sprites;  // with the tile-info texts

  struct Animation {
    int sprite;                                 // the tile in the map
    std::vector<std::pair<int, float>> frames;  // what is shown in its place, and for how many seconds
  };
  std::vector<Animation> animations;
  /// For each sprite, the one that is shown in its place at this moment.
  const std::vector<int>& Shown() const;

 private:
  mutable std::vector<int> shown;
  mutable int shownInFrame = -1;
};

/// "_tilemaps/NAME": NAME.tsj, with the tile-info texts as the tile property "info".
template <>
struct AssetLoader<TileMapData> {
  static std::shared_ptr<TileMapData> Load(std::string_view path);
};

}  // namespace engine

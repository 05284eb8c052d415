#pragma once
#include "engine/graphics/Renderer.h"
#include "engine/tilemaps/TileCells.h"

namespace engine {

class TilePicture;
enum class Cells { Keep, Drop };

/// A map of 8 x 8 pixel cells in layers, 0 to collide with. Its object stands in the centre of cell (0, 0); columns
/// grow right and rows up. Queries see a changed cell at once, the player after the next build.
class TileMap : public Component {
 public:
  static constexpr Vector2 tileSize{0.4f, 0.4f};
  static constexpr Vector2 tileOrigin{-0.2f, -0.2f};

  void Describe(Fields& fields) override;

  const std::shared_ptr<TileMapData>& Data() const { return cells.data; }
  int Width() const { return cells.width; }
  int Height() const { return cells.height; }
  int LayerCount() const { return static_cast<int>(cells.layers.size()); }
  TileLayer& Layer(int layer) { return cells.layers[static_cast<size_t>(layer)]; }
  const TileLayer& Layer(int layer) const { return cells.layers[static_cast<size_t>(layer)]; }

  // Outside of the map all cells are empty, and writing does nothing.
  int Tile(int x, int y, int layer) const { return RawTile::Sprite(Raw(x, y, layer)); }
  int Raw(int x, int y, int layer) const;
  void SetRaw(int x, int y, int layer, int value);
  void SetTile(int x, int y, int layer, int sprite);  // keeps the flags
  void SetFlags(int x, int y, int layer, int flags);  // keeps the sprite

  /// The cell at a place in the world; true when it is inside the map.
  bool CellAt(Vector3 world, int& x, int& y) const;
  Vector2 FractionalCellAt(Vector3 world) const;
  Vector3 CellPosition(int x, int y) const;  // its lower left corner

  /// Replaces all its cells, without building.
  void SetCells(TileCells newCells);
  /// Keeps the cells that fit, and builds; or drops all of them, without building. Layers stay the same objects.
  void Resize(int width, int height, Cells keep = Cells::Keep);
  void Trim();  // to the cells in use

  void Build();
  Routine BuildInSteps(int milliseconds = 8);  // in each frame
  /// A layer's picture from the last build: an object with a `TilePicture` below it for each block. None if empty.
  Object* Picture(int layer) const;

  std::shared_ptr<const TileMapData> look;  // from the next build on; none: the pictures of `Data`

  std::vector<bool> activeLayers;  // those that chunks write to; empty: all
  bool IsActive(int layer) const {
    return static_cast<size_t>(layer) >= activeLayers.size() || activeLayers[static_cast<size_t>(layer)];
  }

  TileColors* Colors() const { return colors.get(); }
  void AddColors();

 protected:
  void OnCreate() override { Build(); }

 private:
  struct LayerPicture {
    Ref<Object> object;
    std::vector<Ref<TilePicture>> blocks;
  };
  void BuildBlock(int layer, int block);
  TilePicture& AddPicture(int layer);
  void RemovePictures();

  TileCells cells;
  std::shared_ptr<TileColors> colors;
  std::vector<LayerPicture> pictures;
  Ref<Object> renderData;
  SortingLayer sortingLayer = SortingLayer::Background;
  int order = -1;  // of layer 0; those behind it lie below that
  std::shared_ptr<Material> material;
};

}  // namespace engine

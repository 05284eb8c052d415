#pragma once
#include "engine/graphics/Renderer.h"
#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// What the tile maps of a level share.
struct TileMapData {
  std::shared_ptr<const SpriteCollection> sprites;
  std::vector<bool> activeLayers;  // empty: all

  bool IsActive(int layer) const {
    return static_cast<size_t>(layer) >= activeLayers.size() || activeLayers[static_cast<size_t>(layer)];
  }
};
/// "_tilemaps/NAME": a tileset NAME.tsj of Tiled, with its tile-info texts as the tile property "info".
template <>
struct AssetLoader<TileMapData> {
  static std::shared_ptr<TileMapData> Load(std::string_view path);
};

/// How a raw cell is built up; -1 is an empty one.
namespace RawTile {
inline constexpr int spriteMask = 0xffffff, flippedX = 0x1000000, flippedY = 0x2000000, turned = 0x4000000;
inline int Sprite(int raw) { return raw < 0 ? -1 : raw & spriteMask; }
}  // namespace RawTile

/// One layer's cells, kept in blocks of 32 x 32. Reading what was never written gives -1 and stores nothing.
class TileLayer {
 public:
  std::string name;
  int order = 0;  // of drawing
  int hash = 0;   // equal hashes are the same layer of the level in different maps

  int Width() const { return width; }
  int Height() const { return height; }
  int Raw(int x, int y) const;
  void SetRaw(int x, int y, int value);
  bool IsEmpty() const;
  void Clear();
  void Optimise();  // frees blocks without tiles
  Object* Picture() const { return picture; }  // what was last built, a child for each block

 private:
  friend class TileMap;
  static constexpr int blockSize = 32;
  struct Block {
    std::array<int, blockSize * blockSize> cells;
    Ref<Object> picture;
    bool hasChanged = true;
  };
  void Resize(int newWidth, int newHeight, bool keepCells);
  int BlocksAcross() const { return (width + blockSize - 1) / blockSize; }

  int width = 0, height = 0;
  std::vector<std::unique_ptr<Block>> blocks;
  Ref<Object> picture;
};

/// A colour for each corner of the cells; tiles are tinted by them.
class TileColors {
 public:
  Color clear;
  bool IsEmpty() const { return colors.empty(); }
  Color At(int x, int y) const;
  void Set(int x, int y, Color color);

 private:
  friend class TileMap;
  void Resize(int newWidth, int newHeight, bool keep);
  int width = 0, height = 0;  // corners
  std::vector<ByteColor> colors;
};

enum class Cells { Keep, Drop };

/// Cells of 8 x 8 pixels in layers, 0 to collide with. Its object stands in the centre of cell (0, 0); columns
/// grow right and rows up. Queries see a changed cell at once, the player after the next build.
class TileMap : public Component {
 public:
  std::shared_ptr<const TileMapData> data;
  static constexpr Vector2 tileSize{0.4f, 0.4f};
  static constexpr Vector2 tileOrigin{-0.2f, -0.2f};

  void Describe(Fields& fields) override;

  int Width() const { return width; }
  int Height() const { return height; }
  int LayerCount() const { return static_cast<int>(layers.size()); }
  TileLayer& Layer(int layer) const { return *layers[static_cast<size_t>(layer)]; }
  void AddLayer(std::string name, int hash);

  int Tile(int x, int y, int layer) const { return RawTile::Sprite(Raw(x, y, layer)); }
  int Raw(int x, int y, int layer) const;
  void SetRaw(int x, int y, int layer, int value);
  void SetTile(int x, int y, int layer, int sprite);  // keeps the flags
  void SetFlags(int x, int y, int layer, int flags);

  /// The cell at a place in the world; true when it is inside the map.
  bool CellAt(Vector3 world, int& x, int& y) const;
  Vector2 FractionalCellAt(Vector3 world) const;
  Vector3 CellPosition(int x, int y) const;  // its lower left corner

  void Resize(int newWidth, int newHeight, Cells cells = Cells::Keep);
  void Trim();
  void Build();
  Routine BuildInSteps();  // at most 9 ms a frame

  TileColors* Colors() const { return colors.get(); }
  void AddColors();
  void RemoveColors() { colors.reset(); }

  /// Reads a map of Tiled, "_tilemaps/NAME" (.tmj).
  bool Read(std::string_view path);

 protected:
  void OnCreate() override;

 private:
  void BuildBlock(TileLayer& layer, int block);
  Object& RenderData();

  int width = 0, height = 0;
  std::vector<std::unique_ptr<TileLayer>> layers;
  std::unique_ptr<TileColors> colors;
  Ref<Object> renderData;
  std::string path;                    // authored
  int firstOrder = 0;                  // sorting order of layer 0; each layer lies before the last
  SortingLayer sortingLayer = SortingLayer::Background;
  std::shared_ptr<Material> material;
};

/// The picture of one block of cells.
class TilePicture : public Renderer {
 public:
  std::shared_ptr<const Texture> texture;
  std::vector<Vertex> corners;  // four for each tile, relative to the object
  Box local;

  Box Bounds() const override;
  void Draw(Painter& painter) const override;
};

}  // namespace engine

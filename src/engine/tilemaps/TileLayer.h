#pragma once
#include <string>

#include "engine/maths/Color.h"
#include "engine/tilemaps/BlockGrid.h"

namespace engine {

/// How a raw cell is built up; -1 is an empty one.
namespace RawTile {
inline constexpr int spriteMask = 0xffffff, flippedX = 0x1000000, flippedY = 0x2000000;
inline constexpr int turned = 0x4000000;  // clockwise by 90 degrees, before it is flipped
inline int Sprite(int raw) { return raw < 0 ? -1 : raw & spriteMask; }
}  // namespace RawTile

/// The cells of one layer of a tile map.
class TileLayer {
 public:
  TileLayer(std::string name, int hash, int order) : name(std::move(name)), hash(hash), order(order) {}

  std::string name;
  int hash;   // equal hashes are the same layer of the level in different maps
  int order;  // of drawing: below 0 behind the layer that collides, above 0 before everything in the level

  int Width() const { return cells.Width(); }
  int Height() const { return cells.Height(); }
  int Raw(int x, int y) const { return cells.At(x, y); }
  void SetRaw(int x, int y, int value) { cells.Set(x, y, value); }
  bool IsEmpty() const { return cells.IsEmpty(); }
  void Clear() { cells.Clear(); }

 private:
  friend class TileMap;
  friend struct TileCells;
  BlockGrid<int> cells{-1};
};

/// A colour for each corner of the cells, which tints the tiles.
class TileColors {
 public:
  Color clear;  // where none was set

  bool IsEmpty() const { return colors.IsEmpty(); }
  Color At(int x, int y) const {
    ByteColor color = colors.At(x, y);
    return color == unset ? clear : Color(color);
  }
  void Set(int x, int y, Color color) { colors.Set(x, y, color.ToBytes()); }

 private:
  friend class TileMap;
  static constexpr ByteColor unset{1, 2, 3, 0};
  BlockGrid<ByteColor> colors{unset};
};

}  // namespace engine

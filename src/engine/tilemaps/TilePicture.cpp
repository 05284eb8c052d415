#include "engine/tilemaps/TilePicture.h"

#include "engine/graphics/Painter.h"
#include "engine/tilemaps/TileMap.h"

namespace engine {

namespace {

/// Where the four corners of a tile lie in the texture.
std::array<Vector2, 4> TextureCorners(const SpriteDefinition& sprite, int raw) {
  auto [lowerLeft, lowerRight, upperLeft, upperRight] = sprite.uv;
  std::array<Vector2, 4> uv{lowerLeft, lowerRight, upperLeft, upperRight};
  if (raw & RawTile::turned) uv = {lowerRight, upperRight, lowerLeft, upperLeft};
  if (raw & RawTile::flippedX) uv = {uv[1], uv[0], uv[3], uv[2]};
  if (raw & RawTile::flippedY) uv = {uv[2], uv[3], uv[0], uv[1]};
  return uv;
}

}  // namespace

Box TilePicture::Bounds() const { return object().ToWorld(local); }

// Corners are worked out once and kept, column by column: a phone sees few columns.
const TilePicture::Column& TilePicture::ColumnAt(int x) const {
  columns.resize(BlockGrid<int>::side);
  Column& column = columns[static_cast<size_t>(x)];
  if (std::exchange(column.isReady, true) && !colors) return column;  // those may change at any time
  column = {.isReady = true};
  for (int y = 0; y < BlockGrid<int>::side; ++y) {
    int raw = (*cells)[static_cast<size_t>(y * BlockGrid<int>::side + x)], sprite = RawTile::Sprite(raw);
    if (sprite < 0 || sprite >= data->sprites->Count()) continue;
    const SpriteDefinition& tile = data->sprites->Definition(sprite);
    bool isAnimated =
        std::ranges::find(data->animations, sprite, &TileMapData::Animation::sprite) != data->animations.end();
    bool fills = tile.parts[0].fill != Fill::Holes && !isAnimated;
    std::vector<Vertex>& corners = fills ? column.filling : column.withHoles;
    if (isAnimated) column.animated.push_back({corners.size(), raw});
    auto uv = TextureCorners(tile, raw);
    for (size_t i = 0; i < 4; ++i) {
      int cornerX = left + x + static_cast<int>(i % 2), cornerY = bottom + y + static_cast<int>(i / 2);
      Vector2 place = TileMap::tileOrigin + Vector2(cornerX, cornerY) * TileMap::tileSize;
      corners.push_back({place, uv[i], colors ? colors->At(cornerX, cornerY).ToBytes() : ByteColor()});
    }
  }
  return column;
}

void TilePicture::Draw(Painter& painter) const {
  if (!cells || !painter.Sees(Bounds())) return;
  Box seen = painter.ViewIn(object());
  auto columnAt = [&](float x) {
    float column = std::floor((x - TileMap::tileOrigin.x) / TileMap::tileSize.x) - static_cast<float>(left);
    return static_cast<int>(Clamp(column, 0, BlockGrid<int>::side - 1));
  };
  const Texture* texture = data->sprites->texture.get();
  Matrix place = object().LocalToWorld();
  for (int x = columnAt(seen.Min().x); x <= columnAt(seen.Max().x); ++x) {
    const Column& column = ColumnAt(x);
    for (auto [first, raw] : column.animated) {
      int shown = data->Shown()[static_cast<size_t>(RawTile::Sprite(raw))];
      auto uv = TextureCorners(data->sprites->Definition(shown), raw);
      for (size_t i = 0; i < 4; ++i) column.withHoles[first + i].uv = uv[i];
    }
    painter.Quads(texture, column.filling, place, Fill::Full);
    painter.Quads(texture, column.withHoles, place);
  }
}

}  // namespace engine

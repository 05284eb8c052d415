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

void TilePicture::Draw(Painter& painter) const {
  if (!cells || !painter.Sees(Bounds())) return;

  // Only the cells in view are worth the work.
  Rect view = painter.View();
  Box seen(object().ToLocal(Vector3(view.min, 0)), {});
  for (Vector2 corner : {Vector2(1, 0), Vector2(0, 1), Vector2(1, 1)})
    seen.Enclose(object().ToLocal(Vector3(view.min + view.size * corner, 0)));
  auto cellAt = [&](Vector3 place) {
    Vector2 cell = glm::floor((Flat(place) - TileMap::tileOrigin) / TileMap::tileSize) - Vector2(left, bottom);
    return glm::clamp(cell, Vector2(0), Vector2(BlockGrid<int>::side - 1));
  };
  Vector2 first = cellAt(seen.Min()), last = cellAt(seen.Max());

  static std::vector<Vertex> filling, withHoles;
  filling.clear();
  withHoles.clear();
  const std::vector<int>& shown = data->Shown();
  for (int y = static_cast<int>(first.y); y <= static_cast<int>(last.y); ++y)
    for (int x = static_cast<int>(first.x); x <= static_cast<int>(last.x); ++x) {
      int raw = (*cells)[static_cast<size_t>(y * BlockGrid<int>::side + x)], sprite = RawTile::Sprite(raw);
      if (sprite < 0 || sprite >= data->sprites->Count()) continue;
      const SpriteDefinition& tile = data->sprites->Definition(shown[static_cast<size_t>(sprite)]);
      auto uv = TextureCorners(tile, raw);
      std::vector<Vertex>& corners = tile.parts[0].fill != Fill::Holes ? filling : withHoles;
      for (size_t i = 0; i < 4; ++i) {
        int cornerX = left + x + static_cast<int>(i % 2), cornerY = bottom + y + static_cast<int>(i / 2);
        Vector2 place = TileMap::tileOrigin + Vector2(cornerX, cornerY) * TileMap::tileSize;
        corners.push_back({place, uv[i], colors ? colors->At(cornerX, cornerY).ToBytes() : ByteColor()});
      }
    }
  painter.Quads(data->sprites->texture.get(), filling, object().LocalToWorld(), Fill::Full);
  painter.Quads(data->sprites->texture.get(), withHoles, object().LocalToWorld());
}

}  // namespace engine

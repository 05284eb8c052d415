#pragma once
#include "engine/tilemaps/TileMap.h"

/// The tiles of a `Level`, from 0 on, as it is drawn.
constexpr std::string_view tileLetters = "#=/\\^~%";

inline char LetterOf(int tile) { return tile < 0 ? '.' : tileLetters[static_cast<size_t>(tile)]; }

/// Gives an object a map drawn as text, with the tiles and layers of another map.
inline void DrawTiles(const engine::TileMap& like, engine::Object& object, const std::vector<std::string>& rows,
                      int layer = 0) {
  engine::TileCells cells;
  cells.data = like.Data();
  for (int i = 0; i < like.LayerCount(); ++i) cells.layers.emplace_back("", i, 0);
  cells.Resize(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
  auto& map = object.Add<engine::TileMap>();
  map.SetCells(std::move(cells));
  for (int y = 0; y < map.Height(); ++y)
    for (int x = 0; x < map.Width(); ++x)
      if (size_t tile = tileLetters.find(rows[rows.size() - 1 - static_cast<size_t>(y)][static_cast<size_t>(x)]);
          tile != tileLetters.npos)
        map.SetRaw(x, y, layer, static_cast<int>(tile));
}

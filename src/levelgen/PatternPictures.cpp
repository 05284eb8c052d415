#include "levelgen/PatternPictures.h"

#include "kit/MiscMethods.h"

namespace LevelGeneration {

using engine::TileMap;

bool CopyPatternCell(const TileMap& from, Point source, Point dest, const TileMapList& destTilemaps) {
  bool isWritten = false;
  for (TileMap* to : destTilemaps)
    for (int layer = 0; from.Data() == to->Data() && layer < std::min(from.LayerCount(), to->LayerCount()); ++layer)
      if (int raw = from.Raw(source.x, source.y, layer); raw >= 0) {
        to->SetRaw(dest.x, dest.y, layer, raw);
        isWritten = true;
      }
  return isWritten;
}

PatternPictures::PatternPictures(const Object& root) {
  for (const TileMap* found : root.AllBelow<TileMap>())
    if (AreDrawnIn(*found)) map = found;
  if (!map) return;
  std::vector<bool> isKnown(static_cast<size_t>(map->Width() * map->Height()));
  auto findNew = [&](Point cell) {
    Point source = Wrapped(cell);
    auto index = static_cast<size_t>(source.y * map->Width() + source.x);
    if (isKnown[index] || !IsDrawn(source)) return false;
    isKnown[index] = true;
    return true;
  };
  for (int y = 0; y < map->Height(); ++y)
    for (int x = 0; x < map->Width(); ++x) {
      if (!findNew({x, y})) continue;
      Picture picture{{x, y}};
      for (size_t i = 0; i < picture.size(); ++i)
        for (Point step : {Point{1, 0}, Point{-1, 0}, Point{0, 1}, Point{0, -1}})
          if (Point next = picture[i] + step; findNew(next)) picture.push_back(next);
      pictures.push_back(std::move(picture));
    }
}

Point PatternPictures::Wrapped(Point cell) const {
  return {MiscMethods::Repeat(cell.x, map->Width()), MiscMethods::Repeat(cell.y, map->Height())};
}

bool PatternPictures::IsDrawn(Point source) const {
  for (int layer = 0; layer < map->LayerCount(); ++layer)
    if (map->Raw(source.x, source.y, layer) >= 0) return true;
  return false;
}

const PatternPictures::Picture* PatternPictures::BeginningAt(Point source) const {
  auto found = std::ranges::find(pictures, source, [](const Picture& picture) { return picture[0]; });
  return found == pictures.end() ? nullptr : &*found;
}

bool PatternPictures::HaveRoom(const Picture& picture, Point offset, const TileMap& level) const {
  return std::ranges::all_of(picture, [&](Point cell) {
    Point source = Wrapped(cell), dest = cell + offset;
    if (level.Tile(dest.x, dest.y, 0) >= 0) return false;
    for (int layer = 0; layer < std::min(map->LayerCount(), level.LayerCount()); ++layer)
      if (map->Raw(source.x, source.y, layer) >= 0 && level.Raw(dest.x, dest.y, layer) >= 0) return false;
    return true;
  });
}

void PatternPictures::Copy(const Picture& picture, Point offset, const TileMapList& destTilemaps) const {
  for (Point cell : picture) CopyPatternCell(*map, Wrapped(cell), cell + offset, destTilemaps);
}

}  // namespace LevelGeneration

#include "engine/tilemaps/TileCells.h"

#include "engine/scene/Reader.h"

namespace engine {

void TileCells::Resize(int newWidth, int newHeight) {
  width = newWidth;
  height = newHeight;
  for (TileLayer& layer : layers) layer.cells.Resize(width, height);
}

void TileCells::Read(const Reader& reader) {
  std::string path;
  reader.Read(path);
  if (auto read = path.empty() ? nullptr : Resources::Load<TileCells>(path))
    *this = *read;
  else
    reader.Report("could not load \"" + path + "\"");
}

}  // namespace engine

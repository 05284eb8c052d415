#include "engine/tilemaps/TileMap.h"

#include "engine/tilemaps/TilePicture.h"
#include "engine/time/Time.h"

namespace engine {

void TileMap::Describe(Fields& fields) {
  fields("map", cells);
  MEMBERS(fields, sortingLayer, order, material);
}

int TileMap::Raw(int x, int y, int layer) const {
  return layer < 0 || layer >= LayerCount() ? -1 : Layer(layer).Raw(x, y);
}

void TileMap::SetRaw(int x, int y, int layer, int value) {
  if (layer >= 0 && layer < LayerCount()) Layer(layer).SetRaw(x, y, value);
}

void TileMap::SetTile(int x, int y, int layer, int sprite) {
  int raw = Raw(x, y, layer);
  SetRaw(x, y, layer, sprite < 0 ? -1 : raw < 0 ? sprite : (raw & ~RawTile::spriteMask) | sprite);
}

void TileMap::SetFlags(int x, int y, int layer, int flags) {
  if (int raw = Raw(x, y, layer); raw >= 0) SetRaw(x, y, layer, (raw & RawTile::spriteMask) | flags);
}

Vector2 TileMap::FractionalCellAt(Vector3 world) const {
  return (Flat(object().ToLocal(world)) - tileOrigin) / tileSize;
}

bool TileMap::CellAt(Vector3 world, int& x, int& y) const {
  Vector2 cell = FractionalCellAt(world);
  x = static_cast<int>(std::floor(cell.x));
  y = static_cast<int>(std::floor(cell.y));
  return x >= 0 && y >= 0 && x < Width() && y < Height();
}

Vector3 TileMap::CellPosition(int x, int y) const {
  return object().ToWorld(Vector3(tileOrigin + Vector2(x, y) * tileSize, 0));
}

// Size

void TileMap::SetCells(TileCells newCells) {
  RemovePictures();
  cells = std::move(newCells);
}

void TileMap::Resize(int width, int height, Cells keep) {
  RemovePictures();
  if (keep == Cells::Drop) {
    for (TileLayer& layer : cells.layers) layer.Clear();
    if (colors) colors->colors.Clear();
  }
  cells.Resize(width, height);
  if (colors) colors->colors.Resize(width + 1, height + 1);
  if (keep == Cells::Keep) Build();
}

void TileMap::Trim() {
  int right = 0, top = 0;
  for (const TileLayer& layer : cells.layers)
    for (int y = 0; y < Height(); ++y)
      for (int x = 0; x < Width(); ++x)
        if (layer.Raw(x, y) >= 0) {
          right = std::max(right, x + 1);
          top = std::max(top, y + 1);
        }
  Resize(right, top);
}

void TileMap::AddColors() {
  colors = std::make_shared<TileColors>();
  colors->colors.Resize(Width() + 1, Height() + 1);
}

// Pictures

Object* TileMap::Picture(int layer) const {
  return static_cast<size_t>(layer) < pictures.size() ? pictures[static_cast<size_t>(layer)].object.Find() : nullptr;
}

void TileMap::RemovePictures() {
  for (const LayerPicture& picture : pictures)
    if (picture.object) picture.object->DestroyNow();
  pictures.clear();
}

void TileMap::Build() {
  for (int layer = 0; layer < LayerCount(); ++layer)
    for (int block = 0; block < Layer(layer).cells.BlockCount(); ++block) BuildBlock(layer, block);
}

Routine TileMap::BuildInSteps(int milliseconds) {
  Ref<TileMap> self = this;
  Stopwatch watch;
  for (int layer = 0; self && layer < self->LayerCount(); ++layer)
    for (int block = 0; self && block < self->Layer(layer).cells.BlockCount(); ++block) {
      self->BuildBlock(layer, block);
      if (watch.Milliseconds() < milliseconds) continue;
      co_yield {};
      watch.Start();
    }
}

void TileMap::BuildBlock(int layer, int block) {
  const TileLayer& source = Layer(layer);
  pictures.resize(cells.layers.size());
  auto& blocks = pictures[static_cast<size_t>(layer)].blocks;
  blocks.resize(static_cast<size_t>(source.cells.BlockCount()));
  Ref<TilePicture>& shown = blocks[static_cast<size_t>(block)];

  auto now = source.cells.BlockAt(block);
  std::shared_ptr<const TileMapData> data = look ? look : cells.data;
  if (shown ? shown->cells == now && shown->colors == colors && shown->data == data : !now) return;

  constexpr int side = BlockGrid<int>::side;
  int left = block % source.cells.Across() * side, bottom = block / source.cells.Across() * side;
  std::optional<Box> bounds;
  for (int i = 0; now && i < side * side; ++i) {
    if ((*now)[static_cast<size_t>(i)] < 0) continue;
    Vector2 corner = tileOrigin + Vector2(left + i % side, bottom + i / side) * tileSize;
    Box tile = Box::Between(Vector3(corner, 0), Vector3(corner + tileSize, 0));
    bounds ? bounds->Enclose(tile) : void(bounds = tile);
  }
  if (!bounds) {
    if (shown) shown->object().DestroyNow();
    return;
  }
  if (!shown) shown = &AddPicture(layer);
  shown->cells = now;
  shown->data = data;
  shown->colors = colors;
  shown->left = left;
  shown->bottom = bottom;
  shown->local = *bounds;
  shown->columns.clear();
}

TilePicture& TileMap::AddPicture(int layer) {
  auto addBelow = [](Object& parent, const std::string& name) {
    Object* made = Scenes::New(name, {}, &parent);
    made->SetLocalPosition({});
    made->layer = parent.layer;
    return made;
  };
  const TileLayer& source = Layer(layer);
  if (!renderData) renderData = addBelow(object(), object().name + " Render Data");
  Ref<Object>& above = pictures[static_cast<size_t>(layer)].object;
  if (!above) above = addBelow(*renderData, source.name);

  TilePicture& picture = addBelow(*above, "block")->Add<TilePicture>();
  picture.material = material;
  bool isInFront = source.order > 0;
  picture.sortingLayer = isInFront ? SortingLayer::Foreground : sortingLayer;
  picture.order = isInFront ? 100 + source.order : order + source.order;
  return picture;
}

}  // namespace engine

#include "engine/tilemaps/TileMap.h"

#include "engine/time/Time.h"

namespace engine {

// Cells

int TileLayer::Raw(int x, int y) const {
  if (x < 0 || y < 0 || x >= width || y >= height) return -1;
  const auto& block = blocks[static_cast<size_t>(y / blockSize * BlocksAcross() + x / blockSize)];
  return block ? block->cells[static_cast<size_t>(y % blockSize * blockSize + x % blockSize)] : -1;
}

void TileLayer::SetRaw(int x, int y, int value) {
  if (x < 0 || y < 0 || x >= width || y >= height) return;
  auto& block = blocks[static_cast<size_t>(y / blockSize * BlocksAcross() + x / blockSize)];
  if (!block) {
    if (value < 0) return;
    block = std::make_unique<Block>();
    block->cells.fill(-1);
  }
  block->cells[static_cast<size_t>(y % blockSize * blockSize + x % blockSize)] = value;
  block->hasChanged = true;
}

bool TileLayer::IsEmpty() const {
  for (const auto& block : blocks)
    if (block && std::any_of(block->cells.begin(), block->cells.end(), [](int cell) { return cell >= 0; })) return false;
  return true;
}

void TileLayer::Clear() {
  for (const auto& block : blocks)
    if (block) {
      block->cells.fill(-1);
      block->hasChanged = true;
    }
}

void TileLayer::Optimise() {
  for (auto& block : blocks)
    if (block && !block->picture && std::all_of(block->cells.begin(), block->cells.end(), [](int cell) { return cell < 0; }))
      block.reset();
}

void TileLayer::Resize(int newWidth, int newHeight, bool keepCells) {
  TileLayer resized;
  resized.width = newWidth;
  resized.height = newHeight;
  resized.blocks.resize(static_cast<size_t>(resized.BlocksAcross() * ((newHeight + blockSize - 1) / blockSize)));
  for (auto& block : blocks)
    if (block && block->picture) block->picture->DestroyNow();
  if (keepCells)
    for (int y = 0; y < std::min(height, newHeight); ++y)
      for (int x = 0; x < std::min(width, newWidth); ++x)
        if (int cell = Raw(x, y); cell >= 0) resized.SetRaw(x, y, cell);
  width = newWidth;
  height = newHeight;
  blocks = std::move(resized.blocks);
}

Color TileColors::At(int x, int y) const {
  bool isInside = x >= 0 && y >= 0 && x < width && y < height;
  return isInside && !colors.empty() ? Color(colors[static_cast<size_t>(y * width + x)]) : clear;
}

void TileColors::Set(int x, int y, Color color) {
  if (x < 0 || y < 0 || x >= width || y >= height) return;
  if (colors.empty()) colors.assign(static_cast<size_t>(width * height), clear.ToBytes());
  colors[static_cast<size_t>(y * width + x)] = color.ToBytes();
}

void TileColors::Resize(int newWidth, int newHeight, bool keep) {
  TileColors before = *this;
  width = newWidth;
  height = newHeight;
  colors.clear();
  if (keep && !before.IsEmpty())
    for (int y = 0; y < std::min(height, before.height); ++y)
      for (int x = 0; x < std::min(width, before.width); ++x) Set(x, y, before.At(x, y));
}

// Map

void TileMap::Describe(Fields& fields) {
  fields("map", path)("tiles", data)("firstOrder", firstOrder)("sortingLayer", sortingLayer)("material", material);
}

void TileMap::OnCreate() {
  if (layers.empty() && !path.empty()) Read(path);
  Build();
}

void TileMap::AddLayer(std::string name, int hash) {
  auto& layer = layers.emplace_back(std::make_unique<TileLayer>());
  layer->name = std::move(name);
  layer->hash = hash;
  layer->Resize(width, height, false);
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
  return x >= 0 && y >= 0 && x < width && y < height;
}

Vector3 TileMap::CellPosition(int x, int y) const {
  return object().ToWorld(Vector3(tileOrigin + Vector2(x, y) * tileSize, 0));
}

void TileMap::Resize(int newWidth, int newHeight, Cells cells) {
  width = newWidth;
  height = newHeight;
  for (auto& layer : layers) layer->Resize(width, height, cells == Cells::Keep);
  if (colors) colors->Resize(width + 1, height + 1, cells == Cells::Keep);
  if (cells == Cells::Keep) Build();
}

void TileMap::Trim() {
  int right = 0, top = 0;
  for (auto& layer : layers)
    for (int y = 0; y < height; ++y)
      for (int x = 0; x < width; ++x)
        if (layer->Raw(x, y) >= 0) {
          right = std::max(right, x + 1);
          top = std::max(top, y + 1);
        }
  Resize(right, top);
}

void TileMap::AddColors() {
  colors = std::make_unique<TileColors>();
  colors->Resize(width + 1, height + 1, false);
}

// Pictures

Object& TileMap::RenderData() {
  if (!renderData) {
    renderData = Scenes::New(object().name + " Render Data", {}, &object());
    renderData->SetLocalPosition({});
  }
  return *renderData;
}

void TileMap::Build() {
  for (int i = 0; i < LayerCount(); ++i)
    for (size_t block = 0; block < Layer(i).blocks.size(); ++block) BuildBlock(Layer(i), static_cast<int>(block));
}

Routine TileMap::BuildInSteps() {
  Ref<TileMap> self = this;
  Stopwatch watch;
  for (int i = 0; self && i < self->LayerCount(); ++i)
    for (size_t block = 0; self && block < self->Layer(i).blocks.size(); ++block) {
      self->BuildBlock(self->Layer(i), static_cast<int>(block));
      if (watch.Milliseconds() < 8) continue;
      co_yield {};
      watch.Start();
    }
}

void TileMap::BuildBlock(TileLayer& layer, int index) {
  TileLayer::Block* block = layer.blocks[static_cast<size_t>(index)].get();
  if (!block || !std::exchange(block->hasChanged, false) || !data || !data->sprites) return;
  constexpr int size = TileLayer::blockSize;
  int left = index % layer.BlocksAcross() * size, bottom = index / layer.BlocksAcross() * size;

  std::vector<Vertex> corners;
  for (int y = bottom; y < std::min(bottom + size, height); ++y)
    for (int x = left; x < std::min(left + size, width); ++x) {
      int raw = layer.Raw(x, y), sprite = RawTile::Sprite(raw);
      if (sprite < 0 || sprite >= data->sprites->Count()) continue;
      Vector2 uv[4];
      std::copy_n(data->sprites->Definition(sprite).uv, 4, uv);
      if (raw & RawTile::turned) {  // clockwise
        Vector2 lowerLeft = uv[0];
        uv[0] = uv[1], uv[1] = uv[3], uv[3] = uv[2], uv[2] = lowerLeft;
      }
      if (raw & RawTile::flippedX) std::swap(uv[0], uv[1]), std::swap(uv[2], uv[3]);
      if (raw & RawTile::flippedY) std::swap(uv[0], uv[2]), std::swap(uv[1], uv[3]);
      for (int corner = 0; corner < 4; ++corner) {
        int cornerX = x + corner % 2, cornerY = y + corner / 2;
        ByteColor color = colors ? colors->At(cornerX, cornerY).ToBytes() : ByteColor{};
        corners.push_back({tileOrigin + Vector2(cornerX, cornerY) * tileSize, uv[corner], color});
      }
    }

  if (corners.empty()) {
    if (block->picture) block->picture->Destroy();
    return;
  }
  if (!layer.picture) {
    layer.picture = Scenes::New(layer.name, {}, &RenderData());
    layer.picture->SetLocalPosition({});
  }
  if (!block->picture) {
    block->picture = Scenes::New("block " + std::to_string(index), {}, layer.picture);
    block->picture->SetLocalPosition({});
    block->picture->layer = object().layer;
    block->picture->Add<TilePicture>();
  }
  TilePicture& picture = block->picture->Require<TilePicture>();
  picture.texture = data->sprites->texture;
  picture.material = material;
  picture.sortingLayer = sortingLayer;
  picture.order = firstOrder + layer.order;
  picture.local = Box(Vector3(corners[0].position, 0), {});
  for (const Vertex& corner : corners) picture.local.Enclose(Vector3(corner.position, 0));
  picture.corners = std::move(corners);
}

Box TilePicture::Bounds() const {
  return {object().ToWorld(local.center), glm::abs(object().VectorToWorld(local.Size()))};
}

void TilePicture::Draw(Painter& painter) const {
  if (!painter.View().Overlaps({Flat(Bounds().Min()), Flat(Bounds().Size())})) return;
  painter.Quads(texture.get(), corners, object().LocalToWorld());
}

}  // namespace engine

#include "engine/sprites/SpriteCollection.h"

#include "engine/graphics/PicturePacker.h"
#include "engine/graphics/SharedTexture.h"
#include "engine/sprites/SpriteParts.h"

namespace engine {

const AttachPoint* SpriteDefinition::Find(std::string_view attachPoint) const {
  for (const AttachPoint& point : attachPoints)
    if (point.name == attachPoint) return &point;
  return nullptr;
}

int SpriteCollection::Find(std::string_view sprite) const {
  for (size_t i = 0; i < sprites.size(); ++i)
    if (sprites[i].name == sprite) return static_cast<int>(i);
  return -1;
}

namespace {

Box BoxOf(Vector2 upperLeft, Vector2 size) {
  Vector2 min{upperLeft.x, upperLeft.y - size.y};
  return Box::Between(Vector3(min * unitsPerPixel, 0), Vector3((min + size) * unitsPerPixel, 0));
}

}  // namespace

std::shared_ptr<SpriteCollection> SpriteCollection::Make(std::string name, const Picture& sheet,
                                                         std::span<const Cut> cuts) {
  constexpr int border = 1;
  int area = 0, widest = 0;
  for (const Cut& cut : cuts) {
    if (cut.x < 0 || cut.y < 0 || cut.width < 0 || cut.height < 0 || cut.x + cut.width > sheet.width ||
        cut.y + cut.height > sheet.height)
      throw std::runtime_error("\"" + cut.name + "\" lies outside the picture");
    area += (cut.width + 2 * border) * (cut.height + 2 * border);
    widest = std::max(widest, cut.width + 2 * border);
  }
  PicturePacker packer(std::max(widest, static_cast<int>(std::sqrt(static_cast<float>(area)) * 1.1f)));
  std::vector<std::pair<int, int>> places;
  for (const Cut& cut : cuts) places.push_back(packer.Place(cut.width + 2 * border, cut.height + 2 * border));
  Picture atlas(packer.Width(), std::max(1, packer.Height()));

  for (size_t i = 0; i < cuts.size(); ++i) {
    const Cut& cut = cuts[i];
    auto [left, top] = places[i];
    for (int y = 0; y < cut.height + 2 * border; ++y)
      for (int x = 0; x < cut.width + 2 * border; ++x)
        if (cut.width > 0 && cut.height > 0)
          atlas.At(left + x, top + y) = sheet.At(cut.x + std::clamp(x - border, 0, cut.width - 1),
                                                 cut.y + std::clamp(y - border, 0, cut.height - 1));
  }

  SharedTexture shared = SharedTexture::Place(atlas);
  auto toUv = [&](int x, int y) {
    return shared.area.min + shared.area.size * Vector2(x, y) / Vector2(atlas.width, atlas.height);
  };
  auto collection = std::make_shared<SpriteCollection>();
  for (size_t i = 0; i < cuts.size(); ++i) {
    const Cut& cut = cuts[i];
    auto [left, top] = places[i];
    SpriteDefinition sprite;
    sprite.name = cut.name;
    sprite.pixels = {{cut.x, sheet.height - cut.y - cut.height}, {cut.width, cut.height}};
    sprite.bounds = BoxOf(cut.offset, Vector2(cut.width, cut.height));
    sprite.untrimmedBounds = BoxOf({cut.whole.min.x, cut.whole.Max().y}, cut.whole.size);
    Vector2 min = toUv(left + border, top + border), max = toUv(left + border + cut.width, top + border + cut.height);
    sprite.parts = FindParts(sheet, cut);
    sprite.uv[0] = {min.x, max.y};
    sprite.uv[1] = max;
    sprite.uv[2] = min;
    sprite.uv[3] = {max.x, min.y};
    sprite.collider = cut.collider;
    sprite.attachPoints = cut.attachPoints;
    collection->sprites.push_back(std::move(sprite));
  }
  collection->texture = shared.texture;
  collection->name = std::move(name);
  return collection;
}

}  // namespace engine

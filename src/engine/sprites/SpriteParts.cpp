#include "engine/sprites/SpriteParts.h"

#include "engine/graphics/Covering.h"

namespace engine {

namespace {

constexpr int worthDividing = 36;  // pixels in both directions
constexpr int block = 8;           // pixels: what is full is found in squares of this size,
constexpr int fewestBlocks = 3;    // and worth a part of its own from so many on
constexpr int allowedEmpty = 32;   // pixels in each other part
constexpr size_t most = 300;       // parts: more would cost more than they spare

}  // namespace

std::vector<SpritePart> FindParts(const Picture& sheet, const SpriteCollection::Cut& cut) {
  auto at = [&](int x, int y) { return sheet.At(cut.x + x, cut.y + y); };
  auto isAll = [&](const Cells& pixels, auto&& holds) {
    for (int y = pixels.bottom; y <= pixels.top; ++y)
      for (int x = pixels.left; x <= pixels.right; ++x)
        if (!holds(at(x, y))) return false;
    return true;
  };
  auto isFull = [](ByteColor pixel) { return pixel.a == 255; };

  Cells all{0, 0, cut.width - 1, cut.height - 1};
  std::vector<SpritePart> whole{{{{0, 0}, {1, 1}}}};
  if (isAll(all, isFull))
    whole[0].fill = isAll(all, [](ByteColor pixel) { return pixel == ByteColor(); }) ? Fill::White : Fill::Full;
  if (whole[0].fill != Fill::Holes || cut.width < worthDividing || cut.height < worthDividing) return whole;

  std::vector<Cells> parts;  // from the top
  Cover({0, 0, cut.width / block - 1, cut.height / block - 1}, 0, parts, [&](int x, int y) {
    return isAll({x * block, y * block, x * block + block - 1, y * block + block - 1}, isFull);
  });
  std::erase_if(parts, [](const Cells& part) { return part.Count() < fewestBlocks; });
  for (Cells& part : parts)
    part = {part.left * block, part.bottom * block, part.right * block + block - 1, part.top * block + block - 1};
  size_t fullCount = parts.size();
  Cover(all, allowedEmpty, parts, [&](int x, int y) { return at(x, y).a > 0; });
  if (parts.size() > most) return whole;

  std::vector<SpritePart> found;
  for (const Cells& part : parts) {
    Vector2 size(cut.width, cut.height), min(part.left, cut.height - 1 - part.top);
    Vector2 partSize(part.right + 1 - part.left, part.top + 1 - part.bottom);
    found.push_back({{min / size, partSize / size}, found.size() < fullCount ? Fill::Full : Fill::Holes});
  }
  return found;
}

}  // namespace engine

#include "engine/sprites/SpriteParts.h"

#include "engine/graphics/Covering.h"

namespace engine {

namespace {

constexpr int worthDividing = 36;  // pixels in both directions
constexpr int block = 8;           // pixels: what is full is found in squares of this size,
constexpr int fewestBlocks = 3;    // and worth a part of its own from so many on
constexpr int allowedEmpty = 32;   // pixels in each other part
constexpr size_t most = 300;       // parts: more would cost more than they spare

/// In cells whose sides are shorter by a factor.
Cells Divided(const Cells& cells, int factor) {
  return {cells.left * factor, cells.bottom * factor, (cells.right + 1) * factor - 1, (cells.top + 1) * factor - 1};
}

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
  auto isEmpty = [](ByteColor pixel) { return pixel.a == 0; };

  Cells all{0, 0, cut.width - 1, cut.height - 1};
  std::vector<SpritePart> whole{{{{0, 0}, {1, 1}}}};
  if (isAll(all, isFull))
    whole[0].fill = isAll(all, [](ByteColor pixel) { return pixel == ByteColor(); }) ? Fill::White : Fill::Full;
  if (whole[0].fill != Fill::Holes || cut.width < worthDividing || cut.height < worthDividing) return whole;

  // The pixels in squares of a size, from the top
  auto pixels = [&](const Cells& squares, int size) {
    Cells found = Divided(squares, size);
    return Cells{found.left, found.bottom, std::min(found.right, all.right), std::min(found.top, all.top)};
  };
  std::vector<Cells> full, parts;
  Cover({0, 0, cut.width / block - 1, cut.height / block - 1}, 0, full, [&](int x, int y) {
    return isAll(pixels({x, y, x, y}, block), isFull);
  });
  std::erase_if(full, [](const Cells& part) { return part.Count() < fewestBlocks; });
  for (int size = 1; size <= block; size *= 2) {  // fine pictures would have too many parts to the pixel
    parts.clear();
    for (const Cells& part : full) parts.push_back(Divided(part, block / size));
    Cover({0, 0, (cut.width - 1) / size, (cut.height - 1) / size}, allowedEmpty / (size * size), parts,
          [&](int x, int y) {
            return !isAll(pixels({x, y, x, y}, size), isEmpty);
          });
    for (Cells& part : parts) part = pixels(part, size);
    if (parts.size() <= most) break;
  }
  if (parts.size() > most) return whole;

  std::vector<SpritePart> found;
  for (const Cells& part : parts) {
    Vector2 size(cut.width, cut.height), min(part.left, cut.height - 1 - part.top);
    Vector2 partSize(part.right + 1 - part.left, part.top + 1 - part.bottom);
    found.push_back({{min / size, partSize / size}, found.size() < full.size() ? Fill::Full : Fill::Holes});
  }
  return found;
}

}  // namespace engine

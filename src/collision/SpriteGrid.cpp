// Each sprite is filed under the cells that its box touches, so that a search looks only at those nearby.
#include <unordered_map>

#include "collision/Sprite.h"
#include "kit/Logging.h"

namespace {

constexpr float cellSize = 4;
// Cells are created when first filed under and stay when they become empty, so the size counts the
// cells used so far.
std::unordered_map<uint64_t, SpriteList> grid;

// Both corners are included. The column fills the upper half of the key and the row the lower; the
// row is cast to 32 bits first, or a negative one would spread its sign over the column.
template <class Visit>
void VisitCells(Point low, Point high, Visit visit) {
  for (int y = low.y; y <= high.y; ++y)
    for (int x = low.x; x <= high.x; ++x) visit(static_cast<uint64_t>(x) << 32 | static_cast<uint32_t>(y));
}

// Rounds down, not towards zero: x = -1 falls in cell -1 and x = 5 in cell 1.
Point CellAt(Vector3 place) { return FloorToPoint(Flat(place) / cellSize); }

}  // namespace

// The stored corners must match the cells that hold the sprite, since they are the only record of
// where to remove it. A move within the same cells changes nothing.
void Sprite::FileUnder(Point low, Point high) {
  if (low == lowestCell && high == highestCell) return;
  VisitCells(lowestCell, highestCell, [this](uint64_t cell) {
    std::erase_if(grid[cell], [this](const auto& entry) { return !entry || entry == this; });
  });
  VisitCells(low, high, [this](uint64_t cell) { grid[cell].push_back(this); });
  lowestCell = low;
  highestCell = high;
}

void Sprite::SetBounds(const Box& bounds) {
  constexpr float widest = 4000;  // units; no level is so large, and each cell costs memory
  // Written as a negated test so that a NaN size is refused too. The previous box and cells then
  // stay in force.
  if (Vector3 size = bounds.Size(); !(size.x <= widest && size.y <= widest))
    return Logging::LogError(object().name + " has a box of " + std::to_string(size.x) + " x " +
                             std::to_string(size.y) + " units, which can't be right");
  cachedCollisionBounds = Box(bounds.center, {bounds.Size().x, bounds.Size().y, boundsDepth});
  FileUnder(CellAt(bounds.Min()), CellAt(bounds.Max()));
}

// The result is shared and lasts until the next call. It holds candidates by cell, or the whole
// registry, so callers must still test the boxes.
const std::vector<Sprite*>& Sprite::Near(const SpriteList& registry, const Box& area) {
  static std::vector<Sprite*> found;
  found.clear();
  auto collect = [](const SpriteList& sprites, uint32_t lists) {
    for (Sprite* sprite : sprites)
      if (sprite && (sprite->registries & lists) == lists) found.push_back(sprite);
  };
  Point low = CellAt(area.Min()), high = CellAt(area.Max());
  uint32_t searched = BitOf(registry);
  // Counted in doubles, as the product for a huge area would overflow an int.
  bool isSmall = (high.x - low.x + 1.0) * (high.y - low.y + 1.0) < static_cast<double>(grid.size());
  if (!searched || !isSmall) {
    collect(registry, 0);
    return found;
  }
  VisitCells(low, high, [&](uint64_t cell) {
    if (auto filed = grid.find(cell); filed != grid.end()) collect(filed->second, searched);
  });
  // A sprite that spans several cells is found several times; sorting brings its copies together
  // for the removal and gives a steady order.
  std::sort(found.begin(), found.end(), [](Sprite* a, Sprite* b) { return a->registeredAs < b->registeredAs; });
  found.erase(std::unique(found.begin(), found.end()), found.end());
  return found;
}

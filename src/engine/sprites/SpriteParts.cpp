#include "engine/sprites/SpriteParts.h"

namespace engine {

namespace {

constexpr int block = 8;          // pixels
constexpr int worthDividing = 8;  // blocks in both directions
constexpr int shortest = 3;       // blocks in a row that are worth a part of their own
constexpr size_t most = 80;       // parts: more would cost more than they spare

enum class Fill { Empty, Some, All };

Fill FillOf(const Picture& sheet, int left, int top, int right, int bottom) {
  bool hasPixels = false, hasHoles = false;
  for (int y = top; y < bottom; ++y)
    for (int x = left; x < right; ++x) {
      uint8_t alpha = sheet.At(x, y).a;
      hasPixels |= alpha > 0;
      hasHoles |= alpha < 255;
    }
  return !hasPixels ? Fill::Empty : hasHoles ? Fill::Some : Fill::All;
}

struct Run {
  int left, right;  // the last block does not belong to it
  Fill fill;
  bool operator==(const Run&) const = default;
};

/// Joins short runs with their neighbours: then some of what they show is empty.
std::vector<Run> RunsOf(const std::vector<Fill>& row) {
  std::vector<Run> runs;
  for (int x = 0; x < static_cast<int>(row.size()); ++x) {
    Fill fill = row[static_cast<size_t>(x)];
    if (!runs.empty() && runs.back().fill == fill)
      ++runs.back().right;
    else
      runs.push_back({x, x + 1, fill});
  }
  std::vector<Run> joined;
  for (Run run : runs) {
    if (run.right - run.left < shortest) run.fill = Fill::Some;
    if (!joined.empty() && joined.back().fill == run.fill)
      joined.back().right = run.right;
    else
      joined.push_back(run);
  }
  std::erase_if(joined, [](const Run& run) { return run.fill == Fill::Empty; });
  return joined;
}

}  // namespace

std::vector<SpritePart> FindParts(const Picture& sheet, const SpriteCollection::Cut& cut) {
  auto fillOf = [&](int x, int y, int width, int height) {
    return FillOf(sheet, cut.x + x, cut.y + y, cut.x + std::min(x + width, cut.width),
                  cut.y + std::min(y + height, cut.height));
  };
  int columns = (cut.width + block - 1) / block, rows = (cut.height + block - 1) / block;
  std::vector<SpritePart> whole{{{{0, 0}, {1, 1}}, fillOf(0, 0, cut.width, cut.height) == Fill::All}};
  if (whole[0].fills || columns < worthDividing || rows < worthDividing) return whole;

  std::vector<SpritePart> parts;
  std::vector<Run> open;  // runs that are equal in the rows from `top` on
  int top = 0;
  auto close = [&](int bottom) {
    for (const Run& run : open) {
      Vector2 size(cut.width, cut.height), min(run.left * block, cut.height - std::min(bottom * block, cut.height));
      Vector2 max(std::min(run.right * block, cut.width), cut.height - top * block);
      parts.push_back({{min / size, (max - min) / size}, run.fill == Fill::All});
    }
    top = bottom;
  };
  for (int y = 0; y < rows; ++y) {
    std::vector<Fill> row;
    for (int x = 0; x < columns; ++x) row.push_back(fillOf(x * block, y * block, block, block));
    std::vector<Run> runs = RunsOf(row);
    if (runs == open) continue;
    close(y);
    open = std::move(runs);
  }
  close(rows);
  return parts.size() > most ? whole : parts;
}

}  // namespace engine

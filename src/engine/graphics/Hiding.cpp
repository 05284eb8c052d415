#include "engine/graphics/Hiding.h"

#include "engine/graphics/Covering.h"
#include "engine/graphics/Painter.h"

namespace engine {

namespace {

constexpr float smallestCell = 4 * unitsPerPixel;  // a quarter of a tile
constexpr int mostColumns = 62;                    // with one more on either side a row is one number of 64 bits
constexpr float rounding = 0.01f;                  // of places, in cells
constexpr float farthestView = 100;                // units across; beyond, it would not pay
constexpr int mostRows = static_cast<int>(farthestView / smallestCell) + 2;
constexpr int allowedHidden = 6;  // cells in each part that is drawn

/// The cells of the view that are filled by pictures drawn later.
class Filled {
 public:
  explicit Filled(const Rect& view) {
    while (view.size.x / cell > mostColumns - 2) cell *= 2;
    first = glm::floor(view.min / cell);
    columns = static_cast<int>(view.size.x / cell) + 2;
    height = static_cast<int>(view.size.y / cell) + 2;
  }

  Cells Touched(const Rect& place) const {
    Vector2 min = InCells(place.min) + rounding, end = InCells(place.Max()) - rounding;
    return {Down(min.x, columns), Down(min.y, height), Up(end.x, columns) - 1, Up(end.y, height) - 1};
  }
  void Fill(const Rect& place) {
    Vector2 min = InCells(place.min) - rounding, end = InCells(place.Max()) + rounding;
    Cells cells{Up(min.x, columns), Up(min.y, height), Down(end.x, columns) - 1, Down(end.y, height) - 1};
    if (cells.left > cells.right) return;
    for (int y = cells.bottom; y <= cells.top; ++y) rows[static_cast<size_t>(y)] |= Across(cells);
  }

  /// Parts that hold all cells that are not filled.
  void FindSeen(const Cells& cells, std::vector<Cells>& parts) const {
    parts.clear();
    if (cells.left > cells.right || cells.bottom > cells.top) return;
    uint64_t across = Across(cells), hidden = 0;
    for (int y = cells.bottom; y <= cells.top; ++y) hidden |= rows[static_cast<size_t>(y)] & across;
    if (!hidden) return parts.push_back(cells);
    Cover(cells, allowedHidden, parts, [&](int x, int y) { return !(rows[static_cast<size_t>(y)] >> x & 1); });
  }
  Rect Place(const Cells& cells) const {
    return {(first + Vector2(cells.left, cells.bottom)) * cell,
            Vector2(cells.right + 1 - cells.left, cells.top + 1 - cells.bottom) * cell};
  }

 private:
  Vector2 InCells(Vector2 place) const { return place / cell - first; }
  // To whole cells within the view. `floor` and `ceil` would be calls.
  static int Down(float place, int most) { return static_cast<int>(Clamp(place, 0, static_cast<float>(most))); }
  static int Up(float place, int most) {
    int down = Down(place, most);
    return down < most && place > static_cast<float>(down) ? down + 1 : down;
  }
  static uint64_t Across(const Cells& cells) { return (uint64_t{2} << cells.right) - (uint64_t{1} << cells.left); }

  float cell = smallestCell;
  Vector2 first;
  int columns, height;
  std::array<uint64_t, mostRows> rows{};  // a bit for each cell
};

Rect Around(const Vertex* corners) {
  Vector2 min = corners[0].position, max = min;
  for (int i = 1; i < 4; ++i) min = glm::min(min, corners[i].position), max = glm::max(max, corners[i].position);
  return {min, max - min};
}

bool IsUpright(const Vertex* corners) {
  return corners[0].position.x == corners[2].position.x && corners[1].position.x == corners[3].position.x &&
         corners[0].position.y == corners[1].position.y && corners[2].position.y == corners[3].position.y;
}

bool IsEvenlyColored(const Vertex* corners) {
  return std::all_of(corners + 1, corners + 4, [&](const Vertex& v) { return v.color == corners[0].color; });
}

void CutTo(const Rect& part, std::span<Vertex, 4> corners) {
  Vertex first = corners[0], last = corners[3];
  Vector2 right = corners[1].uv - first.uv, up = corners[2].uv - first.uv;
  for (Vertex& corner : corners) {
    corner.position = glm::clamp(corner.position, part.min, part.Max());
    Vector2 share = (corner.position - first.position) / (last.position - first.position);
    corner.uv = first.uv + right * share.x + up * share.y;
  }
}

}  // namespace

void LeaveOutHidden(std::span<Painter::Batch> batches, const Rect& view) {
  if (std::max(view.size.x, view.size.y) > farthestView) return;
  static std::vector<Cells> parts;
  Filled filled(view);
  for (size_t b = batches.size(); b-- > 0;) {
    Painter::Batch& batch = batches[b];
    bool canFill = !Shaders::LeavesHoles(batch.look);
    // The list is gone through from its end, and visible pictures gather there.
    std::vector<Vertex>& all = batch.corners;
    size_t seen = all.size();
    for (size_t i = all.size(); i > 0;) {
      i -= 4;
      Rect place = Around(&all[i]);
      Cells touched = filled.Touched(place);
      filled.FindSeen(touched, parts);
      if (canFill && batch.fills[i / 4] && IsUpright(&all[i])) filled.Fill(place);
      bool isWhole = parts.size() == 1 && parts[0] == touched;
      if (isWhole && seen == i + 4) {  // it may stay where it is
        seen = i;
        continue;
      }
      const std::array<Vertex, 4> corners{all[i], all[i + 1], all[i + 2], all[i + 3]};
      bool canBeCut = !isWhole && IsUpright(corners.data()) && IsEvenlyColored(corners.data());
      if (!parts.empty() && !canBeCut) parts.resize(1);
      if (seen < i + parts.size() * 4) {  // more parts than there were pictures so far
        size_t room = parts.size() * 4 + all.size() / 4 * 4;
        all.insert(all.begin() + static_cast<long>(seen), room, Vertex());
        seen += room;
      }
      for (const Cells& part : parts) {
        seen -= 4;
        std::ranges::copy(corners, &all[seen]);
        if (canBeCut) CutTo(filled.Place(part), std::span<Vertex, 4>(&all[seen], 4));
      }
    }
    all.erase(all.begin(), all.begin() + static_cast<long>(seen));
  }
}

}  // namespace engine

#include "engine/graphics/Hiding.h"

namespace engine {

namespace {

constexpr float cell = 4 * unitsPerPixel;  // a quarter of a tile
constexpr float rounding = 0.01f;          // of places, in cells
constexpr float farthestView = 100;        // units across; beyond, it would not pay

struct Cells {
  int left, bottom, right, top;  // the last ones belong to it
  bool operator==(const Cells&) const = default;
};

/// Which cells of the view are filled by what is drawn over them.
class Filled {
 public:
  explicit Filled(const Rect& view)
      : first(glm::floor(view.min / cell)),
        columns(static_cast<int>(view.size.x / cell) + 2),
        rows(static_cast<int>(view.size.y / cell) + 2),
        filled(static_cast<size_t>(columns * rows)) {}

  Cells Touched(const Rect& place) const {
    return InView(glm::floor(InCells(place.min) + rounding), glm::ceil(InCells(place.Max()) - rounding));
  }
  void Fill(const Rect& place) {
    Cells cells = InView(glm::ceil(InCells(place.min) - rounding), glm::floor(InCells(place.Max()) + rounding));
    for (int y = cells.bottom; y <= cells.top; ++y)
      for (int x = cells.left; x <= cells.right; ++x) filled[Index(x, y)] = true;
  }

  /// The smallest part that holds all cells that are not filled; none when all are.
  std::optional<Cells> Seen(const Cells& cells) const {
    Cells seen{cells.right + 1, cells.top + 1, cells.left - 1, cells.bottom - 1};
    for (int y = cells.bottom; y <= cells.top; ++y)
      for (int x = cells.left; x <= cells.right; ++x)
        if (!filled[Index(x, y)]) seen = {std::min(seen.left, x), std::min(seen.bottom, y), std::max(seen.right, x), y};
    return seen.right < seen.left ? std::optional<Cells>() : seen;
  }
  Rect Place(const Cells& cells) const {
    return {(first + Vector2(cells.left, cells.bottom)) * cell,
            Vector2(cells.right + 1 - cells.left, cells.top + 1 - cells.bottom) * cell};
  }

 private:
  Vector2 InCells(Vector2 place) const { return place / cell - first; }
  Cells InView(Vector2 min, Vector2 end) const {
    min = glm::max(min, Vector2(0));
    end = glm::min(end, Vector2(columns, rows));
    return {static_cast<int>(min.x), static_cast<int>(min.y), static_cast<int>(end.x) - 1, static_cast<int>(end.y) - 1};
  }
  size_t Index(int x, int y) const { return static_cast<size_t>(y * columns + x); }

  Vector2 first;
  int columns, rows;
  std::vector<char> filled;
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

void CutTo(const Rect& part, Vertex* corners) {
  Vertex first = corners[0], last = corners[3];
  Vector2 right = corners[1].uv - first.uv, up = corners[2].uv - first.uv;
  for (int i = 0; i < 4; ++i) {
    corners[i].position = glm::clamp(corners[i].position, part.min, part.Max());
    Vector2 share = (corners[i].position - first.position) / (last.position - first.position);
    corners[i].uv = first.uv + right * share.x + up * share.y;
  }
}

}  // namespace

void LeaveOutHidden(std::span<Painter::Batch> batches, const Rect& view) {
  if (std::max(view.size.x, view.size.y) > farthestView) return;
  Filled filled(view);
  for (size_t b = batches.size(); b-- > 0;) {
    Painter::Batch& batch = batches[b];
    bool canFill = !Shaders::LeavesHoles(batch.look);
    size_t kept = batch.corners.size();  // from there to the end, moved back
    for (size_t i = batch.corners.size(); i > 0;) {
      i -= 4;
      Vertex* corners = &batch.corners[i];
      Rect place = Around(corners);
      Cells touched = filled.Touched(place);
      std::optional<Cells> seen = filled.Seen(touched);
      if (!seen) continue;
      bool isUpright = IsUpright(corners);
      if (canFill && isUpright && batch.fills[i / 4]) filled.Fill(place);
      if (isUpright && *seen != touched && IsEvenlyColored(corners)) CutTo(filled.Place(*seen), corners);
      kept -= 4;
      std::copy_n(corners, 4, &batch.corners[kept]);
    }
    batch.corners.erase(batch.corners.begin(), batch.corners.begin() + static_cast<std::ptrdiff_t>(kept));
  }
}

}  // namespace engine

#include "engine/graphics/Hiding.h"

#include "engine/graphics/Covering.h"
#include "engine/graphics/Painter.h"

namespace engine {

namespace {

constexpr float cell = 4 * unitsPerPixel;  // a quarter of a tile
constexpr float rounding = 0.01f;          // of places, in cells
constexpr float farthestView = 100;        // units across; beyond, it would not pay
constexpr int allowedHidden = 6;           // cells in each part that is drawn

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

  /// Parts that hold all cells that are not filled.
  void FindSeen(const Cells& cells, std::vector<Cells>& parts) const {
    int hidden = 0;
    for (int y = cells.bottom; y <= cells.top; ++y)
      for (int x = cells.left; x <= cells.right; ++x) hidden += filled[Index(x, y)];
    parts.clear();
    if (hidden == 0 && cells.left <= cells.right && cells.bottom <= cells.top) return parts.push_back(cells);
    Cover(cells, allowedHidden, parts, [&](int x, int y) { return !filled[Index(x, y)]; });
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
  static std::vector<Vertex> seen;  // the last picture first
  Filled filled(view);
  for (size_t b = batches.size(); b-- > 0;) {
    Painter::Batch& batch = batches[b];
    bool canFill = !Shaders::LeavesHoles(batch.look);
    seen.clear();
    for (size_t i = batch.corners.size(); i > 0;) {
      i -= 4;
      const Vertex* corners = &batch.corners[i];
      Rect place = Around(corners);
      Cells touched = filled.Touched(place);
      filled.FindSeen(touched, parts);
      bool isUpright = IsUpright(corners);
      if (canFill && isUpright && batch.fills[i / 4]) filled.Fill(place);
      bool isWhole = parts.size() == 1 && parts[0] == touched, canBeCut = isUpright && IsEvenlyColored(corners);
      if (!parts.empty() && (isWhole || !canBeCut)) parts.resize(1);
      for (const Cells& part : parts) {
        seen.insert(seen.end(), corners, corners + 4);
        if (!isWhole && canBeCut) CutTo(filled.Place(part), std::span(seen).last<4>());
      }
    }
    batch.corners.clear();
    for (size_t i = seen.size(); i > 0; i -= 4)
      batch.corners.insert(batch.corners.end(), &seen[i - 4], &seen[i - 4] + 4);
  }
}

}  // namespace engine

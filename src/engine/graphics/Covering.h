#pragma once
#include <algorithm>
#include <limits>
#include <vector>

namespace engine {

/// A rectangle of cells, including the last column and row.
struct Cells {
  int left, bottom, right, top;

  bool operator==(const Cells&) const = default;
  int Count() const { return (right + 1 - left) * (top + 1 - bottom); }
  bool Touches(const Cells& other) const {
    return left <= other.right && other.left <= right && bottom <= other.top && other.bottom <= top;
  }
  Cells Around(const Cells& other) const {
    return {std::min(left, other.left), std::min(bottom, other.bottom), std::max(right, other.right),
            std::max(top, other.top)};
  }
};

/// Adds rectangles to `parts` until they hold all cells of the area for which `isThere` is true, each cell once. Each
/// rectangle may also hold up to `allowed` other cells, so that fewer rectangles are needed.
template <class IsThere>
void Cover(const Cells& area, int allowed, std::vector<Cells>& parts, const IsThere& isThere) {
  size_t first = parts.size();
  static thread_local std::vector<int> held;  // by part, from the first one on
  held.clear();
  auto isFree = [&](const Cells& place, size_t except) {
    for (size_t i = 0; i < parts.size(); ++i)
      if (i != except && parts[i].Touches(place)) return false;
    return true;
  };
  auto add = [&](const Cells& run) {
    size_t best = parts.size();
    int least = std::numeric_limits<int>::max();
    for (size_t i = first; i < parts.size(); ++i) {
      Cells both = parts[i].Around(run);
      int more = both.Count() - parts[i].Count(), others = both.Count() - held[i - first] - run.Count();
      if (more >= least || others > allowed || !isFree(both, i)) continue;
      least = more;
      best = i;
    }
    if (best == parts.size()) {
      parts.push_back(run);
      held.push_back(run.Count());
    } else {
      parts[best] = parts[best].Around(run);
      held[best - first] += run.Count();
    }
  };
  for (int y = area.bottom; y <= area.top; ++y)
    for (int x = area.left; x <= area.right; ++x) {
      if (!isThere(x, y)) continue;
      Cells run{x, y, x, y};
      while (run.right < area.right && isThere(run.right + 1, y)) ++run.right;
      const Cells* held = nullptr;  // the first part of it that another rectangle holds
      for (const Cells& part : parts)
        if (part.Touches(run) && (!held || part.left < held->left)) held = &part;
      if (held && held->left <= x) {
        x = held->right;
        continue;
      }
      if (held) run.right = held->left - 1;
      x = run.right;
      add(run);
    }
}

}  // namespace engine

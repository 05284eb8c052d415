#pragma once
#include <algorithm>
#include <limits>
#include <utility>
#include <vector>

namespace engine {

/// Places small pictures in a large one, each as near to its upper edge as there is room.
class PicturePacker {
 public:
  explicit PicturePacker(int width) : filled(static_cast<size_t>(width)) {}

  /// The column and row at which the next picture begins. It has to fit the width; the height is open.
  std::pair<int, int> Place(int pictureWidth, int pictureHeight) {
    auto best = filled.begin();
    int row = std::numeric_limits<int>::max();
    for (auto left = filled.begin(); filled.end() - left >= pictureWidth; ++left) {
      if (left != filled.begin() && *left == left[-1]) continue;  // no better than the column before it
      int top = *std::max_element(left, left + pictureWidth);
      if (top < row) best = left, row = top;
    }
    std::fill_n(best, pictureWidth, row + pictureHeight);
    return {static_cast<int>(best - filled.begin()), row};
  }
  int Width() const { return static_cast<int>(filled.size()); }
  int Height() const { return *std::max_element(filled.begin(), filled.end()); }  // of all that was placed

 private:
  std::vector<int> filled;  // rows of each column, from the upper edge on
};

}  // namespace engine

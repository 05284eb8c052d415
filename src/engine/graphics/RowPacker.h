#pragma once
#include <algorithm>
#include <utility>

namespace engine {

/// Places small pictures in a large one, row by row from its upper left corner.
class RowPacker {
 public:
  explicit RowPacker(int width) : width(width) {}

  /// The column and row at which the next picture begins. It has to fit the width; the height is open.
  std::pair<int, int> Place(int pictureWidth, int pictureHeight) {
    if (x + pictureWidth > width) {
      x = 0;
      y += std::exchange(rowHeight, 0);
    }
    std::pair corner{x, y};
    x += pictureWidth;
    rowHeight = std::max(rowHeight, pictureHeight);
    return corner;
  }
  int Width() const { return width; }
  int Height() const { return y + rowHeight; }  // of all that was placed

 private:
  int width, x = 0, y = 0, rowHeight = 0;
};

}  // namespace engine

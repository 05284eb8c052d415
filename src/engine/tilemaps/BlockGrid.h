#pragma once
#include <algorithm>
#include <array>
#include <memory>
#include <vector>

namespace engine {

/// Values of a large grid that is mostly empty, in blocks of 32 x 32. Blocks that were never written take no memory,
/// and copies of a grid share theirs until one of them writes.
template <class T>
class BlockGrid {
 public:
  static constexpr int side = 32;
  using Block = std::array<T, side * side>;  // row by row

  explicit BlockGrid(T empty) : empty(empty) {}

  int Width() const { return width; }
  int Height() const { return height; }
  bool Contains(int x, int y) const { return x >= 0 && y >= 0 && x < width && y < height; }

  T At(int x, int y) const {
    if (!Contains(x, y)) return empty;
    const auto& block = blocks[static_cast<size_t>(y / side * Across() + x / side)];
    return block ? (*block)[PlaceIn(x, y)] : empty;
  }

  void Set(int x, int y, T value) {
    if (!Contains(x, y)) return;
    auto& block = blocks[static_cast<size_t>(y / side * Across() + x / side)];
    if (value == (block ? (*block)[PlaceIn(x, y)] : empty)) return;
    if (!block) {
      block = std::make_shared<Block>();
      block->fill(empty);
    } else if (block.use_count() > 1) {
      block = std::make_shared<Block>(*block);
    }
    (*block)[PlaceIn(x, y)] = value;
  }

  // Blocks are numbered row by row. A block without values is none.
  int BlockCount() const { return static_cast<int>(blocks.size()); }
  int Across() const { return (width + side - 1) / side; }
  std::shared_ptr<const Block> BlockAt(int index) const { return blocks[static_cast<size_t>(index)]; }

  bool IsEmpty() const {
    return std::none_of(blocks.begin(), blocks.end(), [&](auto& block) { return HasValues(block); });
  }
  void Clear() { std::fill(blocks.begin(), blocks.end(), nullptr); }

  /// Keeps the values that fit.
  void Resize(int newWidth, int newHeight) {
    if (newWidth == width && newHeight == height) return;
    BlockGrid before = std::move(*this);
    width = newWidth;
    height = newHeight;
    blocks.assign(static_cast<size_t>(Across() * ((height + side - 1) / side)), nullptr);
    for (int y = 0; y < std::min(height, before.height); y += side)
      for (int x = 0; x < std::min(width, before.width); x += side) {
        auto& block = blocks[static_cast<size_t>(y / side * Across() + x / side)];
        block = std::move(before.blocks[static_cast<size_t>(y / side * before.Across() + x / side)]);
        if (block && (x + side > width || y + side > height)) CutOff(block, x, y);
      }
  }

 private:
  static size_t PlaceIn(int x, int y) { return static_cast<size_t>(y % side * side + x % side); }

  bool HasValues(const std::shared_ptr<Block>& block) const {
    return block && std::any_of(block->begin(), block->end(), [&](const T& value) { return !(value == empty); });
  }

  // Else what lies beyond the edge would come back when the grid grows again.
  void CutOff(std::shared_ptr<Block>& block, int left, int bottom) {
    block = std::make_shared<Block>(*block);
    for (int y = 0; y < side; ++y)
      for (int x = 0; x < side; ++x)
        if (!Contains(left + x, bottom + y)) (*block)[PlaceIn(x, y)] = empty;
  }

  T empty;
  int width = 0, height = 0;
  std::vector<std::shared_ptr<Block>> blocks;
};

}  // namespace engine

#pragma once
#include <algorithm>
#include <vector>

#include "engine/maths/Random.h"

/// Tiles of one kind, by their numbers in the tilesets: single ones, or {first, last} of a row.
class TileRanges {
 public:
  struct Row {
    Row(int tile) : first(tile), last(tile) {}
    Row(int first, int last) : first(first), last(last) {}
    int first, last;
  };

  TileRanges(std::initializer_list<Row> rows) : rows(rows) {}

  bool Contains(int tile) const {
    return std::any_of(rows.begin(), rows.end(), [&](Row row) { return tile >= row.first && tile <= row.last; });
  }
  int AnyOf() const {
    std::vector<int> all;
    for (Row row : rows)
      for (int tile = row.first; tile <= row.last; ++tile) all.push_back(tile);
    return all[static_cast<size_t>(engine::Random::Range(0, static_cast<int>(all.size())))];
  }

 private:
  std::vector<Row> rows;
};

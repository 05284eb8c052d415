#pragma once
#include "levelgen/Chunk.h"

namespace LevelGeneration {

/// The pictures in a pattern that cover several tiles. It has a map of its own in the template, "pictures", in which
/// tiles that touch are one picture. A picture is set whole or not at all, so that no edge of a room cuts it.
class PatternPictures {
 public:
  static bool AreDrawnIn(const engine::TileMap& map) { return map.object().name == "pictures"; }

  PatternPictures() = default;
  explicit PatternPictures(const Object& root);

  /// Its cells. The pattern repeats on all sides, so they may lie beyond the map.
  using Picture = std::vector<Point>;
  /// The one that begins at this cell of the pattern, if any.
  const Picture* BeginningAt(Point source) const;
  bool Cover(Point source) const { return map && IsDrawn(source); }
  Point Wrapped(Point cell) const;
  /// Whether the level is open there, and has nothing where the picture has something.
  bool HaveRoom(const Picture& picture, Point offset, const engine::TileMap& level) const;
  void Copy(const Picture& picture, Point offset, const TileMapList& destTilemaps) const;

 private:
  bool IsDrawn(Point source) const;

  const engine::TileMap* map = nullptr;
  std::vector<Picture> pictures;
};

/// Copies a cell, each layer to the one with the same number. (Chunks and edges match layers by their kind.)
bool CopyPatternCell(const engine::TileMap& from, Point source, Point dest, const TileMapList& destTilemaps);

}  // namespace LevelGeneration

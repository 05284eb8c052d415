#pragma once
#include "engine/tilemaps/TileMap.h"
#include "kit/Platform.h"

/// Brings a map of `resources/_tilemaps` into the scene to be worked on, and back into its file.
class TilemapImporter : public Component {
 public:
  std::string filename = "1-1";

  void Describe(Fields& fields) override { MEMBERS(fields, filename); }

  /// Puts the map beside it. Returns null, with a report, if its file is missing or broken.
  engine::TileMap* Import();
  /// Only the cells that have changed are written.
  bool Export() const;

 private:
  std::string Path() const { return "_tilemaps/" + filename; }
};

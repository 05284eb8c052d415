#pragma once
#include "engine/tilemaps/TileMap.h"
#include "kit/Platform.h"

/// Frays the walls behind the play in the map on its object, where they end and where near and far ones meet.
class TilemapEdgeFiller : public Component {
 public:
  enum class TileTypes { L0, L1, Empty };  // near wall, far wall, and all else

  void Describe(Fields& fields) override {
    fields.Operation("Process", &TilemapEdgeFiller::Process);
    fields.Operation("Clear", &TilemapEdgeFiller::Clear);
  }

  void Process();
  void Clear();  // what `Process` has drawn

  static TileTypes GetTileType(int sprite);
  /// Whether it is part of a picture of several tiles.
  static bool IsInPicture(int sprite);
};

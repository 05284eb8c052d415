#pragma once
#include "engine/tilemaps/TileMap.h"
#include "kit/Platform.h"

/// Frays the walls behind the play of the map beside it, where they end and where the near one meets the far one.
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

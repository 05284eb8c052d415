#pragma once
#include "levelgen/Chunk.h"

/// The name of a placed chunk, for those who draw them: `./play 1-7 -names`.
class ChunkDebugText : public Component {
 public:
  using ChunkInstanceInfo = LevelGeneration::ChunkInstanceInfo;

  /// Puts one over the way into each chunk.
  static void ShowAll(const std::vector<std::unique_ptr<ChunkInstanceInfo>>& chunks, const engine::TileMap& destTilemap,
                      const std::string& section, Object& parent);

 private:
  static void SeparateAll(const std::vector<Object*>& labels);
};

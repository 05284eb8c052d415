#pragma once
#include "engine/graphics/Unseen.h"
#include "levelgen/Chunk.h"

/// The name of a placed chunk, for people who draw them: `./play 1-7 -names`.
class ChunkDebugText : public Component, public engine::Unseen {
 public:
  using ChunkInstanceInfo = LevelGeneration::ChunkInstanceInfo;

  /// Puts one over the entrance of each chunk.
  static void ShowAll(const std::vector<std::unique_ptr<ChunkInstanceInfo>>& chunks, const engine::TileMap& destTilemap,
                      const std::string& section, Object& parent);

  void Mark(engine::Marks& marks) const override { marks.Path({object().Position(), Vector3(pointTo, 0)}); }

 private:
  static void SeparateAll(const std::vector<Object*>& labels);

  Vector2 pointTo;  // what it names
};

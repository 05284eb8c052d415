#pragma once
#include "levelgen/Chunk.h"

/// Brings the objects of a chunk's template into the level: moved with its start socket, mirrored with the chunk, and
/// only those that belong to the rank and the set at hand.
class ChunkCopies {
 public:
  struct Place {
    Ref<Object> parent;
    bool flip = false;
    Vector2 socket;  // its centre in the level
    int shift = 0;   // of everything between the side walls, in tiles
  };

  ChunkCopies(const LevelGeneration::ChunkPrefabInfo& chunk, Place place, LevelGeneration::DifficultyRanks rank,
              LevelGeneration::FillPatternSets set)
      : chunk(chunk), place(std::move(place)), rank(rank), set(set) {}

  /// Chunks of the level are copied tile by tile instead; the column between two floors keeps its maps as objects.
  bool ignoreTilemaps = true;

  void CopyAll();
  /// Copies a template that is not a chunk, chosen for a place within this one.
  void CopyDirectly(const Object& original);
  bool IsWanted(const Object& original) const;  // by its rank and its set

  std::vector<Ref<Object>> made;

  // The shift of positions in the template
  struct Span {
    float left, right;
  };
  static std::optional<Span> FindShiftForPosition(Vector2 position, const LevelGeneration::ChunkPrefabInfo& chunk);
  static Vector2 ShiftPosition(Vector2 position, int shiftTiles, const Span& span);
  static Vector2 SocketInTemplate(const LevelGeneration::ChunkPrefabInfo& chunk);

 private:
  void Copy(const Object& original, const std::optional<Span>& span);
  Object* CopySingle(const Object& original, const std::optional<Span>& span, Object* parent) const;
  bool HoldsOnlyMaps(const Object& original) const;

  const LevelGeneration::ChunkPrefabInfo& chunk;
  Place place;
  LevelGeneration::DifficultyRanks rank;
  LevelGeneration::FillPatternSets set;
};

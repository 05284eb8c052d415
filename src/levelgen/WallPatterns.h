#pragma once
#include "levelgen/ChunkPlacer.h"
#include "levelgen/FillPattern.h"
#include "levelgen/LevelLayout.h"

/// The patterns that the floors of a biome may be dressed in: each gets one for the wall behind the play, and one for
/// the rock around it.
class WallPatterns {
 public:
  using Authored = LevelGeneration::LevelLayoutSlotSectionFillPattern;
  using FillPattern = LevelGeneration::FillPattern;

  struct Pair {
    Authored background, middleground;  // both empty: the section stays plain
    LevelGeneration::FillPatternSets set{};
  };

  WallPatterns(const std::vector<LevelGeneration::LevelLayout>& layouts, const TileMapList& destTilemaps);

  /// Whether any of them belongs to one of these sets.
  static bool IsUsingSet(const std::vector<Authored>& patterns, LevelGeneration::FillPatternSets sets);
  /// Picks two that go together. Returns nothing if the section names patterns, but no such pair.
  static std::optional<Pair> SelectFillPatterns(const LevelGeneration::LevelLayoutSlotSection& section,
                                                SeededRandom& random);

  using Chunks = std::vector<std::unique_ptr<LevelGeneration::ChunkInstanceInfo>>;
  Routine FillSection(Pair pair, const Chunks& chunks, const LevelTiles& tiles, Object& parent,
                      MiscMethods::RoutineStopWatch& stopWatch) const;

 private:
  const FillPattern* Find(const Ref<Object>& root) const;
  Routine FillSectionWith(Authored authored, FillPattern::Area area, const Chunks& chunks, const LevelTiles& tiles,
                          Object& parent, MiscMethods::RoutineStopWatch& stopWatch) const;

  std::map<Object*, std::unique_ptr<FillPattern>> fillPatterns;
};

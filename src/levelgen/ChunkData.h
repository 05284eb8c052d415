#pragma once
#include "collision/PlacementNotices.h"
#include "kit/Point.h"

// The settings that authors give a chunk. The records are files that many chunks share; a missing one means the
// defaults.

namespace LevelGeneration {

/// A section is dressed in one of these sets of patterns. Parts of chunks may belong to some of them.
enum class FillPatternSets { Nothing, Set0 = 1, Set1 = 2, Set2 = 4, Set3 = 8 };
constexpr FillPatternSets operator|(FillPatternSets a, FillPatternSets b) {
  return static_cast<FillPatternSets>(static_cast<int>(a) | static_cast<int>(b));
}

constexpr DifficultyRanks everyRank = DifficultyRanks::Rank0 | DifficultyRanks::Rank1 | DifficultyRanks::Rank2;

constexpr bool IsWithinDifficultyRank(DifficultyRanks checking, DifficultyRanks against) {
  return (static_cast<int>(checking) & ~static_cast<int>(against)) == 0;
}
constexpr bool IsFillPatternSetMatching(FillPatternSets checking, FillPatternSets against) {
  return checking != FillPatternSets::Nothing && (static_cast<int>(checking) & ~static_cast<int>(against)) == 0;
}

/// The part that a chunk can play in the column that she falls through between two floors.
enum class BetweenGeneratedFloorChunkTypes { Invalid = -1, LShape, StraightShort, StraightLong, MainCharacterSpawn };

struct LevelGenerationChunkData {
  bool startMovingRight = true, endMovingRight = true;      // how she comes in and leaves
  std::vector<bool> skipOverwritingWithEmptyTileForLayers;  // by layer: empty cells leave the level as it is
  bool forceCroppedBoundsToTilemapDimensions = false;       // otherwise the columns in use count
  bool isUsedBetweenGeneratedFloors = false;
  bool whenUsedBetweenGeneratedFloorsCanFlip = true;
  BetweenGeneratedFloorChunkTypes betweenGeneratedFloorChunkType = BetweenGeneratedFloorChunkTypes::Invalid;
  void Describe(Fields& fields);
};

/// How many tiles the chunk's inside, between its side walls, may be moved sideways.
struct LevelGenerationChunkShiftData {
  bool shift = true;
  int minShift = -100, maxShift = 100;  // excluding the larger one
  void Describe(Fields& fields);
};

/// What the level may hold where the chunk is written.
struct LevelGenerationChunkOverwriteData {
  enum class ChunkOverWriteTypes { FilledWithDefaultSolid, Empty, FilledWithDefaultSolidOrEmpty };
  ChunkOverWriteTypes chunkSolidLayerOverwriteType = ChunkOverWriteTypes::FilledWithDefaultSolidOrEmpty;
  std::vector<int> orFilledWith;  // further tiles
  void Describe(Fields& fields);
};

struct LevelGenerationChunkFlipData {
  enum class FlipOptions { Always, Never };
  FlipOptions flipOption = FlipOptions::Never;
  void Describe(Fields& fields);
};

struct LevelGenerationChunkAdvanceDirectionData {
  enum class AdvanceDirections { Up, Down };
  AdvanceDirections advanceDirection = AdvanceDirections::Down;  // also when its end is as high as its start
  void Describe(Fields& fields);
};

struct LevelGenerationChunkSidewallFillData {
  bool disableSidewall = false;
  void Describe(Fields& fields);
};

struct LevelGenerationChunkLightingData {
  enum class LightingBehaviours { On, Off };
  LightingBehaviours lightingBehaviours = LightingBehaviours::On;
  void Describe(Fields& fields);
};

struct ChunkAssets {
  std::shared_ptr<const LevelGenerationChunkData> levelGenerationChunkData;
  std::shared_ptr<const LevelGenerationChunkShiftData> levelGenerationChunkShiftData;
  std::shared_ptr<const LevelGenerationChunkOverwriteData> levelGenerationChunkOverwriteData;
  std::shared_ptr<const LevelGenerationChunkFlipData> levelGenerationChunkFlipData;
  std::shared_ptr<const LevelGenerationChunkAdvanceDirectionData> levelGenerationChunkAdvanceDirectionData;
  std::shared_ptr<const LevelGenerationChunkSidewallFillData> levelGenerationChunkSidewallFillData;
  std::shared_ptr<const LevelGenerationChunkLightingData> levelGenerationChunkLightingData;
  void Describe(Fields& fields);
};

}  // namespace LevelGeneration

/// The component on the root of a chunk's template.
class LevelGenerationChunk : public Component {
 public:
  LevelGeneration::ChunkAssets assets;
  void Describe(Fields& fields) override { assets.Describe(fields); }
};

/// Limits its object, and everything below, to these ranks.
class LevelGenerationDifficultyRanked : public Component {
 public:
  LevelGeneration::DifficultyRanks difficultyRank = LevelGeneration::DifficultyRanks::Rank0;
  void Describe(Fields& fields) override { MEMBERS(fields, difficultyRank); }
};

/// Limits its object, and everything below, to sections of these sets.
class LevelGenerationFillPatternSetSelected : public Component {
 public:
  LevelGeneration::FillPatternSets levelLayoutSlotSectionFillPatternSet = LevelGeneration::FillPatternSets::Nothing;
  void Describe(Fields& fields) override { MEMBERS(fields, levelLayoutSlotSectionFillPatternSet); }
};

/// Mirrors the pictures of its object and below together with the chunk.
class LevelGenerationFlippedSprites : public Component, public INotifiedOnPlaceChunk {
 public:
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
};

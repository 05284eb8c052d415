#pragma once
#include "collision/CollisionTypes.h"
#include "kit/DifficultyRanks.h"
#include "kit/Point.h"

class BaseLevelGenerator;
namespace ChallengeFloorChallenges {
struct ChallengeTweaks;
struct ChallengeCombo;
}  // namespace ChallengeFloorChallenges

/// A generated floor, or section, is a row of chunks: templates of a few rooms. Their objects learn here
/// where and how they were placed.
namespace LevelGeneration {

struct ChunkInstanceInfo;
struct ChunkPrefabInfo;
struct SectionStats;

/// The flags that chunks within a chunk send to its objects: "Value0" to "Value25", a bit each.
using ConditionallyPlacedNestedChunkMessageFlags = int;

}  // namespace LevelGeneration

/// The passes in which all objects of a section are notified, once its chunks stand.
enum class NotifiedOnPlaceChunkOrder { Order0, Order1, Order2, OrderGenerationComplete };

struct ChunkPlacement {
  bool flip = false;  // mirrored
  Point iDestTile;    // where its lower left tile went
  int iChunkWithinSection = 0, chunksInSectionCount = 1;
  bool isChallengeSection = false;
  LevelGeneration::DifficultyRanks difficultyRank = LevelGeneration::DifficultyRanks::Rank0;
  LevelGeneration::ConditionallyPlacedNestedChunkMessageFlags nestedChunkMessages = 0;
  const TileMapList* destTilemaps = nullptr;
  const LevelGeneration::ChunkInstanceInfo* chunkInstanceInfo = nullptr;
  const LevelGeneration::ChunkPrefabInfo* chunkPrefabInfo = nullptr;
};

struct SectionPlacement {
  NotifiedOnPlaceChunkOrder order = NotifiedOnPlaceChunkOrder::Order0;
  const TileMapList& destTilemaps;
  BaseLevelGenerator* generator = nullptr;
  bool isTimed = false, isChallenge = false;
  int challengeFloorCalculateStatsFirstChunkIndex = -1, challengeFloorCalculateStatsLastChunkIndex = -1;
  const ChallengeFloorChallenges::ChallengeTweaks* challengeTweaks = nullptr;
  // Known in Order2 only
  const ChallengeFloorChallenges::ChallengeCombo* challengeCombo = nullptr;
  const LevelGeneration::SectionStats* sectionStats = nullptr;
  const std::vector<LevelGeneration::ChunkInstanceInfo*>* sectionChunkInstanceInfos = nullptr;  // as placed
};

class INotifiedOnPlaceChunk {
 public:
  virtual ~INotifiedOnPlaceChunk() = default;
  virtual void OnPlaceChunk(const ChunkPlacement& chunk) {}
  /// Called once in each pass. If it returns false the section does not work, and is built again.
  virtual bool OnPlaceSectionChunks(const SectionPlacement& section) { return true; }
};

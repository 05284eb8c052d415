#pragma once
#include "kit/SequenceGenerator.h"
#include "levelgen/Chunk.h"
#include "levelgen/Progression.h"

namespace LevelGeneration {

using ChunkSequence = SequenceGenerator<const ChunkPrefabInfo*>;

/// Whether the chunks of a part are mirrored one by one, or all alike.
enum class PartFlipBehaviours {
  ChunksRandomizedFlip,
  ChunksSameFlipPartsRandomizedFlip,
  ChunksSameFlipPartsAlternatingFlip
};

/// A kind of floor, as its author describes it: parts that may follow each other, each a row of slots, each slot some
/// chunks to choose from.
struct Section {
  struct PartSlot {
    std::string name;
    std::vector<Ref<Object>> chunks;
    float skipProbability = 0;
    void Describe(Fields& fields);
  };
  struct Part {
    std::string name;
    ProgressionRanks progressionRanked{};  // the rank from which it is used
    float priority = 1;
    int canRepeatAfter = 0, canUseInSequenceCount = -1;
    ChunkSequence::PartPlacements placement{};
    PartFlipBehaviours flipBehaviour{};
    std::vector<PartSlot> partSlots;
    void Describe(Fields& fields);
  };
  struct InvalidSequence {
    std::string name;
    std::vector<Ref<Object>> chunks;
    void Describe(Fields& fields);
  };

  std::string name;
  bool alwaysFlip = false;
  int sidewallFillWidthOverride = -1;
  float baselineTimeDurationScale = 1;
  std::shared_ptr<engine::TileMapData> look;  // of its tiles; none: that of the biome
  std::vector<Part> parts;
  std::vector<InvalidSequence> invalidSequences;
  void Describe(Fields& fields);
};

using ChunkCatalogue = std::map<Object*, std::unique_ptr<ChunkPrefabInfo>>;

/// The rooms that are added around the drawn chunks. Any may be missing.
struct SpecialRooms {
  std::unique_ptr<ChunkPrefabInfo> floorNumberRoom, challengeFloorEntrance, challengeFloorExit, floorEnd;
};

/// The chunks of one floor in their order, and what part each of them came from.
struct SectionChunks {
  std::vector<const ChunkPrefabInfo*> chunks;
  ChunkSequence::GenerationData data;
};

/// Draws with the shared generator. Returns nothing if the seed gives no row.
SectionChunks GenerateSection(const Section& section, int chunkCount, bool isChallenge, bool showNewFloorNumber,
                              const ChunkCatalogue& catalogue, const SpecialRooms& rooms, bool logHistogram);

/// For each chunk, whether the floor turns around after it. The list is always the same.
std::vector<bool> GenerateTurnAroundChunk(int length);

/// The course of a row of chunks: each is mirrored so that she goes on in the direction in which she left the one
/// before it, or turns around.
class ChunkChain {
 public:
  ChunkChain(const Section& section, const SectionChunks& chunks, int flipRandomize,
             const std::vector<bool>& turnAroundAfterChunk)
      : section(section), chunks(chunks), flipRandomize(flipRandomize), turnAroundAfterChunk(turnAroundAfterChunk) {}

  bool IsNextChunkFlipped(bool lastPlacedChunkEndMovingRight, size_t index) const;
  /// The tiles that the whole row takes, and where its first socket then lies.
  void Measure(Point borderPadding, Point& iTileStart, Point& tileDimensions) const;

 private:
  const Section& section;
  const SectionChunks& chunks;
  int flipRandomize;
  const std::vector<bool>& turnAroundAfterChunk;
};

}  // namespace LevelGeneration

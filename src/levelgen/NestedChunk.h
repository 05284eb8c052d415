#pragma once
#include "kit/GlobalRandom.h"
#include "levelgen/ChunkData.h"

namespace LevelGeneration {

enum class ConditionallyPlacedNestedChunkMessageOperation {
  Received,     // any of the flags
  NotReceived,  // not all of them
  DontUse0,     // all of them
  DontUse1      // none of them
};

struct ConditionallyPlacedNestedChunkMessageOperationAndFlags {
  ConditionallyPlacedNestedChunkMessageFlags conditionallyPlacedNestedChunkMessageFlags = 0;
  ConditionallyPlacedNestedChunkMessageOperation conditionallyPlacedNestedChunkMessageOperation{};

  bool Holds(ConditionallyPlacedNestedChunkMessageFlags received) const;
  void Describe(Fields& fields);
};

bool ConditionallyPlacedNestedChunkMessageOperationAndFlagsEvaluateAnyTrue(
    const std::vector<ConditionallyPlacedNestedChunkMessageOperationAndFlags>& conditions,
    ConditionallyPlacedNestedChunkMessageFlags received);
/// Without conditions it is true.
bool ConditionallyPlacedNestedChunkMessageOperationAndFlagsEvaluateAllTrue(
    const std::vector<ConditionallyPlacedNestedChunkMessageOperationAndFlags>& conditions,
    ConditionallyPlacedNestedChunkMessageFlags received);

}  // namespace LevelGeneration

/// A place in a chunk that is filled with another chunk, or with any template, when the chunk is placed. Groups of
/// templates have a priority each, and so have the templates of a group.
class LevelGenerationNestedChunk : public Component {
 public:
  using Flags = LevelGeneration::ConditionallyPlacedNestedChunkMessageFlags;

  struct Chosen {
    Ref<Object> chunkPrefab;  // none: the place stays empty
    Vector2 position;         // in the template
    bool isFlipped = false;
    Flags outgoing = 0;  // for the places that wait for messages
  };

  struct Weighted {
    float priority = 1;
    Flags outgoingConditionallyPlacedNestedChunkMessageFlags = 0;
    LevelGeneration::DifficultyRanks difficultyRanked = LevelGeneration::everyRank;
    bool useDifficultyRanked = false;
    void DescribeWeight(Fields& fields);
  };
  struct ChunkPrefab : Weighted {
    Ref<Object> chunkPrefab;
    void Describe(Fields& fields);
  };
  struct ChunkPrefabArray : Weighted {
    bool isFlipped = false;  // relative to the chunk around it
    Ref<Object> transform;   // where its start goes; none: at this object
    Point tileRandomOffsetMin, tileRandomOffsetMax;
    std::vector<ChunkPrefab> chunkPrefabs;
    GlobalRandom::BagNames chunkPrefabsRandomBag = GlobalRandom::BagNames::None;
    void Describe(Fields& fields);
  };

  void Describe(Fields& fields) override;

  bool IsConditional() const { return !destroyIfNestedChunkMessage.empty(); }
  /// All that it may send, whatever is chosen.
  Flags GetAllOutgoingConditionallyPlacedNestedChunkMessageFlags() const;
  /// Whether it waits for messages and sends some. Nobody would hear those.
  bool IsBroadcastingAndUsingConditionallyPlacedNestedChunkMessageFlags() const {
    return IsConditional() && GetAllOutgoingConditionallyPlacedNestedChunkMessageFlags() != 0;
  }
  Chosen Choose(Flags incoming, LevelGeneration::DifficultyRanks rank) const;

  // Authored
  std::vector<ChunkPrefabArray> chunkPrefabs;
  GlobalRandom::BagNames chunkPrefabsListRandomBag = GlobalRandom::BagNames::None;
  std::vector<LevelGeneration::ConditionallyPlacedNestedChunkMessageOperationAndFlags> destroyIfNestedChunkMessage;

 private:
  template <class T>
  static const T* ChooseOne(const std::vector<T>& all, GlobalRandom::BagNames bag,
                            LevelGeneration::DifficultyRanks rank, const Object& place, std::string_view what);
};

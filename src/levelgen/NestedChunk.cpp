#include "levelgen/NestedChunk.h"

#include "kit/Logging.h"
#include "kit/MiscMethods.h"
#include "kit/WeightedChoice.h"
#include "levelgen/Chunk.h"

namespace LevelGeneration {

void ConditionallyPlacedNestedChunkMessageOperationAndFlags::Describe(Fields& fields) {
  MEMBERS(fields, conditionallyPlacedNestedChunkMessageFlags, conditionallyPlacedNestedChunkMessageOperation);
}

bool ConditionallyPlacedNestedChunkMessageOperationAndFlags::Holds(
    ConditionallyPlacedNestedChunkMessageFlags received) const {
  using enum ConditionallyPlacedNestedChunkMessageOperation;
  auto flags = conditionallyPlacedNestedChunkMessageFlags, missing = flags & ~received;
  switch (conditionallyPlacedNestedChunkMessageOperation) {
    case Received: return (flags & received) != 0;
    case NotReceived: return missing != 0;
    case DontUse0: return missing == 0;
    case DontUse1: return (flags & received) == 0;
  }
  Logging::LogError("unexpected operation value: " + engine::NameOf(conditionallyPlacedNestedChunkMessageOperation));
  return false;
}

bool ConditionallyPlacedNestedChunkMessageOperationAndFlagsEvaluateAnyTrue(
    const std::vector<ConditionallyPlacedNestedChunkMessageOperationAndFlags>& conditions,
    ConditionallyPlacedNestedChunkMessageFlags received) {
  return std::any_of(conditions.begin(), conditions.end(), [&](auto& condition) { return condition.Holds(received); });
}
bool ConditionallyPlacedNestedChunkMessageOperationAndFlagsEvaluateAllTrue(
    const std::vector<ConditionallyPlacedNestedChunkMessageOperationAndFlags>& conditions,
    ConditionallyPlacedNestedChunkMessageFlags received) {
  return std::all_of(conditions.begin(), conditions.end(), [&](auto& condition) { return condition.Holds(received); });
}

}  // namespace LevelGeneration

void LevelGenerationNestedChunk::Weighted::DescribeWeight(Fields& fields) {
  MEMBERS(fields, priority, outgoingConditionallyPlacedNestedChunkMessageFlags, difficultyRanked, useDifficultyRanked);
}
void LevelGenerationNestedChunk::ChunkPrefab::Describe(Fields& fields) {
  DescribeWeight(fields);
  MEMBERS(fields, chunkPrefab);
}
void LevelGenerationNestedChunk::ChunkPrefabArray::Describe(Fields& fields) {
  DescribeWeight(fields);
  MEMBERS(fields, isFlipped, transform, tileRandomOffsetMin, tileRandomOffsetMax, chunkPrefabs, chunkPrefabsRandomBag);
}
void LevelGenerationNestedChunk::Describe(Fields& fields) {
  MEMBERS(fields, chunkPrefabs, chunkPrefabsListRandomBag, destroyIfNestedChunkMessage);
}

LevelGenerationNestedChunk::Flags LevelGenerationNestedChunk::GetAllOutgoingConditionallyPlacedNestedChunkMessageFlags()
    const {
  Flags all = 0;
  for (const ChunkPrefabArray& group : chunkPrefabs) {
    all |= group.outgoingConditionallyPlacedNestedChunkMessageFlags;
    for (const ChunkPrefab& each : group.chunkPrefabs) all |= each.outgoingConditionallyPlacedNestedChunkMessageFlags;
  }
  return all;
}

template <class T>
const T* LevelGenerationNestedChunk::ChooseOne(const std::vector<T>& all, GlobalRandom::BagNames bag,
                                               LevelGeneration::DifficultyRanks rank, const Object& place,
                                               std::string_view what) {
  if (all.empty()) return nullptr;
  auto count = static_cast<int>(all.size());
  int chosen;
  if (bag != GlobalRandom::BagNames::None) {
    chosen = GlobalRandom::PullFromBag(bag);
    if (chosen < 0 || chosen >= count) {
      std::string list(what);
      Logging::LogError("Using bag: " + engine::NameOf(bag) + " to select from " + list +
                        " and received a number outside the range of " + list + ".  Please use a different bag. (" +
                        place.name + ")");
      chosen = MiscMethods::Repeat(chosen, count);
    }
  } else {
    std::vector<float> priorities;
    for (const T& one : all)
      priorities.push_back(one.useDifficultyRanked &&
                                   !LevelGeneration::IsWithinDifficultyRank(rank, one.difficultyRanked)
                               ? 0
                               : one.priority);
    chosen = MiscMethods::SelectRandomizedIndex(priorities, *GlobalRandom::Random(), false);
  }
  return chosen < 0 ? nullptr : &all[static_cast<size_t>(chosen)];
}

LevelGenerationNestedChunk::Chosen LevelGenerationNestedChunk::Choose(Flags incoming,
                                                                      LevelGeneration::DifficultyRanks rank) const {
  if (ConditionallyPlacedNestedChunkMessageOperationAndFlagsEvaluateAnyTrue(destroyIfNestedChunkMessage, incoming))
    return {};
  auto* group = ChooseOne(chunkPrefabs, chunkPrefabsListRandomBag, rank, object(), "chunkPrefabs");
  if (!group) return {};
  auto* chosen =
      ChooseOne(group->chunkPrefabs, group->chunkPrefabsRandomBag, rank, object(), "chunkPrefabArray.chunkPrefabs");
  if (!chosen) return {};

  auto draw = [](int min, int max) {  // both included
    return static_cast<float>(ExtensionMethods::Range(*GlobalRandom::Random(), min, max + 1)) *
           LevelGeneration::tileSideLength;
  };
  const Object& anchor = group->transform ? *group->transform : object();
  float x = draw(group->tileRandomOffsetMin.x, group->tileRandomOffsetMax.x);
  float y = draw(group->tileRandomOffsetMin.y, group->tileRandomOffsetMax.y);
  return {chosen->chunkPrefab, Flat(anchor.Position()) + Vector2(x, y), group->isFlipped,
          group->outgoingConditionallyPlacedNestedChunkMessageFlags |
              chosen->outgoingConditionallyPlacedNestedChunkMessageFlags};
}

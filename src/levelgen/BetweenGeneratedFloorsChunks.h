#pragma once
#include "engine/graphics/Unseen.h"
#include "levelgen/Chunk.h"

class BaseLevelGenerator;
class BaseSpawner;
class Clayhead;
class Sprite;

namespace LevelGeneration {

/// A piece of the column, used again and again.
class BetweenGeneratedFloorsChunk {
 public:
  BetweenGeneratedFloorsChunk(const ChunkPrefabInfo& prefab, Object& parent);

  void Place(bool newFlip, Vector2 startSocketWorldPosition);
  void KeepEmpty();  // once it is placed
  void Remove();
  void Move(Vector2 offset);
  bool IsPlaced() const { return isPlaced; }
  bool IsFlipped() const { return flip; }
  const ChunkPrefabInfo& Prefab() const { return prefab; }
  Box Bounds() const;
  Vector2 StartSocketWorldPosition() const { return placedPosition; }
  Vector2 EndSocketWorldPosition() const;
  /// Whether it has left the view at the end where she came from.
  bool IsOutOfView(const Box& view, float extraDistance) const;

 private:
  void ResetCollisionBounds();

  const ChunkPrefabInfo& prefab;
  Ref<Object> root;
  std::vector<Ref<Sprite>> sprites;
  std::vector<Ref<BaseSpawner>> spawners;
  std::vector<Ref<Clayhead>> clayheads;
  Box bounds;  // relative to its start socket, not mirrored
  Vector2 placedPosition;
  bool flip = false, isPlaced = false;
};

}  // namespace LevelGeneration

/// The column that joins the floors. She drops out of a floor into pieces that are added below her. As soon as the
/// floor is out of sight, both are moved far away from the level, where she falls on until the next floor stands; then
/// they are put on top of it. The same column takes her in when a run begins.
///
/// It draws with `Random`, so that it never changes what a seed gives.
class BetweenGeneratedFloorsChunks {
 public:
  using ChunkPrefabInfo = LevelGeneration::ChunkPrefabInfo;

  BetweenGeneratedFloorsChunks(BaseLevelGenerator& generator, std::vector<std::unique_ptr<ChunkPrefabInfo>> prefabs);

  bool HasEveryType() const;  // of pieces; it can't do without any
  void Update();
  void Reset();
  bool Contains(Vector2 place) const;
  void Mark(engine::Marks& marks) const;
  bool IsOffLevel() const { return rollingState == RollingStates::RollingBottomOffLevel; }

  void TeleportToOffLevelBetweenFloorChunksWhileLevelIsGenerating(bool showMainCharacterAppearing);
  void TeleportToTopOfNewLevelOnGenerationComplete(bool isFirstSectionInRun);

 private:
  using Chunk = LevelGeneration::BetweenGeneratedFloorsChunk;
  using Types = LevelGeneration::BetweenGeneratedFloorChunkTypes;
  enum class RollingStates {
    Idling,
    WaitingToStartRollingBottom,
    RollingBottom,
    RollingBottomOffLevel,
    WaitingForTopChunksToGoOffScreen
  };
  enum class Filling { Any, EmptyAndStraight };
  struct Kind {
    std::vector<const ChunkPrefabInfo*> prefabs;
    std::vector<std::unique_ptr<Chunk>> chunks;
    const ChunkPrefabInfo* lastSelected = nullptr;  // not taken twice in a row
  };

  Kind& KindOf(Types type) { return kinds[static_cast<size_t>(type)]; }
  Chunk& AddChunk(Kind& kind, const ChunkPrefabInfo& prefab);
  Chunk& GetAvailableChunk(Types type);
  const ChunkPrefabInfo& GetOtherPrefab(const Kind& kind) const;
  Chunk& PlaceBelow(Types type, Vector2 socket);

  void FollowHerUp();
  void StartRollingBottom();
  void RollBottom();
  void MoveOffLevel();
  void PlaceChunksToFillStraight(float height, Vector2 socket);
  void FillUpToCameraTop(Vector2 socket, Filling filling = Filling::Any);
  void FillDownToCameraBottom(Vector2 socket);
  void AddBottomChunkIfNeeded();
  void RemoveChunksAboveCamera();
  void MoveChunks(Vector2 offset);

  std::vector<Chunk*> PlacedChunks() const;
  Chunk* FindHighestPlacedChunk() const;
  Chunk* FindLowestPlacedChunk() const;

  void ShowDropLight();
  void HideDropLight();

  BaseLevelGenerator& generator;
  std::vector<std::unique_ptr<ChunkPrefabInfo>> prefabs;
  std::array<Kind, 4> kinds;
  RollingStates rollingState = RollingStates::Idling;
  bool hasResetCamera = false;          // in this fall
  Chunk* highestPlacedChunk = nullptr;  // below the floor
};

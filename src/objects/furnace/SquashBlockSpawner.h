#pragma once
#include "collision/GenericSprite.h"
#include "objects/TileTrackRider.h"
#include "objects/furnace/SquashBlockSizes.h"

class SquashBlockPooled;

/// A stream of jellies along a track, without end, row after row of a pattern. It is for endless floors; hand-made
/// stages lay several `SquashBlock`s on one track.
class SquashBlockSpawner : public Component, public TileTrackRider {
 public:
  SquashBlockSpawner() : TileTrackRider(static_cast<Component&>(*this)) {}

  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

 protected:
  void OnCreate() override { CreateRider(); }
  void OnStep() override;

 private:
  friend SquashBlockPooled;

  struct SpawnBlock {
    Point tileIndex;  // y is its row along the track, x its place across it; the other way round on a level one
    SquashBlockSizes blockSize = SquashBlockSizes::Size2x2;
    float hideLikelyhood = 0;  // 0 to 1, drawn anew each time its row comes

    void Describe(Fields& fields) { MEMBERS(fields, tileIndex, blockSize, hideLikelyhood); }
  };

  void Snap() override {}  // it has no body
  void OnPlaced() override;
  void CoverStream(Point low, Point high) const;
  void OnElementEnteredActiveArea();
  void DestroyAllSquashBlocks();

  bool HasStream() const { return tileTrack && rowCount > 0 && moveVelocity > 0; }
  float CurrentRow() const;
  void SpawnRows(int first, int last);
  void SpawnSquashBlock(const SpawnBlock& block, float secondsAgo);
  Vector3 PlaceOf(const SquashBlockPooled& block, float share) const;

  std::vector<SpawnBlock> spawnBlocks;
  bool verticalMovement = true;      // only then can they squash her
  bool spawningBottomOrLeft = true;  // else they come from above or from the right
  float moveVelocity = 1;            // tiles, and rows, a second
  bool scaleMoveVelocityWithRank = true;
  int spawnBlocksGridLengthOverride = -1;  // rows before the pattern begins again, where it has fewer
  NotifyWhenMovedOptions notifyWhenMovedOption = NotifyWhenMovedOptions::MainCharacterOnly;
  Curve offsetX, offsetY;  // of the game clock
  Vector2 offsetAmplitude, offsetFrequency{1, 1};

  float loopMoveTime = 0;  // seconds for the whole track
  int rowCount = 0;
  int iLastRow = std::numeric_limits<int>::min();  // the last row that has come in
  bool isMirrored = false;
  std::vector<Ref<SquashBlockPooled>> squashBlocks;
};

/// One of its jellies.
class SquashBlockPooled : public PoolMessageReceiver {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, blockSize); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  friend SquashBlockSpawner;
  float MoveTime() const;  // 0 to 1; where the track closes it goes on and on

  SquashBlockSizes blockSize = SquashBlockSizes::Size2x2;

  Ref<GenericSprite> sprite;
  Ref<SquashBlockSpawner> spawner;
  Vector2 displacement;  // units, from the track to its middle
  float startTime = 0;
};

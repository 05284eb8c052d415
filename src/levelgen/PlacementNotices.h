#pragma once
#include "collision/CollisionTypes.h"
#include "kit/Point.h"

/// Generated floors are laid out of chunks, templates of a few rooms. Their objects learn here where and how they were
/// placed. Level generation adds what it tells them to these records.

/// Passes over all objects of a section, once its chunks stand.
enum class NotifiedOnPlaceChunkOrder { Order0, Order1, Order2, OrderGenerationComplete };

struct ChunkPlacement {
  bool flip = false;  // mirrored
  Point iDestTile;    // where its lower left tile went
};

struct SectionPlacement {
  NotifiedOnPlaceChunkOrder order = NotifiedOnPlaceChunkOrder::Order0;
  const TileMapList& destTilemaps;
};

class INotifiedOnPlaceChunk {
 public:
  virtual ~INotifiedOnPlaceChunk() = default;
  virtual void OnPlaceChunk(const ChunkPlacement& chunk) {}
  /// Once a pass. False: the section does not work, and is built again.
  virtual bool OnPlaceSectionChunks(const SectionPlacement& section) { return true; }
};

/// Of objects that are copied together with their neighbours.
class INotifiedOnPlaceSet {
 public:
  virtual ~INotifiedOnPlaceSet() = default;
  virtual void SetPositionNeedLocalFlip() = 0;  // the set was mirrored
};

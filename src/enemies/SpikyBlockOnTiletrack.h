#pragma once
#include "collision/TileTrackPath.h"
#include "enemies/BaseEnemy.h"

class TriggerPickup;

/// A block with thorns all round that rides a tile track. Its place is a curve of the game clock, so blocks with equal
/// curves keep step. It may wait at the start until she enters its zone, the sibling "trigger".
class SpikyBlockOnTiletrack : public BaseEnemy, public ITileTrackEdited {
 public:
  enum class TriggerBehaviours { Ignore, StartMovingAfterTriggered };

  void Describe(Fields& fields) override;
  const TileTrackPath& TrackPath() const override { return path; }
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  void OnCreate() override;
  void OnStep() override;
  void OnMainCharacterSpawn() override;

 private:
  bool WaitsForZone() const { return behaviour == TriggerBehaviours::StartMovingAfterTriggered; }

  TriggerBehaviours behaviour = TriggerBehaviours::Ignore;
  float timeOffset = 0;
  Curve pathTraversalCurve;  // seconds to the place on the track, 0 to 1; loops go on beyond
  TileTrackPath path;
  TileTrackPlacement placement;
  std::unique_ptr<TileTrack> tileTrack;  // none: it stays where it is
  Ref<TriggerPickup> triggerZone;
  bool hasTriggered = false;
};

#pragma once
#include "collision/TileTrackPath.h"
#include "enemies/BaseEnemy.h"
#include "engine/sprites/SpriteAnimator.h"

class TriggerPickup;

/// A block with thorns all round that rides a tile track. Its place is a curve of the game clock, so blocks with equal
/// curves keep step. It may wait at the start until she enters its zone, the sibling "trigger". Before it moves, its
/// eye begins to glow.
class SpikyBlockOnTiletrack : public BaseEnemy, public ITileTrackEdited {
 public:
  enum class TriggerBehaviours { Ignore, StartMovingAfterTriggered };

  void Describe(Fields& fields) override;
  const TileTrackPath& TrackPath() const override { return path; }
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

  static float FindMovingLoopVolume();

 protected:
  void OnCreate() override;
  void OnStep() override;
  void OnMainCharacterSpawn() override;

 private:
  bool MovesSoon(float time) const;
  float FindProximityVolume() const;
  bool WaitsForZone() const { return behaviour == TriggerBehaviours::StartMovingAfterTriggered; }

  static Instances<SpikyBlockOnTiletrack> instances;

  TriggerBehaviours behaviour = TriggerBehaviours::Ignore;
  float timeOffset = 0;
  Curve pathTraversalCurve;  // seconds to the place on the track, 0 to 1; loops go on beyond
  TileTrackPath path;
  TileTrackPlacement placement;
  std::unique_ptr<TileTrack> tileTrack;  // none: it stays where it is
  Ref<TriggerPickup> triggerZone;
  bool hasTriggered = false;
  Ref<SpriteAnimator> picture;
  bool isAwake = false;
};

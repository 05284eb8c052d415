#pragma once
#include "collision/Sprite.h"
#include "collision/TileTrackPath.h"
#include "kit/StateSwitcher.h"
#include "levelgen/PlacementNotices.h"

/// What platforms and hazards that ride a tile track have in common: the track, the way along it, a zone that starts
/// them, and their placement. A mover derives from it beside its sprite class, lists its fields, and calls
/// `CreateMover` when it is created.
class TileTrackMover : public ITileTrackEdited, public INotifiedOnPlaceChunk, public INotifiedOnPlaceSet {
 public:
  enum class TriggerBehaviours { IgnoreTrigger, AppearOnTrigger, TriggeredExternally };

  const TileTrackPath& TrackPath() const override { return path; }
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;
  void SetPositionNeedLocalFlip() override { positionNeedLocalFlip = true; }

 protected:
  explicit TileTrackMover(Sprite& sprite) : self(sprite) {}

  void Describe(Fields& fields);
  void CreateMover();
  /// Builds the states and starts the timetable. Runs at creation; on generated floors once it is placed.
  virtual void CreateStates() = 0;
  void SwitchOffUnusedTrigger();

  /// Where it is at a time of `pathTraversalCurve`.
  Vector3 CalculatePosition(float time) const;

  TileTrackPath path;
  std::unique_ptr<TileTrack> tileTrack;  // none: it stays where it is, but for the offset curves
  Ref<TriggerPickup> triggerZone;
  TriggerBehaviours triggerBehaviour = TriggerBehaviours::IgnoreTrigger;
  Vector3 startPosition;
  float offsetStartTime = 0;  // game time from which the offset curves count
  float timeOffset = 0;       // of the timetable; movers with equal ones keep step

 private:
  Vector3 TrackPosition(float time) const;
  bool Retarget(const SectionPlacement& section);

  Sprite& self;
  Curve pathTraversalCurve;  // seconds to the place on the track, 0 to 1; loops go on beyond
  Curve offsetX, offsetY;    // seconds to units
  float offsetTimeOffset = 0;
  TileTrackPath authoredPath;  // relative to its chunk
  Point iDestTile_lastPlacedChunk;
  bool flip_lastPlacedChunk = false, positionNeedLocalFlip = false;
};

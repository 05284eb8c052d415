#pragma once
#include "collision/TileTrackPath.h"

/// A base for anything that rides a tile track: it has the track, the movement along it, and the rider's place on
/// generated floors. A rider derives from it as well as from its own class, lists its fields, and calls `CreateRider`
/// when it is created. Enemies: `RidingEnemy`.
class TileTrackRider : public ITileTrackEdited, public virtual INotifiedOnPlaceChunk {
 public:
  const TileTrackPath& TrackPath() const override { return path; }
  void OnPlaceChunk(const ChunkPlacement& chunk) override { placement.OnPlaceChunk(chunk, path); }
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  explicit TileTrackRider(Component& self) : self(self) {}

  void Describe(Fields& fields, const char* timeOffsetName = "timeOffset");
  void CreateRider();
  /// Called when it stands at its start and the track is built: at creation, or on generated floors once it is placed.
  virtual void OnPlaced() {}
  /// Called after it was put somewhere else: all of it takes its new place at once, without pushing anybody.
  virtual void Snap();

  /// Where it is at a time of `pathTraversalCurve`.
  Vector3 TrackPosition(float time) const;
  /// True when its path ends where it began, so that starting over does not show.
  bool ClosesTrack() const { return tileTrack && TrajectoryIsContinuous(pathTraversalCurve, *tileTrack); }

  Component& self;
  TileTrackPath path;
  std::unique_ptr<TileTrack> tileTrack;  // none: it stays where it is
  Curve pathTraversalCurve;              // time to the place on the track, 0 to 1; loops go on beyond
  float timeOffset = 0;                  // seconds; riders with equal ones keep step
  Vector3 startPosition;

 private:
  TileTrackPlacement placement;
};

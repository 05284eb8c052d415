#pragma once
#include "collision/TileTrackPath.h"

/// What rides a tile track: the track, the way along it, and its place on generated floors. Who rides derives from it
/// beside its own class, lists its fields, and calls `CreateRider` when it is created. Enemies: `RidingEnemy`.
class TileTrackRider : public ITileTrackEdited, public virtual INotifiedOnPlaceChunk {
 public:
  const TileTrackPath& TrackPath() const override { return path; }
  void OnPlaceChunk(const ChunkPlacement& chunk) override { placement.OnPlaceChunk(chunk, path); }
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  explicit TileTrackRider(Component& self) : self(self) {}

  void Describe(Fields& fields, const char* timeOffsetName = "timeOffset");
  void CreateRider();
  /// It stands at its start, and the track is built: at creation; on generated floors once it is placed.
  virtual void OnPlaced() {}
  /// It has been put somewhere else: all of it takes its new place at once, and pushes nobody.
  virtual void Snap();

  /// Where it is at a time of `pathTraversalCurve`.
  Vector3 TrackPosition(float time) const;
  /// Its way ends where it began: nothing shows where it starts over.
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

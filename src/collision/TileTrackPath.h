#pragma once
#include "collision/PlacementNotices.h"
#include "collision/TileTrack.h"
#include "engine/graphics/Unseen.h"

/// The authored path of something that rides on rails: where the track begins, and how the ride swings around it. A
/// component keeps one and lists its fields with `track.Describe(fields)`.
struct TileTrackPath {
  Ref<engine::TileMap> tileTrackTileMap;  // none: there is no track
  int tileTrackLayer = -1;                // 1: rails that are seen, 2: hidden ones
  Point iTileTrack = Point::none;         // the first tile; rows count from the bottom
  float tileTrackStartDistanceAlongTile = -1;
  bool tileTrackAdvanceForward = true;
  float skipEndDistance = 0;  // cut off at the end; a loop becomes an open track
  float waveAmplitude = 1, waveFrequency = 1, waveSpeed = 1;
  Curve wave{};          // across the track; it travels along it as time goes by
  Point displacement{};  // pixels

  void Describe(Fields& fields);

  // The ride goes over to another track, or to none. Its wave and displacement stay.
  void SetTrackPath(const TrackTile& start, float startDistance = 0, float skipEnd = 0);
  void ClearTrackPath() { SetTrackPath({nullptr, -1, Point::none, true}, -1); }

  TrackTile Start() const { return {tileTrackTileMap, tileTrackLayer, iTileTrack, tileTrackAdvanceForward}; }
  std::unique_ptr<TileTrack> Build() const;
  /// A point of the built track, 0 to 1, with wave and displacement. Only loops go on beyond.
  Vector3 EvaluatePositionAtTileTrack(const TileTrack& tileTrack, float t) const;
  /// Moves a point on the track by the wave at that time and the displacement.
  Vector3 OffsetByWave(Vector3 point, Vector3 normal, float t, float time) const;
};

/// Whether a ride ends where it began, so that it can go on without a jump. The curve leads from time to a share of the
/// track.
bool TrajectoryIsContinuous(const Curve& pathTraversalCurve, const TileTrack& tileTrack);

/// Moves an authored track to where a generated floor places its chunk. Its rider passes the notices on.
class TileTrackPlacement {
 public:
  void Remember(const TileTrackPath& path) { authored = path; }
  void OnPlaceChunk(const ChunkPlacement& chunk, TileTrackPath& path);
  /// Makes the path ready to be built, and keeps its rider awake near all of it. Returns false, which fails the
  /// section, if the section has no such tile map.
  bool OnPlaceSection(const SectionPlacement& section, TileTrackPath& path, const Object& rider) const;

 private:
  TileTrackPath authored;  // relative to the chunk
  Point iDestTile;
  bool flip = false;
};

/// A component that rides on rails. Whatever sleeps far from the camera stays awake while any part of its track is
/// near.
class ITileTrackEdited : public virtual engine::Unseen {
 public:
  virtual const TileTrackPath& TrackPath() const = 0;
  void Mark(engine::Marks& marks) const override;
};

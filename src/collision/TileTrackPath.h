#pragma once
#include "collision/TileTrack.h"

/// The authored way of something that rides on rails: where the track begins, and how the ride swings around it.
/// A component keeps one and lists its fields with `track.Describe(fields)`.
struct TileTrackPath {
  Ref<engine::TileMap> tileTrackTileMap;  // none: there is no track
  int tileTrackLayer = -1;                // 1: rails that are seen, 2: hidden ones
  Point iTileTrack = Point::none;         // the first tile; rows count from the bottom
  float tileTrackStartDistanceAlongTile = -1;
  bool tileTrackAdvanceForward = true;
  float skipEndDistance = 0;  // cut off at the end; a loop becomes an open track
  float waveAmplitude = 1, waveFrequency = 1, waveSpeed = 1;
  Curve wave;          // across the track; it travels along it as time goes by
  Point displacement;  // pixels

  void Describe(Fields& fields);

  TrackTile Start() const { return {tileTrackTileMap, tileTrackLayer, iTileTrack, tileTrackAdvanceForward}; }
  std::unique_ptr<TileTrack> Build() const;
  /// On a generated floor: the authored track, moved and mirrored with its chunk. False where there is no map of that
  /// name.
  bool Retarget(const TileTrackPath& authored, Point iDestTile, bool flip, const TileMapList& destTilemaps);
  /// A point of the built track, 0 to 1, with wave and displacement. Only loops go on beyond.
  Vector3 EvaluatePositionAtTileTrack(const TileTrack& tileTrack, float t) const;
};

/// A component that rides on rails. Whatever sleeps far from the camera stays awake while any part of its track is
/// near.
class ITileTrackEdited {
 public:
  virtual ~ITileTrackEdited() = default;
  virtual const TileTrackPath& TrackPath() const = 0;
};

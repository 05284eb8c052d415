#pragma once
#include <span>

#include "collision/TileCollision.h"

/// A piece of rail: one tile, and the direction in which it is travelled.
struct TrackTile {
  Ref<engine::TileMap> tileMap;
  int layer = TileCollision::visibleTrackLayerIndex;
  Point iTile = Point::none;
  bool isAdvancingForward = true;

  /// Returns null if there is no tile, or it has no rail.
  const TileCollision::TileColliderInfo* Info() const;
};

/// A path along the rails of a tile map, followed from tile to tile: open, or a loop. Built once, then asked where its
/// points are. Distances are world units.
class TileTrack {
 public:
  struct TileControlPoint {
    float distance;  // where the tile's piece begins, from the beginning of the first one
    Point iTile;
    bool isAdvancingForward;
  };

  /// With a skipped end a loop becomes an open track.
  TileTrack(const TrackTile& start, float startDistanceAlongFirstTile, float skipEndDistance = 0);

  bool IsLooping() const { return isLooping; }
  bool StartedAdvancingForward() const { return start.isAdvancingForward; }
  float Length() const { return spanningLength; }

  // From 0 at the start to 1 at the end; open tracks begin anew behind that.
  Vector3 EvaluateNormalised(float t) const;
  Vector3 EvaluateTangentNormalised(float t) const;
  Vector3 EvaluateNormalNormalised(float t) const;  // the tangent turned left
  /// From the start point of an open track, and from the beginning of the first tile of a loop.
  Vector3 EvaluateAtDistance(float distance) const;
  Vector3 EvaluateNormalAtDistance(float distance) const;  // from the beginning of the first tile

  // By control point; beyond the last one they begin again.
  int TileCount() const { return static_cast<int>(controlPoints.size()); }
  Point GetTileIndexAtTile(int i) const { return At(i).iTile; }
  bool GetIsAdvancingForwardAtTile(int i) const { return At(i).isAdvancingForward; }
  float GetTrackDistanceAtTile(int i) const { return At(i).distance; }
  Vector3 EvaluateAtTileCenter(int i) const;
  Vector3 EvaluateTangentAtTileCenter(int i) const;
  Vector3 EvaluateNormalAtTileCenter(int i) const;
  Vector3 EvaluateAtTileStartOrEnd(int i, bool evaluateAtStart) const;

  // One piece; `distance` along it in the direction of travel
  static float CalculateTrackLengthWithinTile(const TrackTile& tile);
  static Vector3 EvaluateAtTile(const TrackTile& tile, float distance);
  static Vector3 EvaluateTangentAtTile(const TrackTile& tile, float distance);
  static Vector3 EvaluateNormalAtTile(const TrackTile& tile, float distance);

  // The chain of pieces that starts at a tile
  struct Chain {
    float length = -1;  // from the start distance to the end; of a loop all of it
    int tileCount = -1;
    TrackTile end;  // of a loop the tile before the start
    Box bounds;     // around the lower left corners of its tiles
  };
  static Chain FollowChain(const TrackTile& start, float startDistance);
  static float FindTrackLength(const TrackTile& start, float startDistance) {
    return FollowChain(start, startDistance).length;
  }
  /// `displacement` in pixels.
  static Box CalculateBounds(const TrackTile& start, Point displacement);
  /// Swings across the track as time goes by. `t` is the place on it, `displacement` in pixels.
  static Vector3 WaveOffset(Vector3 point, Vector3 normal, float t, float amplitude, float frequency, float speed,
                            const Curve& wave, Point displacement, float time);
  /// False at the end of the chain; then the tile stays.
  static bool AdvanceToNextTile(TrackTile& tile);
  /// Moves a place on a chain along. False when the chain ended before the whole distance.
  static bool Advance(TrackTile& tile, float& distanceAlongTile, float distance);

  /// The nearest point of the rails in some layers.
  struct ClosestPoint {
    TrackTile tile;
    float distanceAlongTile = -1;
    float distance = std::numeric_limits<float>::max();  // to the point
    bool IsFound() const { return tile.iTile != Point::none; }
  };
  struct Search {
    engine::TileMap& tileMap;
    std::span<const int> layers = TileCollision::TrackLayerIndices;
    bool advancingForward = true;
    Point iTileToIgnore = Point::none;
  };
  /// Among the tile and its eight neighbours.
  static ClosestPoint FindClosestPointAlongTrack(const Search& search, Vector3 point, Point iTile);
  static ClosestPoint FindClosestPointAlongTrackOnLineSegment(const Search& search, Vector3 p0, Vector3 p1, float step);

 private:
  static constexpr int maxTiles = 4000;

  const TileControlPoint& At(int i) const { return controlPoints[static_cast<size_t>(i % TileCount())]; }
  TrackTile TileAt(const TileControlPoint& point) const {
    return {start.tileMap, start.layer, point.iTile, point.isAdvancingForward};
  }
  void FindControlPoints(float skipEndDistance);
  float NormalisedCoordinateToDistance(float t) const;
  /// `evaluate` is one of the functions of a piece.
  Vector3 EvaluateAlong(float distance, Vector3 (*evaluate)(const TrackTile&, float)) const;
  Vector3 EvaluateAtCenter(int i, Vector3 (*evaluate)(const TrackTile&, float)) const;

  std::vector<TileControlPoint> controlPoints;
  float spanningLength = 0;
  TrackTile start;
  float startDistanceAlongFirstTile;
  bool isLooping = false;
};

#include "collision/TileTrack.h"

#include "kit/Logging.h"

using engine::TileMap, engine::unitsPerPixel;
using TileCollision::TileColliderInfo, TileCollision::TileTrackTypes;

const TileColliderInfo* TrackTile::Info() const {
  int id = tileMap ? TileCollision::GetTileId(iTile, *tileMap, layer) : -1;
  if (id < 0) return nullptr;
  const TileColliderInfo& info = TileCollision::GetTileColliderInfo(id);
  return info.isValid && info.trackType != TileTrackTypes::NoTrack ? &info : nullptr;
}

// One piece

namespace {

const TileColliderInfo* RequireRail(const TrackTile& tile) {
  const TileColliderInfo* info = tile.Info();
  if (!info) Logging::LogError("cannot evaluate because tile isn't a track: " + tile.iTile.ToString());
  return info;
}

float LengthOf(const TileColliderInfo& info) {
  if (info.trackType == TileTrackTypes::Curved)
    return (info.curvedTrackArcAngleEnd - info.curvedTrackArcAngleStart) * info.curvedTrackRadius;
  return glm::length(Vector2(info.straightTrackPointEnd - info.straightTrackPointStart)) * unitsPerPixel;
}

/// The angle of a point on a curved piece.
float AngleAt(const TileColliderInfo& info, bool forward, float distance) {
  float start = info.curvedTrackArcAngleStart, end = info.curvedTrackArcAngleEnd,
        turn = distance / info.curvedTrackRadius;
  return Clamp(forward ? start + turn : end - turn, start, end);
}

Vector3 OnCircle(float angle) { return {std::cos(angle), std::sin(angle), 0}; }

}  // namespace

float TileTrack::CalculateTrackLengthWithinTile(const TrackTile& tile) {
  const TileColliderInfo* info = RequireRail(tile);
  return info ? LengthOf(*info) : -1;
}

Vector3 TileTrack::EvaluateAtTile(const TrackTile& tile, float distance) {
  const TileColliderInfo* info = RequireRail(tile);
  if (!info) return {};
  Vector3 corner = TileCollision::GetTileBounds(tile.iTile, *tile.tileMap).Min();
  corner.z = 0;
  if (info->trackType == TileTrackTypes::Curved)
    return corner - Vector3(info->curvedTrackOffsetFromTrackCenter) * unitsPerPixel +
           OnCircle(AngleAt(*info, tile.isAdvancingForward, distance)) * info->curvedTrackRadius;
  distance = Clamp(distance, 0, LengthOf(*info));
  return tile.isAdvancingForward
             ? corner + Vector3(info->straightTrackPointStart) * unitsPerPixel + info->straightTrackVector * distance
             : corner + Vector3(info->straightTrackPointEnd) * unitsPerPixel - info->straightTrackVector * distance;
}

Vector3 TileTrack::EvaluateTangentAtTile(const TrackTile& tile, float distance) {
  const TileColliderInfo* info = RequireRail(tile);
  if (!info) return {};
  Vector3 forward = info->straightTrackVector;
  if (info->trackType == TileTrackTypes::Curved) {
    Vector3 out = OnCircle(AngleAt(*info, tile.isAdvancingForward, distance));
    forward = {-out.y, out.x, 0};
  }
  return tile.isAdvancingForward ? forward : -forward;
}

Vector3 TileTrack::EvaluateNormalAtTile(const TrackTile& tile, float distance) {
  Vector3 tangent = EvaluateTangentAtTile(tile, distance);
  return {-tangent.y, tangent.x, 0};
}

// From tile to tile

namespace {

/// The neighbour at whose border a piece ends; a diagonal one when it ends in a corner.
Point FindNeighbour(const TrackTile& tile, Vector3 end) {
  constexpr float close = 0.001f;
  Box box = TileCollision::GetTileBounds(tile.iTile, *tile.tileMap);
  auto step = [](float value, float min, float max) { return value > max - close ? 1 : value < min + close ? -1 : 0; };
  return tile.iTile + Point{step(end.x, box.Min().x, box.Max().x), step(end.y, box.Min().y, box.Max().y)};
}

}  // namespace

bool TileTrack::AdvanceToNextTile(TrackTile& tile) {
  const TileColliderInfo* info = tile.Info();
  if (!info) return false;
  Vector3 end = EvaluateAtTile(tile, LengthOf(*info));
  TrackTile next = tile;
  next.iTile = FindNeighbour(tile, end);
  const TileColliderInfo* nextInfo = next.iTile != tile.iTile ? next.Info() : nullptr;
  if (!nextInfo) return false;
  constexpr float reach = 0.1f;
  float toItsStart = glm::distance(EvaluateAtTile(next, 0), end);
  float toItsEnd = glm::distance(EvaluateAtTile(next, LengthOf(*nextInfo)), end);
  if (toItsStart > reach && toItsEnd > reach) return false;
  if (toItsStart > toItsEnd) next.isAdvancingForward = !next.isAdvancingForward;
  tile = next;
  return true;
}

TileTrack::Chain TileTrack::FollowChain(const TrackTile& start, float startDistance) {
  Chain chain;
  chain.length = 0;
  chain.tileCount = 0;
  for (TrackTile tile = start; chain.tileCount < maxTiles;) {
    if (++chain.tileCount == maxTiles) Logging::LogError("found too many tiles along track");
    chain.end = tile;
    chain.length += CalculateTrackLengthWithinTile(tile);
    Vector3 corner = tile.tileMap ? tile.tileMap->CellPosition(tile.iTile.x, tile.iTile.y) : Vector3();
    if (chain.tileCount == 1) chain.bounds = Box(corner, {0, 0, 50});
    chain.bounds.Enclose(corner);
    if (!AdvanceToNextTile(tile)) {
      chain.length -= startDistance;
      return chain;
    }
    if (tile.iTile == start.iTile) return chain;
  }
  Logging::LogError("couldn't find track length because the track is too long");
  return {};
}

Box TileTrack::CalculateBounds(const TrackTile& start, Point displacement) {
  Box bounds = FollowChain(start, 0).bounds;
  bounds.center += Vector3(displacement) * unitsPerPixel;
  return bounds;
}

bool TileTrack::Advance(TrackTile& tile, float& distanceAlongTile, float distance) {
  constexpr int maxCrossings = 11;
  for (int crossed = 0; crossed <= maxCrossings; ++crossed) {
    float length = CalculateTrackLengthWithinTile(tile), target = distanceAlongTile + distance;
    distanceAlongTile = std::min(target, length);
    if (target <= length) return true;
    if (!AdvanceToNextTile(tile)) return false;
    distanceAlongTile = 0;
    distance = target - length;
  }
  Logging::LogError("recursed too many times");
  return false;
}

// A whole track

TileTrack::TileTrack(const TrackTile& start, float startDistanceAlongFirstTile, float skipEndDistance)
    : start(start), startDistanceAlongFirstTile(startDistanceAlongFirstTile) {
  FindControlPoints(skipEndDistance);
}

void TileTrack::FindControlPoints(float skipEndDistance) {
  float usable = FindTrackLength(start, startDistanceAlongFirstTile) - skipEndDistance, distance = 0;
  for (TrackTile tile = start; TileCount() < maxTiles;) {
    controlPoints.push_back({distance, tile.iTile, tile.isAdvancingForward});
    distance += CalculateTrackLengthWithinTile(tile);
    bool isEnd = !AdvanceToNextTile(tile);
    isLooping = !isEnd && skipEndDistance == 0 && tile.iTile == start.iTile;
    if (isLooping) {
      spanningLength = distance;
      return;
    }
    if (isEnd || (usable > 0 && usable <= distance - startDistanceAlongFirstTile)) {
      spanningLength = std::max(0.0f, usable);
      return;
    }
  }
}

float TileTrack::NormalisedCoordinateToDistance(float t) const {
  constexpr float loopAt = 1.00001f;  // so that 1 is the end, not the start
  if (isLooping) return engine::Repeat(t * spanningLength + startDistanceAlongFirstTile, spanningLength);
  return engine::Repeat(t, loopAt) * spanningLength + startDistanceAlongFirstTile;
}

Vector3 TileTrack::EvaluateAlong(float distance, Vector3 (*evaluate)(const TrackTile&, float)) const {
  auto next = std::find_if(controlPoints.begin() + 1, controlPoints.end(),
                           [=](const TileControlPoint& point) { return point.distance > distance; });
  const TileControlPoint& point = *(next - 1);
  return evaluate(TileAt(point), distance - point.distance);
}

Vector3 TileTrack::EvaluateNormalised(float t) const {
  return EvaluateAlong(NormalisedCoordinateToDistance(t), EvaluateAtTile);
}
Vector3 TileTrack::EvaluateTangentNormalised(float t) const {
  return EvaluateAlong(NormalisedCoordinateToDistance(t), EvaluateTangentAtTile);
}
Vector3 TileTrack::EvaluateNormalNormalised(float t) const {
  return EvaluateNormalAtDistance(NormalisedCoordinateToDistance(t));
}
Vector3 TileTrack::EvaluateNormalAtDistance(float distance) const {
  return EvaluateAlong(distance, EvaluateNormalAtTile);
}

Vector3 TileTrack::EvaluateAtDistance(float distance) const {
  constexpr float extra = 0.00001f;  // so that the whole length is the end, not the start
  return EvaluateAlong(isLooping ? engine::Repeat(distance, spanningLength)
                                 : startDistanceAlongFirstTile + engine::Repeat(distance, spanningLength + extra),
                       EvaluateAtTile);
}

Vector3 TileTrack::EvaluateAtCenter(int i, Vector3 (*evaluate)(const TrackTile&, float)) const {
  TrackTile tile = TileAt(At(i));
  return evaluate(tile, CalculateTrackLengthWithinTile(tile) * 0.5f);
}
Vector3 TileTrack::EvaluateAtTileCenter(int i) const { return EvaluateAtCenter(i, EvaluateAtTile); }
Vector3 TileTrack::EvaluateTangentAtTileCenter(int i) const { return EvaluateAtCenter(i, EvaluateTangentAtTile); }
Vector3 TileTrack::EvaluateNormalAtTileCenter(int i) const { return EvaluateAtCenter(i, EvaluateNormalAtTile); }
Vector3 TileTrack::EvaluateAtTileStartOrEnd(int i, bool evaluateAtStart) const {
  TrackTile tile = TileAt(At(i));
  return EvaluateAtTile(tile, evaluateAtStart ? 0 : CalculateTrackLengthWithinTile(tile));
}

Vector3 TileTrack::WaveOffset(Vector3 point, Vector3 normal, float t, float amplitude, float frequency, float speed,
                              const Curve& wave, Point displacement, float time) {
  return point + normal * (amplitude * 0.3f * wave.At(t * frequency + speed * time * 0.5f)) +
         Vector3(displacement) * unitsPerPixel;
}

// The nearest point

namespace {

void KeepIfCloser(TileTrack::ClosestPoint& best, const TrackTile& tile, Vector3 point) {
  const TileColliderInfo* info = tile.Info();
  if (!info) return;
  constexpr float step = 0.02f;
  float length = LengthOf(*info);
  for (float along = 0; along <= length; along += step) {
    float distance = glm::distance(Vector2(TileTrack::EvaluateAtTile(tile, along)), Vector2(point));
    if (distance < best.distance) best = {tile, along, distance};
  }
}

}  // namespace

TileTrack::ClosestPoint TileTrack::FindClosestPointAlongTrack(const Search& search, Vector3 point, Point iTile) {
  ClosestPoint best;
  for (int layer : search.layers)
    for (int x = -1; x <= 1; ++x)
      for (int y = -1; y <= 1; ++y)
        if (Point near = iTile + Point{x, y}; near != search.iTileToIgnore)
          KeepIfCloser(best, {&search.tileMap, layer, near, search.advancingForward}, point);
  return best;
}

TileTrack::ClosestPoint TileTrack::FindClosestPointAlongTrackOnLineSegment(const Search& search, Vector3 p0, Vector3 p1,
                                                                           float step) {
  ClosestPoint best;
  float length = glm::distance(p0, p1);
  Vector3 direction = Normalized(p1 - p0);
  for (float along = 0; along <= length; along += step) {
    Vector3 point = p0 + direction * along;
    Point iTile;
    if (!search.tileMap.CellAt(point, iTile.x, iTile.y)) continue;
    if (ClosestPoint found = FindClosestPointAlongTrack(search, point, iTile); found.distance < best.distance)
      best = found;
  }
  return best;
}

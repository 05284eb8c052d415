#include "collision/TileTrackPath.h"

#include "camera/ActionArea.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

void TileTrackPath::Describe(Fields& fields) {
  MEMBERS(fields, tileTrackTileMap, tileTrackLayer, iTileTrack, tileTrackStartDistanceAlongTile,
          tileTrackAdvanceForward, skipEndDistance, waveAmplitude, waveFrequency, waveSpeed, wave, displacement);
}

void TileTrackPath::SetTrackPath(const TrackTile& start, float startDistance, float skipEnd) {
  tileTrackTileMap = start.tileMap;
  tileTrackLayer = start.layer;
  iTileTrack = start.iTile;
  tileTrackAdvanceForward = start.isAdvancingForward;
  tileTrackStartDistanceAlongTile = startDistance;
  skipEndDistance = skipEnd;
}

std::unique_ptr<TileTrack> TileTrackPath::Build() const {
  if (!tileTrackTileMap) return nullptr;
  return std::make_unique<TileTrack>(Start(), tileTrackStartDistanceAlongTile, skipEndDistance);
}

Vector3 TileTrackPath::EvaluatePositionAtTileTrack(const TileTrack& tileTrack, float t) const {
  if (!tileTrack.IsLooping()) t = Clamp01(t);
  return OffsetByWave(tileTrack.EvaluateNormalised(t), tileTrack.EvaluateNormalNormalised(t), t, GameTime::time);
}

Vector3 TileTrackPath::OffsetByWave(Vector3 point, Vector3 normal, float t, float time) const {
  return TileTrack::WaveOffset(point, normal, t, waveAmplitude, waveFrequency, waveSpeed, wave, displacement, time);
}

void ITileTrackEdited::Mark(engine::Marks& marks) const {
  auto track = TrackPath().Build();
  if (!track) return;
  std::vector<Vector3> points;
  for (int i = 0; i < track->TileCount(); ++i) points.push_back(track->EvaluateAtTileCenter(i));
  marks.Path(points);
}

void TileTrackPlacement::OnPlaceChunk(const ChunkPlacement& chunk, TileTrackPath& path) {
  iDestTile = chunk.iDestTile;
  flip = chunk.flip;
  if (flip) path.displacement.x = -path.displacement.x;
}

namespace {

/// On upright rails forward is up, even in a mirrored chunk.
bool IsUpright(const TrackTile& rail) {
  const TileCollision::TileColliderInfo* info = rail.Info();
  return info && info->trackType != TileCollision::TileTrackTypes::Curved && info->straightTrackVector.x == 0;
}

}  // namespace

bool TrajectoryIsContinuous(const Curve& pathTraversalCurve, const TileTrack& tileTrack) {
  constexpr float near = 0.1f;
  Vector3 jump =
      tileTrack.EvaluateNormalised(pathTraversalCurve.At(1)) - tileTrack.EvaluateNormalised(pathTraversalCurve.At(0));
  return glm::dot(jump, jump) < near;
}

bool TileTrackPlacement::OnPlaceSection(const SectionPlacement& section, TileTrackPath& path,
                                        const Object& rider) const {
  const std::string& name = authored.tileTrackTileMap->object().name;
  auto map = std::find_if(section.destTilemaps.begin(), section.destTilemaps.end(),
                          [&](const auto& tileMap) { return tileMap && tileMap->object().name == name; });
  if (map == section.destTilemaps.end()) {
    path.tileTrackTileMap = nullptr;
    Logging::LogError("couldn't find tilemap that's pointed to by the tile track inside the list of dest tilemaps");
    return false;
  }
  Point start = authored.iTileTrack;
  path.tileTrackTileMap = *map;
  path.iTileTrack = iDestTile + Point{flip ? -start.x : start.x, start.y};
  path.tileTrackAdvanceForward = authored.tileTrackAdvanceForward != (flip && !IsUpright(path.Start()));
  if (auto* element = rider.GetAbove<ActionAreaElement>()) element->RecalculateBounds();
  return true;
}

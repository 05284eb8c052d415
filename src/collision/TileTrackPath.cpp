#include "collision/TileTrackPath.h"

#include "kit/GameTime.h"

void TileTrackPath::Describe(Fields& fields) {
  fields("tileTrackTileMap", tileTrackTileMap)("tileTrackLayer", tileTrackLayer)("iTileTrack", iTileTrack)(
      "tileTrackStartDistanceAlongTile", tileTrackStartDistanceAlongTile)(
      "tileTrackAdvanceForward", tileTrackAdvanceForward)("skipEndDistance", skipEndDistance)(
      "waveAmplitude", waveAmplitude)("waveFrequency", waveFrequency)("waveSpeed", waveSpeed)("wave", wave)(
      "displacement", displacement);
}

std::unique_ptr<TileTrack> TileTrackPath::Build() const {
  if (!tileTrackTileMap) return nullptr;
  return std::make_unique<TileTrack>(Start(), tileTrackStartDistanceAlongTile, skipEndDistance);
}

Vector3 TileTrackPath::EvaluatePositionAtTileTrack(const TileTrack& tileTrack, float t) const {
  if (!tileTrack.IsLooping()) t = Clamp01(t);
  return TileTrack::WaveOffset(tileTrack.EvaluateNormalised(t), tileTrack.EvaluateNormalNormalised(t), t, waveAmplitude,
                               waveFrequency, waveSpeed, wave, displacement, GameTime::time);
}

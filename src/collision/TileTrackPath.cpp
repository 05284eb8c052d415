#include "collision/TileTrackPath.h"

#include "kit/GameTime.h"
#include "kit/Logging.h"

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

bool TileTrackPath::Retarget(const TileTrackPath& authored, Point iDestTile, bool flip,
                             const TileMapList& destTilemaps) {
  const std::string& name = authored.tileTrackTileMap->object().name;
  auto map = std::find_if(destTilemaps.begin(), destTilemaps.end(),
                          [&](const auto& tileMap) { return tileMap && tileMap->object().name == name; });
  if (map == destTilemaps.end()) {
    tileTrackTileMap = nullptr;
    Logging::LogError("couldn't find tilemap that's pointed to by the tile track inside the list of dest tilemaps");
    return false;
  }
  Point start = authored.iTileTrack;
  tileTrackTileMap = *map;
  iTileTrack = iDestTile + Point{flip ? -start.x : start.x, start.y};
  tileTrackAdvanceForward = authored.tileTrackAdvanceForward != flip;
  return true;
}

Vector3 TileTrackPath::EvaluatePositionAtTileTrack(const TileTrack& tileTrack, float t) const {
  if (!tileTrack.IsLooping()) t = Clamp01(t);
  return TileTrack::WaveOffset(tileTrack.EvaluateNormalised(t), tileTrack.EvaluateNormalNormalised(t), t, waveAmplitude,
                               waveFrequency, waveSpeed, wave, displacement, GameTime::time);
}

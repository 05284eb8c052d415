#include "objects/TileTrackRider.h"

#include "collision/Sprite.h"
#include "kit/StageNames.h"
#include "stage/MainLoop.h"

void TileTrackRider::Describe(Fields& fields, const char* timeOffsetName) {
  path.Describe(fields);
  MEMBERS(fields, pathTraversalCurve);
  fields(timeOffsetName, timeOffset);
}

void TileTrackRider::CreateRider() {
  placement.Remember(path);
  startPosition = self.object().Position();
  if (CleanLevelLoader::IsGeneratedLevel()) return;
  tileTrack = path.Build();
  OnPlaced();
}

Vector3 TileTrackRider::TrackPosition(float time) const {
  return tileTrack ? path.EvaluatePositionAtTileTrack(*tileTrack, pathTraversalCurve.At(time)) : startPosition;
}

void TileTrackRider::Snap() { self.object().Require<Sprite>().ResetCollisionBoundsAfterMoving(); }

bool TileTrackRider::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order != NotifiedOnPlaceChunkOrder::Order0) return true;
  if (path.tileTrackTileMap) {
    if (!placement.OnPlaceSection(section, path, self.object())) return false;
    tileTrack = path.Build();
    self.object().SetPosition(tileTrack->EvaluateAtDistance(0));
  }
  startPosition = self.object().Position();
  Snap();
  OnPlaced();
  return true;
}

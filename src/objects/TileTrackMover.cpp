#include "objects/TileTrackMover.h"

#include "effects/FxSprite.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

void TileTrackMover::Describe(Fields& fields, const char* timeOffsetName) {
  DescribeTrack(fields, timeOffsetName);
  MEMBERS(fields, triggerBehaviour);
}

void TileTrackMover::DescribeTrack(Fields& fields, const char* timeOffsetName) {
  TileTrackRider::Describe(fields, timeOffsetName);
  MEMBERS(fields, offsetX, offsetY, offsetTimeOffset);
}

void TileTrackMover::CreateMover(const char* zoneName) {
  zone.FindBeside(self, zoneName);
  CreateRider();
}

void TileTrackMover::OnPlaceChunk(const ChunkPlacement& chunk) {
  TileTrackRider::OnPlaceChunk(chunk);
  if (chunk.flip) aside = -1;
}

void TileTrackMover::OnPlaced() {
  if (triggerBehaviour != TriggerBehaviours::AppearOnTrigger) zone.SwitchOff();
  CreateStates();
}

// Waiting

void TileTrackMover::BeginOnTrigger() {
  if (triggerBehaviour == TriggerBehaviours::AppearOnTrigger && zone.Take()) Begin();
}

void TileTrackMover::TriggerExternally() {
  if (!CanBeTriggeredExternally()) return Logging::LogError(self.object().name + " can't be triggered externally");
  Begin();
}

void TileTrackMover::TriggerNext(TileTrackMover* next) {
  if (hasTriggeredNext || !next || !next->CanBeTriggeredExternally()) return;
  next->TriggerExternally();
  hasTriggeredNext = true;
}

bool TileTrackMover::ArmTrigger() {
  hasTriggeredNext = false;
  if (triggerBehaviour == TriggerBehaviours::AppearOnTrigger) zone.Arm();
  return triggerBehaviour != TriggerBehaviours::IgnoreTrigger;
}

void TileTrackMover::ShowAppearingSmoke() const {
  constexpr float below = 0.3f;
  FxSprite::ShowSmoke(self.object().Position(), below);
}

Vector3 TileTrackMover::CalculatePosition(float time) const {
  float offsetTime = offsetTimeOffset + GameTime::time - offsetStartTime;
  return TrackPosition(time) + Vector3(aside * offsetX.At(offsetTime), offsetY.At(offsetTime), 0);
}

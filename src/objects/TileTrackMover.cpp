#include "objects/TileTrackMover.h"

#include "effects/FxSprite.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "pickups/TriggerPickup.h"
#include "stage/MainLoop.h"

void TileTrackMover::Describe(Fields& fields) {
  path.Describe(fields);
  MEMBERS(fields, pathTraversalCurve, offsetX, offsetY, offsetTimeOffset, timeOffset, triggerBehaviour);
}

void TileTrackMover::CreateMover(const char* zone) {
  placement.Remember(path);
  startPosition = self.object().Position();
  if (Object* found = self.object().Sibling(zone)) triggerZone = found->Get<TriggerPickup>();
  if (MainLoop::Instance() && MainLoop::Instance()->IsGeneratedLevel()) return;
  tileTrack = path.Build();
  CreateStates();
}

void TileTrackMover::SwitchOffUnusedTrigger() {
  if (!triggerZone || triggerBehaviour == TriggerBehaviours::AppearOnTrigger) return;
  triggerZone->SwitchOff();
}

// Waiting

void TileTrackMover::BeginOnTrigger() {
  if (triggerBehaviour != TriggerBehaviours::AppearOnTrigger || hasTriggered || !triggerZone ||
      !triggerZone->HasBeenEntered())
    return;
  hasTriggered = true;
  Begin();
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
  hasTriggered = hasTriggeredNext = false;
  if (triggerBehaviour == TriggerBehaviours::IgnoreTrigger) return false;
  if (triggerZone && triggerBehaviour == TriggerBehaviours::AppearOnTrigger) triggerZone->Arm();
  return true;
}

void TileTrackMover::ShowAppearingSmoke() const {
  constexpr float below = 0.3f;
  FxSprite::Spawn(self.object().Position() - Vector3(0, below, 0), FxSprite::Clips::LizardSmokeDying, true, 5);
}

// Places

Vector3 TileTrackMover::CalculatePosition(float time) const {
  float offsetTime = offsetTimeOffset + GameTime::time - offsetStartTime;
  return (tileTrack ? TrackPosition(time) : startPosition) + Vector3(offsetX.At(offsetTime), offsetY.At(offsetTime), 0);
}

Vector3 TileTrackMover::TrackPosition(float time) const {
  return path.EvaluatePositionAtTileTrack(*tileTrack, pathTraversalCurve.At(time));
}

// On generated floors

bool TileTrackMover::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order != NotifiedOnPlaceChunkOrder::Order0) return true;
  SwitchOffUnusedTrigger();
  if (path.tileTrackTileMap && !Retarget(section)) return false;
  startPosition = self.object().Position();
  self.object().Require<Sprite>().ResetCollisionBoundsAfterMoving();
  CreateStates();
  return true;
}

bool TileTrackMover::Retarget(const SectionPlacement& section) {
  if (!placement.OnPlaceSection(section, path, self.object())) return false;
  tileTrack = path.Build();
  self.object().SetPosition(tileTrack->EvaluateAtDistance(0));
  return true;
}

#include "enemies/SpikyBlockOnTiletrack.h"

#include "audio/AudioPlayer.h"
#include "heroine/ProximityVolume.h"
#include "kit/GameTime.h"
#include "pickups/TriggerPickup.h"

Instances<SpikyBlockOnTiletrack> SpikyBlockOnTiletrack::instances;

void SpikyBlockOnTiletrack::Describe(Fields& fields) {
  BaseEnemy::Describe(fields);
  path.Describe(fields);
  fields("triggerBehaviour", behaviour);
  MEMBERS(fields, timeOffset, pathTraversalCurve);
}

void SpikyBlockOnTiletrack::OnCreate() {
  BaseEnemy::OnCreate();
  instances.Add(*this);
  picture = object().Get<SpriteAnimator>("sprite");
  placement.Remember(path);
  if (Object* zone = object().Sibling("trigger"); zone && WaitsForZone()) triggerZone = zone->Get<TriggerPickup>();
  tileTrack = path.Build();
}

void SpikyBlockOnTiletrack::OnStep() {
  if (triggerZone && !hasTriggered && triggerZone->HasBeenEntered()) {
    hasTriggered = true;
    timeOffset = -GameTime::time;
  }
  if (!tileTrack) return;
  float time = WaitsForZone() && !hasTriggered ? 0 : GameTime::time + timeOffset;
  object().SetPosition(path.EvaluatePositionAtTileTrack(*tileTrack, pathTraversalCurve.At(time)));
  if (MovesSoon(time) == isAwake) return;
  isAwake = !isAwake;
  picture->Play(isAwake ? "awake" : "idle");
  if (isAwake) AudioPlayer::spikyBlockWakeUp.Play(FindProximityVolume());
}

/// Or moves already.
bool SpikyBlockOnTiletrack::MovesSoon(float time) const {
  constexpr float warningTime = 0.4f, least = 0.001f;
  if (WaitsForZone() && !hasTriggered) return false;
  auto isElsewhere = [&](float later) {
    return std::abs(pathTraversalCurve.At(time + later) - pathTraversalCurve.At(time)) > least;
  };
  return isElsewhere(warningTime) || isElsewhere(warningTime / 2);  // it may just turn round
}

float SpikyBlockOnTiletrack::FindProximityVolume() const {
  constexpr float outerDistance = 5;
  return ProximityVolume(Bounds(), 0, outerDistance);
}

float SpikyBlockOnTiletrack::FindMovingLoopVolume() {
  return instances.FindLoudest(
      [](const SpikyBlockOnTiletrack& block) { return block.isAwake ? block.FindProximityVolume() : -1; });
}

void SpikyBlockOnTiletrack::OnMainCharacterSpawn() {
  if (IsUsedInGeneratedLevel()) return;
  BaseEnemy::OnMainCharacterSpawn();
  hasTriggered = false;
  if (triggerZone) triggerZone->Arm();
}

// On generated floors

void SpikyBlockOnTiletrack::OnPlaceChunk(const ChunkPlacement& chunk) {
  BaseEnemy::OnPlaceChunk(chunk);
  placement.OnPlaceChunk(chunk, path);
}

// It belongs to every challenge, so its base has no say here.
bool SpikyBlockOnTiletrack::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order != NotifiedOnPlaceChunkOrder::Order0 || !path.tileTrackTileMap) return true;
  if (!placement.OnPlaceSection(section, path, object())) return false;
  tileTrack = path.Build();
  return true;
}

#include "enemies/SpikyBlockOnTiletrack.h"

#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "kit/GameTime.h"

void SpikyBlockOnTiletrack::Describe(Fields& fields) {
  RidingEnemy::Describe(fields);
  fields("triggerBehaviour", behaviour);
}

void SpikyBlockOnTiletrack::OnCreate() {
  BaseEnemy::OnCreate();
  picture = object().Get<SpriteAnimator>("sprite");
  if (WaitsForZone()) zone.FindBeside(*this, "trigger");
  CreateRider();
}

void SpikyBlockOnTiletrack::OnStep() {
  if (zone.Take()) timeOffset = -GameTime::time;
  if (!tileTrack) return;
  float time = IsWaiting() ? 0 : GameTime::time + timeOffset;
  object().SetPosition(TrackPosition(time));
  if (MovesSoon(time) == isAwake) return;
  isAwake = !isAwake;
  picture->Play(isAwake ? "awake" : "idle");
  if (isAwake) AudioPlayer::spikyBlockWakeUp.Play(FindProximityVolume());
}

/// True also when it is already moving.
bool SpikyBlockOnTiletrack::MovesSoon(float time) const {
  constexpr float warningTime = 0.4f, least = 0.001f;
  if (IsWaiting()) return false;
  auto isElsewhere = [&](float later) {
    return std::abs(pathTraversalCurve.At(time + later) - pathTraversalCurve.At(time)) > least;
  };
  return isElsewhere(warningTime) || isElsewhere(warningTime / 2);  // it may just turn round
}

float SpikyBlockOnTiletrack::FindProximityVolume() const {
  constexpr float outerDistance = 5;
  return ProximityVolume(Bounds(), 0, outerDistance);
}

void SpikyBlockOnTiletrack::OnMainCharacterSpawn() {
  if (IsUsedInGeneratedLevel()) return;
  BaseEnemy::OnMainCharacterSpawn();
  zone.Arm();
}

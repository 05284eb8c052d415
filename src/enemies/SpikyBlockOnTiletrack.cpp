#include "enemies/SpikyBlockOnTiletrack.h"

#include "kit/GameTime.h"
#include "pickups/TriggerPickup.h"
#include "stage/ActionArea.h"

void SpikyBlockOnTiletrack::Describe(Fields& fields) {
  BaseEnemy::Describe(fields);
  path.Describe(fields);
  fields("triggerBehaviour", behaviour)("timeOffset", timeOffset)("pathTraversalCurve", pathTraversalCurve);
}

void SpikyBlockOnTiletrack::OnCreate() {
  BaseEnemy::OnCreate();
  placement.Remember(path);
  if (Object* zone = object().Sibling("trigger"); zone && WaitsForZone()) triggerZone = zone->Get<TriggerPickup>();
  tileTrack = path.Build();
}

void SpikyBlockOnTiletrack::OnStep() {
  if (triggerZone && !hasTriggered && triggerZone->HasBeenPickedUp()) {
    hasTriggered = true;
    timeOffset = -GameTime::time;
  }
  if (!tileTrack) return;
  float time = WaitsForZone() && !hasTriggered ? 0 : GameTime::time + timeOffset;
  object().SetPosition(path.EvaluatePositionAtTileTrack(*tileTrack, pathTraversalCurve.At(time)));
}

void SpikyBlockOnTiletrack::OnMainCharacterSpawn() {
  if (IsUsedInGeneratedLevel()) return;
  BaseEnemy::OnMainCharacterSpawn();
  hasTriggered = false;
  if (triggerZone) triggerZone->ResetHasBeenPickedUp();
}

// On generated floors

void SpikyBlockOnTiletrack::OnPlaceChunk(const ChunkPlacement& chunk) {
  BaseEnemy::OnPlaceChunk(chunk);
  placement.OnPlaceChunk(chunk, path);
}

// It belongs to every challenge, so its base has no say here.
bool SpikyBlockOnTiletrack::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order != NotifiedOnPlaceChunkOrder::Order0 || !path.tileTrackTileMap) return true;
  if (!placement.OnPlaceSection(section, path)) return false;
  tileTrack = path.Build();
  if (auto* element = object().GetAbove<ActionAreaElement>()) element->RecalculateBounds();
  return true;
}

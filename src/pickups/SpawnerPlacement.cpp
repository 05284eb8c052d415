// Spawners on generated floors, and in the column between two of them.
#include "kit/ChallengeTypes.h"
#include "kit/ExtensionMethods.h"
#include "kit/GlobalRandom.h"
#include "levelgen/Chunk.h"
#include "pickups/BaseSpawner.h"
#include "pickups/PhysicsPickup.h"

void BaseSpawner::Removal::Describe(Fields& fields) {
  MEMBERS(fields, disableProbability, disableProbabilityScaleOnChallengeSection, disableAlwaysOnChallengeSection,
          destroyIfNestedChunkMessage);
}

// One draw for every spawner that gets this far, whatever its chance: floors depend on it.
bool BaseSpawner::Removal::Decide(const ChunkPlacement& chunk) const {
  if (ConditionallyPlacedNestedChunkMessageOperationAndFlagsEvaluateAnyTrue(destroyIfNestedChunkMessage,
                                                                            chunk.nestedChunkMessages))
    return true;
  float chance = disableProbability;
  if (chunk.isChallengeSection)
    chance = disableAlwaysOnChallengeSection ? 1 : chance * disableProbabilityScaleOnChallengeSection;
  SeededRandom* random = GlobalRandom::IsInitialized() ? GlobalRandom::Random() : nullptr;
  return random && chance > ExtensionMethods::value(*random);
}

void BaseSpawner::OnPlaceChunk(const ChunkPlacement& chunk) {
  placement.OnPlaceChunk(chunk, pattern.path);
  iChunkWithinSection = chunk.iChunkWithinSection;
  chunksInSectionCount = chunk.chunksInSectionCount;
  if (pickupInside) FindPickupInside(*chunk.chunkInstanceInfo);
  if (chunk.flip) {
    start.velocity.x = -start.velocity.x;
    prizeStart.velocity.x = -prizeStart.velocity.x;
    spawnPositionStepFlipHorizontally = true;
  }
  if (!prizeDisplaceToVerticalOffsetFromTileTrackEnd) DropPrizeInsideSolid();
  if (chunk.isChallengeSection && disableAlwaysPrizeOnChallengeSection) kinds.DropPrize();
  if (!removal.Decide(chunk)) return;
  selfDestroyLaterDueToLevelGeneration = true;
  countTowardsPearlCountInPickupPearlChallengeFloor = countTowardsPearlCountInAvoidPearlChallengeFloor = false;
}

/// Finds the copy of the pickup that it had in the template.
void BaseSpawner::FindPickupInside(const LevelGeneration::ChunkInstanceInfo& chunk) {
  std::string name = pickupInside->object().name;
  pickupInside = nullptr;
  for (PhysicsPickup* placed : chunk.GetComponentsInChildren<PhysicsPickup>())
    if (placed->object().name == name) pickupInside = placed;
  if (pickupInside)
    pickupInside->willBePutInChest = true;
  else
    Logging::LogError("couldn't find pickup inside: " + name + " in placed chunk: " + chunk.Name());
}

bool BaseSpawner::OnPlaceSectionChunks(const SectionPlacement& section) {
  switch (section.order) {
    case NotifiedOnPlaceChunkOrder::Order0:
      if (!pattern.path.tileTrackTileMap) return true;
      if (!placement.OnPlaceSection(section, pattern.path, object())) return false;
      CreateTrack();
      return true;
    case NotifiedOnPlaceChunkOrder::Order1: return true;
    case NotifiedOnPlaceChunkOrder::Order2: ShortenLifeTimes(section); return true;
    case NotifiedOnPlaceChunkOrder::OrderGenerationComplete:
      if (selfDestroyLaterDueToLevelGeneration) object().Destroy();
      return true;
  }
  return true;
}

/// Lets pickups that she has to avoid vanish by themselves. A trail that ends with a skull waits until she is near, so
/// that she sees it coming.
void BaseSpawner::ShortenLifeTimes(const SectionPlacement& section) {
  using enum ChallengeFloorChallenges::PlayerPearlBehaviours;
  if (!section.challengeCombo || iChunkWithinSection < section.challengeFloorCalculateStatsFirstChunkIndex ||
      iChunkWithinSection > section.challengeFloorCalculateStatsLastChunkIndex)
    return;
  auto behaviour = section.challengeCombo->playerPearlBehaviour;
  if (behaviour == AvoidSkulls) {
    start.lifeTime = 6;
    prizeStart.lifeTime = 3;
    waitsForMainCharacter = true;
    if (appearCloud == AppearClouds::None) appearCloud = AppearClouds::Small;
  } else if (behaviour == AvoidPearls) {
    start.lifeTime = prizeStart.lifeTime = 1.5f;
  }
}

void BaseSpawner::OverwriteSettingsForChallengeFloorSection() {
  pattern.spawnCount = 30;
  pattern.spawnInterval = 0.1f;
  pattern.startSpawnSkip = 20;
  start.velocity = {};
  start.randomizeVelocity = {};
  kinds.DropPrize();
}

// In the column

void BaseSpawner::OnBetweenGeneratedFloorsChunkPlace(bool flip) {
  isOnBetweenChunk = true;
  spawnPositionStepFlipHorizontally = flip;
  bool staysAway = removal.disableProbability > 0 && removal.disableProbability >= Random::Value();
  object().SetActive(!staysAway);
}

void BaseSpawner::OnBetweenGeneratedFloorsChunkMove(Vector2 offset) {
  constexpr int frames = 2;  // so that the jump never picks them up
  for (const auto& pickup : spawnedObjects) {
    if (!pickup) continue;
    pickup->object().SetPosition(pickup->object().Position() + Vector3(offset, 0));
    pickup->DisablePickupForFrameCount(frames);
  }
  for (const auto& cloud : spawnedAppearClouds)
    if (cloud) cloud->object().SetPosition(cloud->object().Position() + Vector3(offset, 0));
}

void BaseSpawner::OnBetweenGeneratedFloorsChunkRemove() {
  if (hasSpawnedSomething) Reset();
}

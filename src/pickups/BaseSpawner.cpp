#include "pickups/BaseSpawner.h"

#include "audio/AudioManager.h"
#include "challenges/ChallengeFloorChallenges.h"
#include "collision/Collision.h"
#include "collision/PhysicsSprite.h"
#include "collision/TileMaps.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "kit/GlobalRandom.h"
#include "kit/StageNames.h"
#include "pickups/PhysicsPickup.h"
#include "pickups/PickupSecretParticles.h"
#include "stage/MainLoop.h"

using engine::unitsPerPixel;

void BaseSpawner::Describe(Fields& fields) {
  kinds.Describe(fields);
  pattern.Describe(fields);
  removal.Describe(fields);
  fields("spawnWithVelocity", start.velocity)("randomizeSpawnWithVelocity", start.randomizeVelocity)(
      "startPickupLifeTime", start.lifeTime)("pickupStartChasingMainCharacter", start.startChasingMainCharacter);
  fields("prizeSpawnWithVelocity", prizeStart.velocity)(
      "prizeRandomizeSpawnWithVelocity", prizeStart.randomizeVelocity)("startPrizePickupLifeTime", prizeStart.lifeTime)(
      "prizeStartChasingMainCharacter", prizeStart.startChasingMainCharacter);
  MEMBERS(fields, appearCloud, gravityMultiplier, maxVelocityMultiplier, disablePickupForTime, applyExplosion,
          explosionForce, explosionForceRandomize, makeSpawnedPhysicsSpriteSquashOnLand, notifyWhenMovedOption,
          collideAgainstOption, spawnPositionStep);
  MEMBERS(fields, prizeDisplaceToVerticalOffsetFromTileTrackEnd, prizeDisplaceToVerticalOffsetFromTileTrackEndOffset,
          spawnPickupSecretParticles, pickupInside, pickupInsideOffset, delaySpawningByTime);
  MEMBERS(fields, disappearOnPhysicsSpriteDestroyedOrDespawned, despawnEverythingOnMainCharacterSpawn,
          resetOnMainCharacterSpawnInternal, disableAlwaysPrizeOnChallengeSection,
          countTowardsPearlCountInPickupPearlChallengeFloor, countTowardsPearlCountInAvoidPearlChallengeFloor);
}

void BaseSpawner::OnCreate() {
  kinds.Begin(GlobalRandom::DrawSeed());
  placement.Remember(pattern.path);
  bool isPlacedLater = CleanLevelLoader::IsGeneratedLevel();
  if (!isPlacedLater) CreateTrack();
}

void BaseSpawner::CreateTrack() {
  if (pattern.path.tileTrackTileMap && !pattern.path.Start().Info())
    Logging::LogError(object().name + ": there is no rail at " + pattern.path.iTileTrack.ToString());
  else
    pattern.SetTrack(pattern.path.Build());
  if (!pattern.Track() || !prizeDisplaceToVerticalOffsetFromTileTrackEnd) return;
  prizePointAtTrackEnd = pattern.Track()->EvaluateAtDistance(pattern.Track()->Length()) +
                         Vector3(pattern.path.displacement) * unitsPerPixel +
                         Vector3(0, prizeDisplaceToVerticalOffsetFromTileTrackEndOffset, 0);
  DropPrizeInsideSolid();
}

void BaseSpawner::DropPrizeInsideSolid() {
  constexpr Vector3 room{0.6f, 0.6f, 50};
  if (kinds.IsPrizePrefabNotNone() &&
      Collision::CheckIntersectsSolid({PrizeSpawnPoint(), room}, Collision::CollideAgainst::TilesAndSprites, true, true,
                                      Sprite::solidSpritesExceptEnemyAndShot, TileMaps::AllTileMaps()))
    kinds.DropPrize();
}

Vector3 BaseSpawner::PlaceOf(std::string_view child) const {
  const Object* place = object().Child(child);
  return (place ? *place : object()).Position();
}

Vector3 BaseSpawner::PrizeSpawnPoint() const {
  return prizePointAtTrackEnd ? *prizePointAtTrackEnd : PlaceOf("prizeSpawnPoint");
}

/// An arrow leads from the end of the group to where the prize will appear.
void BaseSpawner::Mark(engine::Marks& marks) const {
  ITileTrackEdited::Mark(marks);
  if (!kinds.IsPrizePrefabNotNone()) return;
  const TileTrack* track = pattern.Track();
  marks.Path({track ? track->EvaluateAtDistance(track->Length()) : SpawnPoint(), PrizeSpawnPoint()});
}

float BaseSpawner::WaveTime() const { return GameTime::time; }

// Its life

SpawnBehaviour& BaseSpawner::Behaviour() {
  if (!behaviour) behaviour = SpawnBehaviour::Make(*this);
  return *behaviour;
}

void BaseSpawner::OnStep() {
  bool isInsideAwake = pickupInside && pickupInside->object().IsActive();  // it wakes by itself as she comes near
  if (isInsideAwake && !hasPoppedPickupInside && !pickupInside->IsInChest())
    pickupInside->PutInChest(object(), {0, pickupInsideOffset});
  if (!isSpawningEnabled) return;
  if (waitsForMainCharacter && !IsMainCharacterNear()) return;
  waitsForMainCharacter = false;
  Behaviour().Update();
  if (isSpawningEnabled && isInsideAwake && !hasPoppedPickupInside) PopPickupInside();
}

bool BaseSpawner::IsMainCharacterNear() const {
  constexpr float aside = 9, above = 4;
  const Heroine* heroine = Heroine::Instance();
  if (!heroine) return false;
  Vector3 toHer = heroine->object().Position() - object().Position();
  return std::abs(toHer.x) < aside && std::abs(toHer.y) < above;
}

void BaseSpawner::PopPickupInside() {
  hasPoppedPickupInside = true;
  pickupInside->PopFromChest();
  PickupRelease::Launch(pickupInside->object().Require<Spawnable>(), {.velocity = start.velocity,
                                                                      .randomizeVelocity = start.randomizeVelocity,
                                                                      .collideAgainst = collideAgainstOption,
                                                                      .notifyWhenMoved = notifyWhenMovedOption});
}

void BaseSpawner::Reset() {
  DespawnAllSpawnedObjects();
  DespawnAllSpawnedAppearClouds();
  BeginAnew();
}

void BaseSpawner::BeginAnew() {
  isSpawningEnabled = true;
  kinds.EmptyBag();
  behaviour.reset();
  hasSpawnedSomething = hasSpawnedPrize = hasPoppedPickupInside = false;
  spawnPositionOffset = {};
}

// What it has put out stays in the stage.
void BaseSpawner::OnDespawned() {
  LetAllGo(false);
  BeginAnew();
}

void BaseSpawner::OnMainCharacterSpawn() {
  if (!hasSpawnedSomething) return;
  if (despawnEverythingOnMainCharacterSpawn) DespawnEverythingAndDisableSpawning();
  if (resetOnMainCharacterSpawnInternal) Reset();
}

// Its pickups

Spawnable* BaseSpawner::Spawn(int index, Vector3 position) {
  position += Vector3(spawnPositionOffset, 0);
  Vector2 step = Vector2(spawnPositionStep) * unitsPerPixel;
  spawnPositionOffset += spawnPositionStepFlipHorizontally ? Vector2(-step.x, step.y) : step;
  hasSpawnedSomething = true;
  Spawnable* spawned = Release(kinds.Draw(index), position, start);
  if (!spawned) return nullptr;
  if (auto* sprite = spawned->Get<Sprite>(); sprite && sprite->IsInsideVisibleArea())
    AudioManager::PlayPickupSpawnAudioClip();
  bool isSecret = spawnPickupSecretParticles || pattern.spawnBehaviour == SpawnPattern::SpawnBehaviours::Snake;
  if (isSecret && index == 0 && !spawnedPickupSecretParticles && !isOnBetweenChunk)
    spawnedPickupSecretParticles = PickupSecretParticles::Spawn(position, 0.5f, 0.2f);
  auto* body = spawned->Get<PhysicsSprite>();
  if (body && makeSpawnedPhysicsSpriteSquashOnLand) body->squashOnLand = true;
  return spawned;
}

void BaseSpawner::SpawnPrize() {
  hasSpawnedPrize = true;
  Pooling::Prefab prize = kinds.DrawPrize();
  if (prize == Pooling::Prefab::None) return Logging::LogError("there's no valid prize prefab");
  if (prizeDisplaceToVerticalOffsetFromTileTrackEnd && !prizePointAtTrackEnd)
    Logging::LogError(object().name + " has no track at whose end its prize could appear");
  AudioManager::PlayPickupPrizeSpawnAudioClip();
  Start how = prizeStart;
  if (ChallengeFloorChallenges::IsSkullAvoidanceChallengeActive()) how.startChasingMainCharacter = false;
  Release(prize, PrizeSpawnPoint(), how);
}

Spawnable* BaseSpawner::Release(Pooling::Prefab kind, Vector3 position, const Start& how) {
  if (!isSpawningEnabled) Logging::LogError("spawning is disabled");
  Spawnable* spawned = PickupRelease::Spawn(kind, position,
                                            {.velocity = how.velocity,
                                             .randomizeVelocity = how.randomizeVelocity,
                                             .gravityMultiplier = gravityMultiplier,
                                             .maxVelocityMultiplier = maxVelocityMultiplier,
                                             .disablePickupForTime = disablePickupForTime,
                                             .lifeTime = how.lifeTime,
                                             .startChasingMainCharacter = how.startChasingMainCharacter,
                                             .applyExplosion = applyExplosion,
                                             .explosionPoint = Flat(PlaceOf("explosionPoint")),
                                             .explosionForce = explosionForce,
                                             .explosionForceRandomize = explosionForceRandomize,
                                             .isOnBetweenChunk = isOnBetweenChunk,
                                             .collideAgainst = collideAgainstOption,
                                             .notifyWhenMoved = notifyWhenMovedOption});
  if (!spawned) return nullptr;
  ShowAppearCloud(position);
  auto* pickup = spawned->Get<BasePickup>();
  if (!pickup) {
    Logging::LogError("can only spawn prefabs who have a BasePickup component: " + spawned->object().name +
                      " doesn't have it");
    return spawned;
  }
  pickup->SetOnPickedUpMethod({this, &BaseSpawner::OnPickedUp});
  pickup->SetOnDisappearedMethod({this, &BaseSpawner::OnDisappeared});
  pickup->SetOnDestroyedOrDespawnedMethod({this, &BaseSpawner::OnDestroyedOrDespawned});
  if (IsTrackingSpawnedObjects()) spawnedObjects.push_back(pickup);
  return spawned;
}

void BaseSpawner::ShowAppearCloud(Vector3 position) {
  Spawnable* cloud = PickupRelease::ShowSpawnAppearCloud(appearCloud, position);
  if (!cloud || !isOnBetweenChunk) return;
  spawnedAppearClouds.push_back(cloud);
  cloud->SetOnDespawnedOrDestroyedMethod({this, [this](Spawnable& gone) { std::erase(spawnedAppearClouds, &gone); }});
}

void BaseSpawner::HideSecretParticles() {
  if (auto sparkles = std::exchange(spawnedPickupSecretParticles, {})) sparkles->SwitchStateToDisappearing();
}

// What becomes of them

void BaseSpawner::LetGo(BasePickup& pickup) {
  pickup.ClearOnPickedUpMethod();
  pickup.ClearOnDisappearedMethod();
  pickup.ClearOnDestroyedOrDespawnedMethod();
  std::erase(spawnedObjects, &pickup);
  HideSecretParticles();
}

void BaseSpawner::LetAllGo(bool takeBack) {
  for (const auto& pickup : std::exchange(spawnedObjects, {})) {
    if (!pickup || !pickup->object().IsActive()) continue;  // all that was out may have been put away at once
    LetGo(*pickup);
    if (takeBack) pickup->Disappear();
  }
  HideSecretParticles();
  if (behaviour) behaviour->HideTrail();
}

void BaseSpawner::OnPickedUp(BasePickup& pickup, Side) {
  LetGo(pickup);
  Behaviour().OnPickedUp(pickup);
}

void BaseSpawner::OnDisappeared(BasePickup& pickup) {
  LetGo(pickup);
  Behaviour().OnGone(pickup);
}

void BaseSpawner::OnDestroyedOrDespawned(BasePooledBehaviour& spawned, bool) {
  auto& pickup = static_cast<BasePickup&>(spawned);
  std::erase(spawnedObjects, &pickup);
  HideSecretParticles();
  Behaviour().OnGone(pickup);
  auto* own =
      disappearOnPhysicsSpriteDestroyedOrDespawned && object().IsActive() ? object().Get<BasePickup>() : nullptr;
  if (own && own->CanBeDisappeared()) own->Disappear();
}

// Taking them back

void BaseSpawner::ForceTrackSpawnedObjects() {
  if (hasSpawnedSomething)
    return Logging::LogError(object().name + " has spawned something already: track it from its creation on");
  forceTrackSpawnedObjects = true;
}

bool BaseSpawner::IsTrackingSpawnedObjects() const {
  return forceTrackSpawnedObjects || despawnEverythingOnMainCharacterSpawn || resetOnMainCharacterSpawnInternal ||
         disappearOnPhysicsSpriteDestroyedOrDespawned || isOnBetweenChunk || IsManagedByPool();
}

bool BaseSpawner::AnySpawnedObjectsRemaining() const {
  if (!IsTrackingSpawnedObjects())
    Logging::LogError("can't work out how many spawned objects are left if we're not tracking the spawned objects");
  return !spawnedObjects.empty();
}

void BaseSpawner::StartFlickeringSpawned() {
  if (!IsTrackingSpawnedObjects())
    Logging::LogError("this should only be called when managed by a pool or forced to track spawned objects");
  for (const auto& pickup : spawnedObjects)
    if (pickup) pickup->ForceFlickerOn();
}

void BaseSpawner::DespawnAllSpawnedObjects() { LetAllGo(true); }

void BaseSpawner::DespawnAllSpawnedAppearClouds() {
  for (const auto& cloud : std::exchange(spawnedAppearClouds, {})) {
    if (!cloud) continue;
    cloud->ClearOnDespawnedOrDestroyedMethod();
    cloud->DespawnOrDestroy();
  }
}

void BaseSpawner::DespawnEverythingAndDisableSpawning() {
  DespawnAllSpawnedObjects();
  DespawnAllSpawnedAppearClouds();
  isSpawningEnabled = false;
}

// Counted in advance

std::vector<Pooling::Prefab> BaseSpawner::FindAllKinds() const {
  std::vector<Pooling::Prefab> all;
  if (selfDestroyLaterDueToLevelGeneration) return all;
  SpawnKinds ahead = kinds.FromTheStart();
  for (int i = pattern.FirstIndex(); i < CalculateSpawnCount(); ++i) all.push_back(ahead.Draw(i));
  all.push_back(ahead.DrawPrize());
  return all;
}

int BaseSpawner::CalculatePearlTotalValue() const {
  int total = 0;
  for (Pooling::Prefab kind : FindAllKinds())
    if (BasePickup::IsPickup(kind)) total += BasePickup::GetPickupScore(kind);
  return total;
}

int BaseSpawner::CalculateSpawnCount(Pooling::Prefab lookForPrefab) const {
  std::vector<Pooling::Prefab> all = FindAllKinds();
  return static_cast<int>(std::count(all.begin(), all.end(), lookForPrefab));
}

bool BaseSpawner::FindWillSpawnPrize() const {
  std::vector<Pooling::Prefab> all = FindAllKinds();
  return !all.empty() && all.back() != Pooling::Prefab::None;
}

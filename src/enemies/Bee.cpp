#include "enemies/Bee.h"

#include "audio/ProximityVolume.h"
#include "collision/Collision.h"
#include "enemies/BeeStates.h"
#include "kit/GameTime.h"
#include "kit/GlobalRandom.h"
#include "kit/SeededRandom.h"
#include "levelgen/Chunk.h"
#include "services/AchievementsManager.h"

namespace {

constexpr float bodyWidth = 0.8f;

float shootingBeesOfSection = 1;  // those whose chance is greater shoot

}  // namespace

void Bee::Describe(Fields& fields) {
  RidingEnemy::Describe(fields);
  MEMBERS(fields, startMoveDirection, moveVelocity, moveTime, collisionBoundsOffset, useMovementLimits, movementLimits,
          bodyCollideAgainst);
  MEMBERS(fields, extraDisplacementXCurve, extraDisplacementYCurve, extraDisplacementSpeed, extraDisplacementScale,
          extraDisplacementTimeRandomization, extraDisplacementLocal);
  MEMBERS(fields, tileTrackUseLocalTime, disappearOnTraversalCurveLoop, showRespawnEffects, insectNest,
          notifyInsectNestAtDistanceAlongTileTrack);
  MEMBERS(fields, autoRespawn, autoRespawnTime);
  MEMBERS(fields, stateSlotsShoot, enableShootingForRankIdlingDuration,
          enableShootingForRankIdlingDurationRandomization, enableShootingForRankShootingDuration,
          enableShootingForRankShootingDurationRandomization);
  fields("bakeShotCollisions", shotSettings.bakeCollisions)("shotCollideAgainst", shotSettings.collideAgainst)(
      "shotNotifyWhenMovedOption", shotSettings.notifyWhenMovedOption);
}

void Bee::OnCreate() {
  BounceableEnemy::OnCreate();
  animator = object().Get<SpriteAnimator>("sprite");
  particleSystem = object().GetBelow<engine::ParticleSystem>();
  shootFrom = object().Child("shootFrom");
  CreateRider();
}

void Bee::OnFirstRun() {
  BounceableEnemy::OnFirstRun();
  movementLimits.center += startPosition;
  constexpr float phase = 0.15f;
  extraDisplacementTimeOffset = Vector2(Random::Value(), Random::Value()) * phase * extraDisplacementTimeRandomization;
  if (IsUsedInGeneratedLevel()) showRespawnEffects = !ClosesTrack();
  if (switchToShootingBee)
    stateSlotsShoot = {{ShootStateNames::Idling, enableShootingForRankIdlingDuration,
                        enableShootingForRankIdlingDurationRandomization},
                       {ShootStateNames::Shooting, enableShootingForRankShootingDuration,
                        enableShootingForRankShootingDurationRandomization}};
  if (!stateSlotsShoot.empty())
    stateSwitcherShoot.Initialize(shooting, MakeSlots(stateSlotsShoot), timeOffset, 0, true, true);
  if (tileTrack && LoopTime() == 0)
    Logging::LogError(object().name + " has neither a velocity nor a time for its loop");
  if (!tileTrack && useMovementLimits && startMoveDirection.x * moveVelocity != 0 &&
      movementLimits.Size().x <= bodyWidth)
    Logging::LogError(object().name + " has no room to fly within its limits, and turns in every frame");
  if (particleSystem) particleSystem->emitting = false;
  states.Make(*this);
}

void Bee::OnLateStep() {
  if (!stateSlotsShoot.empty()) stateSwitcherShoot.Update();
  if (TakeTrigger()) states->SwitchTo<States::Appearing>();
  states->Update();
  BounceableEnemy::OnLateStep();
}

// Flight

bool Bee::Move(Side side, float distance) {
  Box body(object().Position() + collisionBoundsOffset, {bodyWidth, 0.3f, boundsDepth});
  if (useMovementLimits)
    return Collision::MoveWithin(movementLimits, object(), body, side, distance, bodyCollideAgainst);
  return Collision::Move(object(), body, side, distance, bodyCollideAgainst, true);
}

Vector2 Bee::ExtraDisplacement(Vector2 direction, Vector2 time) const {
  if (extraDisplacementScale == Vector2()) return {};
  Vector2 wobble =
      Vector2(extraDisplacementXCurve.At(time.x), extraDisplacementYCurve.At(time.y)) * extraDisplacementScale;
  return extraDisplacementLocal ? direction * wobble.x + Vector2(-direction.y, direction.x) * wobble.y : wobble;
}

bool Bee::IsMirrored() const { return animator->ShownOn().flipX; }

void Bee::Mirror(bool mirrored) {
  animator->ShownOn().flipX = mirrored;
  if (!shootFrom) return;
  Vector3 place = shootFrom->LocalPosition();
  shootFrom->SetLocalPosition({mirrored ? -std::abs(place.x) : std::abs(place.x), place.y, 0});
}

bool Bee::IsSheBehind() const {
  constexpr float distance = 2;
  const Heroine* heroine = Heroine::Instance();
  if (!heroine) return false;
  float ahead = heroine->object().Position().x - object().Position().x;
  return IsMirrored() ? ahead >= distance : ahead <= -distance;
}

// Tracks

float Bee::LoopTime() const {
  float seconds = moveVelocity >= 0 ? tileTrack->Length() / moveVelocity * 1.5f : moveTime;
  return seconds > 0 && std::isfinite(seconds) ? seconds : 0;
}

float Bee::Loops() const {
  float loopTime = LoopTime();
  if (loopTime == 0) return 0;
  return (GameTime::time + timeOffset - (tileTrackUseLocalTime ? lastAppearedTime : 0)) / loopTime;
}

Vector3 Bee::PlaceOnTrack(float loops) const {
  float time = engine::Repeat(loops, 1), share = pathTraversalCurve.At(time);
  Vector3 place = path.EvaluatePositionAtTileTrack(*tileTrack, share);
  if (states) {
    float angle = GameTime::time * 8 * states->bobbingVelocity + states->bobbingStart;
    place.y += std::sin(angle) * 0.085f * states->bobbingDistance;
  }
  Vector2 across = Flat(ExtensionMethods::Turned90cw(tileTrack->EvaluateNormalNormalised(share)));
  constexpr float phase = 0.002f;
  return place +
         Vector3(ExtraDisplacement(across, extraDisplacementTimeOffset * phase + extraDisplacementSpeed * time), 0);
}

// Life and death

bool Bee::IsDying() const { return states && states->Is<States::Dying>(); }

void Bee::Die() {
  if (!states) return;  // it has never been awake
  if (tileTrack) lastStartedDyingLoopCount = static_cast<int>(std::floor(Loops()));
  lastStartedDyingTime = GameTime::time;
  states->SwitchTo<States::Dying>();
}

void Bee::OnMainCharacterBouncedOff() {
  BounceableEnemy::OnMainCharacterBouncedOff();
  Achievements::AchievementsManager::BouncedOffBug();
}

void Bee::Respawn() {
  if (!states || needDestroyIfChallengeModifiers) return;  // it is still at its start
  if (!appearOnTriggered) return ComeBack();
  ForgetDeath();
  if (!states->Is<States::Disappeared>()) FxSprite::ShowSmoke(object().Position());
  states->SwitchTo<States::Disappeared>();
}

/// Otherwise it comes back by itself.
void Bee::ForgetDeath() {
  lastStartedDyingLoopCount = -1;
  lastStartedDyingTime = -100;
}

void Bee::ComeBack() {
  ArmAgain();
  ForgetDeath();
  TakeShotsBack();
  if (tileTrack || states->Is<States::Dying>() || states->Is<States::Disappeared>())
    states->SwitchTo<States::Appearing>();
}

void Bee::DisappearAfterMainCharacterReachedSafeAreaIfNeeded() {
  BounceableEnemy::DisappearAfterMainCharacterReachedSafeAreaIfNeeded();
  if (states && !states->Is<States::Disappeared>()) states->SwitchTo<States::Dying>();
}

// Shots

void Bee::Shooting::SwitchState(int iState) {
  if (iState == static_cast<int>(ShootStateNames::Shooting)) bee.Shoot();
}

void Bee::Shoot() {
  BeeShot* shot = shootFrom && IsInsideVisibleArea() ? BeeShot::Spawn(*shootFrom, shotSettings) : nullptr;
  if (!shot) return;
  shots.push_back(shot);
  shot->object().Require<Spawnable>().SetOnDespawnedOrDestroyedMethod(
      {this, [this](Spawnable& gone) { std::erase(shots, gone.object().Get<BeeShot>()); }});
}

void Bee::TakeShotsBack() {
  for (const auto& shot : std::exchange(shots, {}))
    if (shot) shot->Disappear();
}

void Bee::PauseShooting(bool paused) {
  if (stateSlotsShoot.empty()) return;
  if (!paused)
    stateSwitcherShoot.Reset(0);
  else if (!stateSwitcherShoot.IsPaused())
    stateSwitcherShoot.Pause();
}

float Bee::FindFlyingVolume() const {
  bool isFlying = !IsDying() && !states->Is<States::Disappeared>();
  return isFlying ? ProximityVolume(object().Position(), -0.5f, 2) : -1;
}

// On generated floors

void Bee::OnStartPlaceChunks() {
  SeededRandom* random = GlobalRandom::Random();
  shootingBeesOfSection = random ? static_cast<float>(random->NextUnit()) : 1;
}

void Bee::OnPlaceChunk(const ChunkPlacement& chunk) {
  RidingEnemy::OnPlaceChunk(chunk);
  difficultyRank = chunk.difficultyRank;
  if (insectNest) FindNest(*chunk.chunkInstanceInfo);
  if (!chunk.flip) return;
  movementLimits.center.x = -movementLimits.center.x;
  startMoveDirection.x = -startMoveDirection.x;
  if (path.tileTrackTileMap) path.waveAmplitude = -path.waveAmplitude;
}

/// Finds the copy of the nest that it had in the template.
void Bee::FindNest(const LevelGeneration::ChunkInstanceInfo& chunk) {
  std::string name = insectNest->object().name;
  insectNest = nullptr;
  for (InsectNest* placed : chunk.GetComponentsInChildren<InsectNest>())
    if (placed->object().name == name) insectNest = placed;
}

bool Bee::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order == NotifiedOnPlaceChunkOrder::Order2) {
    using enum LevelGeneration::DifficultyRanks;
    using ChallengeFloorChallenges::Modifiers;
    bool isEasy = !section.challengeCombo || !section.challengeCombo->IsValid() ||
                  Has(section.challengeCombo->modifiers, Modifiers::BouncyBoots);
    float likelihood = difficultyRank == Rank2 ? 0.3f : difficultyRank == Rank1 ? 0.15f : 0;
    switchToShootingBee = !isEasy && likelihood > shootingBeesOfSection;
  }
  return RidingEnemy::OnPlaceSectionChunks(section);
}

#include "pickups/PhysicsPickup.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "engine/time/Time.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "pickups/BaseSpawner.h"

using TileCollision::TileColliderInfo;

void PhysicsPickup::Describe(Fields& fields) {
  AnimatedPickup::Describe(fields);
  path.Describe(fields);
  MEMBERS(fields, isFreeFlying);
  fields.Operation("OnElementEnteredActiveArea", &PhysicsPickup::OnElementEnteredActiveArea);
  fields.Operation("OnElementLeftActiveArea", &PhysicsPickup::OnElementLeftActiveArea);
}

void PhysicsPickup::OnCreate() {
  body = &object().Require<PhysicsSprite>();
  body->clearActionsOnReset = false;
  body->SetOnEnteredFxTileMethod({this, &PhysicsPickup::OnEnteredFxTile});
  placement.Remember(path);
  if (path.Start().Info()) tileTrack = path.Build();
  AnimatedPickup::OnCreate();
  if (isFreeFlying && tileTrack) StartFreeFlying();
}

void PhysicsPickup::Reset() {
  AnimatedPickup::Reset();
  isSquashed = false;
  tileTrackDistanceAlong = 0;
  sinksThrough = Side::Invalid;
  animator->ShownOn().HideBelow({});
}

void PhysicsPickup::OnLateStep() {
  AnimatedPickup::OnLateStep();
  if (!object().IsActive()) return;
  if (sinksThrough != Side::Invalid && CanBeDisappeared() && !isSquashed) CheckSunk();
  if (body->IsSquashed() && !isSquashed && !HasBeenPickedUp()) Squash();
  if (isSquashed && !animator->IsPlaying() && FinishedParticles()) return DespawnOrDestroy();
  if (!tileTrack) return;
  if (body->IsFollowingPointSlowly()) HoverAtTrackEnd();
  if (!IsKeptOrGone() && !willBeBuried && !willBePutInChest) AdvanceAlongTrack();
}

// Its ends

void PhysicsPickup::Pickedup(Side pickupSide, bool pickedUpInstantaneously) {
  AnimatedPickup::Pickedup(pickupSide, pickedUpInstantaneously);
  animator->ShownOn().visible = true;  // it may have flickered
  body->Freeze();
}

void PhysicsPickup::Disappear() {
  AnimatedPickup::Disappear();
  if (!body->Body().IsFrozen()) body->Freeze();  // squashed ones already are
  if (sinksThrough == Side::Invalid && body->IsInsideVisibleArea()) AudioPlayer::pickupDisappear.Play();
}

void PhysicsPickup::Squash() {
  isSquashed = true;
  animator->PlayFrom("squash");
  if (body->IsInsideVisibleArea()) AudioPlayer::pickupSquash.Play();
  body->Freeze();
  Rest();
}

void PhysicsPickup::OnEnteredFxTile(const TileColliderInfo& info, Side enteredSide, Point iTile,
                                    engine::TileMap& tileMap) {
  if (!info.HasAtLeaseOneHurtsTouchSide() || sinksThrough != Side::Invalid) return;
  Box tile = TileCollision::GetTileBounds(iTile, tileMap);
  sinksThrough = enteredSide;
  surface = ExtensionMethods::GetEdgeCoordinate(tile, enteredSide);
  if (enteredSide.IsVertical()) return;
  animator->ShownOn().HideBelow(tile.Max().y);
  body->Body().isTileFxSplashesEnabled = false;
  body->disableCastShadow = true;
  if (body->IsInsideVisibleArea()) AudioManager::PlayObjectLandInWaterAudioClip();
}

void PhysicsPickup::CheckSunk() {
  float edge = ExtensionMethods::GetEdgeCoordinate(body->Bounds(), sinksThrough);
  if (sinksThrough.IsPositive() ? edge <= surface : edge >= surface) Disappear();
}

// Kept and let out

bool PhysicsPickup::IsKeptOrGone() const {
  return IsBuried() || IsInChest() || IsHiding() || isSquashed || !CanBeDisappeared();
}

void PhysicsPickup::OnKept(Keeps keep) {
  if (keep == Keeps::Chest) body->ResetCollisionBoundsAfterMoving();
  if (!body->Body().IsFrozen()) body->Freeze();
}

void PhysicsPickup::OnReleased(Keeps keep) {
  struct Launch {
    Vector2 slowest, fastest, factor, factorOnTrack;
  };
  static constexpr Launch launches[] = {{{0.25f, 0.2f}, {0.31f, 0.6f}, {2.2f, 5}, {0.8f, 0.8f}},
                                        {{0.15f, 1.15f}, {0.25f, 1.38f}, {1, 3}, {1, 0.8f}},
                                        {{0.25f, 1.15f}, {0.31f, 1.38f}, {1, 1}, {1, 0.8f}}};
  const auto& [slowest, fastest, factor, factorOnTrack] = launches[static_cast<size_t>(keep)];
  body->Defreeze();
  float x = Random::Range(slowest.x, fastest.x) * (Random::Value() > 0.5f ? 0.6f : -0.6f);
  float y = Random::Range(slowest.y, fastest.y) * 0.6f;
  body->Body().velocity = Vector3(Vector2(x, y) * (tileTrack ? factorOnTrack : factor), 0);
  if (tileTrack) StartMovingAcrossTileTrack();
  if (keep == Keeps::Ground) body->isCollisionSoundEnabled = false;
  if (isInsideChallengeFloorSection && LeavesTrail()) {
    constexpr float afterLast = 1.5f;
    const SpawnPattern& trail = OwnSpawner()->pattern;
    SetLifeTimeLeft(trail.spawnInterval * static_cast<float>(trail.spawnCount) + afterLast);
  }
}

// The spawner of a flying chest holds its contents instead.
bool PhysicsPickup::LeavesTrail() const { return isFreeFlying && OwnSpawner() && !startSpawningWhenPickedUp; }

// The action area has switched it off and on, which wakes its body.
void PhysicsPickup::OnElementEnteredActiveArea() {
  if (IsKeptOrGone())
    body->Freeze();
  else if (isFreeFlying)
    StartFreeFlying();
}

void PhysicsPickup::OnElementLeftActiveArea() {
  if (!IsManagedByPool() && body->IsFollowingPointSlowlyOrNormal() && !isFreeFlying) DespawnOrDestroy();
}

// On a track

void PhysicsPickup::StartMovingAcrossTileTrack() {
  if (!tileTrack) return Logging::LogError("no tile track has been assigned");
  constexpr float force = 2;
  tileTrackDistanceAlong = 0;
  Vector3 start = path.EvaluatePositionAtTileTrack(*tileTrack, 0);
  if (body->IsFollowingPointSlowlyOrNormal() && !body->IsFollowingPointSlowly())
    body->SetFollowingPoint(start);
  else
    body->StartFollowing(start, force, false, PhysicsSprite::ReachedFollowingPointOptions::Nothing);
  EnableParticleEmission();
}

void PhysicsPickup::StartFreeFlying() {
  StartMovingAcrossTileTrack();
  animator->ShownOn().visible = true;  // it may have flickered at the end of its track
  StartFlying();
}

// The point that it follows waits for it.
void PhysicsPickup::AdvanceAlongTrack() {
  constexpr float speed = 2, near = 0.2f, far = 2, force = 2;
  float length = tileTrack->Length();
  tileTrackDistanceAlong = tileTrack->IsLooping() ? engine::Repeat(tileTrackDistanceAlong, length)
                                                  : std::min(tileTrackDistanceAlong, length);
  bool isAtEnd = !tileTrack->IsLooping() && tileTrackDistanceAlong == length;
  Vector3 goal = path.EvaluatePositionAtTileTrack(*tileTrack, isAtEnd ? 1 : tileTrackDistanceAlong / length);
  if (body->IsFollowingPointSlowlyOrNormal()) body->SetFollowingPoint(goal);
  if (isAtEnd && !body->IsFollowingPointSlowly())
    body->StartFollowing(goal, force, true, PhysicsSprite::ReachedFollowingPointOptions::Nothing);
  float behind = glm::distance(Flat(object().Position()), Flat(goal));
  tileTrackDistanceAlong += InverseLerp(far, near, behind) * speed * GameTime::deltaTime;
}

// It stops dropping things a little before the end, so that nobody waits for more while it flickers.
void PhysicsPickup::HoverAtTrackEnd() {
  constexpr float hoversFor = 3, leastPause = 2, pauseAfterLast = 0.5f;
  if (!CanBeDisappeared()) return;
  BaseSpawner* spawner = OwnSpawner();
  float left = body->timeStartedFollowingSlowly + hoversFor - GameTime::time;
  animator->ShownOn().visible = left <= 0 || engine::Time::Frame() % 6 < 3;
  if (spawner && left <= std::max(leastPause, spawner->pattern.spawnInterval + pauseAfterLast))
    spawner->SetSpawningEnabled(left <= 0);
  if (left > 0) return;
  if (spawner && spawner->kinds.IsPrizePrefabNotNone()) spawner->SpawnPrize();
  Disappear();
}

bool PhysicsPickup::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order == NotifiedOnPlaceChunkOrder::Order1) {
    isInsideChallengeFloorSection = section.isChallenge;
    if (section.isChallenge && LeavesTrail()) OwnSpawner()->OverwriteSettingsForChallengeFloorSection();
  }
  if (section.order != NotifiedOnPlaceChunkOrder::Order0 || !path.tileTrackTileMap) return true;
  if (!placement.OnPlaceSection(section, path, object())) return false;
  tileTrack = path.Build();
  return true;
}

void PhysicsPickup::AttractTowardsMainCharacter(Vector3 toHer, float distance, float attractForce) {
  constexpr float acceleration = 16;
  body->Body().AddForce(toHer / distance * GameTime::deltaTime * acceleration * attractForce);
}

float PhysicsPickup::FindFreeFlyingVolume() const {
  constexpr float loudness = 0.5f, reach = 2;
  bool isFlying = isFreeFlying && object().IsActive() && !IsKeptOrGone();
  return isFlying ? ProximityVolume(body->Bounds(), 0, reach) * loudness : -1;
}

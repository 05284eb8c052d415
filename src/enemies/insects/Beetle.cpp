#include "enemies/insects/Beetle.h"

#include "audio/ProximityVolume.h"
#include "camera/Bump.h"
#include "collision/TileMaps.h"
#include "enemies/insects/BeetleStates.h"

void Beetle::Describe(Fields& fields) {
  BounceableEnemy::Describe(fields);
  MEMBERS(fields, moveBehaviour, stateSlots, loopToSlotIndex, globalTimeOffset, keepSync, bodyCollideAgainst,
          collisionBoundsOffset, useMovementLimits, movementLimits, centeredActionAreaElementBounds);
  MEMBERS(fields, jumpPositions, jumpLocalPositions, jumpPositionExtraOffset, jumpPositionXAnimationCurve,
          jumpPositionYAnimationCurve, extraJumpHeight, jumpRestTimePercent, jumpCountUntilDisappear);
  MEMBERS(fields, jumpVelocityXAnimationCurve, jumpVelocityYAnimationCurve, jumpVelocityXScale, jumpVelocityYScale,
          jumpVelocityYAnimationCurveStartFallTime);
  MEMBERS(fields, isDashEnabled, dashVelocityAnimationCurve, dashVelocityScale, walkingBackAnimationCurve);
  MEMBERS(fields, dungCollideAgainst, dungUseCurvePhysics, dungLifetime, dungBadBounceCount, dungPhysicsShootVelocity,
          dungBounceUnderShootFloor);
}

void Beetle::OnCreate() {
  BounceableEnemy::OnCreate();
  animator = object().Get<SpriteAnimator>("sprite");
  spriteTrail = object().GetBelow<SpriteTrail>();
}

void Beetle::OnFirstRun() {
  BounceableEnemy::OnFirstRun();
  needDestroyIfChallengeModifiers = false;  // no rule keeps a beetle away
  if (!IsUsedInGeneratedLevel()) StickToFloor();
  startPosition = object().Position();
  movementLimits.center += startPosition;
  if (spriteTrail) spriteTrail->StopDropping();
  states.Make(*this);
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), globalTimeOffset, loopToSlotIndex, !IsManagingOwnStates(),
                           true);
}

void Beetle::OnLateStep() {
  stateSwitcher.Update();
  if (TakeTrigger()) IsManagingOwnStates() ? states->SwitchTo<States::Appearing>() : ComeBack();
  states->Update();
  BounceableEnemy::OnLateStep();
  if (centeredActionAreaElementBounds) CenterActionAreaElement();
}

void Beetle::Play(std::string_view clip, float seconds) {
  const char* color = moveBehaviour == MoveBehaviours::DungRolling ? "purple_" : "orange_";
  animator->PlayFrom(color + std::string(clip), seconds);
}

float Beetle::Volume() const { return ProximityVolume(object().Position(), -0.3f, 1.45f); }

// Its moves

bool Beetle::Move(Side side, float distance) {
  if (useMovementLimits)
    return Collision::MoveWithin(movementLimits, object(), MakeCollisionBounds(), side, distance, bodyCollideAgainst);
  return Collision::Move(object(), MakeCollisionBounds(), side, distance, bodyCollideAgainst, true);
}

void Beetle::StickToFloor() {
  constexpr float lift = 0.4f;   // it may have been placed a little too low
  constexpr float gap = 0.002f;  // flush with its floor it would be caught by the next tile
  Box body = MakeCollisionBounds();
  body.center.y += lift;
  auto ground = Collision::FindGround(body, bodyCollideAgainst);
  if (!ground) return Logging::LogError(object().name + ": no floor found");
  object().SetPosition(object().Position() + Vector3(0, lift - *ground + gap, 0));
}

bool Beetle::IsOnGround() const {
  constexpr float aside = 0.05f, below = 0.2f;
  Box feet = ExtensionMethods::Contract(Bounds(), -aside, -aside, -below, 0);
  return Collision::CheckIntersectsSolid(feet, bodyCollideAgainst, true, true, solidSpritesExceptEnemyAndShot,
                                         TileMaps::AllTileMaps());
}

Leg Beetle::Hop(int slot) const {
  if (jumpPositions.empty()) return {Flat(startPosition), Flat(startPosition)};
  Leg hop = Leg::Find(jumpPositions, std::max(0, slot - 1));
  return {hop.start + jumpPositionExtraOffset, hop.end + jumpPositionExtraOffset};
}

Vector3 Beetle::StartPosition() const {
  constexpr float above = 0.45f;
  bool hops = !jumpPositions.empty() && moveBehaviour != MoveBehaviours::DungRolling;
  return hops ? Vector3(jumpPositions[0] + jumpPositionExtraOffset + Vector2(0, above), 0) : startPosition;
}

void Beetle::ShowLandedFx(bool shakesCamera) const {
  constexpr float above = 0.2f, bump = 0.25f;
  FxSprite::Spawn(object().Position() + Vector3(0, above, 0), FxSprite::Clips::MainCharacterLandBig, !IsMirrored(), 3);
  if (Bump* camera = shakesCamera && IsInsideVisibleArea() ? Bump::OfMainCamera() : nullptr) camera->AddBump(0, bump);
}

// Its balls

Vector3 Beetle::FootPosition() const {
  const auto& shown = animator->Find("purple_dungShoot")->frames[States::shootFrame];
  const engine::AttachPoint* foot = shown.collection->Definition(shown.sprite).Find("foot");
  if (!foot) Logging::LogError("couldn't find shoot dung position");
  Vector3 place = foot ? foot->place : Vector3();
  return object().Position() + Vector3(place.x * Facing(), place.y, 0);
}

void Beetle::ThrowDungBall() {
  BaseBouncyRock* ball;
  if (jumpPositions.empty()) {
    ball = BaseBouncyRock::Spawn(Pooling::Prefab::BeetleDungBall, FootPosition(),
                                 {dungPhysicsShootVelocity, dungUseCurvePhysics, dungLifetime, dungBadBounceCount});
    if (ball && dungCollideAgainst != Collision::CollideAgainst::Nothing)
      ball->SetCollideAgainst(dungCollideAgainst, dungBounceUnderShootFloor ? Bounds().Min().y : 1e9f);
  } else {
    std::vector<Vector2> path{Flat(FootPosition())};
    path.insert(path.end(), jumpPositions.begin(), jumpPositions.end());
    for (Vector2& point : path) point += jumpPositionExtraOffset;
    ball = BaseBouncyRock::Spawn(Pooling::Prefab::BeetleDungBallFollowPath, path);
  }
  if (!ball) return;
  dungBallsSpawned.push_back(ball);
  ball->object().Require<Spawnable>().SetOnDespawnedOrDestroyedMethod(
      {this, [this](Spawnable& gone) { std::erase(dungBallsSpawned, gone.object().Get<BaseBouncyRock>()); }});
}

// Life and death

bool Beetle::IsDying() const { return states && states->Is<States::Dying>(); }

void Beetle::Die() { states->SwitchTo<States::Dying>(); }

void Beetle::ComeBack() {
  stateSwitcher.Rejoin(keepSync);
  if (!keepSync) return;  // it comes out of the ground first
  ResetCollisionBoundsAfterMoving();
  KillMainCharacterIfOverlapping();
  if (appearOnTriggered || !states->Is<States::Appearing>()) FxSprite::ShowSmoke(object().Position());
}

void Beetle::Respawn() {
  if (!states) return;  // it is still at its start
  jumpCount = 0;
  if (appearOnTriggered)
    for (const auto& ball : dungBallsSpawned)
      if (ball) ball->Disappear();
  bool isInStep = !IsManagingOwnStates() && keepSync && !appearOnTriggered && !states->Is<States::Dead>() &&
                  !states->Is<States::Dying>() && !stateSwitcher.IsOutOfStep();
  if (isInStep) return;
  if (states->IsSeen()) FxSprite::ShowSmoke(object().Position());
  if (appearOnTriggered)
    IsManagingOwnStates() || !keepSync ? states->SwitchTo<States::WaitingToAppear>() : states->SwitchTo<States::Dead>();
  else
    IsManagingOwnStates() ? states->SwitchTo<States::Appearing>() : ComeBack();
}

void Beetle::OnMainCharacterPostSpawn() {
  bool isThere = states && object().IsActive();
  if (isThere && !IsUsedInGeneratedLevel()) OnLateStep();  // it shows its new state at once
}

void Beetle::DisappearAfterMainCharacterReachedSafeAreaIfNeeded() {
  BounceableEnemy::DisappearAfterMainCharacterReachedSafeAreaIfNeeded();
  if (!states || !states->IsSeen() || states->Is<States::Disappearing>() || IsDying()) return;
  if (!stateSwitcher.IsPaused()) stateSwitcher.Pause();
  Die();
}

// On generated floors

void Beetle::OnPlaceChunk(const ChunkPlacement& chunk) {
  BounceableEnemy::OnPlaceChunk(chunk);
  if (!chunk.flip) return;
  for (Vector2& point : jumpLocalPositions) point.x = -point.x;
  movementLimits.center.x = -movementLimits.center.x;
  dungPhysicsShootVelocity.x = -dungPhysicsShootVelocity.x;
  if (moveBehaviour == MoveBehaviours::StartRight)
    moveBehaviour = MoveBehaviours::StartLeft;
  else if (moveBehaviour == MoveBehaviours::StartLeft)
    moveBehaviour = MoveBehaviours::StartRight;
}

bool Beetle::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order == NotifiedOnPlaceChunkOrder::Order0) {
    if (!jumpLocalPositions.empty()) jumpPositions.clear();
    for (Vector2 point : jumpLocalPositions) jumpPositions.push_back(Flat(object().Position()) + point);
    StickToFloor();
  }
  return BounceableEnemy::OnPlaceSectionChunks(section);
}

#include "collision/PhysicsSprite.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "collision/TileMaps.h"
#include "effects/LiquidStreamBubbles.h"
#include "engine/maths/Random.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "kit/MiscMethods.h"
#include "kit/SceneMemory.h"

using engine::Random::Range;

std::vector<Ref<PhysicsSprite>> PhysicsSprite::physicsSprites;

void PhysicsSprite::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  MEMBERS(fields, autojump, gravity, drag, dragForceMax, maxVelocity, slopeReboundDamp, noSlopeReboundDamp,
          reboundDampMultiplier, physicsBoundsIncrement, collideAgainst, bounceSfx);
}

void PhysicsSprite::OnCreate() {
  GenericSprite::OnCreate();
  physicsSprites.push_back(this);
  startCollideAgainst = collideAgainst;
  Reset();
  Box box(Bounds().center, Bounds().Size() + Vector3(physicsBoundsIncrement * engine::unitsPerPixel, 0));
  spritePhysics = std::make_unique<SpritePhysics>(object(), box, true);
  spritePhysics->onSquashMethod = [this] { OnSquashed(); };
  spritePhysics->onCollideMethod = [this](const auto& info) { OnCollided(info); };
  spritePhysics->onPushMethod = [this](bool isStandingOnPusher) {
    if (!spritePhysics->IsFrozen() && !isStandingOnPusher) PlayBounceSound();
  };
  spritePhysics->onEnteredFxTileMethod = [this](const auto& info, Side side, Point iTile, engine::TileMap& tileMap) {
    onEnteredFxTileMethod(info, side, iTile, tileMap);
  };
  spritePhysics->onLeftFxTileMethod = [this](auto name, Side side) { onLeftFxTileMethod(name, side); };
  autojump = {Clamp(autojump.x, -1, 1), Clamp01(autojump.y)};
  spritePhysics->autojump = autojump;
  clearActionsOnReset = true;
}

void PhysicsSprite::OnDestroyed() {
  GenericSprite::OnDestroyed();
  std::erase_if(physicsSprites, [this](const auto& entry) { return entry == this; });
}

void PhysicsSprite::Reset() {
  GenericSprite::Reset();
  isSquashed = isChasingMainCharacter = squashOnLand = false;
  state = States::Normal;
  followingPoint = {};
  reachedFollowingPointOption = ReachedFollowingPointOptions::Nothing;
  followingPointForce = lastRoseTime = -1;
  followingTimeOffset = Range(0.0f, 5.0f);
  gravityMultiplier = gravityMultiplier2 = maxVelocityMultiplier = maxVelocityMultiplier2 = 1;
  isCollisionSoundEnabled = true;
  if (clearActionsOnReset) {
    onCollideMethod = {};
    onEnteredFxTileMethod = {};
    onLeftFxTileMethod = {};
  }
  collideAgainst = startCollideAgainst;
  if (constantVelocityLiquidStreamBubbles) constantVelocityLiquidStreamBubbles->SetEmission(false);
  constantVelocityLiquidStreamBubbles = nullptr;
  if (!spritePhysics) return;
  spritePhysics->ResetPhysics();
  spritePhysics->autojump = autojump;
}

const ForgetScene PhysicsSprite::forget([](SceneMemory::Moment moment) {
  if (moment == SceneMemory::Moment::LevelUnloaded) return;
  std::erase_if(physicsSprites, [=](PhysicsSprite* sprite) {
    return moment == SceneMemory::Moment::LevelAboutToUnload || !sprite || ConsiderDontClearInstanceNeedClear(*sprite);
  });
});

// Commands

void PhysicsSprite::Freeze() {
  if (!CheckActive()) return;
  if (spritePhysics->IsFrozen()) return Logging::LogError("already frozen");
  spritePhysics->Freeze();
}

void PhysicsSprite::Defreeze() {
  if (!CheckActive()) return;
  if (!spritePhysics->IsFrozen()) return Logging::LogError("not frozen");
  spritePhysics->Defreeze();
}

void PhysicsSprite::StartFollowing(Vector3 followPoint, float force, bool followSlowly,
                                   ReachedFollowingPointOptions option) {
  States wanted = followSlowly ? States::FollowingPointSlowly : States::FollowingPoint;
  if (state == wanted) return Logging::LogError(followSlowly ? "already following slowly" : "already following");
  state = wanted;
  followingPoint = followPoint;
  followingPointForce = force;
  reachedFollowingPointOption = option;
  spritePhysics->collideAgainst = Collision::CollideAgainst::Nothing;
  spritePhysics->enforceMinVelocity = spritePhysics->canBePushedByLiquid = spritePhysics->canStandOnSomething = false;
  if (followSlowly)
    timeStartedFollowingSlowly = GameTime::time;
  else
    spritePhysics->AddForce(Vector3(Random::InDisc() * 0.03f, 0));
  gravityMultiplier = gravityMultiplier2 = 0;
}

void PhysicsSprite::SetFollowingPoint(Vector3 point) {
  if (!IsFollowingPointSlowlyOrNormal()) return Logging::LogError("not following point: " + object().name);
  followingPoint = point;
}

void PhysicsSprite::StartConstantVelocity(Vector3 velocity, LiquidStreamBubbles* liquidStreamBubbles) {
  if (state == States::ConstantVelocity) return Logging::LogError("already constant velocity");
  state = States::ConstantVelocity;
  spritePhysics->MoveAtConstantVelocity(velocity);
  spritePhysics->canBePushedByLiquid = false;
  constantVelocityLiquidStreamBubbles = liquidStreamBubbles;
}

void PhysicsSprite::StartChasingMainCharacter() {
  isChasingMainCharacter = true;
  maxVelocityMultiplier = 5;
  maxVelocityMultiplier2 = 1;
  gravityMultiplier = gravityMultiplier2 = 0;
  startedChasingMainCharacterTime = GameTime::time;
}

void PhysicsSprite::FloorBumped() {
  for (size_t i = 0; i < physicsSprites.size(); ++i)
    if (physicsSprites[i] && physicsSprites[i]->object().IsActive()) physicsSprites[i]->OnFloorBumped();
}

void PhysicsSprite::OnFloorBumped() {
  if (!spritePhysics->IsFrozen() && spritePhysics->IsTouchingFloor())
    spritePhysics->AddForce({Range(-0.05f, 0.05f), 0.55f, 0});
}

// What the body reports

void PhysicsSprite::OnSquashed() {
  if (CheckActive() && !spritePhysics->IsFrozen()) isSquashed = true;
}

void PhysicsSprite::OnCollided(const SpritePhysics::CollisionInfo& info) {
  if (!CheckActive() || spritePhysics->IsFrozen()) return;
  if (state == States::ConstantVelocity) {
    object().Send("OnFlightEnded");
    if (constantVelocityLiquidStreamBubbles) constantVelocityLiquidStreamBubbles->SetEmission(false);
    constantVelocityLiquidStreamBubbles = nullptr;
  }
  constexpr float shortest = 0.05f;  // between two bounces; a body pressed against a wall touches it in each frame
  bool isPressed = GameTime::time - std::exchange(lastCollidedTime, GameTime::time) < shortest;
  bool isSilentTile = info.collidedAgainstTile && !info.collidedAgainstTileColliderInfo.showLandingDust;
  if (isCollisionSoundEnabled && !isSilentTile && !isPressed && IsInsideVisibleArea()) PlayBounceSound();
  onCollideMethod(info);
  if (squashOnLand && info.movingInDirection == Side::Bottom) OnSquashed();
}

void PhysicsSprite::PlayBounceSound() const {
  float speed = glm::length(spritePhysics->velocity);
  if (bounceSfx == BounceSfx::SlatePiece)
    AudioManager::PlaySlatePieceCollisionAudioClip(std::min(1.0f, speed));
  else if (bounceSfx == BounceSfx::DiscShot)
    AudioPlayer::PlayRandom(AudioPlayer::discShotBounce, std::min(1.0f, speed * 0.8f), 1.5f);
  else
    AudioPlayer::PlayRandom(AudioPlayer::pickupBounce, std::min(1.0f, speed * 0.3f));
}

void PhysicsSprite::OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds) {
  if (!CheckActive() || spritePhysics->IsFrozen() || !Collision::CollideAgainstSprites(spritePhysics->collideAgainst))
    return;
  static const Tag enemy = "enemy", shot = "shot";
  Tag tag = sprite.object().tag;
  if (IsEnterFxTag(sprite.object()) || (IsSolidTag(sprite.object()) && tag != enemy && tag != shot))
    spritePhysics->OnSpriteRequestBoundsUpdate(sprite, newBounds);
}

// The step

void PhysicsSprite::OnLateStep() {
  if (!spritePhysics->IsFrozen()) {
    TuneBody();
    Steer();
    if (state == States::Rising) Rise();
    spritePhysics->Update();
    if (constantVelocityLiquidStreamBubbles)
      constantVelocityLiquidStreamBubbles->object().SetPosition(object().Position());
  }
  GenericSprite::OnLateStep();
}

void PhysicsSprite::TuneBody() {
  gravity = Clamp(gravity, -1, 1);
  for (float* factor :
       {&drag, &dragForceMax, &maxVelocity, &reboundDampMultiplier, &slopeReboundDamp, &noSlopeReboundDamp})
    *factor = Clamp01(*factor);
  spritePhysics->SetGravity(gravity * gravityMultiplier * gravityMultiplier2);
  spritePhysics->SetDrag(drag);
  spritePhysics->SetDragForceMax(dragForceMax);
  spritePhysics->maxVelocity = maxVelocity * maxVelocityMultiplier * maxVelocityMultiplier2;
  spritePhysics->slopeReboundDamp = slopeReboundDamp * reboundDampMultiplier;
  spritePhysics->noSlopeReboundDamp = noSlopeReboundDamp * reboundDampMultiplier;
  spritePhysics->collideAgainst = collideAgainst;
}

void PhysicsSprite::Steer() {
  Heroine* heroine = Heroine::Instance();
  if (!isChasingMainCharacter && IsRisingOrFinishedRising() && heroine && !heroine->IsDying()) {
    Vector3 distance = glm::abs(heroine->object().Position() - object().Position());
    if (distance.x < 2.07f && distance.y < 3.68f) StartChasingMainCharacter();
  }
  if (isChasingMainCharacter)
    Chase();
  else if (IsFollowingPointSlowlyOrNormal() || IsRisingOrFinishedRising())
    SteerTowardsPoint();
}

void PhysicsSprite::Chase() {
  Heroine* heroine = Heroine::Instance();
  if (!heroine) return;
  Vector3 direction = Normalized(heroine->object().Position() - object().Position());
  float passed = GameTime::time - startedChasingMainCharacterTime;
  float speed = 0.7f * (1 + std::min(2.5f, 4 * passed * passed));
  spritePhysics->velocity = MiscMethods::Damp(spritePhysics->velocity, Vector3(direction.x, direction.y, 0) * speed,
                                              Lerp(0.8f, 0, passed), GameTime::deltaTime);
}

void PhysicsSprite::SteerTowardsPoint() {
  Vector3 toPoint = followingPoint - object().Position();
  toPoint.z = 0;
  float distance = glm::length(toPoint);
  Vector3 force = Normalized(toPoint);
  if (IsFollowingPointSlowly()) {
    force *= InverseLerp(0.2f, 0.3f, distance) * 0.01f;
  } else {
    if (state == States::FollowingPoint && glm::dot(force, spritePhysics->velocity) < 0) force *= 1.7f;
    force *= followingPointForce * GameTime::deltaTime * 0.3f;
    float swirl = std::min(25.0f, distance * distance) * GameTime::deltaTime * 0.9f;
    force = {force.x + force.y * swirl, force.y - force.x * swirl, 0};
    if (IsRisingOrFinishedRising()) force *= distance < 0.8f ? -0.005f : distance < 4 ? 0.15f : 1;
  }
  float wobble = std::sin((GameTime::time + followingTimeOffset) * 4) * 0.8f, s = std::sin(wobble),
        c = std::cos(wobble);
  force = {force.x * c - force.y * s, force.y * c + force.x * s, 0};

  bool hasArrived = state == States::FollowingPoint && distance < 1 && glm::length(spritePhysics->velocity) < 0.05f;
  if (hasArrived && reachedFollowingPointOption == ReachedFollowingPointOptions::Rising &&
      !TileCollision::CheckIntersectsSolidTile(spritePhysics->MakeBounds(), true, true, TileMaps::AllTileMaps())) {
    state = States::Rising;
    lastRoseTime = GameTime::time + Range(0.0f, 8.0f);
  }
  spritePhysics->AddForce(force);
}

void PhysicsSprite::Rise() {
  if (GameTime::time - lastRoseTime <= 3) return;
  lastRoseTime = GameTime::time;
  Box next(followingPoint, {0.3f, 0.5f, 0});
  if (TileCollision::CheckIntersectsSolidTile(next, true, true, TileMaps::AllTileMaps()))
    state = States::FinishedRising;
  else
    followingPoint.y += 0.39f;
}

/*
 * Flies her on the dragonfly. A tap starts a flap, whose curves give her vertical speed in each
 * frame, and bumps into ceilings and walls weaken or shift that flap. While she sinks she can land
 * through the shared check of the falling states.
 */
#include "heroine/states/Flying.h"

#include "audio/AudioPlayer.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "heroine/Controls.h"
#include "heroine/states/FallingStates.h"
#include "kit/GameTime.h"
#include "services/AchievementsManager.h"

using States = MainCharacterMove::States;

void States::Flying::begin() {
  isFlyingUpContinuously = isTurning = false;
  startHeight = Machine().Position().y;
  StartFlap();
}

void States::Flying::StartFlap() {
  // A turn under way is finished first, so that she is mirrored before the flap clip replaces the
  // turning clip.
  EndTurn();
  float speed = Physics().Velocity().y;
  // Strength and length depend on her speed at the moment of the tap, so they are read before the
  // flap changes it.
  flap = {GameTime::time, She().curves.flyingFlappingVelocityScale.At(speed),
          She().curves.flyingFlappingTimeLengthScale.At(speed)};
  flapHasHitSideWall = false;
  lastHitSideWallDust = -1;
  Play("flyingFlap_dragonfly");
  RaiseDust();
  AudioPlayer::PlayRandom(AudioPlayer::mainCharacterDragonflyFlap);
}

// From a floor close below her.
void States::Flying::RaiseDust() const {
  constexpr float reach = 1, aboveFloor = 0.55f;
  Box box = Machine().Bounds();
  box.extents.x = 0.1f;
  Collision::ObstacleSearch search;
  search.searchDirection = Side::Bottom;
  search.collideAgainst = Collision::CollideAgainst::Tiles;
  search.tileMaps = &TileMaps::TileMapsInMainCharacterActionArea();
  search.canMoveHorizontallyThroughUphillSlopeTiles = true;
  Collision::Obstacle floor;
  if (Collision::FindObstacle(box, search, floor) && floor.distance < reach)
    FxSprite::Spawn(Collision::AlignedToPixel(Vector3(box.center.x, box.Min().y - floor.distance + aboveFloor, 0)),
                    FxSprite::Clips::MainCharacterJump);
}

float States::Flying::FlapVelocity() const {
  constexpr float stretched = 0.75f;  // of the flap
  float passed = GameTime::time - flap->startTime;
  if (passed <= stretched * flap->timeLengthScale) passed *= flap->timeLengthScale;
  float speed = 2 * She().curves.flyingFlappingVelocity.At(passed);
  return speed > 0 ? speed * flap->velocityScale : std::max(speed, FallingBase::maxFallVelocity);
}

void States::Flying::update(float) {
  constexpr float slowestRise = 0.15f, fastestFall = -1;
  if (!Animator().IsPlaying()) isTurning ? EndTurn() : Play("flyingIdle_dragonfly");
  if (!isTurning && Machine().HasTurnedAround()) {
    isTurning = true;
    Play("turningFalling_dragonfly");
  }
  if (!isFlyingUpContinuously && Machine().JustPressedWingFlap()) StartFlap();
  // Limits how fast she sinks: a flap that gives -2.35 still moves her at -1, and in a continuous
  // flight she rises by at least 0.15.
  float speed =
      std::max(flap ? FlapVelocity() : Physics().Velocity().y, isFlyingUpContinuously ? slowestRise : fastestFall);
  Physics().SetVerticalVelocity(speed);
  // Landing is tried only on the way down, or the floor she is just leaving would catch her. It
  // stays last because it may end this state.
  if (speed < 0) FallingBase::CheckHasLandedAndLand(Machine());
}

void States::Flying::EndTurn() {
  // Clears the flag as it reads it, so that a second call, as from end, cannot mirror her back.
  if (!std::exchange(isTurning, false)) return;
  Mirror();
  Play("flyingIdle_dragonfly");
}

void States::Flying::OnTileCollision(const BoxAgainstTileCollisionInfo& info) {
  Bump(info.tileSide);
  BaseState::OnTileCollision(info);
}
void States::Flying::OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info) {
  Bump(info.spriteSide);
  BaseState::OnSpriteCollision(info);
}

void States::Flying::Bump(Side touchedFace) {
  constexpr float hardBump = 0.6f, hardSideBump = 0.3f, pause = 0.1f, flapIsOver = 0.75f;
  float speed = Physics().Velocity().y, sideSpeed = std::abs(Machine().walkVelocityFiltered.x);
  // The side belongs to the obstacle: its bottom means that she hit her head.
  if (touchedFace == Side::Bottom) {
    if (!isTurning && !IsPlaying("flyingIdle_dragonfly")) Play("flyingIdle_dragonfly");
    // Replaces the flap with one that began 0.75 s ago, so the curve goes on from its later part.
    flap = {GameTime::time - flapIsOver};
    if (speed >= hardBump) Machine().ShowDustSprite(DustAnimations::BumpHead);
  } else if (touchedFace.IsVertical()) {
    if (flap && speed > 0 && !std::exchange(flapHasHitSideWall, true))
      flap->velocityScale *= Lerp(1, 0.1f, InverseLerp(hardSideBump, 1, sideSpeed));
    if (lastHitSideWallDust >= 0 && GameTime::time - lastHitSideWallDust < pause) return;
    // Soft contacts count for the pause too, though they raise no dust.
    lastHitSideWallDust = GameTime::time;
    if (sideSpeed >= hardSideBump) Machine().ShowDustSprite(DustAnimations::BumpSide);
  }
}

void States::Flying::end(StateType) {
  Achievements::AchievementsManager::FlewOnDragonfly(Machine().Position().y - startHeight);
  // Leaving in the middle of a turn must still mirror her.
  EndTurn();
  if (isFlyingUpContinuously && Ground().IsLockedPosition()) Ground().UnlockPosition();
}

bool States::JustPressedWingFlap() const {
  // Taps are ignored while the floor is locked.
  return mainObject.Controls().JustPressedWingFlap() && !mainObject.IsFloorLocked();
}

#include "heroine/states/StreamStates.h"

#include "heroine/PushingLiquidFx.h"
#include "heroine/states/FallingStates.h"
#include "kit/GameTime.h"

using States = MainCharacterMove::States;

void States::Swimming::OnTileCollision(const BoxAgainstTileCollisionInfo& info) {
  BaseState::OnTileCollision(info);
  if (IsCurrent()) AfterCollision(info.tileSide, info.tileColliderInfo.solidBottom);
}
void States::Swimming::OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info) {
  BaseState::OnSpriteCollision(info);
  if (IsCurrent()) AfterCollision(info.spriteSide, info.sprite.Info().solidBottom);
}

// Inside

void States::InsidePushingLiquidStream::begin() {
  startedTouchingCeilingTime = -1;
  Play("swimming");
}

void States::InsidePushingLiquidStream::update(float deltaTime) {
  constexpr float ceilingTime = 0.2f, pushScale = 6;
  if (!streamSprite) return Machine().SwitchToFalling();
  if (Machine().SwitchToHigherPriorityPushingLiquidStream(Stream(), false)) return;
  if (!Machine().IsTouchingCeiling(0.1f)) {
    startedTouchingCeilingTime = -1;
  } else if (startedTouchingCeilingTime < 0) {
    startedTouchingCeilingTime = GameTime::time;
  } else if (GameTime::time - startedTouchingCeilingTime > ceilingTime) {
    return SwitchTo<OnUpwardsPushingLiquidStreamLip>(streamSprite, OnUpwardsPushingLiquidStreamLip::Steps::StuckToLip);
  }
  float speed = Physics().Velocity().y, force = PushForce();
  if (force > 0) {
    bool isSinkingOut = streamSprite->Bounds().Min().y > Machine().Bounds().Min().y && speed < 0;
    speed = std::min(speed + (isSinkingOut ? 3 : 1) * deltaTime * pushScale * force, MaxVelocityY);
  }
  Physics().SetVerticalVelocity(std::max(speed, FallingBase::maxFallVelocity));
}

void States::InsidePushingLiquidStream::AfterCollision(Side touchedFace, bool hasSolidBottom) {
  if (touchedFace == Side::Bottom && hasSolidBottom) return Machine().ReboundOffCeiling();
  if (PushForce() <= 0) {
    if (!IsIntersectingRisingLiquidStream()) FallingBase::CheckHasLandedAndLand(Machine());
  } else if (float speed = Physics().Velocity().y; touchedFace == Side::Top && speed < 0) {
    Physics().SetVerticalVelocity(speed * -0.2f);
  }
}

bool States::InsidePushingLiquidStream::IsIntersectingRisingLiquidStream() const {
  auto around = PushingLiquidStream::Overlapping(Machine().Bounds());
  return std::any_of(around.begin(), around.end(), [](PushingLiquidStream* stream) { return stream->PushForce() > 0; });
}

void States::InsidePushingLiquidStream::OnEnteredPushingLiquidStream(Sprite&, Side) {
  Logging::LogError("shouldn't enter a pushing liquid stream if we're already inside one");
}

void States::InsidePushingLiquidStream::OnLeftPushingLiquidStream(Sprite&, Side) {
  if (Machine().SwitchToHigherPriorityPushingLiquidStream(Stream(), true)) return;
  if (Physics().Velocity().y > MinVelocityYBounceOffStream)
    SwitchTo<BouncingOffUpwardsPushingLiquidStream>();
  else
    Machine().SwitchToFalling();
}

// On the lip

void States::OnUpwardsPushingLiquidStreamLip::begin() {
  Play("swimming");
  step = Steps::WaitingToStartDip;
}

void States::OnUpwardsPushingLiquidStreamLip::Initialize(Ref<Sprite> stream, Steps firstStep) {
  streamSprite = stream;
  step = firstStep;
  if (step == Steps::WaitingToStartDip && Physics().Velocity().y >= 0) Physics().SetVerticalVelocity(-0.5f);
}

bool States::OnUpwardsPushingLiquidStreamLip::ShouldSwitchToInsidePushingLiquidStream(const Sprite& streamSprite,
                                                                                      const States& states) {
  constexpr float sunk = 1.5f;
  return streamSprite.Bounds().Max().y - states.Position().y > sunk && !states.IsTouchingCeiling(0.1f);
}

void States::OnUpwardsPushingLiquidStreamLip::update(float) {
  if (!streamSprite) return Machine().SwitchToFalling();
  if (Machine().SwitchToHigherPriorityPushingLiquidStream(Stream(), false)) return;
  float above = Machine().Position().y - streamSprite->Bounds().Max().y;
  if (step == Steps::WaitingToStartDip && above <= 0) {
    step = Steps::Dipping;
    startedDipTime = GameTime::time;
    dipScaleY = std::abs(Physics().Velocity().y * 0.5f);
  } else if (step == Steps::Dipping) {
    float speed =
        She().curves.landingOnUpwardsPushingLiquidStreamLipDipVelocity.At((GameTime::time - startedDipTime) * 2);
    Physics().SetVerticalVelocity(speed < 0 ? speed * dipScaleY : speed);
    if (speed > 0 && above >= 0) step = Steps::StuckToLip;
  } else if (step == Steps::StuckToLip) {
    if (ShouldSwitchToInsidePushingLiquidStream(*streamSprite, Machine()))
      return SwitchTo<InsidePushingLiquidStream>(streamSprite);
    Physics().SetVerticalVelocity(std::min(0.6f, above * -1.5f));
  }
}

void States::OnUpwardsPushingLiquidStreamLip::AfterCollision(Side touchedFace, bool) {
  if (touchedFace.IsHorizontal()) step = Steps::StuckToLip;
}

void States::OnUpwardsPushingLiquidStreamLip::OnLeftPushingLiquidStream(Sprite& left, Side) {
  if (!Machine().SwitchToHigherPriorityPushingLiquidStream(left.ParentPushingLiquidStream(), true))
    Machine().SwitchToFalling();
}

// Leaps

void States::LeapOffStream::Leap(float time, float scaleRise) {
  startTime = GameTime::time;
  bounceTime = time;
  curveScaleRise = scaleRise;
  isFalling = isTurning = false;
}

void States::LeapOffStream::Follow() {
  float speed = Velocity().At(Passed() / bounceTime);
  Physics().SetVerticalVelocity(speed * (speed > 0 ? curveScaleRise : -FallingBase::maxFallVelocity));
}

States::Trails States::LeapOffStream::Trail() const {
  constexpr float fast = 0.8f;
  bool isOut = !She().pushingLiquidFx->InsidePushingLiquidStreamSprite();
  return isOut && Physics().Velocity().y > fast ? Trails::On : Trails::BehindLongFalls;
}

void States::LeapOffStream::update(float) {
  if (Physics().Velocity().y <= 0 && FallingBase::CheckHasLandedAndLand(Machine())) return;
  Follow();
  Animate();
}

void States::LeapOffStream::Animate() {
  if (!isFalling && Physics().Velocity().y <= 0) {
    if (std::exchange(isTurning, false)) Mirror();
    isFalling = true;
    Play("falling");
  }
  if (!isTurning) {
    isTurning = Machine().HasTurnedAround();
    if (isTurning) Play(isFalling ? "turningFalling" : "turningBounceHighOffBouncyFlower");
  } else if (!Animator().IsPlaying()) {
    isFalling ? GoOnFalling() : Play("bounceHighOffBouncyFlower");
    Mirror();
    isTurning = false;
  }
}

void States::LeapOffStream::end(StateType) {
  if (std::exchange(isTurning, false)) Mirror();
}

void States::LeapOffStream::OnEnteredPushingLiquidStream(Sprite& streamSprite, Side enteredSide) {
  PushingLiquidStream& stream = *streamSprite.ParentPushingLiquidStream();
  if (enteredSide == Side::Top && stream.PushForce() > 0 && isFalling &&
      !Machine().CanBurstOffPushingLiquidStream(stream))
    return SwitchTo<OnUpwardsPushingLiquidStreamLip>(Ref<Sprite>(&streamSprite),
                                                     OnUpwardsPushingLiquidStreamLip::Steps::WaitingToStartDip);
  BaseState::OnEnteredPushingLiquidStream(streamSprite, enteredSide);
}

void States::BouncingOffUpwardsPushingLiquidStream::begin() {
  using Inside = InsidePushingLiquidStream;
  float speed = Clamp(Physics().Velocity().y, Inside::MinVelocityYBounceOffStream, Inside::MaxVelocityY);
  float share = InverseLerp(Inside::MinVelocityYBounceOffStream, Inside::MaxVelocityY, speed);
  Leap(1.3f + 0.3f * share * share, speed);
  Play("bounceHighOffBouncyFlower");
}

void States::BurstingOffUpwardsPushingLiquidStream::restart() {
  ForgetArguments();
  if (isFalling) Play("bounceHighOffBouncyFlower");
}

void States::BurstingOffUpwardsPushingLiquidStream::Initialize(Ref<Sprite> stream) {
  constexpr float scaleRise = 3;
  streamSprite = stream;
  float force = stream->ParentPushingLiquidStream()->BurstingRisingLiquidStreamForce();
  Leap(1.3f + 0.3f * force * force, scaleRise);
  Follow();
}

void States::BurstingOffUpwardsPushingLiquidStream::OnEnteredPushingLiquidStream(Sprite& newStreamSprite,
                                                                                 Side enteredSide) {
  if (&newStreamSprite != streamSprite || isFalling)
    LeapOffStream::OnEnteredPushingLiquidStream(newStreamSprite, enteredSide);
}

#include "heroine/states/BounceStates.h"

#include "audio/AudioPlayer.h"
#include "camera/CameraFollow.h"
#include "collision/Sprite.h"
#include "enemies/insects/BouncyFlower.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/maths/Random.h"
#include "heroine/Controls.h"
#include "heroine/states/FallingStates.h"
#include "kit/GameTime.h"
#include "kit/Haptics.h"

using States = MainCharacterMove::States;

// Hops

void States::Hop::begin() {
  currentAnimationFrame = 0;
  restart();
}

void States::Hop::restart() {
  Play("bounceOffEnemy");
  Animator().Stop();
  animationSpeed = 1;
  startTime = GameTime::time;
  Physics().SetVerticalVelocity(VerticalVelocity());
}

bool States::Hop::Follow(float deltaTime) {
  constexpr float framesPerSecond = 50, slowest = 0.15f;
  float speed = VerticalVelocity();
  if (speed <= 0 && FallingBase::CheckHasLandedAndLand(Machine())) return false;
  Physics().SetVerticalVelocity(speed);
  currentAnimationFrame += animationSpeed * deltaTime * framesPerSecond;
  auto frame =
      static_cast<int>(engine::Repeat(currentAnimationFrame, static_cast<float>(Animator().Current()->frames.size())));
  Animator().ShowFrame(frame);
  She().bootSpriteAnimator->ShowFrame(She().Clip("boots_bounceOffEnemy"), frame);
  animationSpeed = std::max(slowest, animationSpeed - deltaTime);
  return true;
}

// The power-up's boots flicker over her own.
void States::Hop::ShowBoots(bool visible) {
  SpriteAnimator& boots = *She().bootSpriteAnimator;
  boots.object().SetActive(visible);
  boots.ShownOn().flipX = She().Picture().flipX;
  boots.ShownOn().visible = GameTime::frameCount % 4 < 2;
}

void States::Hop::SpawnSparks(float y, FxSprite::Clips clip) const {
  FxSprite::Spawn({Machine().Position().x, y, Machine().Position().z}, clip, true, 4);
}

// Off enemies

void States::BouncingOffEnemy::restart() {
  ForgetArguments();
  Hop::restart();
  Haptics::Vibrate(HapticsPattern::MediumImpact);
}

void States::BouncingOffEnemy::Initialize(Ref<Sprite> bouncingOffSprite, const Box& newBounds, bool shouldNotify,
                                          bool withBouncyBoots) {
  using enum FxSprite::Clips;
  isUsingBouncyBoots = withBouncyBoots;
  if (shouldNotify && bouncingOffSprite) bouncingOffSprite->OnMainCharacterBouncedOff();
  SpawnSparks(newBounds.Max().y, !isUsingBouncyBoots      ? MainCharacterBounceOffEnemySparks
                                 : Random::Value() > 0.5f ? MainCharacterBounceOffEnemyWithBouncyBootsSparks0
                                                          : MainCharacterBounceOffEnemyWithBouncyBootsSparks1);
}

float States::BouncingOffEnemy::VerticalVelocity() const {
  float time = Passed() + GameTime::deltaTime / 2;  // so she rises as high at any frame rate
  return std::max(0.4f * She().curves.bouncingOffEnemyVelocity.At(time), FallingBase::maxFallVelocity);
}

void States::BouncingOffEnemy::update(float deltaTime) {
  if (!Machine().HopsInTheAir() && Follow(deltaTime)) ShowBoots(isUsingBouncyBoots);
}

// Floaty boots

void States::FloatyBootsBouncing::begin() {
  constexpr float headStart = 0.17f;  // from the floor
  Hop::begin();
  if (Machine().WasIn(Families::OnTheFloor)) startTime -= headStart;
  CountBounce();
}

void States::FloatyBootsBouncing::restart() {
  Hop::restart();
  disableBounceUntilTime = -1;
  SpawnSparks(Machine().Bounds().Min().y, FxSprite::Clips::MainCharacterBounceOffEnemySparks);
}

void States::FloatyBootsBouncing::CountBounce() {
  ++bounceCount;
  (HasBouncesLeft() ? AudioPlayer::mainCharacterFloatyBootsJump : AudioPlayer::mainCharacterFloatyBootsLastJump).Play();
}

bool States::FloatyBootsBouncing::CanStartFloatyBootsBouncing() const {
  return HasBouncesLeft() && disableBounceUntilTime < GameTime::time;
}

void States::FloatyBootsBouncing::ResetBounceCount() {
  if (std::exchange(bounceCount, 0) > 0) AudioPlayer::mainCharacterFloatyBootsRecharge.Play();
}

float States::FloatyBootsBouncing::VerticalVelocity() const {
  float speed = 0.4f * She().curves.floatyBootsBouncingVelocity.At(Passed());
  return speed >= 0 ? speed * 0.8f : std::max(speed, FallingBase::maxFallVelocity);
}

// Each hop in a row is a little lower than the last.
void States::FloatyBootsBouncing::update(float deltaTime) {
  if (Machine().JustPressedFloatyBootsBounce() && CanStartFloatyBootsBouncing() && VerticalVelocity() <= 0) {
    restart();
    startTime -= 0.5f * InverseLerp(1, 20, static_cast<float>(bounceCount));
    CountBounce();
  }
  if (Follow(deltaTime)) ShowBoots(HasBouncesLeft());
}

void States::FloatyBootsBouncing::OnBumpedIntoCeiling() {
  constexpr float pause = 0.3f;
  disableBounceUntilTime = GameTime::time + pause;
}

bool States::JustPressedFloatyBootsBounce() const {
  return mainObject.Controls().JustPressedFloatyBootsBounce() && !mainObject.IsFloorLocked();
}

void States::RechargeFloatyBoots() {
  if (auto* boots = stateMachine.Find<FloatyBootsBouncing>()) boots->ResetBounceCount();
}

bool States::HopsInTheAir() {
  if (!mainObject.HasFloatyBootsPowerup() || !JustPressedFloatyBootsBounce()) return false;
  auto* boots = stateMachine.Find<FloatyBootsBouncing>();
  if (boots && !boots->CanStartFloatyBootsBouncing()) return false;
  SwitchTo<FloatyBootsBouncing>();
  return true;
}

// On a flower

void States::OnBouncyFlower::begin() {
  OnTheFloor::begin();
  Play("standing");
  Ground().LockPosition();
  Physics().SetVelocity({});
}

// Low at first, high when she comes back to it from a low bounce.
void States::OnBouncyFlower::OnSettled() {
  auto* flower = StandingOnSprite() ? StandingOnSprite()->object().Get<BouncyFlower>() : nullptr;
  if (!flower) return Logging::LogError("sprite tagged as bouncy flower doesn't have a BouncyFlower component");
  bool hasFlown = Machine().WasIn(Families::BouncingOffBouncyFlower);
  auto* last = hasFlown ? static_cast<BaseBouncingOffBouncyFlower*>(Machine().stateMachine.previousState()) : nullptr;
  flower->Charge(last && last->flight.flower == flower && !last->flight.bounceHigh);
}

// Off a flower

float States::BaseBouncingOffBouncyFlower::CurveTime() const {
  float passed = GameTime::time + GameTime::deltaTime / 2 - flight.startTime;  // so she rises as high at any frame rate
  return flight.bounceHigh ? passed * 0.5f : passed / 0.7f;
}

static constexpr float highTop = 0.415f;  // of the curve

States::BaseBouncingOffBouncyFlower::Phases States::BaseBouncingOffBouncyFlower::FindPhase() const {
  constexpr float lowTop = 0.65f, almostDropping = 1.45f, dropping = 1.82f;
  float time = CurveTime();
  if (!flight.bounceHigh) return time < lowTop ? Phases::Bouncing : Phases::Falling;
  return time < highTop          ? Phases::Bouncing
         : time < almostDropping ? Phases::Falling
         : time < dropping       ? Phases::AboutToDrop
                                 : Phases::Dropping;
}

float States::BaseBouncingOffBouncyFlower::VerticalVelocity() const {
  const auto& curves = She().curves;
  float time = CurveTime();
  float speed =
      2 * (flight.bounceHigh ? curves.bouncingHighOffBouncyFlowerVelocity : curves.bouncingLowOffBouncyFlowerVelocity)
              .At(time);
  if (flight.bounceHigh && time < highTop && flight.flower) speed *= flight.flower->highBounceScale;
  return std::max(speed, FallingBase::maxFallVelocity);
}

States::Trails States::BaseBouncingOffBouncyFlower::Trail() const {
  constexpr float fast = 0.6f;
  if (!flight.bounceHigh) return Trails::BehindLongFalls;
  return Physics().Velocity().y > fast ? Trails::On : Trails::Off;
}

void States::BaseBouncingOffBouncyFlower::Initialize(const Flight& newFlight, int skipAnimationStartFrames) {
  flight = newFlight;
  phase = FindPhase();
  startFallingTime = phase == Phases::Falling ? GameTime::time : -1;
  Physics().SetVerticalVelocity(VerticalVelocity());
  PlayPhaseClip(skipAnimationStartFrames);
}

void States::BaseBouncingOffBouncyFlower::PlayPhaseClip(int skipFrames) {
  engine::ClipRef clip = She().Clip(PhaseClip());
  if (!clip) return;
  float rate = phase == Phases::AboutToDrop ? clip->rate * 2 : clip->rate;
  Animator().PlayFrom(clip, skipFrames > 0 ? static_cast<float>(skipFrames) / rate + 0.0001f : 0, rate);
}

void States::BaseBouncingOffBouncyFlower::update(float) {
  constexpr float sparklingSpeed = 0.2f, cameraDelay = 1;
  if (phase == Phases::Dropping && Machine().HopsInTheAir()) return;
  float speed = VerticalVelocity();
  Physics().SetVerticalVelocity(speed);
  if (flight.bounceHigh) She().SetSparkling(speed > sparklingSpeed);
  if (Phases now = FindPhase(); now != phase) {
    phase = now;
    startFallingTime = phase == Phases::Falling ? GameTime::time : -1;
    OnPhaseChanged();
    if (!IsCurrent()) return;
  }
  if (flight.bounceHigh && phase == Phases::Falling && GameTime::time - startFallingTime > cameraDelay)
    SetFallingCameraSettings();
  if (speed > 0 || !FallingBase::CheckHasLandedAndLand(Machine())) OnFlight();
}

// The view looks far ahead down below.
void States::BaseBouncingOffBouncyFlower::SetFallingCameraSettings() {
  CameraFollow* camera = CameraFollow::Instance();
  if (std::exchange(flight.hasSetFallingCameraSettings, true) || !camera) return;
  Machine().looksFarDown = true;
  auto [yOffset, ySpeed] = She().bouncyFlowerFallingCameraSettings;
  camera->PlayerFollow({.yOffset = yOffset, .xOffset = camera->WantToSeparateFromMainCharacter().x, .ySpeed = ySpeed},
                       false);
}

void States::BaseBouncingOffBouncyFlower::end(StateType switchingTo) {
  if (switchingTo == typeid(BouncingOffBouncyFlower) || switchingTo == typeid(BouncingOffBouncyFlowerTurning)) return;
  She().SetSparkling(false);
  SetFallingCameraSettings();  // until she falls by herself or stands
}

const char* States::BouncingOffBouncyFlower::PhaseClip() const {
  if (!flight.bounceHigh || phase == Phases::Dropping) return "falling";
  return phase == Phases::Bouncing ? "bounceHighOffBouncyFlower" : "glidingFromBouncyFlower";
}

void States::BouncingOffBouncyFlower::OnFlight() {
  if (Machine().HasTurnedAround()) SwitchTo<BouncingOffBouncyFlowerTurning>(flight, 0);
}

const char* States::BouncingOffBouncyFlowerTurning::PhaseClip() const {
  if (!flight.bounceHigh || phase == Phases::Dropping) return "turningFalling";
  return phase == Phases::Bouncing ? "turningBounceHighOffBouncyFlower" : "glidingFromBouncyFlowerTurning";
}

void States::BouncingOffBouncyFlowerTurning::OnFlight() {
  if (!Animator().IsPlaying()) GoOnStraight();
}

void States::BouncingOffBouncyFlowerTurning::GoOnStraight() {
  int skipFrames = !flight.bounceHigh || phase > Phases::Falling ? 2 : phase == Phases::Falling ? 1 : 0;
  SwitchTo<BouncingOffBouncyFlower>(flight, skipFrames);
}

void States::BouncingOffBouncyFlowerTurning::end(StateType switchingTo) {
  BaseBouncingOffBouncyFlower::end(switchingTo);
  Mirror();
}

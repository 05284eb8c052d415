/*
 * Keeps her on whatever carries her, tile or sprite, and runs what she does there: appearing,
 * walking, standing, turning and dying. In each frame the base looks for a floor, lets it bounce
 * or hurt her, moves her feet to its height and only then calls OnFloor of the concrete state.
 * With no floor left she falls or flies. Any of these steps can put her into another state, so the
 * helpers report whether she stayed, and callers stop when she did not.
 */
#include "heroine/states/FloorStates.h"

#include "audio/AudioManager.h"
#include "camera/CameraFollow.h"
#include "collision/PushingLiquidStream.h"
#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "heroine/Controls.h"
#include "heroine/states/BounceStates.h"
#include "heroine/states/DyingStates.h"
#include "heroine/states/Flying.h"
#include "heroine/states/ScriptedFloorStates.h"
#include "kit/GameTime.h"
#include "services/AchievementsManager.h"

using States = MainCharacterMove::States;
using TileCollision::TileColliderInfo;

void States::OnTheFloor::begin() {
  Achievements::AchievementsManager::CharacterLanded(Physics().EndFall());
  Machine().ReturnCameraFromFlowerFlight();
  Physics().SetVerticalVelocity(0);
  standingOnSprite = nullptr;
}

void States::OnTheFloor::restart() {
  ForgetArguments();
  OnTheFloor::begin();
}

void States::OnTheFloor::Initialize(const FloorUnderFeet& floor, bool dontShowDust) {
  if (!Machine().IsDyingOrAppearing() && BouncesOrHurts(floor)) return;
  // Nothing is checked against the ceiling here, since she comes from above. Dust and camera
  // follow only if she really stays.
  if (!StandOn(floor, false)) return;
  if (!dontShowDust) Machine().ShowDustSprite(DustAnimations::Land, !floor.TileInfo().showLandingDust, true);
  if (CameraFollow* camera = CameraFollow::Instance()) camera->OnMainCharacterLand();
}

void States::OnTheFloor::InitializeAlreadyOnTheFloor() {
  if (!TakeArguments()) return;
  // The cast relies on each state of this family deriving from OnTheFloor.
  auto* previous = Machine().WasIn(Families::OnTheFloor)
                       ? static_cast<OnTheFloor*>(Machine().stateMachine.previousState())
                       : nullptr;
  FloorUnderFeet floor;
  if (!FindFloor(floor)) return OnStartFalling();
  Sprite* before = previous ? previous->StandingOnSprite() : nullptr;
  bool hasLeftSprite = before && before != floor.sprite;
  // A squash is looked for when she comes from outside the floor states or has left the sprite
  // that carried her. A mere change of state on the same floor needs no such check.
  StandOn(floor, !previous || hasLeftSprite);
}

void States::OnTheFloor::ResetToFloor(const FloorUnderFeet& floor) {
  if (TakeArguments()) StandOn(floor, true);
}

// False means that she was squashed, died on the way, bounced off or got hurt. OnSettled runs only
// when none of that happened.
bool States::OnTheFloor::StandOn(const FloorUnderFeet& floor, bool checkSquashAgainstCeiling) {
  standingOnSprite = floor.sprite;
  if (!AdjustFeetToFloor(floor, checkSquashAgainstCeiling)) return false;
  if (!floor.sprite) standingOnTileColliderInfo = floor.TileInfo();
  if (!Machine().IsDyingOrAppearing() && BouncesOrHurts(floor)) return false;
  OnSettled();
  return true;
}

bool States::OnTheFloor::BouncesOrHurts(const FloorUnderFeet& floor) {
  // Bouncing comes first and works even while she is invulnerable; only the hurting is skipped
  // then.
  if (floor.sprite && Machine().BounceOffTop(*floor.sprite)) return true;
  if (Machine().isInvulnerable || !floor.HurtsTouch()) return false;
  PushingLiquidStream* stream = floor.sprite ? floor.sprite->ParentPushingLiquidStream() : nullptr;
  // The liquid type is -1 when the floor is not part of a pushing stream.
  Machine().StartHurting(floor.TileInfo().tileFxName, stream ? static_cast<int>(stream->liquidType) : -1);
  return true;
}

float States::OnTheFloor::GetFloorHeight(const FloorUnderFeet& floor) const {
  if (floor.sprite) return floor.sprite->Bounds().Max().y;
  Box box = Machine().Bounds();
  Vector3 foot(box.center.x, box.Min().y, 0);
  TileColliderInfo tile = floor.TileInfo();
  // On a slope the corner of her box on the uphill side touches first, so the height is taken
  // there. With the lower side on the left, a centre at 5 and a half width of 0.25, it is measured
  // at 5.25.
  if (tile.isSlope) foot.x += TileCollision::GetSlopeTileLowerSide(tile) == Side::Left ? box.extents.x : -box.extents.x;
  return TileCollision::GetTileTop(foot, floor.iTile, *floor.tileMap);
}

bool States::OnTheFloor::AdjustFeetToFloor(const FloorUnderFeet& floor, bool checkSquashAgainstCeiling) {
  Box box = Machine().Bounds();
  // Her box is kept 0.1 above the floor. With the floor at 3 and her box ending at 3.04 she rises
  // by 0.06; ending at 3.15 she sinks by 0.05.
  float rise = GetFloorHeight(floor) + LockToDistanceFromFloor - box.Min().y;
  if (std::abs(rise) < 1e-6f) return true;
  // The move itself can kill her. Comparing before and after tells a new death, which ends the
  // step, from one already going on.
  bool wasDying = Machine().IsDying();
  Physics().Move(rise, true, false);
  if (Machine().IsDying() && !wasDying) return false;
  // Only a move upwards can press her against a ceiling.
  if (Machine().IsDyingOrAppearing() || rise <= 0 || !checkSquashAgainstCeiling) return true;
  bool canSquash = floor.sprite ? floor.sprite->Info().canSquashMainCharacter : floor.TileInfo().canSquashMainCharacter;
  auto squashedBy = TileCollision::TileFxNames::None;
  if (!Physics().IsSquashed(Side::Top, canSquash, squashedBy)) return true;
  She().Squashed(squashedBy);
  return false;
}

/// What carries her. Beyond an edge that may be a platform a little higher than her feet, as a log on the water: it has
/// no sides that would stop her, and she would fall through it.
bool States::OnTheFloor::FindFloor(FloorUnderFeet& floor) const {
  constexpr float highestStep = 0.2f;
  if (Machine().IsTouchingFloor(reach, floor)) return true;
  Box raised = Machine().Bounds();
  raised.center.y += highestStep;
  // The raised box searches 0.2 down, which is just the space between her feet and 0.2 above them.
  // With feet at 1 a log at 1.15 is found. Tiles do not count here, and there must be room above
  // her head for the step.
  return Machine().IsTouchingFloor(raised, highestStep, floor) && floor.sprite &&
         !Machine().IsTouchingCeiling(highestStep);
}

void States::OnTheFloor::update(float deltaTime) {
  FloorUnderFeet floor;
  if (!FindFloor(floor)) return OnStartFalling();
  if (!floor.sprite) standingOnTileColliderInfo = floor.TileInfo();
  if (!Machine().IsDyingOrAppearing() && BouncesOrHurts(floor)) return;
  // Only a flower she was not standing on yet starts a charge, or it would begin anew in every
  // frame.
  if (floor.sprite != standingOnSprite && floor.IsBouncyFlower()) return StepOntoFlower(floor);
  StepOnto(floor);
  // Adjusting her feet may have squashed her, so the concrete state gets its turn only while it is
  // still current.
  if (IsCurrent()) OnFloor(deltaTime);
}

void States::OnTheFloor::StepOnto(const FloorUnderFeet& floor) {
  constexpr float step = 0.001f;
  Sprite* before = standingOnSprite;
  bool steppedUp = false;
  if (floor.sprite != before) {
    // She has come down from a sprite onto a tile. The tile info is already that of the new tile,
    // because update stores it first.
    if (!floor.sprite && standingOnTileColliderInfo.showLandingDust)
      Machine().ShowDustSprite(DustAnimations::Land, false, true);
    // Only a climb from one sprite to a higher one counts, by more than 0.001, so that platforms
    // level with each other do not.
    steppedUp = before && floor.sprite && floor.sprite->Bounds().Max().y > before->Bounds().Max().y + step;
    standingOnSprite = floor.sprite;
  } else if (floor.sprite || !standingOnTileColliderInfo.isSlope) {
    // On the same sprite, or on flat tiles, there is nothing to adjust. A slope changes height
    // under her with each step and goes on below.
    return;
  }
  AdjustFeetToFloor(floor, !floor.sprite || steppedUp);
}

void States::OnTheFloor::StepOntoFlower(const FloorUnderFeet& floor) {
  if (Machine().Is<OnBouncyFlower>())
    SwitchTo<OnBouncyFlower>(floor, false);
  else
    Machine().SwitchOnFloor<OnBouncyFlower>();
}

void States::OnTheFloor::OnStartFalling() {
  // The error is only logged; she falls all the same.
  if (NeedsFloor()) Logging::LogError("should never start falling from this state");
  She().IsFlyingBehaviour() ? SwitchTo<Flying>() : Machine().SwitchToFalling();
}

bool States::OnTheFloor::FlapsOrHops() const {
  // With the dragonfly a tap starts flying; in all other cases the hop decides. True tells the
  // caller that she has left its state and that it must do nothing more.
  if (!She().IsFlyingBehaviour() || !Machine().JustPressedWingFlap()) return Machine().HopsInTheAir();
  SwitchTo<Flying>();
  return true;
}

// Appearing

void States::OnTheFloorAppearing::begin() {
  OnTheFloor::begin();
  Play(She().IsFlyingBehaviour() ? "appear_dragonfly" : "appear");
  Ground().LockPosition();
  AudioManager::PlayMainCharacterRespawnAudioClip();
}

void States::OnTheFloorAppearing::OnFloor(float) {
  if (!Animator().IsPlaying()) Machine().SwitchOnFloor<OnTheFloorStandingStill>();
}

// Walking

void States::OnTheFloorWalking::begin() {
  OnTheFloor::begin();
  currentFrame = 0;
  ChooseClip(Machine().isRunning);
  lastSpawnedRunningDustTime = GameTime::time;
  // Turning comes last, so that nothing here touches the animation once another state owns it.
  if (Machine().HasTurnedAround()) Machine().SwitchOnFloor<OnTheFloorTurning>();
}

void States::OnTheFloorWalking::ChooseClip(bool runs) {
  isRunning = runs && She().behaviour == Behaviours::Normal;
  steps = She().Clip(isRunning ? "running" : She().IsFlyingBehaviour() ? "walking_dragonfly" : "walking");
  // The frame is kept when she changes between walking and running, so her legs do not jump, but
  // the order of the step sounds starts over.
  nextStep = 0;
  Animator().ShowFrame(steps, static_cast<int>(currentFrame));
}

void States::OnTheFloorWalking::OnFloor(float deltaTime) {
  constexpr float restTime = 0.3f;
  if (FlapsOrHops()) return;
  float since = Machine().velocityHorizontalIsZeroStartTime;
  // She must have been without speed for more than 0.3 s before she stands, so a short pause in
  // the drag does not break her walk. A negative start time means she is not at rest.
  if (since >= 0 && GameTime::time - since > restTime) {
    Machine().SwitchOnFloor<OnTheFloorStandingStill>();
  } else if (Machine().HasTurnedAround()) {
    Machine().SwitchOnFloor<OnTheFloorTurning>();
  } else {
    if (isRunning != Machine().isRunning && She().behaviour == Behaviours::Normal) {
      ChooseClip(!isRunning);
      // Puts the last dust far enough back that the first cloud may rise at once. In begin the
      // time is now, which delays it by 0.3 s.
      lastSpawnedRunningDustTime = -1;
    }
    Animate(deltaTime);
    PlayStepSound();
    if (isRunning && Machine().Position().y < She().disableRunningDustAbove) RaiseRunningDust();
  }
}

void States::OnTheFloorWalking::Animate(float deltaTime) {
  constexpr float framesPerUnit = 37 * 0.08f, fastest = 250 * 0.08f;
  float stride = isRunning ? 1 : She().IsFlyingBehaviour() ? 5.5f : 2;
  // The frames advance with the distance covered, at most 20 a second. A displacement of 0.1 gives
  // 0.296 frames when running and 0.592 when walking, but in a frame of 1/60 s the walk is held to
  // 0.333.
  float advance = std::abs(stride * Ground().LastDisplacementFiltered()) * framesPerUnit;
  currentFrame =
      engine::Repeat(currentFrame + std::min(advance, deltaTime * fastest), static_cast<float>(steps->frames.size()));
  Animator().ShowFrame(steps, static_cast<int>(currentFrame));
}

void States::OnTheFloorWalking::PlayStepSound() {
  static constexpr int walkingSteps[2][2] = {{0, 4}, {4, 7}},
                       runningSteps[2][2] = {{2, 6}, {6, 7}};  // frames: from, to
  const int(&step)[2] = (isRunning ? runningSteps : walkingSteps)[nextStep];
  int frame = static_cast<int>(currentFrame);
  // A step sounds once, on the first frame seen within its range, and then the other range is
  // awaited. Walking, she is heard between frames 0 and 3, then between 4 and 6, however long a
  // frame stays on the screen.
  if (frame < step[0] || frame >= step[1]) return;
  nextStep = 1 - nextStep;

  float speed = std::abs(Machine().walkVelocity.x);
  // The cloth is heard before the steps are: at a speed of 0.25 the cloth has a volume of about
  // 0.83, the step 0.5.
  float clothVolume = InverseLerp(0, 0.3f, speed), stepVolume = InverseLerp(0.2f, 0.3f, speed);
  Sprite* sprite = StandingOnSprite();
  switch (sprite ? sprite->Info().stepSound : standingOnTileColliderInfo.stepSound) {
    case Collision::StepSounds::Stone:
      isRunning ? AudioManager::PlayMainCharacterRunStoneAudioClip()
                : AudioManager::PlayMainCharacterWalkStoneAudioClip(clothVolume, stepVolume);
      break;
    case Collision::StepSounds::Sand:
      isRunning ? AudioManager::PlayMainCharacterRunSandAudioClip()
                : AudioManager::PlayMainCharacterWalkSandAudioClip(clothVolume, stepVolume);
      break;
    case Collision::StepSounds::Grass:
      isRunning ? AudioManager::PlayMainCharacterRunGrassAudioClip()
                : AudioManager::PlayMainCharacterWalkGrassAudioClip(clothVolume, stepVolume);
  }
}

void States::OnTheFloorWalking::RaiseRunningDust() {
  constexpr float pause = 0.3f;
  if (GameTime::time - lastSpawnedRunningDustTime < pause) return;
  lastSpawnedRunningDustTime = GameTime::time;
  FxSprite::Look look{.movingRight = Machine().walkVelocityFiltered.x > 0, .randomizeSpeed = 0.2f};
  She().StoreDustFxSprite(FxSprite::Spawn(Machine().Position(), FxSprite::Clips::MainCharacterRunDust, look));
}

// With her legs apart she throws a longer shadow.
float States::OnTheFloorWalking::ShadowExtendDistance() const {
  static constexpr float walking[] = {0.7f, 0.2f, 0, 0.2f, 0.7f, 0.2f, 0, 0.2f},
                         running[] = {1.5f, 3, 1.5f, 1, 1.5f, 3, 1.5f, 1},
                         flying[] = {0.25f, 0.5f, 0.75f, 1, 1.5f, 1, 0.75f, 0.5f, 0.25f};
  std::span<const float> pixels = isRunning ? running : walking;
  if (She().IsFlyingBehaviour()) pixels = flying;
  // The tables hold pixels for each frame of the clip. A frame beyond the table uses its last
  // value.
  return pixels[std::min(static_cast<size_t>(currentFrame), pixels.size() - 1)] * engine::unitsPerPixel;
}

// Standing still

void States::OnTheFloorStandingStill::begin() {
  constexpr float hardLanding = 1.9f;
  // Read before OnTheFloor::begin, which sets the vertical speed to zero; afterwards each landing
  // would look soft.
  float fallSpeed = -Physics().Velocity().y;
  OnTheFloor::begin();
  // Only a yawn that is overdue gets a new time, so short walks do not keep putting it off.
  if (GameTime::time >= Machine().nextYawnTime) Machine().nextYawnTime = GameTime::time + Random::Range(1.5f, 7.0f);
  bool flying = She().IsFlyingBehaviour();
  // On foot the speed decides: at 2 she plays the landing clip, at 1.5 she stands at once. With
  // the dragonfly she lands whenever she was not on the floor before.
  hasFinishedLandingAnimation = flying ? Machine().WasIn(Families::OnTheFloor) : fallSpeed <= hardLanding;
  if (hasFinishedLandingAnimation)
    Animator().Play(flying ? "standing_dragonfly" : "standing");  // goes on if she stands already
  else
    Play(flying ? "landing_dragonfly" : "landing");
}

// She has left the dragonfly, or has been moved.
void States::OnTheFloorStandingStill::restart() {
  ForgetArguments();
  begin();
}

void States::OnTheFloorStandingStill::OnFloor(float) {
  if (She().behaviour == Behaviours::Sick && GameTime::time >= Machine().nextYawnTime)
    return void(Machine().SwitchOnFloor<OnTheFloorStandingYawning>());
  if (FlapsOrHops()) return;
  if (Machine().HasTurnedAround()) {
    Machine().SwitchOnFloor<OnTheFloorTurning>();
  } else if (Machine().walkVelocity.x != 0) {
    Machine().SwitchOnFloor<OnTheFloorWalking>();
  } else if (!hasFinishedLandingAnimation && !Animator().IsPlaying()) {
    // The flag lets this happen once; moving or turning cuts the landing clip short before.
    Play(She().IsFlyingBehaviour() ? "standing_dragonfly" : "standing");
    hasFinishedLandingAnimation = true;
  }
}

// Turning

void States::OnTheFloorTurning::begin() {
  OnTheFloor::begin();
  Play(She().IsFlyingBehaviour() ? "turningFloor_dragonfly" : "turningFloor");
  AudioManager::PlayMainCharacterTurnAudioClip();
}

void States::OnTheFloorTurning::OnFloor(float) {
  // The turn plays to its end even if she stops meanwhile; only a flap or a hop breaks it off.
  if (FlapsOrHops() || Animator().IsPlaying()) return;
  if (Machine().walkVelocity.x == 0)
    Machine().SwitchOnFloor<OnTheFloorStandingStill>();
  else
    Machine().SwitchOnFloor<OnTheFloorWalking>();
}

// Mirrored on the way out, so she faces the new way even when the turn was cut short.
void States::OnTheFloorTurning::end(StateType) { Mirror(); }

// Dying

void States::OnTheFloorDying::begin() {
  OnTheFloor::begin();
  if (!Ground().IsLockedPosition()) Ground().LockPosition();  // a rising elevator has locked it already
  PlayFrom(0);
}

void States::OnTheFloorDying::OnFloor(float) { Machine().WaitForNewLife(Passed(), 0.5f, 1.5f, true); }

void States::OnTheFloorDying::OnStartFalling() {
  float clipTime = Animator().Seconds();
  // She goes on dying in the air instead of falling alive. A clip at 0.3 s continues there; from
  // 0.5 s on it is set to 0.51 s.
  SwitchTo<DyingFalling>(clipTime < 0.5f ? clipTime : 0.51f);
}

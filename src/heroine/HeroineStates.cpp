#include "heroine/HeroineStates.h"

#include "audio/AudioManager.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "effects/SpriteTrail.h"
#include "heroine/DeathPickups.h"
#include "heroine/PushingLiquidFx.h"
#include "heroine/states/BounceStates.h"
#include "heroine/states/DyingStates.h"
#include "heroine/states/FallingStates.h"
#include "heroine/states/FloorStates.h"
#include "heroine/states/InsideBubble.h"
#include "heroine/states/PortalStates.h"
#include "heroine/states/StreamStates.h"
#include "kit/GameTime.h"
#include "kit/Haptics.h"
#include "kit/MiscMethods.h"
#include "scenery/LightSprites.h"
#include "stage/MainLoop.h"

using States = MainCharacterMove::States;

const TileCollision::TileColliderInfo& FloorUnderFeet::TileInfo() const {
  const auto* info = tileMap ? TileCollision::FindInfo(iTile, *tileMap) : nullptr;
  return info ? *info : TileCollision::TileColliderInfo::Default;
}

bool FloorUnderFeet::IsBouncyFlower() const {
  static const Tag bouncyFlower = "bouncyFlower";
  return sprite && sprite->object().tag == bouncyFlower;
}

bool FloorUnderFeet::HurtsTouch() const {
  return sprite ? sprite->Info().hurtsTouchTop : TileInfo().IsSideHurtsTouch(Side::Top);
}

States::States(MainCharacterMove& heroine)
    : StatesOf(heroine),
      deathPickups(std::make_unique<DeathPickups>(heroine)),
      baseSpriteColor(heroine.Picture().color) {}
States::~States() = default;

void States::Update() {
  deathPickups->Update();
  UpdateWalkVelocity();
  UpdateClothFlapSound();
  UpdateSpriteTrail();
  StatesOf::Update();
  RememberFloor();
  UpdateInvulnerability();
}

void States::UpdateWalkVelocity() {
  constexpr float runningToWalkingSpeed = 0.8f, walkingToRunningSpeed = 1;
  float now = GameTime::time, dt = GameTime::deltaTime;
  CharacterPhysics& physics = *mainObject.characterPhysics;
  float dragged = mainObject.floor->LastDisplacement();
  Vector3 velocity = physics.Velocity();
  if (dragged != 0) velocity.x = dt == 0 ? 0 : dragged / dt * -0.14f;
  if (physics.LastRealHorizontalDisplacement() == 0) walkVelocityFiltered.x = velocity.x = 0;
  walkVelocity = velocity;
  walkVelocityFiltered = MiscMethods::Damp(walkVelocityFiltered, walkVelocity, 0.01f, dt);

  auto keepSince = [now](float& since, bool holds) { since = !holds ? -1 : since < 0 ? now : since; };
  keepSince(velocityHorizontalIsZeroStartTime, velocity.x == 0);
  keepSince(velocityIsZeroStartTime, velocity == Vector3());
  keepSince(startedFallingTime, velocity.y < 0 && !IsInsidePushingLiquidStream());
  isRunning = std::abs(walkVelocityFiltered.x) > (isRunning ? runningToWalkingSpeed : walkingToRunningSpeed);
}

void States::UpdateSpriteTrail() {
  constexpr float longFall = 1, highUp = 3.5f, afterglow = 0.2f;
  SpriteTrail* trail = mainObject.spriteTrail;
  if (!trail) return;
  auto isFallingFar = [&] {
    FloorUnderFeet floor;
    bool isLongFall = startedFallingTime >= 0 && GameTime::time - startedFallingTime > longFall;
    return isLongFall && (trail->IsDropping() || !IsTouchingFloor(highUp, floor));
  };
  Trails rule = IsDying() ? Trails::Off : Current().Trail();
  if (rule == Trails::On || (rule == Trails::BehindLongFalls && isFallingFar()))
    trail->StartDropping();
  else if (trail->IsDropping())
    trail->StopDropping(IsDying() || mainObject.floor->FilteredVelocity() == 0 ? 0 : afterglow);
}

// Her clothes flap when she falls, and when she is thrown up.
void States::UpdateClothFlapSound() {
  bool isInLiquid = mainObject.pushingLiquidFx->IsInsideLiquid() || IsIn(Families::FallingIntoHurtingLiquid);
  bool canFlap = !IsInsidePushingLiquidStream();
  if (reasonForFlappingSound != ReasonForFlappingSound::NotFlapping || (canFlap && !isInLiquid))
    UpdateClothFlapSound(ReasonForFlappingSound::GoingDown, 0.5f, 4);
  if (reasonForFlappingSound != ReasonForFlappingSound::NotFlapping || canFlap) {
    bool isHop = Is<BouncingOffEnemy>();
    UpdateClothFlapSound(ReasonForFlappingSound::GoingUp, isHop ? 0 : 0.1f, isHop ? 0.1f : 2);
  }
}

void States::UpdateClothFlapSound(ReasonForFlappingSound reason, float threshold, float loudest) {
  float speed = walkVelocity.y * (reason == ReasonForFlappingSound::GoingUp ? 1.0f : -1.0f);
  float volume = InverseLerp(threshold, loudest, speed);
  bool isPlaying = AudioManager::IsPlayingMainCharacterFallClothFlapAudioClip();
  if (reasonForFlappingSound == ReasonForFlappingSound::NotFlapping && speed > threshold && !isPlaying) {
    AudioManager::PlayMainCharacterFallClothFlapAudioClip(volume);
    reasonForFlappingSound = reason;
  } else if (reasonForFlappingSound == reason && isPlaying) {
    if (speed > threshold) return AudioManager::SetFallSpeedVolumeMainCharacterFallClothFlapAudioClip(volume);
    AudioManager::StopMainCharacterFallClothFlapAudioClip(false);
    reasonForFlappingSound = ReasonForFlappingSound::NotFlapping;
  }
}

void States::RememberFloor() {
  if (IsIn(Families::OnTheFloor)) lastTimeStoodOnFloor = GameTime::time;
  if (Sprite* sprite = StandingOnSprite()) {
    lastSpriteStoodOn = sprite;
    lastTimeStoodOnSprite = GameTime::time;
  }
}

// New lives

void States::Reset(RespawnTypes respawnType, bool disablePortalAppearEffect) {
  if (respawnType != RespawnTypes::RespawnUnnoticeable) ResetMotion();
  EndInvulnerable();
  mainObject.SetClipBelow({});
  ResetDetectedTurnAround();
  deathPickups->Reset();
  nextYawnTime = -100;
  lastWokeUpTime = -1;
  ForgetDragonfly();
  if (respawnType == RespawnTypes::RespawnUnnoticeable) return;
  if (respawnType == RespawnTypes::RespawnOnTheFloorStandingStill)
    ResetToFloor<OnTheFloorStandingStill>();
  else
    StartNewLife(disablePortalAppearEffect);
  lastSpriteStoodOn = nullptr;
  lastTimeStoodOnSprite = -100;
  RememberFloor();
}

void States::ResetMotion() {
  walkVelocity = walkVelocityFiltered = {};
  velocityHorizontalIsZeroStartTime = velocityIsZeroStartTime = GameTime::time;
  startedFallingTime = -1;
  isRunning = false;
  reasonForFlappingSound = ReasonForFlappingSound::NotFlapping;
  RechargeFloatyBoots();
}

// At a checkpoint she appears on the floor; at the start of a stage out of a portal above it.
void States::StartNewLife(bool disablePortalAppearEffect) {
  if (mainObject.respawnSaveTotem || disablePortalAppearEffect) return void(ResetToFloor<OnTheFloorAppearing>());
  constexpr float portalHeight = 4;
  FloorUnderFeet floor;
  if (GetFloorUnderFeet(floor)) {
    float y =
        floor.sprite ? floor.sprite->Bounds().Max().y : floor.tileMap->CellPosition(floor.iTile.x, floor.iTile.y).y;
    mainObject.object().SetPosition({Position().x, y + portalHeight, 0});
  }
  SwitchTo<AppearingIntoLevelPortalAppearing>();
}

void States::SwitchToFalling() { SwitchTo<Falling>(); }

void States::SwitchToFallingAndDoNotLandWhile(float time, float x0, float x1) {
  if (Falling* falling = Enter<Falling>())
    falling->doNotLand = {GameTime::time + time, std::min(x0, x1), std::max(x0, x1)};
}

// Questions

bool States::WasIn(Families family) const {
  auto* previous = static_cast<BaseState*>(stateMachine.previousState());
  return previous && previous->Family() == family;
}

bool States::IsDying() const {
  return Is<OnTheFloorDying>() || Is<DyingFalling>() || IsIn(Families::FallingIntoHurtingLiquid) ||
         Is<FallingIntoBottomlessPit>();
}
bool States::IsDyingOrAppearing() const { return IsDying() || Is<OnTheFloorAppearing>(); }

bool States::IsInsidePushingLiquidStream() const { return InsidePushingLiquidStreamSprite() != nullptr; }

Sprite* States::InsidePushingLiquidStreamSprite() const {
  return IsIn(Families::Swimming) ? static_cast<Swimming&>(Current()).streamSprite.Find() : nullptr;
}

Sprite* States::StandingOnSprite() const {
  return IsIn(Families::OnTheFloor) ? static_cast<OnTheFloor&>(Current()).StandingOnSprite() : nullptr;
}

bool States::GetFloorUnderFeet(FloorUnderFeet& floor) const { return IsTouchingFloor(-1, floor); }

bool States::IsTouchingFloor(float extraDistanceBottom, FloorUnderFeet& floor) const {
  return IsTouchingFloor(CharacterPhysics::EnlargeExtraBounds(Bounds(), true), extraDistanceBottom, floor);
}

bool States::IsBackTouchingFloor(float extraDistanceBottom) const {
  FloorUnderFeet floor;
  return IsTouchingFloor(CharacterPhysics::MakeBoundsBack(Position(), mainObject.IsLookingRight()), extraDistanceBottom,
                         floor);
}

bool States::IsTouchingFloor(const Box& box, float extraDistanceBottom, FloorUnderFeet& floor) const {
  floor = {};
  if (!mainObject.characterPhysics->collisionEnabled) return false;
  const SpriteList& sprites = IsDying() ? Sprite::solidSpritesExceptEnemyAndShot : Sprite::mainCharacterPlatformSprites;
  Collision::Obstacle found;
  if (!FindSolid(box, Side::Bottom, extraDistanceBottom, sprites, found)) return false;
  floor = {found.sprite, found.tileMap, found.iTile};
  return true;
}

bool States::IsTouchingCeiling(float extraDistanceTop) const {
  const SpriteList& sprites = IsDying() ? Sprite::solidSpritesExceptEnemyAndShot : Sprite::solidSprites;
  Collision::Obstacle found;
  return FindSolid(Bounds(), Side::Top, extraDistanceTop, sprites, found);
}

bool States::FindSolid(const Box& box, Side side, float reach, const SpriteList& sprites,
                       Collision::Obstacle& found) const {
  Collision::ObstacleSearch search;
  search.searchDirection = side;
  search.searchDistance = reach;
  search.tileMaps = &TileMaps::TileMapsInMainCharacterActionArea();
  search.sprites = &sprites;
  return Collision::FindObstacle(box, search, found) && (reach < 0 || found.distance <= reach);
}

bool States::IsTouchingWall(Side side) const {
  constexpr float reach = 0.1f;
  Collision::Obstacle found;
  return mainObject.characterPhysics->FindObstacle(side, reach, Sprite::solidSpritesExceptEnemyAndShot, found) &&
         found.distance <= reach;
}

// The ground moves against her: dragged to the left she walks to the right.
bool States::HasTurnedAround() {
  constexpr float turnDistance = 0.15f;
  float facing = mainObject.IsLookingRight() ? 1.0f : -1.0f;
  if (!draggedBackFrom) {
    if (mainObject.floor->LastDisplacement() * facing > 0) draggedBackFrom = Position().x;
    return false;
  }
  float backwards = (*draggedBackFrom - Position().x) * facing;
  if (backwards < 0) draggedBackFrom.reset();
  return backwards >= turnDistance;
}

TeleportDropLight* States::SpawnTeleportDropLight() const {
  constexpr float aboveView = 4;
  engine::Camera* camera = MainLoop::Instance() ? MainLoop::Instance()->MainCamera() : nullptr;
  if (!camera) return nullptr;
  return TeleportDropLight::Spawn({Position().x, camera->View().Max().y + aboveView, Position().z});
}

void States::ShowDustSprite(DustAnimations dust, bool justPlaySound, bool ignoreFallingVelocity) {
  using Clips = FxSprite::Clips;
  Vector3 place(Flat(mainObject.spriteAnimator->object().Position()), 0);
  bool movingRight = walkVelocity.x > 0;
  float fallSpeed = -walkVelocity.y;
  if (dust == DustAnimations::Land) {
    constexpr float hardLanding = 2, dustyLanding = 2.5f;
    bool isSoft = fallSpeed <= hardLanding;
    float loudness = isSoft ? InverseLerp(0.2f, 1, fallSpeed) : InverseLerp(1.5f, 2.5f, fallSpeed);
    if (!mainObject.pushingLiquidFx->IsInsideLiquidTile())
      AudioManager::PlayMainCharacterLandAudioClip(isSoft, loudness);
    if (justPlaySound || startedFallingTime < 0 || (fallSpeed < dustyLanding && !ignoreFallingVelocity)) return;
    float fallTime = GameTime::time - startedFallingTime;
    if (fallTime >= 0.75f)
      Haptics::Vibrate(fallTime < 1.5f ? HapticsPattern::MediumImpact : HapticsPattern::HeavyImpact);
    Clips clip = fallTime < 0.75f  ? Clips::MainCharacterLand
                 : fallTime < 1.5f ? Clips::MainCharacterLandBig
                                   : Clips::MainCharacterLandBiggest;
    return mainObject.StoreDustFxSprite(FxSprite::Spawn(place, clip, movingRight));
  }
  if (justPlaySound) return;
  switch (dust) {
    case DustAnimations::Jump: FxSprite::Spawn(place, Clips::MainCharacterJump, movingRight); break;
    case DustAnimations::KnockingBack: FxSprite::Spawn(place, Clips::MainCharacterKnockingBack, movingRight); break;
    case DustAnimations::BumpHead:
      if (mainObject.IsFlyingBehaviour()) place.y += 7 * engine::unitsPerPixel;
      FxSprite::Spawn(place, Clips::MainCharacterBumpHead, movingRight);
      AudioManager::PlayMainCharacterBumpHeadAudioClip(walkVelocity.y);
      Haptics::Vibrate(HapticsPattern::RigidImpact);
      break;
    default:
      FxSprite::Spawn(place, Clips::MainCharacterBumpSide, movingRight);
      AudioManager::PlayMainCharacterBumpHeadAudioClip(std::abs(walkVelocity.x));
      Haptics::Vibrate(HapticsPattern::RigidImpact);
  }
}

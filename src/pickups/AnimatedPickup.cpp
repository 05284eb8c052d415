#include "pickups/AnimatedPickupStates.h"

#include "audio/AudioManager.h"
#include "challenges/ChallengeFloorChallenges.h"
#include "collision/Collision.h"
#include "collision/TileMaps.h"
#include "engine/graphics/Graphics.h"
#include "kit/GameTime.h"
#include "services/AchievementsManager.h"

using engine::Random::Range;

static const int floorTopId = engine::Graphics::ValueId("_FloorTop");

void AnimatedPickup::Describe(Fields& fields) {
  BasePickup::Describe(fields);
  MEMBERS(fields, disappearAndPickupAnimationOffset, adjustFlyingClipSpeed, flickerWhilePickedUp, pickedUpBehaviour,
          movingToPositionCurve, pickedUpToHudStopRotatingCurve, spinAndDisappearScaleCurve, spinAndDisappearAlphaCurve,
          spinAndDisappearAnimationFpsCurve);
}

void AnimatedPickup::OnCreate() {
  sprite = &object().Require<GenericSprite>();
  sprite->info.solidSides = sprite->info.solidTop = sprite->info.solidBottom = true;  // or she would not notice it
  animator = object().GetBelow<SpriteAnimator>();
  if (!animator) throw std::invalid_argument(object().name + " has no SpriteAnimator to show it");
  startOrder = animator->ShownOn().order;
  states.Make(*this);
  BasePickup::OnCreate();
}

void AnimatedPickup::Reset() {
  BasePickup::Reset();
  ClearFloorLine();
  states->SwitchTo<States::Idle>();
  stopSparklingTime = -1;
  animator->ShownOn().visible = true;
  animator->ShownOn().order = startOrder;
  lastPosition = object().Position();
  onStartedDisappearingMethod = {};
  onFinishedDisappearingMethod = {};
  willBePutInChest = willBeBuried = false;
}

void AnimatedPickup::OnLateStep() {
  BasePickup::OnLateStep();
  states->Update();
  if (stopSparklingTime >= 0 && GameTime::time > stopSparklingTime) {
    stopSparklingTime = -1;
    DisableParticleEmission();
  }
  lastPosition = object().Position();
}

// Taken

bool AnimatedPickup::CanBePickedUp() const { return BasePickup::CanBePickedUp() && !IsBuried() && !IsInChest(); }

void AnimatedPickup::PlayPickedUpSound() const {
  BasePickup::PlayPickedUpSound();
  if (pickedupAudioClip != PickedupAudioClips::None) return;
  if (ChallengeFloorChallenges::IsPearlAvoidanceChallengeActive())
    AudioPlayer::PlayRandom(AudioPlayer::pickupCollectedBad);
  else
    AudioManager::PlayMainCharacterPickupPearlAudioClip(score);
}

std::string_view AnimatedPickup::LastClip(bool isFlying) const {
  if (!HasBeenPickedUp()) return isFlying ? "disappearFlying" : "disappear";
  return isFlying ? "pickupFlying" : UsePickupDeathAnimationClip() ? "pickupDeath" : "pickup";
}

// Kept and let out

bool AnimatedPickup::IsBuried() const { return states->Is<States::Buried>(); }
bool AnimatedPickup::IsInChest() const { return states->Is<States::InChest>(); }
bool AnimatedPickup::IsHiding() const { return states->Is<States::Hiding>(); }

void AnimatedPickup::Rest() {
  DisableParticleEmission();
  SetSpawningEnabled(false);
  SetLifeTimeCountingDownEnabled(false);
}

void AnimatedPickup::Release(Keeps keep) {
  constexpr float blockedFor = 0.7f, sparklesFor = 1;
  bool flies = keep != Keeps::Hiding && IsFollowingTileTrack();
  flies ? states->SwitchTo<States::Flying>() : states->SwitchTo<States::Idle>();
  DisablePickupFromNow(blockedFor);
  EnableParticleEmission();
  SetLifeTimeCountingDownEnabled(true);
  if (!IsFollowingTileTrack() && !IsAutoJumpEnabled()) stopSparklingTime = GameTime::time + sparklesFor;
  if (keep != Keeps::Hiding && !startSpawningWhenPickedUp) SetSpawningEnabled(true);
  OnReleased(keep);
}

void AnimatedPickup::Bury() {
  if (IsBuried()) return Logging::LogError("already buried");
  willBeBuried = false;
  Rest();
  states->SwitchTo<States::Buried>();
  OnKept(Keeps::Ground);
}

void AnimatedPickup::SinkIntoFloor() {
  Box box = sprite->Bounds();
  Collision::ObstacleSearch search;
  search.searchDirection = Side::Bottom;
  search.collideAgainst = Collision::CollideAgainst::Tiles;
  search.tileMaps = &TileMaps::AllTileMaps();
  search.searchPriority = Collision::SearchPriority::PreferCanSquashMainCharacter;
  search.considerPartiallySolidToBeSolid = true;
  Collision::Obstacle floor;
  if (!Collision::FindObstacle(box, search, floor))
    return Logging::LogError(object().name + " can't be buried: there is no floor below it");
  floorLine = box.Min().y - floor.distance;
  animator->ShownOn().Apply(floorTopId, floorLine);
  object().SetPosition(object().Position() - Vector3(0, floor.distance + box.Size().y, 0));
}

void AnimatedPickup::Pullup() {
  constexpr float lifeTime = 7;
  if (!IsBuried()) return Logging::LogError("this should only be called when buried");
  FxSprite::Spawn(sprite->Bounds().center, FxSprite::Clips::PickupPullupDust,
                  {.order = 1, .fpsMultiplier = Range(0.8f, 1.5f)});
  Release(Keeps::Ground);
  if (!IsFollowingTileTrack()) SetLifeTimeLeft(lifeTime);
}

void AnimatedPickup::ClearFloorLine() {
  if (floorLine == nowhere) return;
  floorLine = nowhere;
  animator->ShownOn().Apply(floorTopId, nowhere);
  OnExitedFloorLine();
}

void AnimatedPickup::PutInChest(const Object& newChest, Vector2 pickupInsideOffset) {
  if (IsInChest()) return Logging::LogError("already in chest");
  willBePutInChest = false;
  chest = const_cast<Object*>(&newChest);
  placeInChest = pickupInsideOffset + Vector2(0, sprite->Bounds().extents.y);
  Rest();
  states->SwitchTo<States::InChest>();
  GoToChest();
}

void AnimatedPickup::PopFromChest() {
  if (!IsInChest()) return Logging::LogError("not in chest so can't pop from chest");
  GoToChest();
  sprite->disableCastShadow = false;
  Release(Keeps::Chest);
  if (pickupType == PickupTypes::Manekineko) Achievements::AchievementsManager::FoundFlyingCat();
}

void AnimatedPickup::GoToChest() {
  if (chest) object().SetPosition(chest->Position() + Vector3(placeInChest, 0));
  sprite->disableCastShadow = true;
  OnKept(Keeps::Chest);
}

void AnimatedPickup::SetHiding(bool hidden) {
  if (hidden == IsHiding()) return Logging::LogError("already hidden");
  if (hidden) {
    Rest();
    states->SwitchTo<States::Hiding>();
    return OnKept(Keeps::Hiding);
  }
  FxSprite::Spawn(object().Position(), FxSprite::Clips::PickupAppear, true, 0);
  Release(Keeps::Hiding);
}

// On its way

void AnimatedPickup::StartFlying() { states->SwitchTo<States::Flying>(); }

void AnimatedPickup::SwitchToMovingToPosition(Vector2 startPosition, Vector2 endPosition, float velocity) {
  states->SwitchTo<States::MovingToPosition>(startPosition, endPosition, velocity);
}

// Owners

void AnimatedPickup::SetStartedDisappearingMethod(StartedDisappearingMethod method) {
  ActiveOnly::Set(object(), onStartedDisappearingMethod, std::move(method), "started disappearimg method already set");
}

void AnimatedPickup::SetFinishedDisappearingMethod(FinishedDisappearingMethod method) {
  ActiveOnly::Set(object(), onFinishedDisappearingMethod, std::move(method),
                  "finished disappearimg method already set");
}

void AnimatedPickup::ClearFinishedDisappearedMethod() {
  ActiveOnly::Clear(object(), onFinishedDisappearingMethod, "finished disappearing method already cleared");
}

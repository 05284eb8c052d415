#include "pickups/BasePickup.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "challenges/ChallengeFloorChallenges.h"
#include "effects/SmallText.h"
#include "engine/time/Time.h"
#include "heroine/MainCharacterMove.h"
#include "kit/ActiveOnly.h"
#include "kit/GameTime.h"
#include "kit/Haptics.h"
#include "pickups/BaseSpawner.h"
#include "stage/SmallBehaviours.h"

void BasePickup::Describe(Fields& fields) {
  MEMBERS(fields, score, pickedupAudioClip, startLifeTime, startSpawningWhenPickedUp, canMainCharacterAttract,
          pickupType, countTowardsPearlCountInPickupPearlChallengeFloor,
          countTowardsPearlCountInAvoidPearlChallengeFloor);
  fields.Operation("OnFlightEnded", &BasePickup::OnFlightEnded);
}

void BasePickup::OnFlightEnded() {
  if (CanBeDisappeared()) Disappear();
}

void BasePickup::OnCreate() {
  spawner = object().Get<BaseSpawner>();
  if (Object* sprite = object().Child("sprite")) spriteRenderer = sprite->Get<engine::Renderer>();
  if (Object* particles = object().Child("particles")) particleSystem = particles->Get<engine::ParticleSystem>();
  Reset();
}

void BasePickup::OnFirstRun() {
  static const Tag pickup = "pickup";
  if (object().tag != pickup) Logging::LogError(object().name + " can't be picked up without the tag \"pickup\"");
  Vector3 size = Bounds().Size();
  if (size.x <= 0 || size.y <= 0) Logging::LogError(object().name + " can't be picked up: its box has no size");
  if (score < -1) Logging::LogError(object().name + " has a score below -1");
}

void BasePickup::OnSpawned() {
  if (!CheckActive()) return;
  BasePooledBehaviour::OnSpawned();
  Reset();
}

void BasePickup::Reset() {
  ResetHasBeenPickedUp();
  hasBeenPickedUpInstantaneously = hasDisappeared = hasLifeTimeLeftPropertyBeenSet = hasCheckedIntersectsMainCharacter =
      false;
  flickerBehaviour = FlickerBehaviours::FlickerWhenWillDisappear;
  isLifeTimeCountingDownEnabled = true;
  lifeTimeLeft = startLifeTime;
  onPickedUpMethod = {};
  onDisappearedMethod = {};
  DisableParticleEmission();
  SetSpawningEnabled(false);
}

void BasePickup::ResetHasBeenPickedUp() {
  hasBeenPickedUp = false;
  hasBeenPickedUpTime = disablePickupForTime = disabledBeingPickupAtTime = -1;
  disablePickupForFrameCount = 0;
}

// Pools

namespace {
BasePickup* TemplateOf(Pooling::Prefab prefab) {
  const Object* found = Pooling::Instance() ? Pooling::Instance()->Template(prefab) : nullptr;
  return found ? found->Get<BasePickup>() : nullptr;
}
}  // namespace

bool BasePickup::IsPickup(Pooling::Prefab prefab) { return TemplateOf(prefab); }

int BasePickup::GetPickupScore(Pooling::Prefab prefab) {
  if (const BasePickup* pickup = TemplateOf(prefab)) return pickup->score;
  Logging::LogError(engine::NameOf(prefab) + " isn't a pickup");
  return -1;
}

// Answers

bool BasePickup::CanBePickedUp() const {
  if (!CheckActive()) return false;
  bool isTimeOver = disabledBeingPickupAtTime < 0 || disablePickupForTime < 0 ||
                    GameTime::time >= disabledBeingPickupAtTime + disablePickupForTime;
  return isTimeOver && disablePickupForFrameCount < 1 && !hasBeenPickedUp && !hasDisappeared;
}

bool BasePickup::CanBeDisappeared() const { return CheckActive() && !hasBeenPickedUp && !hasDisappeared; }

float BasePickup::HasBeenPickedUpTime() const {
  if (!hasBeenPickedUp) Logging::LogError("this hasn't been picked up");
  return hasBeenPickedUpTime;
}

bool BasePickup::HasBeenPickedUpInstantaneously() const {
  if (!hasBeenPickedUp) Logging::LogError("this hasn't been picked up");
  return hasBeenPickedUp && hasBeenPickedUpInstantaneously;
}

bool BasePickup::IsOverlappingMainCharacter(float expandBounds) const {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine || heroine->IsInsideBubble()) return false;
  Box bounds = Bounds();
  bounds.Expand(Vector3(expandBounds, expandBounds, 0));
  return bounds.Overlaps(heroine->MakeBounds());
}

// Picking up

void BasePickup::Pickedup(Side pickupSide, bool pickedUpInstantaneously) {
  if (!CheckActive()) return;
  if (!CanBePickedUp())
    return Logging::LogError("Pickedup shouldn't be called because we can't be picked up right now");
  SimulatePickedUp(pickedUpInstantaneously);
  DisableParticleEmission();
  SetSpawningEnabled(startSpawningWhenPickedUp);
  constexpr int greatScore = 250;
  if (score > 0) SmallText::Spawn(object().Position() + Vector3(0, 0.25f, 0), score);
  if (score >= greatScore) Haptics::Vibrate(HapticsPattern::SuccessNotification);
  onPickedUpMethod(*this, pickupSide);
  PlayPickedUpSound();
}

void BasePickup::SimulatePickedUp(bool pickedUpInstantaneously) {
  hasBeenPickedUp = true;
  hasBeenPickedUpInstantaneously = pickedUpInstantaneously;
  hasBeenPickedUpTime = GameTime::time;
}

void BasePickup::PlayPickedUpSound() const {
  switch (pickedupAudioClip) {
    case PickedupAudioClips::None: break;
    case PickedupAudioClips::Chest: AudioManager::PlayChestOpenAudioClip(); break;
    case PickedupAudioClips::SlatePiece: AudioManager::PlayMainCharacterPickupSlatePieceAudioClip(); break;
    case PickedupAudioClips::Skull:
      if (ChallengeFloorChallenges::IsSkullCollectionChallengeActive())
        AudioPlayer::pickupJesterGood.Play();
      else if (ChallengeFloorChallenges::IsSkullAvoidanceChallengeActive())
        AudioPlayer::pickupJesterBad.Play();
      else
        AudioPlayer::pickupJesterNeutral.Play();
      break;
  }
}

void BasePickup::Disappear() {
  if (!CheckActive()) return;
  if (!CanBeDisappeared()) return Logging::LogError("can't disappear at the moment");
  hasDisappeared = true;
  DisableParticleEmission();
  SetSpawningEnabled(false);
  onDisappearedMethod(*this);
}

void BasePickup::SetSpawningEnabled(bool enabled) {
  if (spawner) spawner->SetSpawningEnabled(enabled);
}

// Owners

void BasePickup::SetOnPickedUpMethod(PickedUpMethod method) {
  ActiveOnly::Set(object(), onPickedUpMethod, std::move(method), "picked up method already set");
}

void BasePickup::ClearOnPickedUpMethod() {
  ActiveOnly::Clear(object(), onPickedUpMethod, "picked up method already cleared");
}

void BasePickup::SetOnDisappearedMethod(DisappearedMethod method) {
  ActiveOnly::Set(object(), onDisappearedMethod, std::move(method), "disappeared method already set");
}

void BasePickup::ClearOnDisappearedMethod() {
  ActiveOnly::Clear(object(), onDisappearedMethod, "disappeared method already cleared");
}

void BasePickup::DisablePickupFromNow(float time) {
  if (!CheckActive()) return;
  disablePickupForTime = time;
  disabledBeingPickupAtTime = GameTime::time;
}

void BasePickup::DisablePickupForFrameCount(int count) {
  if (CheckActive()) disablePickupForFrameCount = count;
}

void BasePickup::SetLifeTimeLeft(float seconds) {
  if (!CheckActive()) return;
  lifeTimeLeft = seconds;
  hasLifeTimeLeftPropertyBeenSet = true;
}

void BasePickup::SetLifeTimeCountingDownEnabled(bool enabled) {
  isLifeTimeCountingDownEnabled = enabled;
  MakeVisibleOrFlashBeforeDisappearing();
}

// Every frame

void BasePickup::OnLateStep() {
  if (disablePickupForFrameCount > 0) --disablePickupForFrameCount;
  CheckFirstOverlap();
  if (!FinishedParticles()) ParticleSystemSetParticles::Shimmer(*particleSystem);
  CountLifeTimeDown();
  if (flickerBehaviour == FlickerBehaviours::FlickerForcedOn) MakeVisibleOrFlashBeforeDisappearing();
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine || !heroine->attractPickups || !canMainCharacterAttract || hasDisappeared || hasBeenPickedUp) return;
  constexpr float reach = 2;
  Vector3 toHer = heroine->object().Position() - object().Position();
  float distance = glm::length(toHer);
  if (distance > 0 && distance <= reach) AttractTowardsMainCharacter(toHer, distance, 1 - 0.5f * distance);
}

// If she stands where a pickup appears, she collects it.
void BasePickup::CheckFirstOverlap() {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (hasCheckedIntersectsMainCharacter || !heroine || heroine->IsDyingOrAppearing() || !CanBePickedUp()) return;
  hasCheckedIntersectsMainCharacter = true;
  if (IsOverlappingMainCharacter(0)) heroine->Pickup(*this, Side::Left, true);
}

void BasePickup::EnableParticleEmission() {
  if (CheckActive() && particleSystem) particleSystem->emitting = true;
}
void BasePickup::DisableParticleEmission() {
  if (particleSystem) particleSystem->emitting = false;
}

void BasePickup::CountLifeTimeDown() {
  if (!isLifeTimeCountingDownEnabled || (startLifeTime == -1 && !hasLifeTimeLeftPropertyBeenSet)) return;
  if (lifeTimeLeft > 0)
    lifeTimeLeft = std::max(0.0f, lifeTimeLeft - GameTime::deltaTime);
  else if (!hasDisappeared && !hasBeenPickedUp)
    Disappear();
  MakeVisibleOrFlashBeforeDisappearing();
}

void BasePickup::MakeVisibleOrFlashBeforeDisappearing() {
  if (!spriteRenderer) return;
  bool isForced = flickerBehaviour == FlickerBehaviours::FlickerForcedOn;
  bool hasLifeTime = isLifeTimeCountingDownEnabled && (startLifeTime != -1 || hasLifeTimeLeftPropertyBeenSet);
  bool isLastSecond = lifeTimeLeft < 1 && flickerBehaviour != FlickerBehaviours::FlickerDisabled;
  bool flickers = (isForced || (hasLifeTime && isLastSecond)) && !hasDisappeared && !hasBeenPickedUp;
  spriteRenderer->visible = !flickers || engine::Time::Frame() % 6 < 3;
}

void BasePickup::AttractTowardsMainCharacter(Vector3 toHer, float distance, float attractForce) {
  constexpr float speed = 10;
  object().SetPosition(object().Position() + toHer / distance * GameTime::deltaTime * speed * attractForce);
}

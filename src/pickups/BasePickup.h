#pragma once
#include "collision/Sprite.h"
#include "engine/graphics/ParticleSystem.h"
#include "kit/BasePooledBehaviour.h"
#include "kit/Pooling.h"

class BaseSpawner;

/// Base of everything that the heroine collects or walks into. It is armed until it is picked up or disappears.
class BasePickup : public BasePooledBehaviour {
 public:
  enum class PickedupAudioClips { None, Chest, SlatePiece, Skull };
  enum class PickupTypes { None, Skull, Manekineko };
  enum class FlickerBehaviours { FlickerWhenWillDisappear, FlickerForcedOn, FlickerDisabled };
  /// Whether a pool has pickups, and how many pearls one of them will be worth; -1 for other pools.
  static bool IsPickup(Pooling::Prefab prefab);
  static int GetPickupScore(Pooling::Prefab prefab);

  using PickedUpMethod = Callback<void(BasePickup&, Side)>;
  using DisappearedMethod = Callback<void(BasePickup&)>;

  void Describe(Fields& fields) override;

  virtual Box Bounds() const = 0;
  virtual bool CanBePickedUp() const;
  bool CanBeDisappeared() const;
  bool HasDisappeared() const { return CheckActive() && hasDisappeared; }
  bool HasBeenPickedUp() const { return hasBeenPickedUp; }
  float HasBeenPickedUpTime() const;  // game time
  bool HasBeenPickedUpInstantaneously() const;
  bool IsOverlappingMainCharacter(float expandBounds) const;

  /// `pickupSide` is the pickup's side that she touched. `pickedUpInstantaneously`: she was inside when it appeared.
  virtual void Pickedup(Side pickupSide, bool pickedUpInstantaneously);
  virtual void Disappear();
  virtual void Reset();         // armed, without callbacks; runs at every spawn
  void ResetHasBeenPickedUp();  // armed again, all else kept
  void SimulatePickedUp(bool pickedUpInstantaneously);

  // One owner each; the first stays.
  void SetOnPickedUpMethod(PickedUpMethod method);
  void ClearOnPickedUpMethod();
  void SetOnDisappearedMethod(DisappearedMethod method);
  void ClearOnDisappearedMethod();

  void DisablePickupFromNow(float time);
  void DisablePickupForFrameCount(int count);
  void SetLifeTimeLeft(float seconds);
  void SetLifeTimeCountingDownEnabled(bool enabled);
  void ForceFlickerOn() { flickerBehaviour = FlickerBehaviours::FlickerForcedOn; }
  void DisableFlicker() { flickerBehaviour = FlickerBehaviours::FlickerDisabled; }

  // Sparkles, of the child "particles"
  void EnableParticleEmission();
  void DisableParticleEmission();
  bool FinishedParticles() const { return !particleSystem || particleSystem->Count() == 0; }

  int score = 0;  // pearls that it is worth
  PickupTypes pickupType = PickupTypes::None;
  bool countTowardsPearlCountInPickupPearlChallengeFloor = true,
       countTowardsPearlCountInAvoidPearlChallengeFloor = true;

  void OnSpawned() override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;
  virtual void AttractTowardsMainCharacter(Vector3 toHer, float distance, float attractForce);
  virtual void PlayPickedUpSound() const;
  BaseSpawner* OwnSpawner() const { return spawner; }  // beside it, or none
  void SetSpawningEnabled(bool enabled);

  PickedupAudioClips pickedupAudioClip = PickedupAudioClips::None;
  bool startSpawningWhenPickedUp = false;

 private:
  void OnFlightEnded();  // it was shot along a line, and its body has met something
  void CheckFirstOverlap();
  void CountLifeTimeDown();
  void MakeVisibleOrFlashBeforeDisappearing();

  float startLifeTime = -1;  // seconds; -1: for ever
  bool canMainCharacterAttract = false;

  Ref<BaseSpawner> spawner;
  Ref<engine::Renderer> spriteRenderer;  // flickers before the pickup disappears
  Ref<engine::ParticleSystem> particleSystem;
  float disablePickupForTime = -1, disabledBeingPickupAtTime = -1;
  int disablePickupForFrameCount = 0;
  bool hasBeenPickedUp = false, hasBeenPickedUpInstantaneously = false, hasDisappeared = false;
  float hasBeenPickedUpTime = -1;
  bool isLifeTimeCountingDownEnabled = true, hasLifeTimeLeftPropertyBeenSet = false;
  float lifeTimeLeft = -1;
  bool hasCheckedIntersectsMainCharacter = false;
  FlickerBehaviours flickerBehaviour = FlickerBehaviours::FlickerWhenWillDisappear;
  PickedUpMethod onPickedUpMethod;
  DisappearedMethod onDisappearedMethod;
};

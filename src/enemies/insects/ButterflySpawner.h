#pragma once
#include "engine/animation/Animator.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"
#include "ui/pages/TakenScreen.h"

class Spawner;
class TriggerPickup;

/// A butterfly that goes with the heroine while she falls, and gives pearls. An `Animator` beside it tells the story
/// through the operations below. She advances it in two zones: in the first it appears and takes her in, in the second
/// they set out. Its parent, with everything below, goes along at her height.
class ButterflySpawner : public Component {
 public:
  void Describe(Fields& fields) override;

  // For the animator
  void StartSpawning(float flashTime);  // it flashes, then the next of its spawners takes over
  void StopSpawning();
  void UnlockFloor();  // the player steers her again
  void FaceSideAnimation(int faceRight);
  void FaceSideImmediate(int faceRight);

  float FindFlyingVolume() const;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  void FinishTurn();
  void FinishFlash();
  void FollowHer();

  std::vector<Ref<Spawner>> spawners;
  Ref<TriggerPickup> appearTrigger, startTrigger;

  Ref<SpriteAnimator> sprite;
  Ref<engine::Animator> animator;
  VexaUI::TakenScreen screen;
  Vector3 rootStartPosition;
  size_t nextSpawner = 0;
  Ref<Spawner> spawner;  // the one at work
  bool hasAppeared = false, hasStarted = false, isTurning = false;
  float flashUntilTime = -1;
};

#pragma once
#include "collision/AdvanceAroundCorners.h"
#include "collision/SurfaceSeat.h"
#include "effects/FxSprite.h"
#include "enemies/RidingEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "objects/TileTrackMover.h"

class Spawner;

/// A flower that charges under the heroine and then throws her up: low at first, and high when she comes straight back
/// to it. It stands, walks to and fro, or flies, along a track if it has one. It may come and go by its timetable, and
/// call the next of a chain.
class BouncyFlower : public RidingEnemy<BaseEnemy, TileTrackMover> {
 public:
  struct States;
  enum class MoveBehaviours { Standing, Flying, Walking };
  enum class SpawnerBehaviours { DontSpawn, SpawnOnce, SpawnMultiple };
  enum class StateNames { Appearing, Disappearing, Flying, Walking, Standing };

  void Describe(Fields& fields) override;

  void Charge(bool highBounce);  // she has come down on it
  void Bounce(bool highBounce);  // it throws her now
  /// Its ground has been moved together with her.
  void OnTeleport(Vector2 offset);
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

  float highBounceScale = 1;  // of her speed early in a high bounce
  float fallingCameraSettingsYOffset = -4.1f, fallingCameraSettingsYSpeed = 3.5f;  // while she falls after one

 protected:
  void OnCreate() override;
  void OnLateStep() override;
  void OnMainCharacterSpawn() override;
  void OnMainCharacterDie() override;

 private:
  void CreateStates() override { isPlaced = true; }
  bool IsWaiting() const override;
  void Begin() override { Reappear(true); }
  void Settle();  // on its ground, once all else stands
  void FindGround();
  void Reappear(bool isCalled);
  void Hide();
  void BeginWalk();
  void Walk(float distance);
  void FollowGround();
  void PlaceAt(float time);  // of its path, 0 to 1
  void ShowSmoke() const { FxSprite::ShowSmoke(object().Position(), 0); }  // at its feet, or it lies in the ground

  MoveBehaviours moveBehaviour = MoveBehaviours::Standing;  // unless its timetable says otherwise
  std::vector<StateSlot<StateNames>> stateSlots;
  int loopToSlotIndex = 0;
  bool keepSync = true;  // with all others of equal timetables
  bool reappearOnMainCharacterRespawn = true, dieOnBounceHigh = true;
  bool walkRight = true;
  float walkSpeed = 1, walkExtents = 6;  // units to each side; 0: as far as it gets
  SpawnerBehaviours spawnerBehaviour = SpawnerBehaviours::DontSpawn;
  Ref<BouncyFlower> nextTriggerBouncyFlower;

  Ref<SpriteAnimator> animator;
  Ref<Spawner> spawner;
  SurfaceSeat seat;
  AdvanceAroundCorners::State ground;  // below its start
  AdvanceAroundCorners crawler;
  Vector3 placeOnFloor;
  float halfHeight = 0, bobbingStart = 0;
  bool isPlaced = false;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};

#include "enemies/insects/BouncyFlower.h"

#include "collision/TileCollision.h"
#include "enemies/DyingEnemy.h"
#include "engine/maths/Random.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "pickups/Spawner.h"

struct BouncyFlower::States : StatesOf<States, BouncyFlower>, ISwitchable {
  explicit States(BouncyFlower& flower) : StatesOf(flower) {
    bool isThere =
        flower.triggerBehaviour == TriggerBehaviours::IgnoreTrigger && !flower.needDestroyIfChallengeModifiers;
    isThere ? Start<Disappeared>() : Start<Dead>();
  }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Appearing: return SwitchTo<Appearing>();
      case StateNames::Disappearing: return SwitchTo<Disappearing>();
      case StateNames::Flying: return SwitchTo<Flying>();
      case StateNames::Walking: return SwitchTo<Walking>();
      case StateNames::Standing: return SwitchTo<Standing>();
    }
    Logging::LogError("unexpected state");
  }
  bool CanSwitchState(int, bool) override { return !Is<Dying>() && !Is<Dead>(); }

  bool IsSeen() const { return !Is<Disappeared>() && !Is<Dead>(); }
  void GoOn() {
    switch (mainObject.moveBehaviour) {
      case MoveBehaviours::Standing: return SwitchTo<Standing>();
      case MoveBehaviours::Flying: return SwitchTo<Flying>();
      case MoveBehaviours::Walking: return SwitchTo<Walking>();
    }
  }
  void Play(std::string clip) const {
    mainObject.animator->PlayFrom(mainObject.moveBehaviour == MoveBehaviours::Flying ? clip + "Fly" : clip);
  }
  bool IsPlaying() const { return mainObject.animator->IsPlaying(); }

  // By the timetable

  struct Appearing : BaseState {
    void begin() override { restart(), update(0); }
    void restart() override { Machine().Play("appear"); }
    void update(float) override { Thing().PlaceAt(0); }
  };

  struct Standing : BaseState {
    void begin() override { Thing().animator->PlayFrom("idle"), update(0); }
    void update(float) override { Thing().FollowGround(); }
  };

  struct Flying : BaseState {
    void begin() override { Thing().animator->PlayFrom("fly"), update(0); }
    void update(float) override { Thing().PlaceAt(Thing().stateSwitcher.CurrentStateTimeNormalized()); }
  };

  struct Walking : BaseState {
    void begin() override { Thing().animator->PlayFrom("walk"), update(0); }
    void update(float deltaTime) override {
      constexpr float speed = 0.3f;
      Thing().Walk(deltaTime * Thing().walkSpeed * speed);
    }
  };

  struct Disappearing : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Machine().Play("disappear");
      Thing().PlaceAt(1);
    }
    void update(float) override {
      constexpr float goneAfter = 0.2f;
      Thing().FollowGround();
      if (Passed() >= goneAfter) SwitchTo<Disappeared>();
    }
  };

  struct Disappeared : Absent<BaseState> {};

  // Under her. Meanwhile the timetable waits.

  struct Busy : BaseState {
    void begin() override { Thing().stateSwitcher.Pause(); }
    void end(StateType) override {
      if (Thing().stateSwitcher.IsPaused()) Thing().stateSwitcher.Unpause(Thing().keepSync);
    }
  };

  struct Charging : Busy {
    void begin() override {
      Busy::begin();
      Machine().Play("bounceCharge");
      Thing().TriggerNext(Thing().nextTriggerBouncyFlower);
      if (Thing().spawner && Thing().spawnerBehaviour != SpawnerBehaviours::DontSpawn)
        Thing().spawner->SetSpawningEnabled(true);
    }
    void Initialize(bool high) { isHigh = high; }
    void update(float) override {
      Thing().FollowGround();
      auto* heroine = static_cast<MainCharacterMove*>(Heroine::Instance());
      if (!heroine || heroine->IsDying()) return SwitchTo<Bouncing>(false);
      if (!Machine().IsPlaying()) heroine->BounceOffBouncyFlower(Thing(), isHigh);
    }
    bool isHigh = false;
  };

  struct Bouncing : Busy {
    void restart() override { ForgetArguments(); }
    void Initialize(bool high) {
      isHigh = high;
      Machine().Play(isHigh ? "bounceHigh" : "bounceLow");
    }
    void update(float) override {
      Thing().FollowGround();
      if (Machine().IsPlaying()) return;
      if (isHigh && Thing().dieOnBounceHigh)
        SwitchTo<Dying>();
      else
        Machine().GoOn();
    }
    bool isHigh = false;
  };

  struct Dead : Absent<BaseState> {};

  struct Dying : DyingEnemy<BaseState, Dead> {
    void begin() override {
      constexpr float quicker = 0.1f;  // than others
      DyingEnemy::begin();
      startTime -= quicker;
      Machine().Play("die");
    }
    void update(float deltaTime) override {
      Thing().FollowGround();
      DyingEnemy::update(deltaTime);
    }
    void ShowSmoke() override { Thing().ShowSmoke(); }
    void DropPrize(float disablePickupForTime) override {
      const Heroine* heroine = Heroine::Instance();
      if (heroine && !heroine->IsDying()) DyingEnemy::DropPrize(disablePickupForTime);
    }
  };
};

void BouncyFlower::Describe(Fields& fields) {
  BaseEnemy::Describe(fields);
  TileTrackMover::Describe(fields, "globalTimeOffset");
  MEMBERS(fields, moveBehaviour, stateSlots, loopToSlotIndex, keepSync, reappearOnMainCharacterRespawn,
          dieOnBounceHigh);
  MEMBERS(fields, walkRight, walkSpeed, walkExtents, spawnerBehaviour, nextTriggerBouncyFlower);
  MEMBERS(fields, highBounceScale, fallingCameraSettingsYOffset, fallingCameraSettingsYSpeed);
}

void BouncyFlower::OnCreate() {
  constexpr float phases = 15;
  BaseEnemy::OnCreate();
  auto hasSlot = [this](StateNames name) {
    return std::ranges::any_of(stateSlots, [name](const auto& slot) { return slot.stateName == name; });
  };
  moveBehaviour = hasSlot(StateNames::Flying)     ? MoveBehaviours::Flying
                  : hasSlot(StateNames::Walking)  ? MoveBehaviours::Walking
                  : hasSlot(StateNames::Standing) ? MoveBehaviours::Standing
                                                  : moveBehaviour;
  animator = object().Get<SpriteAnimator>("sprite");
  halfHeight = Bounds().extents.y;
  bobbingStart = Random::Value() * phases;
  spawner = object().Get<Spawner>();
  if (spawner) {
    spawner->SetSpawningEnabled(false);
    if (spawnerBehaviour == SpawnerBehaviours::SpawnMultiple) spawner->ForceTrackSpawnedObjects();
  }
  CreateMover("trigger");
}

void BouncyFlower::OnLateStep() {
  if (!isPlaced) return;
  if (!states) Settle();
  stateSwitcher.Update();
  BeginOnTrigger();
  states->Update();
  BaseEnemy::OnLateStep();
}

void BouncyFlower::Settle() {
  placeOnFloor = startPosition;
  if (moveBehaviour != MoveBehaviours::Flying) FindGround();
  BeginWalk();
  states.Make(*this);
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, loopToSlotIndex, true, true);
}

// Its place

void BouncyFlower::FindGround() {
  auto found = seat.Find(Bounds(), Side::Bottom, startPosition, solidSpritesExceptEnemyAndShot);
  if (!found) return;
  placeOnFloor.y = Bounds().Min().y - found->distance;
  constexpr float into = 0.1f;
  Point tile =
      found->tileMap ? TileCollision::GetTileIndex(placeOnFloor - Vector3(0, into, 0), *found->tileMap) : Point::none;
  ground = {.isWalkingOnTile = !found->sprite,
            .walkingOnTileIndex = tile,
            .walkingOnTileMap = found->tileMap,
            .walkingOnSprite = found->sprite,
            .dontTurnCorners = true};
}

void BouncyFlower::BeginWalk() {
  if (moveBehaviour != MoveBehaviours::Walking || !(ground.walkingOnTileMap || ground.walkingOnSprite)) return;
  ground.isMovingClockwise = walkRight;
  crawler.Start(seat.IsRiding() ? seat.Place() : placeOnFloor, ground);
}

void BouncyFlower::Walk(float distance) {
  bool goesRight = crawler.GetState().isMovingClockwise;
  float walked = object().Position().x - startPosition.x;
  if (walkExtents > 0 && (goesRight ? walked > walkExtents : walked < -walkExtents))
    crawler.SetMovingClockwise(!goesRight);
  if (distance > 0) crawler.Advance(distance);
  animator->ShownOn().flipX = !crawler.GetState().isMovingClockwise;
  FollowGround();
}

void BouncyFlower::FollowGround() {
  if (moveBehaviour == MoveBehaviours::Flying) return;
  bool walks = moveBehaviour == MoveBehaviours::Walking && (ground.walkingOnTileMap || ground.walkingOnSprite);
  object().SetPosition(walks ? crawler.Position() : seat.IsRiding() ? seat.Place() : placeOnFloor);
}

void BouncyFlower::PlaceAt(float time) {
  if (moveBehaviour != MoveBehaviours::Flying) return FollowGround();
  constexpr float bobbing = 0.05f;
  Vector3 middle(0, tileTrack ? halfHeight : 0, 0);  // it hangs on its track
  object().SetPosition(TrackPosition(time) - middle +
                       Vector3(0, std::sin(2 * GameTime::time + bobbingStart) * bobbing, 0));
}

void BouncyFlower::OnTeleport(Vector2 offset) {
  startPosition += Vector3(offset, 0);
  placeOnFloor += Vector3(offset, 0);
}

void BouncyFlower::OnPlaceChunk(const ChunkPlacement& chunk) {
  RidingEnemy::OnPlaceChunk(chunk);
  if (chunk.flip) walkRight = !walkRight;
}

// The heroine

void BouncyFlower::Charge(bool highBounce) {
  if (!states->Is<States::Charging>()) states->SwitchTo<States::Charging>(highBounce);
}

void BouncyFlower::Bounce(bool highBounce) { states->SwitchTo<States::Bouncing>(highBounce); }

// Life

bool BouncyFlower::IsWaiting() const { return !states || states->Is<States::Dead>(); }

void BouncyFlower::Reappear(bool isCalled) {
  if (needDestroyIfChallengeModifiers) return;
  if (!states) Settle();
  bool isAway = states->Is<States::Dead>() || states->Is<States::Dying>();
  bool isWhereItBelongs =
      keepSync && !isAway && !stateSwitcher.IsOutOfStep() && moveBehaviour != MoveBehaviours::Walking;
  if (isWhereItBelongs && !isCalled) return;
  if (states->IsSeen()) ShowSmoke();
  BeginWalk();
  stateSwitcher.Rejoin(keepSync);
  ResetCollisionBoundsAfterMoving();
  if (states->IsSeen() && !states->Is<States::Appearing>() && !states->Is<States::Disappearing>()) ShowSmoke();
}

void BouncyFlower::Hide() {
  if (states->IsSeen()) ShowSmoke();
  BeginWalk();
  states->SwitchTo<States::Dead>();
}

void BouncyFlower::OnMainCharacterSpawn() {
  if (IsUsedInGeneratedLevel() || !states) return;  // or it is still at its start
  if (reappearOnMainCharacterRespawn) ArmTrigger() ? Hide() : Reappear(false);
  if (!spawner || spawnerBehaviour != SpawnerBehaviours::SpawnMultiple) return;
  spawner->Reset();
  spawner->SetSpawningEnabled(false);
}

void BouncyFlower::OnMainCharacterDie() {
  BaseEnemy::OnMainCharacterDie();
  if (spawner && spawnerBehaviour == SpawnerBehaviours::SpawnMultiple) spawner->DespawnEverythingAndDisableSpawning();
}

#include "pickups/Hoop.h"

#include "audio/AudioPlayer.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "pickups/BaseSpawner.h"
#include "stage/SmallBehaviours.h"

struct Hoop::States : StatesOf<States, Hoop>, ISwitchable {
  explicit States(Hoop& hoop) : StatesOf(hoop) {
    hoop.triggerBehaviour == TriggerBehaviours::IgnoreTrigger ? Start<Disappeared>() : Start<WaitingToAppear>();
  }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Idle: return SwitchTo<Moving>();
      case StateNames::Appear: return SwitchTo<Appearing>();
      case StateNames::Disappear: return SwitchTo<Disappearing>();
    }
  }
  bool CanSwitchState(int, bool) override { return !Is<WaitingToAppear>() && !Is<PickedUp>(); }

  bool IsOnShow() const { return Is<Moving>() || Is<Appearing>() || Is<Disappearing>(); }

  static void PlayAppearSound(const Hoop& hoop) {
    if (hoop.ring->IsInsideVisibleArea()) AudioPlayer::hoopAppear.Play();
  }

  /// Nothing touches it.
  struct Passable : BaseState {
    void begin() override { Thing().ring->isIgnored = true; }
    void end(StateType) override {
      Thing().ring->isIgnored = false;
      Thing().ring->SetHidden(false);
    }
  };

  struct Disappeared : Passable {
    void begin() override {
      Passable::begin();
      Thing().ring->SetHidden(true);
    }
  };

  struct WaitingToAppear : Disappeared {
    void end(StateType next) override {
      Disappeared::end(next);
      if (next == typeid(Moving)) PlayAppearSound(Thing());
    }
  };

  struct Appearing : BaseState {
    void begin() override {
      Hoop& hoop = Thing();
      hoop.MoveTo(0);
      hoop.Play("appear");
      PlayAppearSound(hoop);
      hoop.ring->ResetCollisionBoundsAfterMoving();
      const Heroine* heroine = Heroine::Instance();
      if (heroine && !heroine->IsDyingOrAppearing() && hoop.IsOverlappingMainCharacter(0)) SwitchTo<PickedUp>(true);
    }
    void update(float) override { Thing().MoveTo(0); }
  };

  struct Moving : BaseState {
    void begin() override {
      Thing().Play("idle");
      RestartTrail();
      update(0);
    }
    void restart() override { begin(); }

    void update(float) override {
      Hoop& hoop = Thing();
      float time = hoop.stateSwitcher.CurrentStateTimeNormalized();
      hoop.MoveTo(time);
      if (time < lastTime) RestartTrail();  // it has jumped back to the start
      lastTime = time;
      if (hoop.trail && framesWithoutTrail < 4 && ++framesWithoutTrail == 4) hoop.trail->emitting = true;
    }

    void end(StateType) override {
      if (Thing().trail) Thing().trail->emitting = false;
    }

   private:
    void RestartTrail() {
      if (Thing().trail) Thing().trail->emitting = false;
      framesWithoutTrail = 0;
      lastTime = 0;
    }

    float lastTime = 0;
    int framesWithoutTrail = 0;
  };

  struct Disappearing : Passable {
    void begin() override {
      Passable::begin();
      Thing().MoveTo(1);
      Thing().Play("disappear");
    }
    void update(float) override {
      if (!Thing().front->IsPlaying()) SwitchTo<Disappeared>();
    }
  };

  /// Lasts until she loses her life.
  struct PickedUp : Passable {
    void Initialize(bool pays) {
      Hoop& hoop = Thing();
      hoop.Play(pays ? "pickup" : "disappear");
      if (!pays) return;
      if (hoop.spawnerBehaviour != SpawnerBehaviours::DontSpawn) hoop.SetSpawningEnabled(true);
      hoop.TriggerNext(hoop.nextHoop);
      AudioPlayer::PlayRandom(AudioPlayer::hoopCollect);
    }
    void update(float) override {
      if (!Thing().front->IsPlaying()) Thing().ring->SetHidden(true);
    }
  };
};

void Hoop::Describe(Fields& fields) {
  BasePickup::Describe(fields);
  TileTrackMover::Describe(fields);
  MEMBERS(fields, isHorizontal, spawnerBehaviour, stateSlots, stateSwitcherLoop, keepSync,
          reappearOnMainCharacterRespawn, nextHoop);
}

void Hoop::OnCreate() {
  ring = &object().Require<GenericSprite>();
  front = object().Get<SpriteAnimator>("sprite");
  back = object().Get<SpriteAnimator>("backSprite");
  if (!front || !back) throw std::invalid_argument(object().name + " needs an animator for each half of its ring");
  trail = object().Get<engine::ParticleSystem>();
  if (trail) trail->emitting = false;
  BasePickup::OnCreate();
  if (OwnSpawner() && TakesRewardBack()) OwnSpawner()->ForceTrackSpawnedObjects();
  bobbingTimeOffset = Random::Range(0.0f, 10.0f);
  bobbingTimeScale = Random::Range(0.9f, 1.1f);
  CreateMover();
}

void Hoop::CreateStates() {
  states.Make(*this);
  stateSwitcher = {};
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, stateSwitcherLoop, true);
}

void Hoop::OnStep() {
  if (!states) return;
  stateSwitcher.Update();
  BeginOnTrigger();
  if (pickupTime >= 0 && GameTime::time - pickupTime >= OwnSpawner()->delaySpawningByTime) {
    pickupTime = -1;
    states->SwitchTo<States::PickedUp>(true);
  }
  states->Update();
  if (trail) ParticleSystemSetParticles::Shimmer(*trail);
}

void Hoop::MoveTo(float time) {
  constexpr float bobbing = 0.05f;
  float bob = bobbing * std::sin(GameTime::time * bobbingTimeScale + bobbingTimeOffset);
  object().SetPosition(CalculatePosition(time) + Vector3(0, bob, 0));
}

void Hoop::Play(const std::string& clip) {
  std::string direction = isHorizontal ? "horizontal" : "vertical";
  front->PlayFrom(direction + "Fore_" + clip);
  back->PlayFrom(direction + "Back_" + clip);
}

// She goes through

void Hoop::Pickedup(Side pickupSide, bool pickedUpInstantaneously) {
  BasePickup::Pickedup(pickupSide, pickedUpInstantaneously);
  bool isThrough = isHorizontal ? pickupSide.IsHorizontal() : pickupSide.IsVertical();
  if (isThrough && OwnSpawner() && OwnSpawner()->delaySpawningByTime > 0)
    pickupTime = GameTime::time;
  else
    states->SwitchTo<States::PickedUp>(isThrough);
}

// It comes back

bool Hoop::IsWaiting() const { return states && states->Is<States::WaitingToAppear>(); }

void Hoop::ShowSmoke() const {
  if (states->IsOnShow()) ShowAppearingSmoke();
}

void Hoop::Reappear(bool wasAway) {
  if (keepSync && !wasAway && !states->Is<States::PickedUp>() && !stateSwitcher.IsOutOfStep()) return;
  ShowSmoke();
  offsetStartTime = keepSync ? 0 : GameTime::time;
  stateSwitcher.Rejoin(keepSync);
  ring->ResetCollisionBoundsAfterMoving();
  if (states->Is<States::Moving>()) ShowAppearingSmoke();
}

bool Hoop::TakesRewardBack() const {
  return spawnerBehaviour == SpawnerBehaviours::SpawnMultiple || OwnSpawner()->start.startChasingMainCharacter;
}

void Hoop::BeginAnew() {
  if (!states) return;
  BaseSpawner* spawner = OwnSpawner();
  if (spawner && TakesRewardBack()) spawner->DespawnEverythingAndDisableSpawning();
  bool wasAboutToPay = std::exchange(pickupTime, -1) >= 0;
  if (wasAboutToPay && !states->Is<States::Disappeared>()) {
    ShowSmoke();
    states->SwitchTo<States::Disappeared>();
  }
  if (reappearOnMainCharacterRespawn) {
    Reset();
    if (!ArmTrigger()) {
      Reappear(wasAboutToPay);
    } else if (!IsWaiting()) {
      ShowSmoke();
      states->SwitchTo<States::WaitingToAppear>();
    }
  }
  if (!spawner || spawnerBehaviour != SpawnerBehaviours::SpawnMultiple) return;
  spawner->Reset();
  spawner->SetSpawningEnabled(false);
}

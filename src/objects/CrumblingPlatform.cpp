#include "objects/CrumblingPlatform.h"

#include "audio/AudioPlayer.h"
#include "collision/SpriteStates.h"
#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"

struct CrumblingPlatform::States : StatesOf<States, CrumblingPlatform>, ISwitchable {
  explicit States(CrumblingPlatform& platform) : StatesOf(platform) {
    platform.triggerBehaviour == TriggerBehaviours::IgnoreTrigger ? Start<Disappeared>() : Start<WaitingToAppear>();
  }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Idle: return SwitchTo<Moving>();
      case StateNames::Appear: return SwitchTo<Appearing>();
      case StateNames::Disappear: return SwitchTo<Disappearing>();
    }
  }
  bool CanSwitchState(int, bool) override {
    if (Is<Moving>()) return !mainObject.IsMainCharacterStanding();
    return !Is<WaitingToAppear>() && !IsBrokenOrBreaking();
  }

  bool IsBrokenOrBreaking() const { return Is<Breaking>() || Is<Broken>(); }
  bool IsVisible() const { return !Is<Disappeared>() && !Is<Broken>() && !Is<WaitingToAppear>(); }

  struct WaitingToAppear : Absent<BaseState> {};
  struct Disappeared : Absent<BaseState> {};
  struct Broken : Absent<BaseState> {};

  struct Appearing : BaseState {
    void begin() override {
      Thing().sprite->PlayFrom("appear");
      Thing().PlaceAt(0);
    }
    void update(float) override { Thing().PlaceAt(0); }
  };

  struct Moving : BaseState {
    void begin() override {
      Thing().sprite->PlayFrom("idle");
      startStandingTime.reset();
      Ride();
    }
    void update(float) override {
      CrumblingPlatform& platform = Thing();
      Ride();
      if (!platform.IsMainCharacterStanding()) return startStandingTime.reset();
      if (!startStandingTime) startStandingTime = nextDustTime = GameTime::time;
      if (GameTime::time - *startStandingTime > platform.standingTimeCrumble) {
        platform.TriggerNext(platform.nextCrumblingPlatform);
        return SwitchTo<Breaking>();
      }
      if (GameTime::time >= nextDustTime + 0.1f) DropCrumbs();
    }

   private:
    void Ride() const { Thing().PlaceAt(Thing().stateSwitcher.CurrentStateTimeNormalized()); }

    void DropCrumbs() {
      using Random::Range;
      using enum FxSprite::Clips;
      Vector3 below(Range(-0.6f, 0.6f), Range(-0.7f, -0.4f), 0);
      FxSprite::Spawn(Thing().object().Position() + below,
                      Random::Value() > 0.5f ? CrumblingPlatformParticles0 : CrumblingPlatformParticles1,
                      {.movingRight = Random::Value() > 0.5f, .order = -1, .randomizeSpeed = 0.5f});
      nextDustTime = GameTime::time + Range(0.1f, 0.4f);
    }

    std::optional<float> startStandingTime;
    float nextDustTime = 0;
  };

  struct Breaking : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().hasBroken = true;
      Thing().sprite->PlayFrom("break");
    }
    void update(float) override {
      if (!Thing().sprite->IsPlaying()) SwitchTo<Broken>();
    }
  };

  struct Disappearing : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().PlaceAt(1);
      Thing().sprite->PlayFrom("disappear");
    }
    void update(float) override {
      if (!Thing().sprite->IsPlaying()) SwitchTo<Disappeared>();
    }
    void end(StateType next) override {
      Passable::end(next);
      Thing().Clear();
    }
  };
};

void CrumblingPlatform::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  TileTrackMover::Describe(fields);
  MEMBERS(fields, stateSlots, reappearOnMainCharacterRespawn, keepSync, stateSwitcherLoop, standingTimeCrumble,
          nextCrumblingPlatform);
  fields("sinkDistance", buoyancy.sinkDistance);
}

void CrumblingPlatform::OnCreate() {
  GenericSprite::OnCreate();
  sprite = object().Get<SpriteAnimator>("sprite");
  CreateMover();
}

void CrumblingPlatform::CreateStates() {
  if (states) Logging::LogError("already created states");
  states.Make(*this);
  stateSwitcher = {};
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, stateSwitcherLoop, true);
}

void CrumblingPlatform::OnLateStep() {
  if (!states) return;
  stateSwitcher.Update();
  BeginOnTrigger();
  NoticeStanding();
  states->Update();
  GenericSprite::OnLateStep();
}

bool CrumblingPlatform::IsWaiting() const { return states && states->Is<States::WaitingToAppear>(); }

void CrumblingPlatform::PlaceAt(float time) {
  object().SetPosition(CalculatePosition(time) + Vector3(0, buoyancy.Height(), 0));
}

// Under her weight

void CrumblingPlatform::NoticeStanding() {
  if (!buoyancy.Load(IsMainCharacterStanding())) return;
  if (buoyancy.IsLoaded())
    AudioPlayer::crumblingPlatformLanded.Play();
  else if (!hasBroken)
    AudioPlayer::crumblingPlatformLanded.Stop();
}

void CrumblingPlatform::Clear() {
  hasBroken = false;
  buoyancy.Clear();
}

// Coming back

void CrumblingPlatform::Reappear(bool isTriggeringExternally) {
  bool isInPhase = !states->IsBrokenOrBreaking() && !stateSwitcher.IsOutOfStep();
  if (keepSync && !isTriggeringExternally && isInPhase) return;
  if (states->IsVisible()) ShowAppearingSmoke();
  offsetStartTime = keepSync ? 0 : GameTime::time;
  stateSwitcher.Rejoin(keepSync);
  ResetCollisionBoundsAfterMoving();
  if (!states->Is<States::Appearing>()) ShowAppearingSmoke();
}

void CrumblingPlatform::BeginAnew() {
  if (!reappearOnMainCharacterRespawn || !states) return;
  Clear();
  if (!ArmTrigger()) return Reappear(false);
  if (states->IsVisible()) ShowAppearingSmoke();
  if (!IsWaiting()) states->SwitchTo<States::WaitingToAppear>();
}

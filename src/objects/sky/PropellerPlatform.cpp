#include "objects/sky/PropellerPlatform.h"

#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "collision/SpriteStates.h"
#include "effects/FxSprite.h"
#include "kit/GameTime.h"

struct PropellerPlatform::States : StatesOf<States, PropellerPlatform>, ISwitchable {
  explicit States(PropellerPlatform& platform) : StatesOf(platform) {
    if (platform.triggerBehaviour != TriggerBehaviours::IgnoreTrigger)
      Start<WaitingToAppear>();
    else if (platform.movementBehaviour == MovementBehaviours::WaitToSteppedOn)
      Start<WaitingToSteppedOn>();
    else
      Start<Disappeared>();
  }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Idle: return SwitchTo<Moving>();
      case StateNames::Appear: return SwitchTo<Appearing>();
      case StateNames::Disappear: return SwitchTo<Disappearing>();
    }
  }
  bool CanSwitchState(int, bool) override { return !Is<WaitingToAppear>() && !Is<WaitingToSteppedOn>(); }

  bool IsVisible() const { return !Is<Disappeared>() && !Is<WaitingToAppear>(); }

  struct WaitingToAppear : Absent<BaseState> {};
  struct Disappeared : Absent<BaseState> {};

  struct Appearing : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().PlaceAt(0);
      Thing().ResetCollisionBoundsAfterMoving();
      Thing().sprite->PlayFrom("appear");
    }
    void update(float) override {
      constexpr float carriesFrom = 0.15f;
      if (Passed() > carriesFrom) Thing().isIgnored = false;
      Thing().PlaceAt(0);
    }
  };

  struct WaitingToSteppedOn : BaseState {
    void begin() override {
      update(0);
      Thing().ResetCollisionBoundsAfterMoving();
      Thing().sprite->PlayFrom("idle");
    }
    void update(float) override {
      Thing().offsetStartTime = GameTime::time;  // it waits where these curves begin, too
      Thing().PlaceAt(0);
    }
  };

  struct Moving : BaseState {
    void begin() override {
      Thing().sprite->PlayFrom("idle");
      time = nextPuffTime = 0;
      update(0);
    }
    void update(float) override {
      PropellerPlatform& platform = Thing();
      float before = std::exchange(time, platform.stateSwitcher.CurrentStateTimeNormalized());
      platform.PlaceAt(time);
      bool jumpsBack = time < before && platform.tileTrack && !platform.ClosesTrack();
      if (jumpsBack) platform.ResetCollisionBoundsAfterMoving();
      if (platform.tileTrack) Puff();
      if (platform.IsMainCharacterStanding()) platform.TriggerNext(platform.nextPropellerPlatform);
    }

   private:
    void Puff() {
      if (GameTime::time < nextPuffTime || Thing().smokeTrailFrequency <= 0) return;
      nextPuffTime = GameTime::time + Random::Range(1.0f, 1.2f) / Thing().smokeTrailFrequency;
      FxSprite::Spawn(Thing().smokeTrail->Position(), FxSprite::Clips::PropellerPlatformSmokeTrail,
                      {.order = -2, .randomizeSpeed = 1});
    }

    float time = 0, nextPuffTime = 0;
  };

  struct Disappearing : BaseState {
    void begin() override {
      Thing().PlaceAt(1);
      AudioPlayer::propellerPlatformDisappear.Play(Thing().FindProximityVolume());
      Thing().sprite->PlayFrom("disappear");
    }
    void update(float) override {
      constexpr float carriesFor = 0.67f;
      if (Passed() > carriesFor) Thing().isIgnored = true;
      if (!Thing().sprite->IsPlaying()) SwitchTo<Disappeared>();
    }
    void end(StateType) override {
      Thing().isIgnored = false;
      Thing().buoyancy.Clear();
    }
  };
};

void PropellerPlatform::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  TileTrackMover::Describe(fields);
  MEMBERS(fields, stateSlots, movementBehaviour, reappearOnMainCharacterRespawn, keepSync, stateSwitcherLoop,
          smokeTrailFrequency, nextPropellerPlatform);
  fields("sinkDistance", buoyancy.sinkDistance);
}

void PropellerPlatform::OnCreate() {
  GenericSprite::OnCreate();
  sprite = object().Get<SpriteAnimator>("sprite");
  smokeTrail = object().Child("smokeTrail");
  CreateMover();
}

void PropellerPlatform::CreateStates() {
  states.Make(*this);
  stateSwitcher = {};
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, stateSwitcherLoop, true);
  bool hasBegun = stateSwitcher.ActiveSlotIndex() >= 0;  // it need not wait for her
  if (hasBegun && !keepSync) stateSwitcher.Reset(0, timeOffset);
}

void PropellerPlatform::OnLateStep() {
  if (!states) return;
  stateSwitcher.Update();
  SetOutWhenSteppedOn();
  BeginOnTrigger();
  buoyancy.Load(IsMainCharacterStanding());
  states->Update();
  GenericSprite::OnLateStep();
}

void PropellerPlatform::SetOutWhenSteppedOn() {
  if (!states->Is<States::WaitingToSteppedOn>() || !(IsMainCharacterStanding() || triggeredByCutscene)) return;
  offsetStartTime = GameTime::time;
  stateSwitcher.Reset(0);
  TriggerNext(nextPropellerPlatform);
}

void PropellerPlatform::PlaceAt(float time) {
  object().SetPosition(CalculatePosition(time) + Vector3(0, buoyancy.Height(), 0));
}

// What is heard of it

float PropellerPlatform::FindProximityVolume() const { return ProximityVolume(Bounds(), 0, 2); }

float PropellerPlatform::FindLoopVolume() const {
  return states && states->Is<States::Moving>() ? FindProximityVolume() : -1;
}

// Coming back

bool PropellerPlatform::IsWaiting() const { return states && states->Is<States::WaitingToAppear>(); }

void PropellerPlatform::Reappear(bool isTriggeringExternally) {
  bool waits = movementBehaviour == MovementBehaviours::WaitToSteppedOn;
  bool isInPhase = keepSync && !isTriggeringExternally && !stateSwitcher.IsOutOfStep();
  if (waits ? states->Is<States::WaitingToSteppedOn>() : isInPhase) return;
  if (states->IsVisible()) ShowAppearingSmoke();
  if (waits) {
    states->SwitchTo<States::WaitingToSteppedOn>();
  } else {
    offsetStartTime = keepSync ? 0 : GameTime::time;
    stateSwitcher.Rejoin(keepSync);
    ResetCollisionBoundsAfterMoving();
  }
  if (!states->Is<States::Appearing>() && !states->Is<States::Disappearing>()) ShowAppearingSmoke();
}

void PropellerPlatform::BeginAnew() {
  if (!reappearOnMainCharacterRespawn || !states) return;
  buoyancy.Clear();
  triggeredByCutscene = false;
  if (!ArmTrigger()) return Reappear(false);
  if (states->IsVisible()) ShowAppearingSmoke();
  if (!IsWaiting()) states->SwitchTo<States::WaitingToAppear>();
}

#include "objects/SwitchPlatform.h"

#include "audio/AudioPlayer.h"
#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "kit/StateMachine.h"
#include "pickups/TriggerPickup.h"

struct SwitchPlatform::States : StatesOf<States, SwitchPlatform>, ISwitchable {
  explicit States(SwitchPlatform& platform) : StatesOf(platform) {
    platform.triggerBehaviour == TriggerBehaviours::IgnoreTrigger ? Start<SlottedOut>() : Start<WaitingToAppear>();
  }

  void SwitchState(int iState) override {
    if (iState == static_cast<int>(StateNames::SlotIn))
      SwitchTo<WarningSlottingIn>();
    else
      SwitchTo<SlottingOut>();
  }
  bool CanSwitchState(int, bool) override { return !Is<WaitingToAppear>(); }

  void Play(const char* clip) { mainObject.sprite->PlayFrom(mainObject.sprite->Find(clip)); }
  bool IsPlaying(const char* clip) const { return mainObject.sprite->IsPlaying(mainObject.sprite->Find(clip)); }
  void PlayIfVisible(const OneShotAudio& sound) const {
    if (mainObject.IsInsideVisibleArea()) sound.Play();
  }

  /// There, but nothing meets it.
  struct Passable : BaseState {
    void begin() override { Owner().mainObject.isIgnored = true; }
    void end(StateType) override { Owner().mainObject.isIgnored = false; }
  };

  struct WaitingToAppear : Passable {
    void begin() override {
      Passable::begin();
      if (!Owner().IsPlaying("off") && !Owner().IsPlaying("blinkOff")) Owner().Play("blinkOff");
      update(0);
    }
    void update(float) override {
      SwitchPlatform& platform = Owner().mainObject;
      platform.object().SetPosition(platform.CalculatePosition(0));
    }
  };

  struct SlottedOut : BaseState {
    void begin() override { Owner().Play("on"); }
  };

  struct WarningSlottingIn : BaseState {
    void begin() override {
      Owner().Play("warning");
      Owner().PlayIfVisible(AudioPlayer::switchPlatformShake);
      startPosition = Picture().LocalPosition();
      ShowDust();
    }
    void update(float) override {
      Shake();
      if (!Owner().IsPlaying("warning")) Owner().SwitchTo<SlottingIn>();
    }
    void end(StateType) override { Picture().SetLocalPosition(startPosition); }

   private:
    Object& Picture() const { return Owner().mainObject.sprite->object(); }

    void Shake() {
      constexpr float shakeTime = 0.3f, tick = 0.06f;
      float time = Passed();
      bool isRight = static_cast<int>(time / tick) % 2 == 0;
      float way = time >= shakeTime ? 0 : isRight ? engine::unitsPerPixel : -engine::unitsPerPixel;
      Picture().SetLocalPosition(startPosition + Vector3(way, 0, 0));
    }

    void ShowDust() const {
      const Box box = Owner().mainObject.Bounds();
      for (int left = Random::Range(1, 3); left > 0; --left) {
        Vector3 place{Random::Range(box.Min().x, box.Max().x), Random::Range(box.Min().y, box.Max().y),
                      Owner().mainObject.object().Position().z};
        FxSprite::Spawn(place, FxSprite::Clips::SwitchPlatformDust1, Random::Value() > 0.5f, -1);
      }
    }

    Vector3 startPosition;
  };

  struct SlottingIn : Passable {
    void begin() override {
      Owner().Play("blinkOff");
      Owner().PlayIfVisible(AudioPlayer::switchPlatformIn);
    }
    void update(float) override {
      constexpr float carriesFor = 0.15f;
      SwitchPlatform& platform = Owner().mainObject;
      if (platform.sprite->Seconds() >= carriesFor) platform.isIgnored = true;
      if (!Owner().IsPlaying("blinkOff")) Owner().SwitchTo<SlottedIn>();
    }
  };

  struct SlottedIn : Passable {
    void begin() override {
      Passable::begin();
      Owner().Play("off");
    }
  };

  struct SlottingOut : Passable {
    void begin() override {
      Passable::begin();
      Owner().Play("blinkOn");
      Owner().PlayIfVisible(AudioPlayer::switchPlatformOut);
    }
    void update(float) override {
      constexpr float carriesFrom = 0.08f;
      SwitchPlatform& platform = Owner().mainObject;
      if (platform.sprite->Seconds() >= carriesFrom) platform.isIgnored = false;
      if (!Owner().IsPlaying("blinkOn")) Owner().SwitchTo<SlottedOut>();
    }
  };
};

SwitchPlatform::SwitchPlatform() : TileTrackMover(static_cast<Sprite&>(*this)) {}
SwitchPlatform::~SwitchPlatform() = default;

void SwitchPlatform::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  TileTrackMover::Describe(fields);
  fields("stateSlots", stateSlots)("reappearOnMainCharacterRespawn", reappearOnMainCharacterRespawn)(
      "nextSwitchPlatform", nextSwitchPlatform);
}

void SwitchPlatform::OnCreate() {
  GenericSprite::OnCreate();
  sprite = object().Get<SpriteAnimator>("sprite");
  CreateMover();
}

void SwitchPlatform::CreateStates() {
  if (states) Logging::LogError("already created states");
  states = std::make_unique<States>(*this);
  stateSwitcher = {};
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, true, true);
}

void SwitchPlatform::OnLateStep() {
  if (!states) return;
  stateSwitcher.Update();
  if (triggerZone && triggerZone->HasBeenPickedUp() && !std::exchange(hasTriggered, true) &&
      triggerBehaviour == TriggerBehaviours::AppearOnTrigger)
    stateSwitcher.Reset(0);
  states->Update();
  TriggerNext();
  if (!states->Is<States::WaitingToAppear>()) object().SetPosition(CalculatePosition(stateSwitcher.CurrentLoopTime()));
  GenericSprite::OnLateStep();
}

// Chains

void SwitchPlatform::TriggerNext() {
  if (hasTriggeredNextSwitchPlatform || !nextSwitchPlatform || !IsMainCharacterStanding() ||
      !nextSwitchPlatform->CanBeTriggeredExternally())
    return;
  nextSwitchPlatform->TriggerExternally();
  hasTriggeredNextSwitchPlatform = true;
}

bool SwitchPlatform::CanBeTriggeredExternally() const {
  return triggerBehaviour == TriggerBehaviours::TriggeredExternally && states && states->Is<States::WaitingToAppear>();
}

void SwitchPlatform::TriggerExternally() {
  if (!CanBeTriggeredExternally()) return Logging::LogError("can't be triggered externally");
  stateSwitcher.Reset(0);
}

// Respawns

void SwitchPlatform::OnMainCharacterSpawn() {
  Sprite::ForEach<SwitchPlatform>([](SwitchPlatform& platform) { platform.WaitForTrigger(); });
}

void SwitchPlatform::WaitForTrigger() {
  if (triggerBehaviour == TriggerBehaviours::IgnoreTrigger || !reappearOnMainCharacterRespawn || !states) return;
  hasTriggered = hasTriggeredNextSwitchPlatform = false;
  if (triggerZone && triggerBehaviour == TriggerBehaviours::AppearOnTrigger) triggerZone->ResetHasBeenPickedUp();
  if (states->Is<States::WaitingToAppear>()) return;
  ShowAppearingSmoke();
  states->SwitchTo<States::WaitingToAppear>();
  ShowAppearingSmoke();
}

void SwitchPlatform::ShowAppearingSmoke() const {
  constexpr float below = 0.3f;
  FxSprite::Spawn(object().Position() - Vector3(0, below, 0), FxSprite::Clips::LizardSmokeDying, true, 5);
}

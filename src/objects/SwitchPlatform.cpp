#include "objects/SwitchPlatform.h"

#include "audio/AudioPlayer.h"
#include "collision/SpriteStates.h"
#include "effects/FxSprite.h"
#include "engine/maths/Random.h"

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

  void PlayIfVisible(const OneShotAudio& sound) const {
    if (mainObject.IsInsideVisibleArea()) sound.Play();
  }

  using Passable = ::Passable<BaseState>;

  struct WaitingToAppear : Passable {
    void begin() override {
      Passable::begin();
      if (!Thing().sprite->IsPlaying("off") && !Thing().sprite->IsPlaying("blinkOff"))
        Thing().sprite->PlayFrom("blinkOff");
      update(0);
    }
    void update(float) override {
      SwitchPlatform& platform = Thing();
      platform.object().SetPosition(platform.CalculatePosition(0));
    }
  };

  struct SlottedOut : BaseState {
    void begin() override { Thing().sprite->PlayFrom("on"); }
  };

  struct WarningSlottingIn : BaseState {
    void begin() override {
      Thing().sprite->PlayFrom("warning");
      Machine().PlayIfVisible(AudioPlayer::switchPlatformShake);
      startPosition = Picture().LocalPosition();
      ShowDust();
    }
    void update(float) override {
      Shake();
      if (!Thing().sprite->IsPlaying("warning")) SwitchTo<SlottingIn>();
    }
    void end(StateType) override { Picture().SetLocalPosition(startPosition); }

   private:
    Object& Picture() const { return Thing().sprite->object(); }

    void Shake() {
      constexpr float shakeTime = 0.3f, tick = 0.06f;
      float time = Passed();
      bool isRight = static_cast<int>(time / tick) % 2 == 0;
      float offset = time >= shakeTime ? 0 : isRight ? engine::unitsPerPixel : -engine::unitsPerPixel;
      Picture().SetLocalPosition(startPosition + Vector3(offset, 0, 0));
    }

    void ShowDust() const {
      const Box box = Thing().Bounds();
      for (int left = Random::Range(1, 3); left > 0; --left) {
        Vector3 place{Random::Range(box.Min().x, box.Max().x), Random::Range(box.Min().y, box.Max().y),
                      Thing().object().Position().z};
        FxSprite::Spawn(place, FxSprite::Clips::SwitchPlatformDust1, Random::Value() > 0.5f, -1);
      }
    }

    Vector3 startPosition;
  };

  struct SlottingIn : Passable {
    void begin() override {
      Thing().sprite->PlayFrom("blinkOff");
      Machine().PlayIfVisible(AudioPlayer::switchPlatformIn);
    }
    void update(float) override {
      constexpr float carriesFor = 0.15f;
      SwitchPlatform& platform = Thing();
      if (platform.sprite->Seconds() >= carriesFor) platform.isIgnored = true;
      if (!Thing().sprite->IsPlaying("blinkOff")) SwitchTo<SlottedIn>();
    }
  };

  struct SlottedIn : Passable {
    void begin() override {
      Passable::begin();
      Thing().sprite->PlayFrom("off");
    }
  };

  struct SlottingOut : Passable {
    void begin() override {
      Passable::begin();
      Thing().sprite->PlayFrom("blinkOn");
      Machine().PlayIfVisible(AudioPlayer::switchPlatformOut);
    }
    void update(float) override {
      constexpr float carriesFrom = 0.08f;
      SwitchPlatform& platform = Thing();
      if (platform.sprite->Seconds() >= carriesFrom) platform.isIgnored = false;
      if (!Thing().sprite->IsPlaying("blinkOn")) SwitchTo<SlottedOut>();
    }
  };
};

void SwitchPlatform::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  TileTrackMover::Describe(fields);
  MEMBERS(fields, stateSlots, reappearOnMainCharacterRespawn, nextSwitchPlatform);
}

void SwitchPlatform::OnCreate() {
  GenericSprite::OnCreate();
  sprite = object().Get<SpriteAnimator>("sprite");
  CreateMover();
}

void SwitchPlatform::CreateStates() {
  if (states) Logging::LogError("already created states");
  states.Make(*this);
  stateSwitcher = {};
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, true, true);
}

void SwitchPlatform::OnLateStep() {
  if (!states) return;
  stateSwitcher.Update();
  BeginOnTrigger();
  states->Update();
  if (IsMainCharacterStanding()) TriggerNext(nextSwitchPlatform);
  if (!IsWaiting()) object().SetPosition(CalculatePosition(stateSwitcher.CurrentLoopTime()));
  GenericSprite::OnLateStep();
}

bool SwitchPlatform::IsWaiting() const { return states && states->Is<States::WaitingToAppear>(); }

void SwitchPlatform::BeginAnew() {
  if (!reappearOnMainCharacterRespawn || !states || !ArmTrigger() || IsWaiting()) return;
  ShowAppearingSmoke();
  states->SwitchTo<States::WaitingToAppear>();
  ShowAppearingSmoke();
}

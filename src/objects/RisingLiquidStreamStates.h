#pragma once
#include "audio/AudioManager.h"
#include "engine/maths/Random.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "kit/StateMachine.h"
#include "objects/RisingLiquidStream.h"
#include "pickups/TriggerPickup.h"

/// The states of a jet: up and down again without end, or a burst that falls back.
struct RisingLiquidStream::States : StatesOf<States, RisingLiquidStream> {
  explicit States(RisingLiquidStream& jet) : StatesOf(jet) { Start<Contracted>(); }

  void Reset() {
    switch (mainObject.behaviour) {
      case Behaviours::Continuous: return SwitchToRightState();
      case Behaviours::Triggered: return SwitchTo<Contracted>();
      case Behaviours::Burst: return SwitchTo<Hiding>();
      case Behaviours::BurstLoop:
      case Behaviours::BurstLoopContinuous: return SwitchTo<WarningToExpandUsingCurve>(true, false);
    }
  }

  float LoopTime() const {
    const RisingLiquidStream& jet = mainObject;
    float period = jet.contractedRestTime + jet.expandTime + jet.expandedRestTime + jet.contractTime;
    return std::fmod(GameTime::time + jet.timeOffset, period);
  }

  // A continuous jet follows the clock, so that equal ones stay in phase whatever happens to the heroine.
  void SwitchToRightState() {
    if (Is<ExpandingUsingCurve>() || Is<Dropping>() || Is<Hiding>() || Is<WarningToExpandUsingCurve>()) return;
    float time = LoopTime(), end = mainObject.contractedRestTime;
    if (time <= end) return SwitchTo<Contracted>();
    if (time <= (end += mainObject.expandTime)) return SwitchTo<Expanding>();
    if (time <= end + mainObject.expandedRestTime) return SwitchTo<Expanded>();
    SwitchTo<Contracting>();
  }

  struct JetState : BaseState {
    void begin() override {
      Jet().columnAnimator->PlayFrom(Jet().clips.body);
      Jet().foam->PlayFrom(Jet().clips.foam);
    }

   protected:
    RisingLiquidStream& Jet() const { return Thing(); }
    void SetHeight(float height) {
      const States& states = Machine();
      float time = GameTime::time - states.startTime + states.extraWaveHeightTimeStart;
      Jet().SetHeight(height + std::sin(time * 2) * 0.025f);
    }
  };

  // Up and down again. A continuous jet reads its height from the clock, a triggered one keeps its own time.

  struct Cycle : JetState {
    void begin() override {
      JetState::begin();
      if (Jet().showFoamBottomInContinuousState) Jet().ShowFoamBottom(Jet().clips.foamBottom);
    }
    void update(float) override {
      if (Jet().behaviour == Behaviours::Continuous) Machine().SwitchToRightState();
      if (Machine().stateMachine.currentState() != this) return;
      SetHeight(Lerp(Jet().restDistance, Jet().expandDistance, Share()));
      if (Jet().behaviour == Behaviours::Triggered) Advance();
    }

   protected:
    virtual float Share() const = 0;  // of the way up
    virtual void Advance() = 0;
    /// The progress, 0 to 1, of a move that takes `time` and begins at `start` in the loop.
    float Progress(float start, float time) const {
      return Clamp01((Jet().behaviour == Behaviours::Continuous ? Machine().LoopTime() - start : Passed()) / time);
    }
  };

  struct Contracted : Cycle {
    float Share() const override { return Jet().expandPositionCurve.At(0); }
    void Advance() override {
      AwaitedZone& zone = Jet().zone;
      if (zone.IsTaken() ? Passed() >= Jet().contractedRestTime : zone.Take()) SwitchTo<Expanding>();
    }
  };

  struct Expanding : Cycle {
    float Progress() const { return Cycle::Progress(Jet().contractedRestTime, Jet().expandTime); }
    float Share() const override { return Jet().expandPositionCurve.At(Progress()); }
    void Advance() override {
      if (Progress() >= 1) SwitchTo<Expanded>();
    }
  };

  struct Expanded : Cycle {
    float Share() const override { return Jet().expandPositionCurve.At(1); }
    void Advance() override {
      if (Passed() >= Jet().expandedRestTime) SwitchTo<Contracting>();
    }
  };

  struct Contracting : Cycle {
    float Progress() const {
      float start = Jet().contractedRestTime + Jet().expandTime + Jet().expandedRestTime;
      return Cycle::Progress(start, Jet().contractTime);
    }
    float Share() const override { return Jet().contractPositionCurve.At(Progress()); }
    void Advance() override {
      if (Progress() >= 1) SwitchTo<Contracted>();
    }
  };

  // Bursts

  /// Foams at its base for a while.
  struct WarningToExpandUsingCurve : JetState {
    void Initialize(bool warnAgainAfterDropping, bool ignoreHeroineInTheAir) {
      switchToWarningAfterDropping = warnAgainAfterDropping;
      ignoreMainCharacterOnTheFloor = ignoreHeroineInTheAir;
    }
    void begin() override {
      JetState::begin();
      Jet().ShowColumn(false);
      Jet().ShowFoamBottom(Jet().clips.foamBottomSplash);
      Jet().SetHeight(0);
    }
    void restart() override {
      ForgetArguments();
      startTime = GameTime::time;
      begin();
    }
    void update(float) override {
      if (Passed() > Jet().warningTime && IsAsked() && IsHeroineReady())
        SwitchTo<ExpandingUsingCurve>(switchToWarningAfterDropping);
    }
    void end(StateType) override {
      Jet().ShowColumn(true);
      Jet().HideFoamBottom();
    }

   private:
    bool IsAsked() const {
      return !switchToWarningAfterDropping || Jet().behaviour == Behaviours::BurstLoopContinuous ||
             Jet().zone.IsEntered();
    }
    bool IsHeroineReady() const {
      Heroine* heroine = Heroine::Instance();
      return switchToWarningAfterDropping || ignoreMainCharacterOnTheFloor || (heroine && heroine->IsOnTheFloor());
    }
    bool switchToWarningAfterDropping = false, ignoreMainCharacterOnTheFloor = false;
  };

  /// The burst.
  struct ExpandingUsingCurve : JetState {
    void Initialize(bool warnAgainAfterDropping) { switchToWarningAfterDropping = warnAgainAfterDropping; }
    void begin() override {
      JetState::begin();
      Jet().foam->PlayFrom(Jet().clips.foamAppear);
      Jet().ShowFoamBottom(Jet().clips.foamBottomSplash);
      Jet().SetSplashing(true);
      FollowCurve();
      if (Jet().BodySprite()->IsInsideVisibleArea()) AudioManager::PlayRisingWaterStreamBurstAudioClip();
    }
    void update(float) override {
      constexpr float splashTime = 0.15f;
      if (!Jet().foam->IsPlaying(Jet().clips.foamAppear)) Jet().foam->Play(Jet().clips.foam);
      if (Passed() > splashTime) Jet().SetSplashing(false);
      FollowCurve();
      if (Jet().expandUsingCurveDropAfterTime != -1 && Passed() > Jet().expandUsingCurveDropAfterTime)
        SwitchTo<Dropping>(switchToWarningAfterDropping);
    }
    void end(StateType) override {
      Jet().SetSplashing(false);
      Jet().HideFoamBottom();
    }
    bool HasJustBegun() const {
      constexpr float burstTime = 0.06f;
      return Passed() < burstTime;
    }
    float Velocity() const {
      constexpr float unitsPerVelocity = 13;  // a second
      float time = Clamp(GameTime::deltaTime, 1 / 60.0f, 1 / 30.0f);
      return (HeightAfter(Passed()) - HeightAfter(Passed() - time)) / time / unitsPerVelocity;
    }

   private:
    float HeightAfter(float seconds) const {
      return Jet().customPositionCurve.At(seconds) * Jet().customPositionCurveScale;
    }
    void FollowCurve() { SetHeight(HeightAfter(Passed())); }
    bool switchToWarningAfterDropping = false;
  };

  /// One last push, then the column falls back and splashes at its base.
  struct Dropping : JetState {
    enum class SplashStep { Waiting, Started, Ended };

    void Initialize(bool warnAgainAfterDropping) { switchToWarningAfterDropping = warnAgainAfterDropping; }
    void begin() override {
      JetState::begin();
      startHeight = Jet().Height();
      splashStep = SplashStep::Waiting;
      hasPlayedFoamDisappear = false;
    }
    void update(float) override {
      float height = CurrentHeight();
      SetHeight(height);
      if (Passed() > Jet().lastPushTime && height < 1 && !std::exchange(hasPlayedFoamDisappear, true))
        Jet().foam->PlayFrom(Jet().clips.foamDisappear);
      Splash(height);
    }
    void end(StateType) override {
      Jet().ShowColumn(true);
      Jet().HideFoamBottom();
      Jet().SetSplashing(false);
    }

   private:
    float CurrentHeight() const {
      constexpr float dropSpeed = 3.2f;
      float falling = Passed() - Jet().lastPushTime;
      if (falling <= 0) return Jet().lastPushDistance * Jet().expandPositionCurve.At(1.5f * Passed()) + startHeight;
      return Jet().dropPositionCurve.At(falling * dropSpeed / startHeight) * (Jet().lastPushDistance + startHeight);
    }

    void Splash(float height) {
      constexpr float flat = 0.1f, splashTime = 0.3f;
      float passed = GameTime::time - splashStartTime;
      const engine::ClipRef& clip = Jet().clips.foamBottomSplash;
      if (splashStep == SplashStep::Waiting && height <= flat) {
        splashStep = SplashStep::Started;
        splashStartTime = GameTime::time;
        Jet().ShowFoamBottom(clip);
        Jet().SetSplashing(true);
      } else if (splashStep == SplashStep::Started && passed > splashTime) {
        splashStep = SplashStep::Ended;
        Jet().SetSplashing(false);
        Jet().ShowColumn(false);
      } else if (splashStep == SplashStep::Ended && !Jet().foamBottom->IsPlaying(clip) &&
                 passed > Jet().burstLoopWaitBeforeExpandTime + (clip ? clip->Length() : 0)) {
        switchToWarningAfterDropping ? SwitchTo<WarningToExpandUsingCurve>(true, false) : SwitchTo<Hiding>();
      }
    }

    bool switchToWarningAfterDropping = false, hasPlayedFoamDisappear = false;
    float startHeight = 0, splashStartTime = 0;
    SplashStep splashStep = SplashStep::Waiting;
  };

  struct Hiding : JetState {
    void begin() override {
      Jet().ShowColumn(false);
      Jet().HideFoamBottom();
      Jet().SetHeight(0);
      Jet().zone.Arm();
    }
    void update(float) override {
      Heroine* heroine = Heroine::Instance();
      const AwaitedZone& zone = Jet().zone;
      if (Jet().behaviour != Behaviours::Burst || !heroine || heroine->IsDyingOrAppearing() || !zone) return;
      if (!zone.IsEntered() && !zone->Bounds().Overlaps(heroine->MakeBounds())) return;
      AudioManager::PlayFloorButtonUpAudioClip();
      SwitchTo<WarningToExpandUsingCurve>(false, false);
    }
    void end(StateType) override { Jet().ShowColumn(true); }
  };

  float startTime = GameTime::time;
  float extraWaveHeightTimeStart = Random::Range(0.0f, 10.0f);  // neighbours don't sway alike
};

#include "objects/RisingLiquidStream.h"

#include "audio/AudioManager.h"
#include "camera_fx/FxSprite.h"
#include "character/MainCharacterMove.h"
#include "engine/maths/Random.h"
#include "frame/CachedSpriteAnimationClips.h"
#include "frame/StateMachine.h"
#include "pickups/TriggerPickup.h"

using engine::Vector3;

std::vector<engine::Ref<RisingLiquidStream>> RisingLiquidStream::instances;

struct RisingLiquidStream::States : StatesOf<States, RisingLiquidStream> {
  explicit States(RisingLiquidStream& jet) : StatesOf(jet) { Start<Contracted>(); }

  void Reset() {
    switch (mainObject.behaviour) {
      case Behaviours::Continuous: SwitchToRightState(); break;
      case Behaviours::Triggered: SwitchTo<Contracted>(); break;
      case Behaviours::Burst: SwitchTo<Hiding>(); break;
      case Behaviours::BurstLoop:
      case Behaviours::BurstLoopContinuous: SwitchTo<WarningToExpandUsingCurve>(true, false); break;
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
    if (time <= end) return SwitchIfOther<Contracted>();
    if (time <= (end += mainObject.expandTime)) return SwitchIfOther<Expanding>();
    if (time <= end + mainObject.expandedRestTime) return SwitchIfOther<Expanded>();
    SwitchIfOther<Contracting>();
  }
  template <class S>
  void SwitchIfOther() {
    if (!Is<S>()) SwitchTo<S>();
  }

  void SetHeight(float height) {
    float wave = std::sin((GameTime::time - startTime + extraWaveHeightTimeStart) * 2) * 0.025f;
    mainObject.SetHeight(height + wave);
  }

  float startTime = GameTime::time;
  float extraWaveHeightTimeStart = engine::Random::Range(0.0f, 10.0f);

  /// Shared by the four states of the cycle.
  struct Cycle : BaseState {
    void begin() override {
      RisingLiquidStream& jet = Owner().mainObject;
      jet.columnAnimator->PlayFrom(jet.clips.body);
      jet.foam->PlayFrom(jet.clips.foam);
      if (jet.showFoamBottomInContinuousState) {
        jet.foamBottom->Play(jet.clips.foamBottom);
        jet.foamBottom->ShownOn().visible = true;
      }
      startTime = GameTime::time;
    }
    void update(float) override {
      RisingLiquidStream& jet = Owner().mainObject;
      Owner().SetHeight(engine::Lerp(jet.restDistance, jet.expandDistance, Share()));
      if (jet.behaviour == Behaviours::Continuous)
        Owner().SwitchToRightState();
      else if (jet.behaviour == Behaviours::Triggered)
        Advance();
    }

   protected:
    virtual float Share() const = 0;  // of the way up
    virtual void Advance() = 0;       // of a triggered jet, which keeps its own time
    float Passed() const { return GameTime::time - startTime; }
    /// Seconds since the state began, by the clock for a continuous jet.
    float PassedInLoop(float stateStart) const {
      return Owner().mainObject.behaviour == Behaviours::Continuous ? Owner().LoopTime() - stateStart : Passed();
    }
    float startTime = 0;
  };

  struct Contracted : Cycle {
    float Share() const override { return Owner().mainObject.expandPositionCurve.At(0); }
    void Advance() override {
      RisingLiquidStream& jet = Owner().mainObject;
      if (jet.hasEverTriggered ? Passed() >= jet.contractedRestTime
                               : jet.triggerPickup && jet.triggerPickup->HasBeenPickedUp()) {
        jet.hasEverTriggered = true;
        Owner().SwitchTo<Expanding>();
      }
    }
  };

  struct Expanding : Cycle {
    float Progress() const {
      const RisingLiquidStream& jet = Owner().mainObject;
      return engine::Clamp01(PassedInLoop(jet.contractedRestTime) / jet.expandTime);
    }
    float Share() const override { return Owner().mainObject.expandPositionCurve.At(Progress()); }
    void Advance() override {
      if (Progress() >= 1) Owner().SwitchTo<Expanded>();
    }
  };

  struct Expanded : Cycle {
    float Share() const override { return Owner().mainObject.expandPositionCurve.At(1); }
    void Advance() override {
      if (Passed() >= Owner().mainObject.expandedRestTime) Owner().SwitchTo<Contracting>();
    }
  };

  struct Contracting : Cycle {
    float Progress() const {
      const RisingLiquidStream& jet = Owner().mainObject;
      return engine::Clamp01(PassedInLoop(jet.contractedRestTime + jet.expandTime + jet.expandedRestTime) /
                             jet.contractTime);
    }
    float Share() const override { return Owner().mainObject.contractPositionCurve.At(Progress()); }
    void Advance() override {
      if (Progress() >= 1) Owner().SwitchTo<Contracted>();
    }
  };

  /// Foams at its base for a while, then bursts.
  struct WarningToExpandUsingCurve : BaseState {
    void Initialize(bool warnAgainAfterDropping, bool ignoreHeroineInTheAir) {
      switchToWarningAfterDropping = warnAgainAfterDropping;
      ignoreMainCharacterOnTheFloor = ignoreHeroineInTheAir;
    }
    void begin() override {
      RisingLiquidStream& jet = Owner().mainObject;
      jet.columnAnimator->PlayFrom(jet.clips.body);
      jet.foam->PlayFrom(jet.clips.foam);
      jet.ShowColumn(false);
      jet.foamBottom->ShownOn().visible = true;
      jet.foamBottom->PlayFrom(jet.clips.foamBottomSplash);
      jet.SetHeight(0);
      startTime = GameTime::time;
    }
    void restart() override {
      ForgetArguments();
      begin();
    }
    void update(float) override {
      RisingLiquidStream& jet = Owner().mainObject;
      MainCharacterMove* heroine = MainCharacterMove::Instance();
      bool isAsked = !switchToWarningAfterDropping || jet.behaviour == Behaviours::BurstLoopContinuous ||
                     (jet.triggerPickup && jet.triggerPickup->HasBeenPickedUp());
      bool isHeroineReady =
          switchToWarningAfterDropping || ignoreMainCharacterOnTheFloor || (heroine && heroine->IsOnTheFloor());
      if (GameTime::time - startTime > jet.warningTime && isAsked && isHeroineReady)
        Owner().SwitchTo<ExpandingUsingCurve>(switchToWarningAfterDropping);
    }
    void end(StateType) override {
      Owner().mainObject.ShowColumn(true);
      Owner().mainObject.foamBottom->ShownOn().visible = false;
    }
    bool switchToWarningAfterDropping = false, ignoreMainCharacterOnTheFloor = false;
    float startTime = 0;
  };

  /// The burst.
  struct ExpandingUsingCurve : BaseState {
    void Initialize(bool warnAgainAfterDropping) { switchToWarningAfterDropping = warnAgainAfterDropping; }
    void begin() override {
      RisingLiquidStream& jet = Owner().mainObject;
      jet.columnAnimator->PlayFrom(jet.clips.body);
      jet.foam->PlayFrom(jet.clips.foamAppear);
      jet.foamBottom->PlayFrom(jet.clips.foamBottomSplash);
      jet.foam->ShownOn().visible = jet.foamBottom->ShownOn().visible = true;
      startTime = GameTime::time;
      SetHeight();
      if (jet.BodySprite()->IsInsideVisibleArea()) AudioManager::PlayRisingWaterStreamBurstAudioClip();
    }
    void update(float) override {
      RisingLiquidStream& jet = Owner().mainObject;
      if (!jet.foam->IsPlaying(jet.clips.foamAppear)) jet.foam->Play(jet.clips.foam);
      SetHeight();
      if (jet.expandUsingCurveDropAfterTime != -1 && Passed() > jet.expandUsingCurveDropAfterTime)
        Owner().SwitchTo<Dropping>(switchToWarningAfterDropping);
    }
    void end(StateType) override { Owner().mainObject.foam->Play(Owner().mainObject.clips.foam); }

    float Passed() const { return GameTime::time - startTime; }
    void SetHeight() {
      RisingLiquidStream& jet = Owner().mainObject;
      Owner().SetHeight(jet.customPositionCurve.At(Passed()) * jet.customPositionCurveScale);
    }
    bool switchToWarningAfterDropping = false;
    float startTime = 0;
  };

  /// One last push, then the column falls back and splashes at its base.
  struct Dropping : BaseState {
    enum class SplashStep { Waiting, Started, Ended };

    void Initialize(bool warnAgainAfterDropping) { switchToWarningAfterDropping = warnAgainAfterDropping; }
    void begin() override {
      RisingLiquidStream& jet = Owner().mainObject;
      jet.columnAnimator->PlayFrom(jet.clips.body);
      jet.foam->PlayFrom(jet.clips.foam);
      startTime = GameTime::time;
      startHeight = jet.Height();
      splashStep = SplashStep::Waiting;
      hasPlayedFoamDisappear = false;
    }
    void update(float) override {
      RisingLiquidStream& jet = Owner().mainObject;
      float passed = GameTime::time - startTime, height;
      if (passed <= jet.lastPushTime) {
        height = jet.lastPushDistance * jet.expandPositionCurve.At(1.5f * passed) + startHeight;
      } else {
        constexpr float dropSpeed = 3.2f;
        float share = jet.dropPositionCurve.At((passed - jet.lastPushTime) * dropSpeed / startHeight);
        height = share * (jet.lastPushDistance + startHeight);
        if (height < 1 && !std::exchange(hasPlayedFoamDisappear, true)) jet.foam->PlayFrom(jet.clips.foamDisappear);
      }
      Owner().SetHeight(height);
      Splash(height);
    }
    void end(StateType) override {
      Owner().mainObject.ShowColumn(true);
      Owner().mainObject.foamBottom->ShownOn().visible = false;
    }

    void Splash(float height) {
      RisingLiquidStream& jet = Owner().mainObject;
      float passed = GameTime::time - splashStartTime;
      if (splashStep == SplashStep::Waiting && height <= 0.1f) {
        splashStep = SplashStep::Started;
        splashStartTime = GameTime::time;
        jet.foamBottom->ShownOn().visible = true;
        jet.foamBottom->PlayFrom(jet.clips.foamBottomSplash);
      } else if (splashStep == SplashStep::Started && passed > 0.3f) {
        splashStep = SplashStep::Ended;
        jet.ShowColumn(false);
      } else if (splashStep == SplashStep::Ended && !jet.foamBottom->IsPlaying(jet.clips.foamBottomSplash) &&
                 passed > jet.burstLoopWaitBeforeExpandTime +
                              (jet.clips.foamBottomSplash ? jet.clips.foamBottomSplash->Length() : 0)) {
        jet.foamBottom->ShownOn().visible = false;
        switchToWarningAfterDropping ? Owner().SwitchTo<WarningToExpandUsingCurve>(true, false)
                                     : Owner().SwitchTo<Hiding>();
      }
    }
    bool switchToWarningAfterDropping = false, hasPlayedFoamDisappear = false;
    float startTime = 0, startHeight = 0, splashStartTime = 0;
    SplashStep splashStep = SplashStep::Waiting;
  };

  struct Hiding : BaseState {
    void begin() override {
      RisingLiquidStream& jet = Owner().mainObject;
      jet.ShowColumn(false);
      jet.SetHeight(0);
      if (jet.triggerPickup) jet.triggerPickup->ResetHasBeenPickedUp();
    }
    void update(float) override {
      RisingLiquidStream& jet = Owner().mainObject;
      MainCharacterMove* heroine = MainCharacterMove::Instance();
      if (jet.behaviour != Behaviours::Burst || !heroine || heroine->IsDyingOrAppearing() || !jet.triggerPickup) return;
      if (!jet.triggerPickup->HasBeenPickedUp() && !jet.triggerPickup->Bounds().Overlaps(heroine->MakeBounds())) return;
      AudioManager::PlayFloorButtonUpAudioClip();
      Owner().SwitchTo<WarningToExpandUsingCurve>(false, false);
    }
    void end(StateType) override { Owner().mainObject.ShowColumn(true); }
  };
};

RisingLiquidStream::RisingLiquidStream() = default;
RisingLiquidStream::~RisingLiquidStream() = default;

void RisingLiquidStream::Describe(engine::Fields& fields) {
  PushingLiquidStream::Describe(fields);
  fields("behaviour", behaviour)("timeOffset", timeOffset)("expandVelocity", expandVelocity)(
      "contractVelocity", contractVelocity)("expandDistance", expandDistance)("restDistance", restDistance)(
      "contractedRestTime", contractedRestTime)("expandedRestTime", expandedRestTime)("warningTime", warningTime)(
      "lastPushTime", lastPushTime)("lastPushDistance", lastPushDistance)("customPositionCurve", customPositionCurve)(
      "customPositionCurveScale", customPositionCurveScale)(
      "expandUsingCurveDropAfterTime", expandUsingCurveDropAfterTime)("burstingForce", burstingForce)(
      "burstLoopWaitBeforeExpandTime", burstLoopWaitBeforeExpandTime)("expandPositionCurve", expandPositionCurve)(
      "contractPositionCurve", contractPositionCurve)("dropPositionCurve", dropPositionCurve)(
      "showFoamBottomInContinuousState", showFoamBottomInContinuousState);
}

void RisingLiquidStream::OnCreate() {
  PushingLiquidStream::OnCreate();
  instances.push_back(this);
  columnAnimator = object().Get<engine::SpriteAnimator>("body/sprite");
  column = object().Get<engine::TiledSprite>("body/sprite");
  columnCollider = object().Get<engine::BoxCollider>("body/sprite");
  foam = object().Get<engine::SpriteAnimator>("foam/sprite");
  foamBottom = object().Get<engine::SpriteAnimator>("foamBottom");
  triggerPickup = object().GetBelow<TriggerPickup>();
  UNBUILT();  // splash particles at its base, bubbles inside, shading of the column

  static constexpr const char* sheets[] = {"risingWaterStream", "risingWaterStream", "risingLavaStream",
                                           "risingCorruptStream"};
  std::string sheet = std::string(sheets[static_cast<int>(liquidType)]) + "SpriteAnimation";
  std::string wide = liquidType == LiquidTypes::WaterWide ? "Wide" : "";
  auto find = [&](const char* clip) { return CachedSpriteAnimationClips::GetAnimationClip(sheet, clip + wide); };
  clips = {find("streamBody"),          find("streamFoamEnd"),
           find("streamFoamEndAppear"), find("streamFoamEndDisappear"),
           find("streamFoamBottom"),    find("streamFoamBottomSplash")};

  foamBottom->ShownOn().visible = false;
  expandTime = std::abs(expandDistance - restDistance) / expandVelocity;
  contractTime = std::abs(expandDistance - restDistance) / contractVelocity;
  states = std::make_unique<States>(*this);
  Reset();
}

void RisingLiquidStream::Reset() {
  if (triggerPickup) triggerPickup->ResetHasBeenPickedUp();
  hasEverTriggered = false;
  states->Reset();
  nextTimeShowSplash = GameTime::time + engine::Random::Range(0.3f, 1.0f);
  lastShowSplash = engine::Random::Range(0, 6);
}

void RisingLiquidStream::OnMainCharacterSpawn() {
  for (size_t i = 0; i < instances.size(); ++i)
    if (instances[i]) instances[i]->Reset();
}

void RisingLiquidStream::OnStep() {
  states->Update();
  ShowSideSplashes();
}

float RisingLiquidStream::Height() const { return column->Size().y * engine::unitsPerPixel; }

void RisingLiquidStream::ShowColumn(bool visible) { column->visible = foam->ShownOn().visible = visible; }

void RisingLiquidStream::SetHeight(float height) {
  using engine::unitsPerPixel;
  height = std::max(unitsPerPixel, height);
  bool isFlat = height <= unitsPerPixel;
  column->SetSize({column->Size().x, height / unitsPerPixel});
  column->object().SetLocalPosition({0, isFlat ? -0.5f : 0, column->object().LocalPosition().z});
  column->visible = !isFlat;
  BodySprite()->isIgnored = isFlat;
  engine::Object& top = *foam->object().Parent();
  top.SetLocalPosition({top.LocalPosition().x, std::max(height, 0.1f), top.LocalPosition().z});
  PlaceOverlay(column->object().Position() + Vector3(0, height * 0.5f, 0), height);
}

void RisingLiquidStream::ShowSideSplashes() {
  engine::Box box = columnCollider->WorldBox();
  float height = box.Size().y;
  if (nextTimeShowSplash >= GameTime::time || height <= 0.5f) return;
  float pause = std::min(2.0f, 2 / height);  // high columns splash more often
  nextTimeShowSplash = GameTime::time + engine::Random::Range(0.2f * pause, 1.5f * pause);
  lastShowSplash = (lastShowSplash + engine::Random::Range(1, 6)) % 6;
  using enum FxSprite::Clips;
  FxSprite::Clips first = liquidType == LiquidTypes::Lava           ? RisingLavaStreamSmallSideSplash0
                          : liquidType == LiquidTypes::CorruptWater ? RisingCorruptWaterStreamSmallSideSplash0
                                                                    : RisingWaterStreamSmallSideSplash0;
  bool isLeft = engine::Random::Value() > 0.5f;
  float y = engine::Random::Range(box.Min().y, std::max(box.Max().y - 0.4f, box.Min().y));
  FxSprite::Spawn({isLeft ? box.Min().x : box.Max().x, y, 0},
                  static_cast<FxSprite::Clips>(static_cast<int>(first) + lastShowSplash), !isLeft, -1);
}

bool RisingLiquidStream::IsExpanding() const { return states->Is<States::Expanding>(); }
bool RisingLiquidStream::IsExpandingUsingCurve() const { return states->Is<States::ExpandingUsingCurve>(); }
bool RisingLiquidStream::IsContracting() const { return states->Is<States::Contracting>(); }
bool RisingLiquidStream::IsDropping() const { return states->Is<States::Dropping>(); }
bool RisingLiquidStream::IsHiding() const { return states->Is<States::Hiding>(); }

void RisingLiquidStream::ExpandAccordingToCustomCurve() {
  states->SwitchTo<States::WarningToExpandUsingCurve>(false, true);
}
void RisingLiquidStream::Drop() { states->SwitchTo<States::Dropping>(false); }
void RisingLiquidStream::Hide() { states->SwitchTo<States::Hiding>(); }

bool RisingLiquidStream::IsBurstingRisingLiquidStream() const {
  constexpr float burstTime = 0.06f;
  auto* burst = states->stateMachine.Find<States::ExpandingUsingCurve>();
  bool isBurstBehaviour = behaviour != Behaviours::Continuous && behaviour != Behaviours::Triggered;
  return isBurstBehaviour && IsExpandingUsingCurve() && burst->Passed() < burstTime;
}

float RisingLiquidStream::FindProximityVolume() const {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine) return -1;
  return heroine->FindVolume(columnCollider->WorldBox().center, 1, 7) * engine::InverseLerp(2, 50, column->Size().y);
}

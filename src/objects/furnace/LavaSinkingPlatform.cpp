#include "objects/furnace/LavaSinkingPlatform.h"

#include "audio/AudioManager.h"
#include "audio/ProximityVolume.h"
#include "camera/Bump.h"
#include "heroine/Heroine.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"

struct LavaSinkingPlatform::States : StatesOf<States, LavaSinkingPlatform>, ISwitchable {
  explicit States(LavaSinkingPlatform& platform) : StatesOf(platform) {
    platform.IsWaving() ? Start<Wave>() : Start<Idling>(FirstHeight());
  }

  float FirstHeight() const { return mainObject.heights[mainObject.Step(mainObject.heights.size())]; }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Idle: return SwitchTo<Idling>(mainObject.lastSetHeight);
      case StateNames::Wave: return SwitchTo<Wave>();
      case StateNames::Move: break;
    }
    float start = mainObject.lastSetHeight, end = mainObject.EndHeight();
    ++mainObject.stepCount;
    start > end ? SwitchTo<Sinking>(start, end) : SwitchTo<Rising>(start, end);
  }
  bool CanSwitchState(int, bool) override { return true; }

  /// Moves from one height to the next, as long as its slot lasts.
  struct Moving : BaseState {
    void restart() override {
      ForgetArguments();
      begin();
    }
    void Initialize(float start, float end) {
      startHeight = start;
      endHeight = end;
      if (HasMoved()) Show();
      Thing().SetHeight(start);
    }
    void end(StateType) override { Thing().SetHeight(endHeight); }

    bool HasMoved() const { return std::abs(endHeight - startHeight) > 0.01f; }

   protected:
    virtual void Show() = 0;
    void MoveBy(const Curve& progress, const Curve& shake) {
      float share = Thing().stateSwitcher.CurrentStateTimeNormalized();
      Thing().SetHeight(Lerp(startHeight, endHeight, Clamp01(progress.At(share))));
      Thing().Rumble(shake, share);
    }
    float startHeight = 0, endHeight = 0;
  };

  struct Sinking : Moving {
    void begin() override { hasFoamDisappeared = hasSounded = false; }
    void Show() override {
      Thing().PlayArrows("activate");
      Thing().PlayFoams("move");
    }
    void update(float) override {
      constexpr float least = 0.01f, nearlyGone = 0.3f;
      LavaSinkingPlatform& platform = Thing();
      MoveBy(platform.sinkingHeightAnimationCurve, platform.sinkingShakeAnimationCurve);
      if (std::abs(platform.lastSetHeight - startHeight) > least && !std::exchange(hasSounded, true))
        AudioManager::PlayLavaSinkingPlatformDownwardsDescendAudioClip(platform.FindProximityVolume());
      if (platform.lastSetHeight < nearlyGone && HasMoved() && !std::exchange(hasFoamDisappeared, true))
        platform.PlayFoams("disappear");
    }
    bool IsSunk() const { return endHeight <= 0; }

   private:
    bool hasFoamDisappeared = false, hasSounded = false;
  };

  struct Rising : Moving {
    void Show() override {
      isComingUp = startHeight <= 0 && endHeight > 0;
      Thing().PlayArrows("activate");
      Thing().PlayFoams(isComingUp ? "appear" : "move");
    }
    void update(float) override {
      MoveBy(Thing().risingHeightAnimationCurve, Thing().risingShakeAnimationCurve);
      if (!isComingUp || Thing().foamFrontSpriteAnimator->IsPlaying()) return;
      isComingUp = false;
      Thing().PlayFoams("move");
    }

   private:
    bool isComingUp = false;
  };

  struct Idling : BaseState {
    void begin() override { ShowRest(); }
    void restart() override {
      ForgetArguments();
      ShowRest();
    }
    void Initialize(float height) { Thing().SetHeight(height); }
    void update(float) override {
      if (hasSwitchedToInactive || Thing().arrowSpriteAnimator->IsPlaying()) return;
      hasSwitchedToInactive = true;
      Thing().PlayArrows("inactive");
    }

   private:
    /// After a move its lamps go out and the foam settles, unless all of it is gone.
    void ShowRest() {
      auto* before = dynamic_cast<Moving*>(Machine().stateMachine.previousState());
      auto* sinking = dynamic_cast<Sinking*>(before);
      bool hasMoved = before && before->HasMoved();
      hasSwitchedToInactive = !hasMoved || (sinking && sinking->IsSunk());
      if (!hasMoved) {
        Thing().PlayArrows("inactive");
        Thing().PlayFoams("idle");
      } else if (!hasSwitchedToInactive) {
        Thing().PlayArrows("deactivate");
        Thing().PlayFoams("stop");
        if (sinking) AudioManager::PlayLavaSinkingPlatformDownwardsStopAudioClip(Thing().FindProximityVolume());
      }
    }
    bool hasSwitchedToInactive = true;
  };

  struct Wave : BaseState {
    void begin() override {
      Swing(0);
      Thing().PlayArrows("activate");
      Thing().PlayFoams("move");
    }
    void update(float) override { Swing(Thing().stateSwitcher.CurrentStateTimeNormalized()); }

   private:
    void Swing(float share) const {
      LavaSinkingPlatform& platform = Thing();
      float progress = Clamp01(platform.waveAnimationCurve.At(platform.timeOffset + share));
      platform.SetHeight(Lerp(platform.heights[0], platform.heights[1 % platform.heights.size()], progress));
    }
  };
};

void LavaSinkingPlatform::Describe(Fields& fields) {
  MEMBERS(fields, stateSlots, heights, triggerTypes, triggerBehaviour, stepCountOffset, timeOffset, triggerOnSteppedOn,
          sinkingHeightAnimationCurve, risingHeightAnimationCurve, sinkingShakeAnimationCurve,
          risingShakeAnimationCurve, waveAnimationCurve, showingMoveDirection, size);
}

void LavaSinkingPlatform::OnFirstRun() {
  constexpr float travelBelow = 5.25f, lowest = -1.5f, highest = 10.25f, surface = 0.05f;
  if (heights.empty() || triggerTypes.empty() || stepCountOffset < 0) {
    Logging::LogError(object().name + " needs heights, trigger types and a step count offset of 0 or more");
    heights = {0};
    triggerTypes = {TriggerTypes::None};
    stepCountOffset = 0;
  }
  for (float& height : heights) height = Clamp(height, lowest, highest);
  bodySprite = object().Get<Sprite>("body");
  arrowSpriteAnimator = ExtensionMethods::FindInHierarchy(object(), "arrows")->Get<SpriteAnimator>();
  foamFrontSpriteAnimator = ExtensionMethods::FindInHierarchy(object(), "foamFront")->Get<SpriteAnimator>();
  foamBackSpriteAnimator = ExtensionMethods::FindInHierarchy(object(), "foamBack")->Get<SpriteAnimator>();
  float place = bodySprite->object().Position().y;
  baseline = place - travelBelow;
  bodyTopToPosition = place - bodySprite->Bounds().Max().y;
  for (engine::Renderer* part : bodySprite->object().AllBelow<engine::Renderer>()) part->HideBelow(baseline + surface);
  arrowSpriteAnimator->ShownOn().HideBelow(baseline + surface);
  states.Make(*this);

  bool isRunning = IsWaving() || !CanBeTriggered();
  bool isLooping = isRunning || triggerBehaviour == TriggerBehaviours::TriggerLoop;
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), CanBeTriggered() ? 0 : timeOffset, 0, isRunning, isLooping);
  if (IsWaving() && CanBeTriggered()) stateSwitcher.Pause();
  if (!triggerOnSteppedOn || triggerOnSteppedOn->CanBeTriggered()) return;
  Logging::LogError("was asked to trigger another LavaSinkingPlatform but it is not triggerable");
  triggerOnSteppedOn = nullptr;
}

void LavaSinkingPlatform::OnStep() {
  NoticeStanding();
  states->Update();
  stateSwitcher.Update();
}

// The heroine

void LavaSinkingPlatform::NoticeStanding() {
  bool isStanding = bodySprite->IsMainCharacterStanding();
  if (isStanding && triggerTypes[Step(triggerTypes.size())] == TriggerTypes::StepOn) {
    bool isForHer = CanBeTriggered() && triggerBehaviour != TriggerBehaviours::None;
    if (isForHer && !std::exchange(hasTriggeredSteppedOn, true)) Trigger();
    if (triggerOnSteppedOn && !std::exchange(hasTriggeredTriggerOnSteppedOn, true)) triggerOnSteppedOn->Trigger();
  }
  if (triggerBehaviour == TriggerBehaviours::TriggerMany && !isStanding)
    hasTriggeredSteppedOn = hasTriggeredTriggerOnSteppedOn = false;
}

void LavaSinkingPlatform::Trigger() {
  if (!states) return;  // it has never been near
  stateSwitcher.Reset(0);
  if (EndHeight() < lastSetHeight)
    AudioManager::PlayLavaSinkingPlatformDownwardsLandAudioClip();
  else
    AudioManager::PlayLavaSinkingPlatformUpwardsLandAudioClip();
}

void LavaSinkingPlatform::BeginAnew() {
  if (!states) return;
  hasTriggeredSteppedOn = hasTriggeredTriggerOnSteppedOn = false;
  stepCount = 0;
  if (IsWaving()) return;
  if (CanBeTriggered()) stateSwitcher.Pause();  // or a slot that is still to come would move it without her
  states->SwitchTo<States::Idling>(states->FirstHeight());
  PlayArrows("inactive");  // one that has gone under left its lamps on, and its foam has vanished
  PlayFoams("idle");
}

// Looks and sounds

void LavaSinkingPlatform::SetHeight(float height) {
  Object& body = bodySprite->object();
  Vector3 place = body.Position();
  body.SetPosition({place.x, baseline + height + bodyTopToPosition, place.z});
  lastSetHeight = height;
}

/// Shakes the camera up to a strength. It comes to rest by itself.
void LavaSinkingPlatform::Rumble(const Curve& shake, float share) const {
  constexpr float strongest = 0.2f, growth = 5;
  Bump* camera = Bump::OfMainCamera();
  if (camera && camera->BumpPower().x < strongest * shake.At(share)) camera->AddBump(growth * GameTime::deltaTime, 0);
}

void LavaSinkingPlatform::PlayArrows(const char* clip) const {
  std::string arrow = "arrow" + ExtensionMethods::ToLower(engine::NameOf(showingMoveDirection));
  arrowSpriteAnimator->PlayFrom(arrow + (size == Sizes::Big ? "1_" : "0_") + clip);
}

void LavaSinkingPlatform::PlayFoams(const char* clip) const {
  std::string foam = std::string(size == Sizes::Big ? "foam1_" : "foam0_") + clip;
  foamFrontSpriteAnimator->PlayFrom(foam + "Front");
  foamBackSpriteAnimator->PlayFrom(foam + "Back");
}

float LavaSinkingPlatform::FindProximityVolume() const {
  Box shown = bodySprite->Bounds();
  Vector3 top = shown.Max();
  return ProximityVolume(Box::Between({shown.Min().x, top.y - std::max(lastSetHeight, 0.0f), shown.Min().z}, top),
                         -0.3f, 2.45f);
}

float LavaSinkingPlatform::FindAutomaticMovementLoopVolume() const {
  return states && states->Is<States::Wave>() ? FindProximityVolume() : -1;
}

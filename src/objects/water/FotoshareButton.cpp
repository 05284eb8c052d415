#include "objects/water/FotoshareButton.h"

#include "audio/AudioManager.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"

namespace {

struct Voice {
  Effect rise, chime;
};
constexpr Voice voices[] = {{AudioManager::PlayMermaidLeftPillarRise, AudioManager::PlayMermaidLeftPillarChime},
                            {AudioManager::PlayMermaidCenterPillarRise, AudioManager::PlayMermaidCenterPillarChime},
                            {AudioManager::PlayMermaidRightPillarRise, AudioManager::PlayMermaidRightPillarChime}};
const Voice& VoiceOf(int index) { return voices[std::clamp(index, 0, 2)]; }

float FingerHeight() { return engine::Camera::Main()->ToWorld(engine::Input::Pointer()).y; }

}  // namespace

struct FotoshareButton::States : StatesOf<States, FotoshareButton> {
  explicit States(FotoshareButton& button) : StatesOf(button) { Start<Sunk>(false); }

  struct Sunk : BaseState {
    void begin() override {
      constexpr float outOfSight = 10;
      Thing().SetVisible(false);
      Thing().SetDepth(outOfSight);
    }
    void Initialize(bool bySliding) { sunkBySliding = bySliding; }
    void end(StateType) override { Thing().SetVisible(true); }
    bool sunkBySliding = false;
  };

  struct Rising : BaseState {
    void begin() override {
      Thing().waterSpriteAnimator->PlayFrom("pillarWaterRise");
      VoiceOf(Thing().index).rise();
      update(0);
    }
    void update(float) override {
      constexpr float riseDistance = 4, riseTime = 1.5f;
      Thing().SetDepth(Thing().riseHeightAnimationCurve.At(std::min(1.0f, Passed())) * riseDistance);
      if (!Thing().waterSpriteAnimator->IsPlaying()) Thing().waterSpriteAnimator->PlayFrom("pillarWaterIdle");
      if (Passed() > riseTime) SwitchTo<Idling>();
    }
  };

  struct Idling : BaseState {
    void begin() override {
      if (Thing().startChimingTime < 0) Thing().startChimingTime = GameTime::time;
      Thing().pillarSpriteAnimator->Play("pillarGlowing");
      Thing().waterSpriteAnimator->Play("pillarWaterIdle");
      Thing().SetDepth(0);
    }
  };

  struct Sliding : BaseState {
    void begin() override {
      startFinger = FingerHeight();
      startDepth = Depth();
      AudioManager::PlayMermaidPillarHold();
    }
    void restart() override { begin(); }
    void update(float) override {
      constexpr float slideDistance = 1.5f;
      if (!engine::Input::Held(engine::Input::Button::Primary)) return SwitchTo<SlidingBackUp>();
      float depth = Clamp(startDepth + startFinger - FingerHeight(), 0, slideDistance);
      Thing().SetDepth(depth);
      if (depth == slideDistance) SwitchTo<Sinking>();
    }

   private:
    float Depth() const { return Thing().pillarSpriteStartPosition.y - Thing().Pillar().Position().y; }
    float startFinger = 0, startDepth = 0;
  };

  struct SlidingBackUp : BaseState {
    void update(float deltaTime) override {
      constexpr float close = 0.01f;
      float depth = Thing().pillarSpriteStartPosition.y - Thing().Pillar().Position().y;
      if (depth <= close) return SwitchTo<Idling>();
      Thing().SetDepth(depth - depth * std::min(1.0f, deltaTime));
    }
  };

  struct Sinking : BaseState {
    void begin() override {
      startDepth = Thing().pillarSpriteStartPosition.y - Thing().Pillar().Position().y;
      Thing().waterSpriteAnimator->PlayFrom("pillarWaterDescent");
      Thing().startChimingTime = -1;
      hasPlayedSound = false;
    }
    void update(float) override {
      constexpr float sinkDistance = 8, sinkTime = 1.7f, soundTime = 0.31f, goneTime = 1.5f;
      Thing().SetDepth(startDepth + std::min(1.0f, Passed() / sinkTime) * sinkDistance);
      if (Passed() > soundTime && !std::exchange(hasPlayedSound, true)) AudioManager::PlayMermaidPillarSink();
      if (Passed() > goneTime) SwitchTo<Sunk>(true);
    }
    float startDepth = 0;
    bool hasPlayedSound = false;
  };
};

void FotoshareButton::OnCreate() {
  boxCollider = &object().Require<engine::BoxCollider>();
  pillarSpriteAnimator = object().Get<SpriteAnimator>("pillarSprite");
  waterSpriteAnimator = object().Get<SpriteAnimator>("waterSprite");
  pillarSpriteAnimator->Stop();  // it rings with its chimes, which begin when it stands
  pillarSpriteStartPosition = Pillar().Position();
  pillarSpriteAnimator->ShownOn().HideBelow(pillarSpriteAnimator->ShownOn().Bounds().Min().y);
  states.Make(*this);
}

void FotoshareButton::OnStep() {
  if (appearsAt && GameTime::time > *appearsAt) {
    appearsAt.reset();
    states->SwitchTo<States::Rising>();
  }
  states->Update();
  if (startChimingTime >= 0) Chime();
}

/// Once after a while, then again and again.
void FotoshareButton::Chime() {
  constexpr float first = 1.67f, interval = 2.25f;
  int chime = static_cast<int>(std::floor((GameTime::time - startChimingTime - first) / interval));
  if (chime != std::exchange(iLastChime, chime) && chime >= 0) VoiceOf(index).chime();
}

void FotoshareButton::SetVisible(bool visible) const {
  pillarSpriteAnimator->ShownOn().visible = waterSpriteAnimator->ShownOn().visible = visible;
}

void FotoshareButton::Appear(float waitTime) { appearsAt = GameTime::time + waitTime; }
bool FotoshareButton::IsOverCollider(Vector2 point) const {
  return ExtensionMethods::ContainsNoZ(boxCollider->WorldBox(), Vector3(point, 0));
}
bool FotoshareButton::StartSliding() {
  bool canSlide = states->Is<States::Idling>() || states->Is<States::Sliding>() || states->Is<States::SlidingBackUp>();
  if (canSlide) states->SwitchTo<States::Sliding>();
  return canSlide;
}
bool FotoshareButton::IsSinking() const { return states->Is<States::Sinking>(); }
bool FotoshareButton::IsSunkBySliding() const {
  const auto* sunk = states->As<States::Sunk>();
  return sunk && sunk->sunkBySliding;
}

#include "enemies/water/WaterfallFish.h"

#include "audio/AudioPlayer.h"
#include "engine/maths/Random.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "services/AchievementsManager.h"

struct WaterfallFish::States : StatesOf<States, WaterfallFish>, ISwitchable {
  explicit States(WaterfallFish& fish) : StatesOf(fish) {
    if (const Heroine* heroine = Heroine::Instance())
      velocity = Vector3(Normalized(Flat(heroine->object().Position() - fish.object().Position())), 0);
    Start<Appearing>();
  }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Swim: return SwitchTo<Swimming>();
      case StateNames::Disappear: return SwitchTo<Disappearing>();
      case StateNames::Appear: return SwitchTo<Appearing>();
      case StateNames::WaitToFollow: return SwitchTo<WaitingToStartFollowing>();
    }
    Logging::LogError("unexpected state");
  }
  bool CanSwitchState(int, bool) override { return Current().CanSwitchState(); }

  static constexpr float maxPositionOffsetY = 0.8f;
  float positionOffsetY = 0;  // it runs ahead of its path outside, and falls behind inside
  const float waveOffsetTime = Random::Value() * 20;
  Vector3 velocity;  // the heading of one that follows

  struct BaseState : SKState<States> {
    virtual bool CanSwitchState() const { return true; }

   protected:
    void Show(const char* clip, bool isOutside) const {
      Thing().animator->PlayFrom(clip);
      Thing().isIgnored = !isOutside;
    }
    bool IsAtFrame(int frame) const { return Thing().animator->FrameIndex() == frame; }
    /// Clips go over into each other at one frame; it waits for that, but not for ever.
    bool IsTimeToSwitch(float since, int frame) const {
      constexpr float longestWait = 1;
      return since >= 0 && (IsAtFrame(frame) || GameTime::time - since > longestWait);
    }
    void Accelerate(float direction) const {
      float& offset = Machine().positionOffsetY;
      if (!Thing().isFollowing && offset * direction < maxPositionOffsetY)
        offset += direction * Thing().accelerateScale * GameTime::deltaTime;
    }
    void Swim() const { Thing().isFollowing ? Thing().SetPositionFollowing() : Thing().SetPositionAlongPath(); }
    void Splash(const OneShotAudio& sound) {
      if (!std::exchange(hasPlayedSound, true) && Thing().IsInsideVisibleArea()) sound.Play();
    }
    void SplashBack() {
      if (!std::exchange(hasPlayedSound, true) && Thing().IsInsideVisibleArea())
        AudioPlayer::PlayRandom(AudioPlayer::fishDisappear);
    }
    bool hasPlayedSound = false;
  };

  /// It breaks out of the water.
  struct Emerging : BaseState {
    void begin() override { hasPlayedSound = hasComeOut = false; }
    void update(float) override {
      Swim();
      if (!std::exchange(hasComeOut, true)) {
        Thing().ResetCollisionBoundsAfterMoving();
        Thing().KillMainCharacterIfOverlapping();
      }
      Splash(AudioPlayer::fishAppear);
    }
    bool hasComeOut = false;
  };

  struct Appearing : Emerging {
    void begin() override {
      Emerging::begin();
      Show("appearing", true);
      Machine().positionOffsetY = 0;
      Thing().setPositionAlongPathTimeOffset = 0;
    }
  };

  struct ExitingWaterfall : Emerging {
    void begin() override {
      Emerging::begin();
      Show("exitingWaterfall", true);
    }
    void update(float deltaTime) override {
      if (Thing().animator->IsPlaying()) return Emerging::update(deltaTime);
      if (Thing().isFollowing)
        SwitchTo<Following>();
      else
        SwitchTo<Swimming>();
    }
  };

  /// Swims outside. Its tail beats faster the faster it rises.
  struct Swimming : BaseState {
    static constexpr int lastFrame = 3;

    void begin() override {
      Show("swimming", true);
      Thing().animator->Stop();
      wantToSwitchTime = -1;
      lastPosition = Thing().object().Position();
      verticalDisplacementFiltered = currentFrame = 0;
    }
    void update(float deltaTime) override {
      if (!Thing().IsTimeOutside() && wantToSwitchTime < 0) wantToSwitchTime = GameTime::time;
      if (IsTimeToSwitch(wantToSwitchTime, lastFrame)) return SwitchTo<EnteringWaterfall>(false, true);
      Accelerate(1);
      Swim();
      Beat(deltaTime);
    }
    bool CanSwitchState() const override { return IsAtFrame(lastFrame); }

   private:
    void Beat(float deltaTime) {
      constexpr float smoothing = 1e-15f, slow = 0.6f, fast = 1.8f;  // units a second
      float rise = Thing().object().Position().y - std::exchange(lastPosition, Thing().object().Position()).y;
      verticalDisplacementFiltered = MiscMethods::Damp(verticalDisplacementFiltered, rise, smoothing, deltaTime);
      float effort = InverseLerp(slow * deltaTime, fast * deltaTime, verticalDisplacementFiltered);
      auto frames = static_cast<float>(Thing().animator->Current()->frames.size());
      currentFrame = engine::Repeat(currentFrame + Lerp(10, 20, effort) * deltaTime, frames);
      Thing().animator->ShowFrame(static_cast<int>(currentFrame));
    }
    float wantToSwitchTime = -1;
    Vector3 lastPosition;
    float verticalDisplacementFiltered = 0, currentFrame = 0;
  };

  struct EnteringWaterfall : BaseState {
    void begin() override { Thing().isIgnored = true; }
    void Initialize(bool upset, bool playDisappearSplashSfx) {
      constexpr float upsetRate = 1.5f;
      isUpset = upset;
      hasPlayedSound = !playDisappearSplashSfx;
      SpriteAnimator& animator = *Thing().animator;
      animator.PlayFrom("enteringWaterfall");
      if (isUpset) animator.SetRate(animator.Rate() * upsetRate);
    }
    void update(float) override {
      if (!Thing().animator->IsPlaying())
        return isUpset ? SwitchTo<UpsetInsideWaterfall>() : SwitchTo<SwimmingInsideWaterfall>();
      Swim();
      SplashBack();
    }
    bool isUpset = false;
  };

  struct SwimmingInsideWaterfall : BaseState {
    void begin() override {
      Show("swimmingInsideWaterfall", false);
      wantToSwitchTime = -1;
    }
    void update(float) override {
      constexpr int lastFrame = 1;
      if (Thing().IsTimeOutside() && wantToSwitchTime < 0) wantToSwitchTime = GameTime::time;
      if (IsTimeToSwitch(wantToSwitchTime, lastFrame)) return SwitchTo<ExitingWaterfall>();
      Accelerate(-1);
      Swim();
    }
    float wantToSwitchTime = -1;
  };

  /// She has bounced off it: it falls back along its path.
  struct UpsetInsideWaterfall : BaseState {
    void begin() override { Show("upset", false); }
    void update(float deltaTime) override {
      constexpr float slideBack = 1.5f;
      float over = startTime + Thing().upsetInsideWaterfalltime;
      if (GameTime::time > over && IsTimeToSwitch(over, 0)) return SwitchTo<ExitingWaterfall>();
      if (!Thing().isFollowing) Thing().setPositionAlongPathTimeOffset += slideBack * deltaTime;
      Swim();
    }
    void end(StateType) override {
      Thing().RestartInOutLoop();
      Thing().dipStartTime = -1;
    }
  };

  struct Disappearing : BaseState {
    void begin() override {
      Show("disappearing", false);
      hasPlayedSound = false;
    }
    void update(float) override {
      Swim();
      SplashBack();
    }
  };

  // Waiting for her

  struct Waiting : BaseState {
    void begin() override { Show("swimmingInsideWaterfall", false); }
    void end(StateType) override { Thing().RestartInOutLoop(); }
    void update(float) override {
      Thing().SetPositionAlongPath(0);
      if (Thing().zone.IsEntered()) SetOut();
    }
    virtual void SetOut() = 0;
  };
  struct WaitingToMoveAlongPath : Waiting {
    void SetOut() override { Thing().stateSwitcher.Reset(0); }
  };
  struct WaitingToStartFollowing : Waiting {
    void SetOut() override { SwitchTo<ExitingWaterfall>(); }
  };

  struct Following : BaseState {
    void begin() override {
      constexpr float eagerness = 3;
      Show("swimming", true);
      if (const Heroine* heroine = Heroine::Instance())
        Machine().velocity =
            Vector3(Normalized(Flat(heroine->object().Position() - Thing().object().Position())) * eagerness, 0);
    }
    void update(float) override { Thing().SetPositionFollowing(); }
  };
};

void WaterfallFish::Describe(Fields& fields) {
  BaseEnemy::Describe(fields);
  MEMBERS(fields, startPositionLocal, endPositionLocal, stateSlots, timeOffset, loopToSlotIndex);
  MEMBERS(fields, insideWaterfallTime, outsideWaterfallTime, upsetInsideWaterfalltime, waveX, waveY, waveScale,
          dipAnimationCurve, isFollowing);
}

void WaterfallFish::OnCreate() {
  BaseEnemy::OnCreate();
  animator = object().Get<SpriteAnimator>("sprite");
  if (object().Parent()) zone.FindBelow(*object().Parent());
}

void WaterfallFish::OnFirstRun() {
  constexpr float quickerThanItsPath = 1.4f;
  BaseEnemy::OnFirstRun();
  startPosition = object().Position() + startPositionLocal;
  endPosition = object().Position() + endPositionLocal;
  states.Make(*this);
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, loopToSlotIndex, true, true);
  accelerateScale = std::abs(endPosition.y - startPosition.y) / stateSwitcher.FullLoopTime() * quickerThanItsPath;
  if (!zone || isFollowing) return;
  stateSwitcher.Pause();
  states->SwitchTo<States::WaitingToMoveAlongPath>();
}

void WaterfallFish::OnStep() {
  stateSwitcher.Update();
  states->Update();
}

/// Inside and out go by the clock, so equal fish leap together, or in turn.
float WaterfallFish::SwimmingInOutLoopTime() const {
  float time = GameTime::time + swimmingInOutLoopTimeOffset + timeOffset;
  return engine::Repeat(time, insideWaterfallTime + outsideWaterfallTime);
}

void WaterfallFish::RestartInOutLoop() { swimmingInOutLoopTimeOffset = -GameTime::time - timeOffset; }

// Its place

void WaterfallFish::SetPositionAlongPath() {
  float time = stateSwitcher.CurrentLoopTime() - setPositionAlongPathTimeOffset;
  SetPositionAlongPath(std::max(0.0f, time) / stateSwitcher.FullLoopTime());
}

void WaterfallFish::SetPositionAlongPath(float share) {
  float time = states->waveOffsetTime + GameTime::time;
  Vector3 wave(Vector2(waveX.At(time), waveY.At(time)) * waveScale, 0);
  object().SetPosition(Lerp(startPosition, endPosition, share) + wave + Vector3(0, states->positionOffsetY, 0) +
                       CalculateDipPositionOffset());
}

Vector3 WaterfallFish::CalculateDipPositionOffset() {
  if (dipStartTime < 0) return {};
  float share = std::min(1.0f, (GameTime::time - dipStartTime) / upsetInsideWaterfalltime);
  if (share == 1) dipStartTime = -1;
  return {0, dipAnimationCurve.At(share), 0};
}

/// It follows her, but never far from its path, and never quite straight.
void WaterfallFish::SetPositionFollowing() {
  constexpr float turnSpeed = 0.5f, maxChange = 0.01f, speed = 0.8f;
  const float time = GameTime::time, deltaTime = GameTime::deltaTime;
  const Heroine* heroine = Heroine::Instance();
  Vector3 place = object().Position(), &heading = states->velocity, path = endPosition - startPosition;
  auto turnTo = [&](Vector3 direction, float strength) {
    heading = engine::RotateTowards(heading, direction, turnSpeed * strength * deltaTime, maxChange);
  };
  float length = glm::dot(path, path);
  Vector3 nearest = startPosition + path * (length > 0 ? Clamp01(glm::dot(place - startPosition, path) / length) : 0);
  if (heroine) turnTo(heroine->object().Position() - place, 1);
  turnTo(nearest - place, 3 * InverseLerp(2, 3, glm::distance(place, nearest)));
  turnTo(path, Clamp(3 * std::sin(1.7f * time), 0, 2));
  heading = Vector3(Normalized(Flat(heading)), 0);
  float wander = 10 * std::sin(0.2f * time) + 5 * std::sin(0.4f * time);
  float pace = 1 + 0.4f * std::sin(time) + 0.1f * std::sin(4 * time);
  Vector3 dip = CalculateDipPositionOffset();
  object().SetPosition(place + engine::Turned(wander) * heading * (pace * speed * deltaTime) + dip -
                       std::exchange(lastDip, dip));
}

// The heroine

void WaterfallFish::OnMainCharacterBouncedOff() {
  if (!CheckActive()) return;
  AudioPlayer::PlayRandom(AudioPlayer::waterfallFishBounce);
  BaseEnemy::OnMainCharacterBouncedOff();
  states->SwitchTo<States::EnteringWaterfall>(true, false);
  dipStartTime = GameTime::time;
  Achievements::AchievementsManager::BouncedOffFish();
}

void WaterfallFish::OnMainCharacterSpawn() {
  if (IsUsedInGeneratedLevel() || !states) return;
  BaseEnemy::OnMainCharacterSpawn();
  zone.Arm();
  if (isFollowing) states->SwitchTo<States::WaitingToStartFollowing>();
  swimmingInOutLoopTimeOffset = 0;
}

void WaterfallFish::DisappearAfterMainCharacterReachedSafeAreaIfNeeded() {
  BaseEnemy::DisappearAfterMainCharacterReachedSafeAreaIfNeeded();
  if (!states || states->Is<States::Disappearing>()) return;
  if (!stateSwitcher.IsPaused()) stateSwitcher.Pause();
  states->SwitchTo<States::Disappearing>();
}

void WaterfallFish::OnPlaceChunk(const ChunkPlacement& chunk) {
  BaseEnemy::OnPlaceChunk(chunk);
  if (!chunk.flip) return;
  startPositionLocal.x = -startPositionLocal.x;
  endPositionLocal.x = -endPositionLocal.x;
}

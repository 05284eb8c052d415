#pragma once
#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "camera/ActionArea.h"
#include "camera/Bump.h"
#include "collision/Collision.h"
#include "effects/FxSprite.h"
#include "kit/GameTime.h"
#include "objects/sky/Rotoball.h"

struct Rotoball::EyeStates : StatesOf<EyeStates, Rotoball> {
  explicit EyeStates(Rotoball& ball) : StatesOf(ball) { Start<Closed>(); }

  void Open() {
    if (!Is<Opened>() && !Is<Opening>()) SwitchTo<Opening>();
  }
  void Close() {
    if (!Is<Closed>() && !Is<Closing>()) SwitchTo<Closing>();
  }
  void Push() {
    if (!Is<Pushing>()) SwitchTo<Pushing>();
  }
  void Blink() { SwitchTo<Opening>(); }

  struct Closed : BaseState {
    void begin() override { Thing().eye->PlayFrom("eyeClosed"); }
  };
  struct Opening : BaseState {
    void begin() override { Thing().eye->PlayFrom("eyeOpen"); }
    void update(float) override {
      if (!Thing().eye->IsPlaying()) SwitchTo<Opened>();
    }
  };
  struct Opened : BaseState {
    void begin() override {
      Thing().eye->PlayFrom("eyeOpened");
      isIdling = false;
    }
    void update(float) override;
    bool isIdling = false;
  };
  struct Closing : BaseState {
    void begin() override { Thing().eye->PlayFrom("eyeClose"); }
    void update(float) override {
      if (!Thing().eye->IsPlaying()) SwitchTo<Closed>();
    }
  };
  struct Pushing : BaseState {
    void begin() override { Thing().eye->PlayFrom("eyePush"); }
  };
};

struct Rotoball::BodyStates : StatesOf<BodyStates, Rotoball> {
  explicit BodyStates(Rotoball& ball) : StatesOf(ball) { Start<WaitingStandMainCharacter>(false); }

  void Reset() {
    if (mainObject.startAdvancingTrigger == StartAdvancingTriggers::Automatic)
      SwitchTo<Advancing>(true, false);
    else
      SwitchTo<WaitingStandMainCharacter>(false);
  }

  /// Knows when the ball has come to an end of its rail, and what is there.
  struct OnRail : BaseState {
   protected:
    bool IsOpen() const { return !Thing().track->IsLooping(); }
    bool IsHeadingToEnd() const { return Thing().velocity > 0; }
    CapTypes Cap() const { return IsHeadingToEnd() ? Thing().endCapType : Thing().startCapType; }
    bool IsAtEnd(float before = 0) const {
      float left = IsHeadingToEnd() ? 1 - Thing().positionNormalized : Thing().positionNormalized;
      return IsOpen() && left * Thing().track->Length() <= before;
    }
    bool IsAtCup() const {
      constexpr float slotBeforeEndDistance = 0.6f;
      return Cap() == CapTypes::Slot && IsAtEnd(slotBeforeEndDistance);
    }
    bool IsAtOpenEnd() const { return Cap() == CapTypes::None && IsAtEnd(); }
    bool IsAtBuffer() const { return Cap() == CapTypes::Rebound && IsAtEnd(); }
    void PlayReboundSound() const {
      float volume = std::max(0.0f, ProximityVolume(Thing().object().Position(), -3, 0));  // only in view
      AudioManager::PlayRotoballCapReboundAudioClip(volume * InverseLerp(0.5f, 5, std::abs(Thing().velocity)));
    }
  };

  // Asleep

  struct WaitingStandMainCharacter : BaseState {
    void begin() override {
      if (Thing().eyeStates) Thing().eyeStates->Close();
      Thing().rotation = 0;
      stoodOnTime.reset();
    }
    void restart() override {
      ForgetArguments();
      begin();
    }
    void Initialize(bool showAnimation) {
      SpriteAnimator& body = *Thing().body;
      if (!showAnimation) return body.ShowFrame(body.Find("bodySlot"), body.Find("bodySlot")->frames.size() - 1);
      body.PlayFrom("bodySlot");
      if (Thing().collider->IsInsideVisibleArea()) AudioPlayer::rotoballSleep.Play();
    }
    void update(float) override {
      Rotoball& ball = Thing();
      if (!stoodOnTime) {
        if (!ball.IsStandingOnUs()) return;
        stoodOnTime = GameTime::time;
        if (ball.collider->IsInsideVisibleArea()) AudioManager::PlayRotoballWakeup(1);
        return ball.body->PlayFrom("bodyUnslot");
      }
      if (GameTime::time - *stoodOnTime >= ball.waitingStandMainCharacterExtraTime && !ball.body->IsPlaying())
        SwitchTo<Advancing>(true, true);
    }
    void end(StateType) override {
      Thing().lowVelocityStartTime = -1;
      Thing().eyeStates->Open();
    }

   private:
    std::optional<float> stoodOnTime;
  };

  struct Sleeping : BaseState {
    void begin() override {
      if (Thing().collider->IsInsideVisibleArea()) AudioPlayer::rotoballSleep.Play();
      Thing().body->PlayFrom("bodySlot");
    }
  };

  /// Spins until its plates lie as they do in sleep.
  struct Settling : BaseState {
   protected:
    void BeginSettling() {
      startFrame = engine::Repeat(Thing().rotation * framesPerRotation, static_cast<float>(Thing().FrameCount()));
    }
    void Settle(float from, float to, float share) const {
      Thing().rotation = Lerp(from, to, share) / framesPerRotation;
    }
    float Eased(float share) const {
      const Curve& curve = Thing().slotPositionCurve;
      return curve.At(share * curve.Length());
    }
    float startFrame = 0;
  };

  struct PreparingToSleep : Settling {
    void begin() override {
      Thing().eyeStates->Close();
      BeginSettling();
    }
    void update(float) override {
      constexpr float time = 0.7f, rounds = 3;
      float share = Clamp01(Passed() / time);
      Settle(startFrame, rounds * static_cast<float>(Thing().FrameCount()) + 0.01f, 1 - Eased(share));
      if (share < 1) return;
      if (Thing().resumeAdvancingTrigger == ResumeAdvancingTriggers::Never) return SwitchTo<Sleeping>();
      SwitchTo<WaitingStandMainCharacter>(true);
    }
  };

  // Rolling

  struct Advancing : OnRail {
    void begin() override {
      Thing().body->PlayFrom("bodyRotate");
      Thing().body->Stop();
    }
    void restart() override {
      ForgetArguments();
      startTime = GameTime::time;
      begin();
    }
    /// Whoever woke it counts as having been on it, even if she has run on: otherwise it would never rest.
    void Initialize(bool fromZero, bool isRidden) {
      accelerateFromZero = fromZero;
      hasMainCharStoodOnUs = isRidden || Thing().IsStandingOnUs();
    }
    void update(float) override {
      Rotoball& ball = Thing();
      bool isStanding = ball.IsStandingOnUs();
      hasMainCharStoodOnUs |= isStanding;
      if (IsAtCup()) return SwitchTo<Slotting>(false);
      if (IsAtOpenEnd()) return SwitchTo<Falling>();
      if (IsAtBuffer()) return TurnBack();
      if (hasMainCharStoodOnUs && !isStanding &&
          ball.stopAdvancingTrigger == StopAdvancingTriggers::OnMainCharacterStepOff)
        SwitchTo<Free>();
    }
    float VelocityMultiplier() const {
      return accelerateFromZero ? std::sin(std::min(1.0f, Passed()) * std::numbers::pi_v<float> / 2) : 1;
    }

   private:
    void TurnBack() const {
      constexpr float kept = 0.8f;
      Rotoball& ball = Thing();
      PlayReboundSound();
      ball.velocity *= kept;
      if (!IsHeadingToEnd()) {
        ball.velocity = -ball.velocity;
        return;
      }
      int last = ball.track->TileCount() - 1;
      TrackTile tile = ball.path.Start();
      tile.iTile = ball.track->GetTileIndexAtTile(last);
      tile.isAdvancingForward = !ball.track->GetIsAdvancingForwardAtTile(last);
      ball.AttachToTileTrack({tile, tile.isAdvancingForward ? 0 : TileTrack::CalculateTrackLengthWithinTile(tile)});
    }

    bool accelerateFromZero = false, hasMainCharStoodOnUs = false;
  };

  /// Nobody drives it.
  struct Free : OnRail {
    void update(float) override {
      constexpr float kept = -0.7f;
      Rotoball& ball = Thing();
      if (IsAtCup()) return SwitchTo<Slotting>(ball.velocity < 0);
      if (IsAtOpenEnd()) return SwitchTo<Falling>();
      if (IsAtBuffer()) {
        ball.velocity *= kept;
        PlayReboundSound();
      }
      if (ball.IsStandingOnUs()) SwitchTo<Advancing>(false, true);
    }
  };

  // In a cup

  struct Slotting : Settling {
    void begin() override {
      BeginSettling();
      AudioManager::PlayRotoballLandOnTiletrackAudioClip(Thing().FindVolume());
    }
    void Initialize(bool atStart) {
      constexpr float slowest = 0.5f, pace = 4;
      target = atStart ? 0.0f : 1.0f;
      away = Thing().positionNormalized - target;
      slotTime = pace * Thing().slotPositionCurve.Length() / std::max(slowest, std::abs(Thing().velocity));
    }
    void update(float) override {
      constexpr float rounds = 5;
      float share = Clamp01(Passed() / slotTime), left = Eased(share);
      Thing().positionNormalized = target + left * away;
      float whole = rounds * static_cast<float>(Thing().FrameCount());
      target > 0 ? Settle(startFrame, whole + 0.01f, 1 - left) : Settle(startFrame + whole, 0.01f, 1 - left);
      if (share >= 1) SwitchTo<Slotted>();
    }

   private:
    float target = 0, away = 0, slotTime = 1;
  };

  struct Slotted : BaseState {
    void begin() override {
      Thing().eyeStates->Close();
      Thing().body->PlayFrom("bodySlot");
      if (Thing().collider->IsInsideVisibleArea()) AudioPlayer::rotoballSleep.Play();
    }
  };

  // In the air

  struct Falling : BaseState {
    void begin() override {
      constexpr float kept = 0.8f;
      Rotoball& ball = Thing();
      bool isAtEnd = ball.velocity > 0;
      float end = isAtEnd ? 1.0f : 0.0f;
      Vector3 tangent = ball.track->EvaluateTangentNormalised(end);
      float beyond = (ball.positionNormalizedLastUnclamped - end) * ball.track->Length();
      ball.object().SetPosition(ball.Evaluate(end) + tangent * beyond);
      startVelocity = velocity = Flat(tangent) * ball.velocity * kept;
      left = ball.path.Start();
      left.iTile = ball.track->GetTileIndexAtTile(isAtEnd ? ball.track->TileCount() - 1 : 0);
      spin = ball.velocity;
      ball.track = nullptr;
      ball.path.ClearTrackPath();
    }
    void update(float deltaTime) override {
      constexpr float gravity = 30, fastest = -20, drag = 4.5f, spinDrag = 8, spinSpeed = 0.08f;
      Rotoball& ball = Thing();
      velocity.y = std::max(velocity.y - gravity * ball.fallingGravity.At(Passed()) * deltaTime, fastest);
      velocity.x -= drag * deltaTime * (velocity.x < 0 ? -1.0f : 1.0f);
      Vector3 start = ball.object().Position(), end = start + Vector3(velocity, 0) * deltaTime;
      if (!Land(start, end)) {
        ball.object().SetPosition(end);
        if (auto* element = ball.object().GetAbove<ActionAreaElement>()) element->CenterBoundsToPosition(Flat(end));
      }
      spin -= spinDrag * deltaTime * (spin < 0 ? -1.0f : 1.0f);
      ball.rotation += spin * deltaTime * spinSpeed;
      ball.ShowRotation();
    }

   private:
    bool Land(Vector3 start, Vector3 end) {
      constexpr float step = 0.01f, near = 0.05f, flyingTime = 0.2f, nearlyStraight = 0.8f;
      constexpr int visible[] = {TileCollision::visibleTrackLayerIndex};
      Rotoball& ball = Thing();
      if (Passed() <= flyingTime || !left.tileMap) return false;
      bool fliesOn = glm::dot(Normalized(startVelocity), Normalized(velocity)) >= nearlyStraight;
      auto found = TileTrack::FindClosestPointAlongTrackOnLineSegment(
          {*left.tileMap, visible, true, fliesOn ? left.iTile : Point::none}, start, end, step);
      if (!found.IsFound() || found.distance >= near) return false;
      Vector2 tangent = Flat(TileTrack::EvaluateTangentAtTile(found.tile, found.distanceAlongTile));
      float along = glm::dot(velocity, tangent);
      found.tile.isAdvancingForward = along >= 0;
      if (!ball.AttachToTileTrack({found.tile, found.distanceAlongTile})) return false;
      ShowLanding(std::abs(glm::dot(velocity, Vector2(-tangent.y, tangent.x))));
      ball.velocity = std::abs(along);
      bool goesOn = ball.IsStandingOnUs() || ball.stopAdvancingTrigger == StopAdvancingTriggers::Never;
      goesOn ? SwitchTo<Advancing>(false, ball.IsStandingOnUs()) : SwitchTo<Free>();
      return true;
    }
    void ShowLanding(float impact) const {
      constexpr float loudest = 0.9f, sparking = 0.7f;
      using enum FxSprite::Clips;
      Rotoball& ball = Thing();
      float volume = ball.FindVolume() * InverseLerp(8, 9, impact) * loudest;
      if (volume <= 0) return;
      if (Bump* camera = Bump::OfMainCamera(); camera && ball.collider->IsInsideVisibleArea()) {
        camera->AddBump(0, volume);
        if (ball.IsStandingOnUs()) ball.eyeStates->Blink();
      }
      if (volume <= sparking) return;
      constexpr FxSprite::Clips sparks[] = {RotoballSparks0, RotoballSparks1, RotoballSparks2};
      FxSprite::Spawn(ball.object().Position(), sparks[Random::Range(0, 3)],
                      {.movingRight = Random::Value() > 0.5f, .order = -2, .randomizeSpeed = 0.8f});
      AudioManager::PlayRotoballLandOnTiletrackAudioClip(volume);
    }

    Vector2 startVelocity, velocity;
    TrackTile left;  // the last one of the rail that it came from
    float spin = 0;
  };

  static constexpr float framesPerRotation = 95;
};

inline void Rotoball::EyeStates::Opened::update(float) {
  if (isIdling || Thing().eye->IsPlaying() || !Thing().bodyStates->Is<BodyStates::Advancing>()) return;
  isIdling = true;
  Thing().eye->PlayFrom(Random::Value() > 0.5f ? "eyeIdle0" : "eyeIdle1");
}

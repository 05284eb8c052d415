#pragma once
#include "audio/AudioPlayer.h"
#include "effects/SpriteTrail.h"
#include "enemies/DyingEnemy.h"
#include "enemies/insects/Beetle.h"
#include "heroine/Heroine.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"

struct Beetle::States : StatesOf<States, Beetle>, ISwitchable {
  explicit States(Beetle& beetle) : StatesOf(beetle) {
    if (!beetle.appearOnTriggered)
      beetle.IsManagingOwnStates() ? Start<Appearing>() : Start<Disappeared>();
    else
      beetle.IsManagingOwnStates() || !beetle.keepSync ? Start<WaitingToAppear>() : Start<Dead>();
  }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Idling: return SwitchTo<Idling>();
      case StateNames::JumpingWithPhysics: return SwitchTo<JumpingWithPhysics>();
      case StateNames::JumpingBetweenPoints: return SwitchTo<JumpingBetweenPoints>();
      case StateNames::DungRolling: return SwitchTo<DungRolling>();
      case StateNames::DungWaiting: return SwitchTo<DungWaiting>();
      case StateNames::Appearing: return SwitchTo<Appearing>();
      case StateNames::Disappearing: return SwitchTo<Disappearing>(false);
    }
    Logging::LogError("unexpected state");
  }
  bool CanSwitchState(int, bool) override {
    if (mainObject.IsManagingOwnStates()) return Is<Idling>() && As<Idling>()->IsFree();
    return !Is<Dying>() && !Is<Dead>() && !Is<WaitingToAppear>();
  }

  bool IsSeen() const { return !Is<Disappeared>() && !Is<Dead>() && !Is<WaitingToAppear>(); }

  struct BaseState : SKState<States> {
   protected:
    /// A beetle on its own restarts its timetable after each thing that it has done.
    void GoOn() const {
      if (Thing().IsManagingOwnStates() && !Thing().stateSlots.empty()) Thing().stateSwitcher.Reset(0);
    }
    float OffsetToHer() const {
      const Heroine* heroine = Heroine::Instance();
      return heroine ? heroine->object().Position().x - Thing().object().Position().x : 0;
    }
    bool Chases() const { return Thing().moveBehaviour == MoveBehaviours::ChaseMainCharacter; }
    bool FacesHer() const { return Thing().IsMirrored() == (OffsetToHer() < 0); }
    void FaceHop(int slot) const {
      const auto& slots = Thing().stateSlots;
      if (slots[static_cast<size_t>(slot)].stateName != StateNames::JumpingBetweenPoints) return;
      Leg hop = Thing().Hop(slot);
      Thing().Mirror(hop.end.x <= hop.start.x);
    }
  };

  /// Hides in the ground, where it starts.
  struct Buried : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().animator->ShownOn().order -= behind;
      Thing().object().SetPosition(Thing().StartPosition());
      Thing().ResetCollisionBoundsAfterMoving();
      Thing().disableCastShadow = true;
    }
    void end(StateType next) override {
      Passable::end(next);
      Thing().animator->ShownOn().order += behind;
    }

   private:
    static constexpr int behind = 2;
  };

  struct WaitingToAppear : Buried {
    void begin() override {
      Buried::begin();
      Thing().Play("waitingToAppear");
    }
  };

  struct Appearing : Buried {
    void begin() override {
      Buried::begin();
      switch (Thing().moveBehaviour) {
        case MoveBehaviours::ChaseMainCharacter: Thing().Mirror(OffsetToHer() < 0); break;
        case MoveBehaviours::StartRight: Thing().Mirror(false); break;
        case MoveBehaviours::StartLeft: Thing().Mirror(true); break;
        case MoveBehaviours::DungRolling: break;
      }
      const StateSwitcher& slots = Thing().stateSwitcher;
      if (!Thing().IsManagingOwnStates() && slots.ActiveSlotIndex() >= 0)
        FaceHop(slots.FindNextSlotIndex(slots.ActiveSlotIndex()));
      restart();
    }
    void restart() override { Thing().Play("appear"); }
    void update(float) override {
      if (!Thing().IsPlaying()) GoOn();
    }
    void end(StateType next) override {
      Buried::end(next);
      Thing().KillMainCharacterIfOverlapping();
    }
  };

  struct Disappearing : Passable<BaseState> {
    void Initialize(bool stayInCurrentPosition) {
      Thing().Play("disappear");
      if (!stayInCurrentPosition && !Thing().jumpPositions.empty())
        Thing().object().SetPosition(Vector3(Thing().jumpPositions.back() + Vector2(0, 0.45f), 0));
    }
    void update(float) override {
      if (!Thing().IsPlaying()) SwitchTo<Disappeared>();
    }
  };

  struct Disappeared : Absent<BaseState> {};
  struct Dead : Absent<BaseState> {};

  struct Dying : DyingEnemy<BaseState, Dead> {
    void begin() override {
      DyingEnemy::begin();
      Thing().Play("die");
    }
  };

  // On its own

  struct Idling : BaseState {
    void begin() override {
      isTurning = false;
      chargingSince = wantsToTurnSince = -1;
      Thing().Play("idle");
    }
    void update(float) override {
      if (isTurning && !Thing().IsPlaying()) FinishTurn();
      if (!isTurning && chargingSince < 0) ThinkOfTurning();
      if (!isTurning && wantsToTurnSince < 0 && Thing().isDashEnabled) ThinkOfDashing();
    }
    void end(StateType) override { FinishTurn(); }

    /// True when it is free to hop, should its timetable want it to.
    bool IsFree() const {
      constexpr float calmAfter = 0.2f, near = 1.2f, high = 2;
      const Heroine* heroine = Heroine::Instance();
      if (!heroine || heroine->IsDyingOrAppearing()) return false;
      Vector3 offset = glm::abs(heroine->object().Position() - Thing().object().Position());
      bool isBusy = isTurning || wantsToTurnSince >= 0 || chargingSince >= 0;
      return !isBusy && GameTime::time - canceledDashTime >= calmAfter && !(offset.x < near && offset.y > high);
    }

   private:
    void ThinkOfTurning() {
      constexpr float hesitation = 0.23f;
      bool wants = Chases() && !FacesHer();
      if (!wants)
        wantsToTurnSince = -1;
      else if (wantsToTurnSince < 0)
        wantsToTurnSince = GameTime::time;
      else if (GameTime::time - wantsToTurnSince > hesitation)
        isTurning = true, wantsToTurnSince = -1, Thing().Play("turnFloor");
    }
    void FinishTurn() {
      if (!std::exchange(isTurning, false)) return;
      Thing().Mirror(!Thing().IsMirrored());
      Thing().Play("idle");
    }
    void ThinkOfDashing() {
      constexpr float chargeTime = 0.9f;
      if (chargingSince >= 0 && GameTime::time - chargingSince > chargeTime) return SwitchTo<Dashing>();
      if (bool wants = IsSheInFront(); wants == (chargingSince >= 0)) return;
      bool starts = chargingSince < 0;
      chargingSince = starts ? GameTime::time : -1;
      canceledDashTime = starts ? -100 : GameTime::time;
      Thing().Play(starts ? "dashCharge" : "idle");
    }
    bool IsSheInFront() const {
      const Heroine* heroine = Heroine::Instance();
      if (!heroine || heroine->IsDyingOrAppearing()) return false;
      Vector3 size = Thing().Bounds().Size();
      Box front(Thing().object().Position() + Vector3(Thing().Facing() * (size.x / 2 + 0.6f), 0, 0),
                {1.2f, size.y + 0.2f, boundsDepth});
      return front.Overlaps(heroine->MakeBounds());
    }

    bool isTurning = false;
    float chargingSince = -1, wantsToTurnSince = -1, canceledDashTime = -100;
  };

  struct Dashing : BaseState {
    void begin() override {
      Thing().Play("dash");
      startPosition = Thing().object().Position();
      if (Thing().spriteTrail) Thing().spriteTrail->StartDropping();
    }
    void update(float deltaTime) override {
      constexpr float speed = 2;
      const Curve& curve = Thing().dashVelocityAnimationCurve;
      float distance = curve.At(std::min(Passed(), curve.Length())) * Thing().dashVelocityScale * speed *
                       Thing().Facing() * deltaTime;
      bool isFree = distance == 0 || Thing().Move(Side::FromDisplacement(distance, false), std::abs(distance));
      if (isFree && Passed() < curve.Length()) return;
      if (Thing().IsOnGround())
        SwitchTo<WalkingBack>(startPosition);
      else
        SwitchTo<JumpingWithPhysics>(), Machine().template As<JumpingWithPhysics>()->StartFalling();
    }
    void end(StateType) override {
      Thing().Play("idle");
      if (Thing().spriteTrail) Thing().spriteTrail->StopDropping();
    }
    Vector3 startPosition;
  };

  struct WalkingBack : BaseState {
    void Initialize(Vector3 place) {
      Thing().Play("walkback");
      from = Thing().object().Position();
      to = place;
    }
    void update(float) override {
      constexpr float secondsPerUnit = 2;
      float length = glm::distance(from, to) * secondsPerUnit;
      float share = length > 0 ? std::min(1.0f, Passed() / length) : 1;
      Thing().object().SetPosition(Lerp(from, to, Clamp01(Thing().walkingBackAnimationCurve.At(share))));
      if (share == 1) GoOn();
    }
    Vector3 from, to;
  };

  struct JumpingWithPhysics : BaseState {
    void begin() override {
      isTurning = hasJumped = false;
      goneAt = -1;
      Thing().Play("jumpCharge");
      if (Chases()) Thing().Mirror(OffsetToHer() < 0);
      ++Thing().jumpCount;
      AudioManager::PlayBeetlePreJumpAudioClip(Thing().Volume());
    }
    void restart() override {
      startTime = GameTime::time;
      begin();
    }
    void update(float deltaTime) override {
      Beetle& beetle = Thing();
      if (goneAt >= 0) return GameTime::time >= goneAt ? SwitchTo<Disappearing>(true) : void();
      if (isTurning && !beetle.IsPlaying()) FinishTurn();
      constexpr float speed = 10;
      float up = beetle.jumpVelocityYAnimationCurve.At(Passed()) * beetle.jumpVelocityYScale * speed;
      float aside = beetle.jumpVelocityXAnimationCurve.At(Passed()) * beetle.jumpVelocityXScale * beetle.Facing() *
                    (isTurning ? -1.0f : 1.0f);
      if (up > 0 && !hasJumped) TakeOff();
      if (!hasJumped) return;  // smooth curves may dip below 0 before that
      if (float distance = aside * deltaTime;
          distance != 0 && !beetle.Move(Side::FromDisplacement(distance, false), std::abs(distance)))
        StartTurning();
      float distance = up * deltaTime;
      if (distance == 0 || beetle.Move(Side::FromDisplacement(distance, true), std::abs(distance))) return;
      distance < 0 ? Land() : StartFalling();
    }
    void end(StateType) override {
      FinishTurn();
      Thing().disableCastShadow = true;
    }
    void StartFalling() {
      startTime = GameTime::time - Thing().jumpVelocityYAnimationCurveStartFallTime;
      hasJumped = true;
    }

   private:
    void TakeOff() {
      hasJumped = true;
      Thing().Play("jump");
      Thing().disableCastShadow = false;
      Thing().ShowLandedFx(false);
      AudioManager::PlayBeetleJumpAudioClip(Thing().Volume());
    }
    void Land() {
      constexpr float stays = 0.3f;
      Thing().ShowLandedFx(true);
      AudioPlayer::beetleLand.Play(Thing().Volume());
      bool isLast = Thing().jumpCountUntilDisappear > 0 && Thing().jumpCount >= Thing().jumpCountUntilDisappear;
      if (isLast)
        goneAt = GameTime::time + stays;
      else
        GoOn();
    }
    void StartTurning() {
      if (std::exchange(isTurning, true)) return;
      Thing().Play("turnAir");
    }
    void FinishTurn() {
      constexpr float inFlight = 3 / 18.0f;
      if (!std::exchange(isTurning, false)) return;
      Thing().Mirror(!Thing().IsMirrored());
      Thing().Play("jump", inFlight);
    }
    bool isTurning = false, hasJumped = false;
    float goneAt = -1;
  };

  // By its timetable: a hop fills a slot

  struct JumpingBetweenPoints : BaseState {
    static constexpr float chargeShare = 0.1f, lookShare = 0.7f;

    void begin() override { restart(); }
    void restart() override {
      isTurning = hasLanded = hasLookedAhead = hasTakenOff = false;
      goneAt = -1;
      const StateSwitcher& slots = Thing().stateSwitcher;
      FaceHop(Share() > lookShare ? slots.FindNextSlotIndex(slots.ActiveSlotIndex()) : slots.ActiveSlotIndex());
      ++Thing().jumpCount;
      Thing().disableCastShadow = true;
      Thing().Play("jumpCharge");
      if (Share() >= chargeShare) TakeOff(false);
      AudioManager::PlayBeetlePreJumpAudioClip(Thing().Volume());
      Follow();
    }
    void update(float) override {
      if (goneAt >= 0) return GameTime::time >= goneAt ? SwitchTo<Disappearing>(true) : void();
      if (Share() >= chargeShare && !hasTakenOff) TakeOff(true);
      Follow();
      if (Share() > lookShare && hasLanded) LookAhead();
      if (isTurning && !Thing().IsPlaying()) FinishTurn();
    }
    void end(StateType) override {
      FinishTurn();
      Thing().disableCastShadow = true;
    }

   private:
    float Share() const { return Thing().stateSwitcher.CurrentStateTimeNormalized(); }
    void TakeOff(bool isSeen) {
      hasTakenOff = true;
      Thing().Play("jump");
      Thing().disableCastShadow = false;
      if (!isSeen) return;
      Thing().ShowLandedFx(false);
      AudioManager::PlayBeetleJumpAudioClip(Thing().Volume());
    }
    void Follow() {
      const Beetle& beetle = Thing();
      constexpr float above = 0.45f;  // the ground
      Leg hop = beetle.Hop(beetle.stateSwitcher.ActiveSlotIndex());
      float flown = InverseLerp(chargeShare, 1 - beetle.jumpRestTimePercent, Share());
      float height = (hop.HopHeight() + beetle.extraJumpHeight) * beetle.jumpPositionYAnimationCurve.At(flown);
      Vector2 place = hop.At(beetle.jumpPositionXAnimationCurve.At(flown), height + above);
      Thing().object().SetPosition(Vector3(place, 0));
      if (flown == 1 && !std::exchange(hasLanded, true)) Land();
    }
    void Land() {
      constexpr float stays = 0.3f;
      Thing().disableCastShadow = true;
      Thing().ShowLandedFx(true);
      AudioPlayer::beetleLand.Play(Thing().Volume());
      Thing().Play("idle");
      if (Thing().jumpCountUntilDisappear <= 0 || Thing().jumpCount < Thing().jumpCountUntilDisappear) return;
      goneAt = GameTime::time + stays;
      Thing().stateSwitcher.Pause();
    }
    void LookAhead() {
      if (std::exchange(hasLookedAhead, true)) return;
      const StateSwitcher& slots = Thing().stateSwitcher;
      int next = slots.FindNextSlotIndex(slots.ActiveSlotIndex());
      bool before = Thing().IsMirrored();
      FaceHop(next);
      if (Thing().IsMirrored() == before) return;
      Thing().Mirror(before);
      isTurning = true;
      Thing().Play("turnFloor");
    }
    void FinishTurn() {
      if (!std::exchange(isTurning, false)) return;
      Thing().Mirror(!Thing().IsMirrored());
      Thing().Play("idle");
    }
    bool isTurning = false, hasLanded = false, hasLookedAhead = false, hasTakenOff = false;
    float goneAt = -1;
  };

  // With its ball

  struct WithBall : BaseState {
   protected:
    void FaceThrow() const {
      const auto& points = Thing().jumpPositions;
      float ahead = Thing().dungPhysicsShootVelocity.x;
      if (points.size() == 1) ahead = points[0].x - Thing().object().Position().x;
      if (points.size() > 1) ahead = points[1].x - points[0].x;
      Thing().Mirror(ahead < 0);
    }
  };

  struct DungRolling : WithBall {
    void begin() override {
      FaceThrow();
      Thing().Play("dungRoll");
      AudioManager::PlayBeetleGetDungBallAudioClip(Thing().Volume());
    }
    void update(float) override {
      if (!Thing().IsPlaying()) SwitchTo<DungShooting>();
    }
  };

  struct DungShooting : BaseState {
    void begin() override {
      hasThrown = false;
      Thing().Play("dungShoot");
      AudioManager::PlayBeetleThrowDungBallAudioClip(Thing().Volume());
    }
    void update(float) override {
      if (Thing().animator->FrameIndex() >= shootFrame && !std::exchange(hasThrown, true)) Thing().ThrowDungBall();
      if (!Thing().IsPlaying()) SwitchTo<DungWaiting>();
    }
    bool hasThrown = false;
  };

  struct DungWaiting : WithBall {
    void begin() override {
      FaceThrow();
      Thing().Play("idle");
    }
  };

  static constexpr int shootFrame = 5;
};

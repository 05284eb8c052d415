#pragma once
#include "enemies/Bee.h"
#include "enemies/DyingEnemy.h"
#include "enemies/InsectNest.h"
#include "heroine/Heroine.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"

struct Bee::States : StatesOf<States, Bee> {
  explicit States(Bee& bee) : StatesOf(bee) {
    bee.appearOnTriggered || bee.needDestroyIfChallengeModifiers ? Start<Disappeared>() : Start<Appearing>();
  }

  // No two bees bob alike.
  const float bobbingStart = Random::Value() * 0.8f, bobbingVelocity = Random::Range(0.4f, 0.6f),
              bobbingDistance = Random::Range(0.4f, 0.6f);

  void PlayIdle() const { Play("idle", 0.8f, 1.2f); }
  void Play(const char* clip, float slowest, float quickest) const {
    SpriteAnimator& animator = *mainObject.animator;
    animator.PlayFrom(clip, 0, animator.Find(clip)->rate * Random::Range(slowest, quickest));
  }

  struct Disappeared : Absent<BaseState> {
    void begin() override {
      Absent::begin();
      Thing().PauseShooting(true);
      Thing().TakeShotsBack();
    }
    void update(float) override {
      Bee& bee = Thing();
      if (!bee.autoRespawn) return;
      bool isTime =
          bee.FollowsClock()
              ? bee.lastStartedDyingLoopCount >= 0 && bee.Loops() >= 1.0f + bee.lastStartedDyingLoopCount
              : bee.lastStartedDyingTime >= 0 && GameTime::time >= bee.lastStartedDyingTime + bee.autoRespawnTime;
      if (isTime) bee.ComeBack();
    }
    void end(StateType next) override {
      Absent::end(next);
      Thing().PauseShooting(false);
    }
  };

  struct Appearing : Absent<BaseState> {
    void begin() override {
      Bee& bee = Thing();
      bee.lastAppearedTime = GameTime::time;
      if (CanFlyOn()) return SwitchTo<FollowingPath>();
      hasAppeared = false;
      Absent::begin();
      bee.object().SetPosition(Place());
      FxSprite::ShowSmoke(bee.object().Position());
    }
    void update(float) override {
      constexpr float hideTime = 0.1f;
      Bee& bee = Thing();
      if (Passed() <= hideTime) return;
      if (hasAppeared) return bee.tileTrack ? SwitchTo<FollowingPath>() : FlyOff();
      hasAppeared = true;
      Absent::end(typeid(Appearing));
      bee.object().SetPosition(Place());
      bee.ResetCollisionBoundsAfterMoving();
      bee.KillMainCharacterIfOverlapping();
    }

   private:
    /// Whether it can simply fly on: on a track that follows the clock, it is where it would appear anyway.
    bool CanFlyOn() const {
      const Bee& bee = Thing();
      if (!bee.tileTrack) return false;
      const BaseState* before = this->Machine().stateMachine.previousState();
      if (!before) return true;
      bool wasGone = typeid(*before) == typeid(Dying) || typeid(*before) == typeid(Disappeared);
      const Heroine* heroine = Heroine::Instance();
      bool hasToTurn = heroine && (heroine->object().Position().x < Place().x) != bee.IsMirrored();
      return bee.FollowsClock() && !wasGone && !hasToTurn;
    }
    Vector3 Place() const { return Thing().tileTrack ? Thing().PlaceOnTrack(Thing().Loops()) : Thing().startPosition; }
    void FlyOff() const {
      Bee& bee = Thing();
      const Heroine* heroine = Heroine::Instance();
      Vector2 direction = Normalized(bee.startMoveDirection);
      bool fliesUpright = std::abs(direction.x) < 0.01f;
      if (!fliesUpright || heroine)
        bee.Mirror(fliesUpright ? heroine->object().Position().x < bee.object().Position().x : direction.x < 0);
      SwitchTo<Flying>(direction, Flat(bee.object().Position()), Vector2());
    }
    bool hasAppeared = false;
  };

  // Free flight

  /// Flies along a line, swinging across it.
  struct Flight : BaseState {
    void Initialize(Vector2 newDirection, Vector2 newPlace, Vector2 newOffset) {
      direction = newDirection;
      place = newPlace;
      offset = newOffset;
    }
    void restart() override {
      ForgetArguments();
      startTime = GameTime::time;
    }

   protected:
    /// False when something was in the way; then another state, or this one anew, has begun.
    bool Advance() {
      Bee& bee = Thing();
      bee.object().SetPosition(Vector3(place, 0));
      bool wentX = MoveAlong(direction.x, false), wentY = MoveAlong(direction.y, true);
      place = Flat(bee.object().Position());
      FadeOffset();
      Vector2 extra = bee.ExtraDisplacement(
          direction, bee.extraDisplacementSpeed * (bee.extraDisplacementTimeOffset + Vector2(GameTime::time)));
      bee.object().SetPosition(Vector3(place + offset + Bobbing() + extra, 0));
      if (wentX && wentY) return true;
      Bump(!wentX);
      return false;
    }

    // The present swing is carried over, and fades.
    void Bump(bool horizontally) {
      Vector2 back = horizontally ? Vector2(-direction.x, direction.y) : Vector2(direction.x, -direction.y);
      Vector2 from = place, swing = offset + Bobbing();
      if (horizontally)
        SwitchTo<Turning>(back, from, swing);
      else
        SwitchTo<Flying>(back, from, swing);
    }

    Vector2 direction, place, offset;

   private:
    bool MoveAlong(float speed, bool vertically) {
      float distance = speed * GameTime::deltaTime * Thing().moveVelocity;
      return std::abs(speed) <= 0.001f || distance == 0 ||
             Thing().Move(Side::FromDisplacement(distance, vertically), std::abs(distance));
    }
    void FadeOffset() {
      constexpr float gone = 0.005f, speed = 0.125f;  // units a second
      float length = glm::length(offset);
      offset = length > gone ? offset * std::max(0.0f, 1 - speed * GameTime::deltaTime / length) : Vector2();
    }
    Vector2 Bobbing() const {
      const States& bobs = this->Machine();
      float speed = Clamp(Thing().moveVelocity, 0.8f, 1);
      float size = bobs.bobbingDistance * InverseLerp(0, 1.5f, Passed()) * speed * 0.085f;
      float angle =
          bobs.bobbingVelocity * (InverseLerp(0, 1, Passed()) * bobs.bobbingStart * 10 + speed * Passed() * 8);
      return Vector2(-direction.y, direction.x) * size * std::sin(angle);
    }
  };

  struct Flying : Flight {
    void begin() override {
      if (!Thing().animator->IsPlaying("idle")) this->Machine().PlayIdle();
      if (Thing().particleSystem) Thing().particleSystem->emitting = true;
    }
    void update(float) override {
      bool fliesUpright = std::abs(direction.x) < 0.01f;
      if (Advance() && fliesUpright && Thing().IsSheBehind()) Bump(true);
    }
    void end(StateType) override {
      if (Thing().particleSystem) Thing().particleSystem->emitting = false;
    }
  };

  /// It already flies back while it turns.
  struct Turning : Flight {
    void begin() override {
      Thing().animator->PlayFrom("turnHorizontal", 0,
                                 Clamp(Thing().moveVelocity * 12, 10, 14) * Random::Range(0.7f, 1.3f));
    }
    void restart() override {
      Flight::restart();
      Thing().Mirror(!Thing().IsMirrored());
      begin();
    }
    void update(float) override {
      if (Advance() && !Thing().animator->IsPlaying("turnHorizontal")) SwitchTo<Flying>(direction, place, offset);
    }
    void end(StateType) override { Thing().Mirror(!Thing().IsMirrored()); }
  };

  // On a track

  struct FollowingPath : BaseState {
    void begin() override {
      Bee& bee = Thing();
      this->Machine().PlayIdle();
      share = Share();
      bee.object().SetPosition(bee.PlaceOnTrack(share));
      const Heroine* heroine = Heroine::Instance();
      if (heroine) bee.Mirror(heroine->object().Position().x < bee.object().Position().x);
      isTurning = hasFlashedNest = false;
    }

    void update(float) override {
      Bee& bee = Thing();
      Vector3 before = bee.object().Position();
      float last = std::exchange(share, Share());
      bool hasWrapped = share < last;
      if (bee.particleSystem) bee.particleSystem->emitting = !hasWrapped;  // none along the jump
      bee.object().SetPosition(bee.PlaceOnTrack(share));
      FlashNest(hasWrapped);
      if (hasWrapped && !BeginAgain(before)) return;
      TurnToHer();
    }

    void end(StateType) override {
      if (std::exchange(isTurning, false)) Thing().Mirror(!Thing().IsMirrored());
      if (Thing().particleSystem) Thing().particleSystem->emitting = false;
    }

   private:
    float Share() const { return engine::Repeat(Thing().Loops(), 1); }

    void FlashNest(bool hasWrapped) {
      Bee& bee = Thing();
      if (hasWrapped) hasFlashedNest = false;
      if (!bee.insectNest || hasFlashedNest) return;
      float length = bee.tileTrack->Length();
      if (share * length < engine::Repeat(bee.notifyInsectNestAtDistanceAlongTileTrack, length)) return;
      hasFlashedNest = true;
      bee.insectNest->Flash();
    }

    bool BeginAgain(Vector3 end) {
      Bee& bee = Thing();
      if (bee.disappearOnTraversalCurveLoop) {
        FxSprite::ShowSmoke(end);
        SwitchTo<Disappeared>();
        return false;
      }
      if (bee.showRespawnEffects) {
        FxSprite::Spawn(end, FxSprite::Clips::PickupDisappear, true, 3);
        FxSprite::Spawn(bee.object().Position(), FxSprite::Clips::PickupAppear, true, 3);
      }
      if (bee.IsSheBehind()) bee.Mirror(!bee.IsMirrored());
      bee.ResetCollisionBoundsAfterMoving();
      bee.KillMainCharacterIfOverlapping();
      return true;
    }

    // While it flies on
    void TurnToHer() {
      Bee& bee = Thing();
      if (isTurning && !bee.animator->IsPlaying("turnHorizontal")) {
        isTurning = false;
        bee.Mirror(!bee.IsMirrored());
        this->Machine().PlayIdle();
      } else if (!isTurning && bee.IsSheBehind()) {
        isTurning = true;
        this->Machine().Play("turnHorizontal", 0.7f, 1.3f);
      }
    }

    float share = 0;
    bool isTurning = false, hasFlashedNest = false;
  };

  struct Dying : DyingEnemy<BaseState, Disappeared> {
    void begin() override {
      DyingEnemy::begin();
      Thing().PauseShooting(true);
      Thing().TakeShotsBack();
      Thing().animator->PlayFrom("dying");
    }
    void end(StateType next) override {
      DyingEnemy::end(next);
      Thing().PauseShooting(false);
    }
  };
};

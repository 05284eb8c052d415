#pragma once
#include <optional>

#include "audio/AudioPlayer.h"
#include "collision/SpritePhysics.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "enemies/DyingEnemy.h"
#include "enemies/insects/SpikyTurny.h"
#include "kit/GameTime.h"

struct SpikyTurny::States : StatesOf<States, SpikyTurny>, ISwitchable {
  using CollisionInfo = SpritePhysics::CollisionInfo;

  explicit States(SpikyTurny& caterpillar) : StatesOf(caterpillar) {
    if (caterpillar.needDestroyIfChallengeModifiers)
      Start<Dead>();
    else if (caterpillar.appearOnTriggered || caterpillar.insideCocoon)
      Start<WaitingToAppear>();
    else
      Start<Walking>();
  }

  void SwitchState(int iState) override {
    if (iState == static_cast<int>(StateNames::RollingAttack)) SwitchTo<RollingAttackCharge>();
  }
  bool CanSwitchState(int, bool) override { return Is<Walking>() && mainObject.hasFloor; }

  bool IsSeen() const { return !Is<WaitingToAppear>() && !Is<Dead>(); }

  struct BaseState : SKState<States> {
    virtual void OnFloorBumped() {}
    virtual void OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds) {}

   protected:
    void Play(const char* clip) const { Thing().animator->PlayFrom(clip); }
    void Mirror(bool mirrored) const { Thing().animator->ShownOn().flipX = mirrored; }
    void PlayIfVisible(const OneShotAudio& sound) const {
      if (Thing().IsInsideVisibleArea()) sound.Play();
    }
    /// True when it has let go.
    bool LetGo() {
      Side floor = Thing().crawler.GetState().floorSide;
      if (floor == Side::Bottom || !Thing().IsDislodgeNeeded()) return false;
      SwitchTo<StunnedFalling>(Thing().Up(), floor.IsVertical() ? Hop(Thing().Up()) : Vector3());
      return true;
    }
    static Vector3 Hop(Vector3 towards) {
      constexpr float aside = 0.1f, up = 0.6f;
      return {towards.x * aside, up, 0};
    }
  };

  struct WaitingToAppear : Absent<BaseState> {};
  struct Dead : Absent<BaseState> {};

  struct Dying : DyingEnemy<BaseState, Dead> {
    void begin() override {
      DyingEnemy::begin();
      Thing().object().SetPosition(Thing().PointOf("death"));
      Play("dying");
      Mirror(Random::Value() > 0.5f);
    }
    void ShowSmoke() override { Thing().ShowSpawnDust(); }
    void DropPrize(float disablePickupForTime) override {
      constexpr float speed = 1.5f;  // away from what it was on
      Vector3 throwVelocity = Side::FromAngle(Thing().object().Angle()).ToVector(speed);
      Thing().SpawnPrize(Thing().CalculateSpawnDustCenter(), throwVelocity, disablePickupForTime);
    }
  };

  // Crawling: its place is where its feet last stood, and its picture goes on from there.

  struct Walking : BaseState {
    void begin() override {
      Thing().animator->PlayFrom("walking", 0, Thing().animator->Find("walking")->rate * Thing().velocity);
      Mirror(!Thing().GoesRight());
      Thing().StayOnFloor();
      lastFrame = 0;
      Thing().RememberHerSide();
    }
    void update(float) override {
      constexpr float head = 0.45f;  // before its feet
      SpikyTurny& it = Thing();
      if (!it.hasFloor) return;
      it.StayOnFloor();
      int frame = it.animator->FrameIndex(), last = static_cast<int>(it.animator->Current()->frames.size()) - 1;
      bool hasWrapped = frame < std::exchange(lastFrame, frame);
      float travel = it.FootTravel(hasWrapped ? last : frame);
      auto next = it.LookAhead(travel + (it.dontTurnCorners ? head : 0), it.GoesRight());
      bool isCorner = next.floorSide != it.crawler.GetState().floorSide;
      bool isBarred = next.isMovingClockwise != it.GoesRight();
      if (isBarred || it.LeavesLimits(travel) || (isCorner && it.dontTurnCorners)) {
        // Advanced onto a slope it would turn back by itself, and then once more.
        isBarred && !it.dontTurnCorners ? it.GoToEdge() : it.crawler.Advance(travel);
        return SwitchTo<TurningInPlace>();
      }
      if (isCorner) return SwitchTo<Turning>(next);
      if (hasWrapped) it.crawler.Advance(travel);
      it.StayOnFloor();
      LetGo();
    }
    int lastFrame = 0;
  };

  struct TurningInPlace : BaseState {
    void begin() override { Play("turnInPlace"); }
    void update(float) override {
      Thing().StayOnFloor();
      if (LetGo() || Thing().animator->IsPlaying()) return;
      Thing().crawler.SetMovingClockwise(!Thing().GoesRight());
      SwitchTo<Walking>();
    }
  };

  /// Crawls over an edge, or up a wall. Its place is the corner.
  struct Turning : BaseState {
    void Initialize(const AdvanceAroundCorners::State& beyond) {
      constexpr float quicker = 2.3f;  // than it is drawn
      next = beyond;
      Thing().GoToEdge();
      Side floor = Thing().crawler.GetState().floorSide;
      const char* clip = floor.Next(GoesRight()) == next.floorSide ? "turnClockwise" : "turnAntiClockwise";
      Thing().animator->PlayFrom(clip, 0, Thing().animator->Find(clip)->rate * Thing().velocity * quicker);
    }
    void update(float) override {
      Thing().StayOnFloor();
      if (Thing().IsDislodgeNeeded()) {  // off a floor, too
        Vector3 up = Thing().Up(), nextUp = next.floorSide.Inverted().ToVector();
        return SwitchTo<StunnedFalling>(up + nextUp, Hop(up + nextUp));
      }
      if (Thing().animator->IsPlaying()) return;
      float travel = Thing().FootTravel(Thing().animator->FrameIndex());
      next.walkingOnNormalizedPosition = 0;
      Thing().crawler.ResumeState(next);
      Thing().crawler.Advance(travel);
      SwitchTo<Walking>();
    }

   private:
    bool GoesRight() const { return Thing().GoesRight(); }
    AdvanceAroundCorners::State next;
  };

  // Rolling

  struct RollingAttackCharge : BaseState {
    void begin() override {
      Play("rollingAttackCharge");
      hasClosed = hasStarted = false;
    }
    void update(float) override {
      Thing().StayOnFloor();
      if (Passed() >= 0.6f && !std::exchange(hasClosed, true)) PlayIfVisible(AudioPlayer::spikyTurnyBodyClose);
      if (Passed() >= 0.8f && !std::exchange(hasStarted, true)) PlayIfVisible(AudioPlayer::spikyTurnySpinAttackStart);
      if (!Thing().animator->IsPlaying()) SwitchTo<RollingAttack>();
    }
    bool hasClosed = false, hasStarted = false;
  };

  struct RollingAttack : BaseState {
    void begin() override {
      Play("rollingAttack");
      totalTime = Thing().stateSwitcher.CurrentStateDuration();
      bool goesAway = Random::Value() <= Thing().rollAttackAwayChance;
      Thing().crawler.SetMovingClockwise(Thing().IsSheClockwise() != goesAway);
    }
    void update(float deltaTime) override {
      constexpr float speed = 2.7f;
      if (Passed() >= totalTime) return SwitchTo<StunnedRecover>(false);
      float factor = Thing().rollingAttackVelocity.At(Passed() / totalTime);
      if (factor > 0 && deltaTime > 0) Thing().crawler.Advance(factor * deltaTime * speed);
      Mirror(!Thing().GoesRight());
      Thing().StayOnFloor();
    }
    void end(StateType) override { Mirror(false); }
    float totalTime = 1;
  };

  // As a loose body

  struct Loose : BaseState {
   protected:
    void Drop(const char* clip, Box box) {
      SpikyTurny& it = Thing();
      it.object().SetAngle(0);
      Mirror(false);
      Play(clip);
      it.disableCastShadow = false;
      body.emplace(it.object(), Box(it.object().Position() + box.center, box.Size()), false);
      body->collideAgainst = it.spritePhysicsCollideAgainst;
      body->slopeReboundDamp = 0.96f;
      body->onCollideMethod = [this](const CollisionInfo& info) {
        if (this->IsCurrent()) OnCollide(info);
      };
      body->onPushMethod = [this](bool isStandingOnPusher) {
        if (this->IsCurrent() && !isStandingOnPusher) OnPush();
      };
      body->onEnteredFxTileMethod = [this](const auto& info, Side, Point, engine::TileMap&) {
        if (this->IsCurrent() && TileCollision::IsLiquidTileFx(info.tileFxName)) SwitchTo<Dying>();
      };
    }
    void end(StateType) override { Thing().disableCastShadow = true; }
    virtual void OnCollide(const CollisionInfo& info) {
      const Sprite* sprite = info.collidedAgainstSprite;
      if (sprite ? sprite->Info().HasAtLeastOneHurtsTouchSide()
                 : info.collidedAgainstTileColliderInfo.HasAtLeaseOneHurtsTouchSide())
        return SwitchTo<Dying>();
      if (sprite || info.collidedAgainstTileColliderInfo.showLandingDust) PlayLandSound();
    }
    virtual void OnPush() { PlayLandSound(); }
    void PlayLandSound() const {
      if (Thing().IsInsideVisibleArea()) AudioManager::PlaySpikyTurnyLandAudioClip(Strength());
    }
    float Strength() const { return std::min(1.0f, glm::length(body->velocity)); }
    /// On ground where it can crawl.
    bool SettlesDown() {
      SpritePhysics::Floor floor;
      if (!body->IsTouchingFloor(&floor)) return false;
      if (floor.isTile && (TileCollision::IsSlopeTile(floor.iTile, *floor.tileMap) ||
                           !TileCollision::IsEnemyWalkableTile(floor.iTile, *floor.tileMap)))
        return false;
      Thing().StandOn(Thing().object().Position(), {.isWalkingOnTile = floor.isTile,
                                                    .walkingOnTileIndex = floor.iTile,
                                                    .walkingOnTileMap = floor.tileMap,
                                                    .walkingOnSprite = floor.sprite});
      return true;
    }
    bool IsCurrent() const { return Machine().stateMachine.currentState() == this; }

    std::optional<SpritePhysics> body;
  };

  struct StunnedFalling : Loose {
    /// `away` leads away from what it was on; at a corner, from both of its sides.
    void Initialize(Vector3 away, Vector3 push) {
      constexpr float size = 0.351f, free = 0.01f;
      Vector3 middle = Thing().crawler.Position() + away * (size / 2 + free);
      Thing().object().SetPosition(middle - Vector3(-0.025f, 0.025f, 0));
      Drop("stunnedFalling", {{-0.025f, 0.025f, 0}, {size, size, boundsDepth}});
      PlayIfVisible(AudioPlayer::spikyTurnyBodyClose);
      body->velocity = push;
      restsSince = lastDustTime = -1;
      lastDustSide = Side::Invalid;
      tumble = 0;
    }
    void update(float deltaTime) override {
      constexpr float restTime = 1.7f, moved = 0.01f;
      Tumble(deltaTime);
      body->Update();
      if (!IsCurrent()) return;
      Vector2 place = body->GetPositionInFloorSurfaceLocalCoordinates(Thing().object().Position());
      bool rests = body->IsTouchingFloor() && glm::distance(place, std::exchange(lastPlace, place)) < moved;
      if (!rests) restsSince = -1;
      if (rests && restsSince < 0) restsSince = GameTime::time;
      if (!rests || GameTime::time - restsSince <= restTime) return;
      restsSince = GameTime::time;
      if (SettlesDown()) SwitchTo<StunnedRecover>(false);
    }
    void OnFloorBumped() override {
      if (SettlesDown())
        SwitchTo<StunnedRecover>(false);
      else if (body->IsTouchingFloor())
        body->velocity = {0, 0.5f, 0};
    }
    void OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds) override {
      body->OnSpriteRequestBoundsUpdate(sprite, newBounds);
    }

   private:
    static constexpr int curled = 4;  // from this frame on it only rolls

    void OnCollide(const CollisionInfo& info) override {
      constexpr float dustPause = 0.15f;
      Loose::OnCollide(info);
      if (!IsCurrent()) return;
      RollOver();
      Side away = info.movingInDirection.Inverted();
      if (Strength() <= 0.1f || (GameTime::time - lastDustTime <= dustPause && away == lastDustSide)) return;
      lastDustTime = GameTime::time;
      lastDustSide = away;
      FxSprite::Spawn(Thing().object().Position(), FxSprite::Clips::SpikyTurnyStunnedRecoverDust,
                      {.order = 1, .rotation = away.ToAngle()});
    }
    void OnPush() override {
      Loose::OnPush();
      RollOver();
    }
    void RollOver() { tumble = Strength() * (Random::Value() > 0.5f ? 1.0f : -1.0f); }
    void Tumble(float deltaTime) {
      constexpr float framesPerSecond = 30;
      SpriteAnimator& animator = *Thing().animator;
      if (animator.IsPlaying()) return;
      auto count = static_cast<float>(animator.Current()->frames.size()) - curled;
      frame = engine::Repeat(frame + tumble * framesPerSecond * deltaTime, count);
      tumble = engine::MoveTowards(tumble, 0, deltaTime);
      animator.ShowFrame(curled + static_cast<int>(frame));
    }

    float restsSince = -1, lastDustTime = -1, tumble = 0, frame = 0;
    Side lastDustSide;
    Vector2 lastPlace;
  };

  struct StunnedRecover : BaseState {
    void Initialize(bool landedFromCocoon) {
      Play("stunnedRecover");
      PlayIfVisible(AudioPlayer::spikyTurnyBodyOpen);
      hasRaisedDust = false;
      SpikyTurny& it = Thing();
      bool goesAway = Random::Value() <= it.recoverAwayChance;
      bool clockwise = landedFromCocoon ? it.startMovingClockwise : it.IsSheClockwise() != goesAway;
      if (it.IsBlocked(0.45f, clockwise)) clockwise = !clockwise;
      it.crawler.SetMovingClockwise(clockwise);
      Mirror(!clockwise);
      it.disableCastShadow = false;
    }
    void update(float) override {
      constexpr float above = 0.25f, dustTime = 0.62f;  // as it is drawn
      Thing().StayOnFloor(above);
      if (Passed() >= dustTime && !std::exchange(hasRaisedDust, true))
        FxSprite::Spawn(Thing().object().Position(), FxSprite::Clips::SpikyTurnyStunnedRecoverDust,
                        {.order = 1, .rotation = Thing().object().Angle()});
      if (!Thing().animator->IsPlaying()) SwitchTo<Walking>();
    }
    void end(StateType) override { Thing().disableCastShadow = true; }
    bool hasRaisedDust = false;
  };

  // Out of the cocoon

  struct DroppingFromCocoon : Loose {
    void begin() override { Drop("droppingFromCocoon", {{0.025f, 0.2f, 0}, {0.5f, 0.9f, boundsDepth}}); }
    void update(float) override { body->Update(); }
    void OnCollide(const CollisionInfo& info) override {
      Loose::OnCollide(info);
      if (IsCurrent() && info.movingInDirection == Side::Bottom && SettlesDown()) SwitchTo<LandingFromCocoon>();
    }
  };

  struct LandingFromCocoon : BaseState {
    void begin() override { Play("landingFromCocoon"); }
    void update(float) override {
      constexpr float above = 0.25f;
      Thing().StayOnFloor(above);
      if (Thing().animator->IsPlaying()) return;
      if (!Thing().stateSlots.empty()) Thing().stateSwitcher.Reset(0);
      SwitchTo<StunnedRecover>(true);
    }
  };
};

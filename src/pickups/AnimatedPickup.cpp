#include "pickups/AnimatedPickup.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "challenges/ChallengeFloorChallenges.h"
#include "collision/Collision.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "engine/graphics/Graphics.h"
#include "kit/ExtensionMethods.h"
#include "services/AchievementsManager.h"

using engine::Random::Range;

static const int floorTopId = engine::Graphics::ValueId("_FloorTop");

struct AnimatedPickup::States : StatesOf<States, AnimatedPickup> {
  explicit States(AnimatedPickup& pickup) : StatesOf(pickup) { Start<Idle>(); }

  /// There to be taken.
  struct Open : BaseState {
    void restart() override {
      Thing().ClearFloorLine();
      begin();
    }
    void update(float) override {
      if (Thing().Bounds().Min().y > Thing().floorLine) Thing().ClearFloorLine();
    }
    void end(StateType) override { Thing().ClearFloorLine(); }

   protected:
    bool IsGone() const { return Thing().HasBeenPickedUp() || Thing().HasDisappeared(); }
  };

  struct Idle : Open {
    void begin() override { Thing().animator->PlayFrom(Thing().IdleAnimationClip()); }
    void update(float deltaTime) override {
      Open::update(deltaTime);
      if (IsGone()) SwitchTo<Vanishing>(false);
    }
  };

  struct Flying : Open {
    void begin() override {
      Thing().animator->PlayFrom("fly");
      rate = -1;
    }
    void update(float deltaTime) override {
      Open::update(deltaTime);
      if (IsGone()) return SwitchTo<Vanishing>(true);
      if (Thing().adjustFlyingClipSpeed && deltaTime > 0) BeatWings(deltaTime);
    }

   private:
    // Faster while it climbs.
    void BeatWings(float deltaTime) {
      constexpr float slow = 20, fast = 40;
      float climb = (Thing().object().Position().y - Thing().lastPosition.y) / deltaTime;
      float wanted = Lerp(slow, fast, InverseLerp(1, 4.5f, climb));
      rate = rate < 0 ? wanted : Lerp(rate, wanted, 5 * deltaTime);
      Thing().animator->SetRate(rate);
    }
    float rate;  // -1: not known yet
  };

  struct Buried : BaseState {
    void begin() override {
      Thing().animator->PlayFrom(Thing().IdleAnimationClip());
      Thing().SinkIntoFloor();
      nextSparkTime = GameTime::time + Range(5.0f, 8.0f);
    }
    void update(float) override {
      if (GameTime::time <= nextSparkTime) return;
      constexpr int firstSpark = static_cast<int>(FxSprite::Clips::PickupUndergroundSpark1);
      constexpr float reach = 0.4f;
      FxSprite::Spawn(Thing().object().Position() + Vector3(Random::InDisc() * reach, 0),
                      static_cast<FxSprite::Clips>(firstSpark + Range(0, 4)),
                      {.movingRight = Random::Value() > 0.5f, .order = -1, .fpsMultiplier = Range(0.7f, 1.2f)});
      nextSparkTime = GameTime::time + Range(0.3f, 8.0f);
    }

   private:
    float nextSparkTime;
  };

  /// Neither seen nor met.
  struct Away : BaseState {
    void begin() override { Set(true); }
    void end(StateType) override { Set(false); }

   private:
    void Set(bool isAway) {
      Thing().sprite->isIgnored = isAway;
      Thing().animator->ShownOn().visible = !isAway;
    }
  };
  struct Hiding : Away {};
  struct InChest : Away {};

  /// The last show, then back to the pool.
  struct Vanishing : BaseState {
    void begin() override {
      engine::Sprite& picture = Thing().animator->ShownOn();
      startColor = std::exchange(picture.color, Color::white);
    }
    void Initialize(bool isFlying) {
      AnimatedPickup& pickup = Thing();
      pickup.animator->PlayFrom(pickup.LastClip(isFlying));
      pickup.object().SetPosition(pickup.object().Position() + Vector3(pickup.disappearAndPickupAnimationOffset, 0));
      pickup.sprite->disableCastShadow = true;
      pickup.OnStartedDisappearing();
    }
    void update(float) override {
      AnimatedPickup& pickup = Thing();
      if (pickup.flickerWhilePickedUp && pickup.HasBeenPickedUp()) {
        bool isFlickering = Passed() >= 1.8f && Passed() < 2.4f;
        pickup.animator->ShownOn().visible = !isFlickering || GameTime::frameCount % 4 < 2;
      }
      if (pickup.animator->IsPlaying() || !pickup.FinishedParticles()) return;
      pickup.OnFinishedDisappearing();
      pickup.onFinishedDisappearingMethod(pickup, pickup.HasBeenPickedUp());
      pickup.DespawnOrDestroy();
    }
    void end(StateType) override {
      Thing().animator->ShownOn().color = startColor;
      Thing().animator->ShownOn().visible = true;
    }

   private:
    Color startColor;
  };

  /// Swings from one place to another, and is gone.
  struct MovingToPosition : BaseState {
    void begin() override {
      Thing().animator->PlayFrom(Thing().IdleAnimationClip());
      amplitude = Range(0.1f, 2.0f) * 0.5f;
      frequency = Range(0.9f, 1.0f) * 0.5f;
      speed = Range(0.95f, 1.0f) * 1.3f;
      offset = Random::Value();
    }
    void restart() override {
      ForgetArguments();
      startTime = GameTime::time;
      begin();
    }
    void Initialize(Vector2 start, Vector2 end, float velocity) {
      from = start;
      way = end - start;
      totalTime = glm::length(way) / velocity * 0.2f;
    }
    void update(float) override {
      float share = totalTime > 0 ? std::min(1.0f, Passed() / totalTime) : 1;
      Vector2 along = way * Clamp01(Thing().movingToPositionCurve.At(share)), ahead = Normalized(way);
      float swing = amplitude * std::sin(offset + glm::length(along) * frequency + speed * Passed());
      Thing().object().SetPosition(Vector3(from + along + Vector2(ahead.y, -ahead.x) * swing, 0));
      if (share >= 1) SwitchTo<Vanishing>(false);
    }

   private:
    Vector2 from, way;
    float totalTime, amplitude, frequency, speed, offset;
  };
};

void AnimatedPickup::Describe(Fields& fields) {
  BasePickup::Describe(fields);
  fields("disappearAndPickupAnimationOffset", disappearAndPickupAnimationOffset)(
      "adjustFlyingClipSpeed", adjustFlyingClipSpeed)("flickerWhilePickedUp", flickerWhilePickedUp)(
      "pickedUpBehaviour", pickedUpBehaviour)("movingToPositionCurve", movingToPositionCurve);
}

void AnimatedPickup::OnCreate() {
  sprite = &object().Require<GenericSprite>();
  sprite->info.solidSides = sprite->info.solidTop = sprite->info.solidBottom = true;  // or she would not notice it
  animator = object().GetBelow<SpriteAnimator>();
  if (!animator) throw std::invalid_argument(object().name + " has no SpriteAnimator to show it");
  startOrder = animator->ShownOn().order;
  states.Make(*this);
  BasePickup::OnCreate();
}

void AnimatedPickup::Reset() {
  BasePickup::Reset();
  ClearFloorLine();
  states->SwitchTo<States::Idle>();
  stopSparklingTime = -1;
  animator->ShownOn().visible = true;
  animator->ShownOn().order = startOrder;
  lastPosition = object().Position();
  onStartedDisappearingMethod = {};
  onFinishedDisappearingMethod = {};
  willBePutInChest = willBeBuried = false;
}

void AnimatedPickup::OnLateStep() {
  BasePickup::OnLateStep();
  states->Update();
  if (stopSparklingTime >= 0 && GameTime::time > stopSparklingTime) {
    stopSparklingTime = -1;
    DisableParticleEmission();
  }
  lastPosition = object().Position();
}

// Taken

bool AnimatedPickup::CanBePickedUp() const { return BasePickup::CanBePickedUp() && !IsBuried() && !IsInChest(); }

void AnimatedPickup::PlayPickedUpSound() const {
  BasePickup::PlayPickedUpSound();
  if (pickedupAudioClip != PickedupAudioClips::None) return;
  if (ChallengeFloorChallenges::IsPearlAvoidanceChallengeActive())
    AudioPlayer::PlayRandom(AudioPlayer::pickupCollectedBad);
  else
    AudioManager::PlayMainCharacterPickupPearlAudioClip(score);
}

std::string_view AnimatedPickup::LastClip(bool isFlying) const {
  if (!HasBeenPickedUp()) return isFlying ? "disappearFlying" : "disappear";
  return isFlying ? "pickupFlying" : UsePickupDeathAnimationClip() ? "pickupDeath" : "pickup";
}

// Kept and let out

bool AnimatedPickup::IsBuried() const { return states->Is<States::Buried>(); }
bool AnimatedPickup::IsInChest() const { return states->Is<States::InChest>(); }
bool AnimatedPickup::IsHiding() const { return states->Is<States::Hiding>(); }

void AnimatedPickup::Rest() {
  DisableParticleEmission();
  SetSpawningEnabled(false);
  SetLifeTimeCountingDownEnabled(false);
}

void AnimatedPickup::Keep(Keeps keep) {
  Rest();
  OnKept(keep);
}

void AnimatedPickup::Release(Keeps keep) {
  constexpr float blockedFor = 0.7f, sparklesFor = 1;
  bool flies = keep != Keeps::Hiding && IsFollowingTileTrack();
  flies ? states->SwitchTo<States::Flying>() : states->SwitchTo<States::Idle>();
  DisablePickupFromNow(blockedFor);
  EnableParticleEmission();
  SetLifeTimeCountingDownEnabled(true);
  if (!IsFollowingTileTrack() && !IsAutoJumpEnabled()) stopSparklingTime = GameTime::time + sparklesFor;
  if (keep != Keeps::Hiding && !startSpawningWhenPickedUp) SetSpawningEnabled(true);
  OnReleased(keep);
}

void AnimatedPickup::Bury() {
  if (IsBuried()) return Logging::LogError("already buried");
  willBeBuried = false;
  states->SwitchTo<States::Buried>();
  Keep(Keeps::Ground);
}

void AnimatedPickup::SinkIntoFloor() {
  Box box = sprite->Bounds();
  Collision::ObstacleSearch search;
  search.searchDirection = Side::Bottom;
  search.collideAgainst = Collision::CollideAgainst::Tiles;
  search.tileMaps = &TileMaps::AllTileMaps();
  search.searchPriority = Collision::SearchPriority::PreferCanSquashMainCharacter;
  search.considerPartiallySolidToBeSolid = true;
  Collision::Obstacle floor;
  if (!Collision::FindObstacle(box, search, floor))
    return Logging::LogError(object().name + " can't be buried: there is no floor below it");
  floorLine = box.Min().y - floor.distance;
  HideBelow(floorTopId, floorLine);
  object().SetPosition(object().Position() - Vector3(0, floor.distance + box.Size().y, 0));
}

void AnimatedPickup::Pullup() {
  constexpr float lifeTime = 7;
  if (!IsBuried()) return Logging::LogError("this should only be called when buried");
  FxSprite::Spawn(sprite->Bounds().center, FxSprite::Clips::PickupPullupDust,
                  {.order = 1, .fpsMultiplier = Range(0.8f, 1.5f)});
  Release(Keeps::Ground);
  if (!IsFollowingTileTrack()) SetLifeTimeLeft(lifeTime);
}

void AnimatedPickup::ClearFloorLine() {
  if (floorLine == nowhere) return;
  floorLine = nowhere;
  HideBelow(floorTopId, nowhere);
  OnExitedFloorLine();
}

void AnimatedPickup::PutInChest(const Object& newChest, Vector2 pickupInsideOffset) {
  if (IsInChest()) return Logging::LogError("already in chest");
  willBePutInChest = false;
  chest = const_cast<Object*>(&newChest);
  placeInChest = pickupInsideOffset + Vector2(0, sprite->Bounds().extents.y);
  states->SwitchTo<States::InChest>();
  GoToChest();
}

void AnimatedPickup::PopFromChest() {
  if (!IsInChest()) return Logging::LogError("not in chest so can't pop from chest");
  GoToChest();
  sprite->disableCastShadow = false;
  Release(Keeps::Chest);
  if (pickupType == PickupTypes::Manekineko) Achievements::AchievementsManager::FoundFlyingCat();
}

void AnimatedPickup::GoToChest() {
  if (chest) object().SetPosition(chest->Position() + Vector3(placeInChest, 0));
  sprite->disableCastShadow = true;
  Keep(Keeps::Chest);
}

void AnimatedPickup::SetHiding(bool hidden) {
  if (hidden == IsHiding()) return Logging::LogError("already hidden");
  if (hidden) {
    states->SwitchTo<States::Hiding>();
    return Keep(Keeps::Hiding);
  }
  FxSprite::Spawn(object().Position(), FxSprite::Clips::PickupAppear, true, 0);
  Release(Keeps::Hiding);
}

// On its way

void AnimatedPickup::StartFlying() { states->SwitchTo<States::Flying>(); }

void AnimatedPickup::SwitchToMovingToPosition(Vector2 startPosition, Vector2 endPosition, float velocity) {
  states->SwitchTo<States::MovingToPosition>(startPosition, endPosition, velocity);
}

void AnimatedPickup::HideBelow(int shaderValue, float height) {
  look.Set(shaderValue, height);
  animator->ShownOn().Apply(look);
}

// Owners

void AnimatedPickup::SetStartedDisappearingMethod(StartedDisappearingMethod method) {
  ActiveOnly::Set(object(), onStartedDisappearingMethod, std::move(method), "started disappearimg method already set");
}

void AnimatedPickup::SetFinishedDisappearingMethod(FinishedDisappearingMethod method) {
  ActiveOnly::Set(object(), onFinishedDisappearingMethod, std::move(method),
                  "finished disappearimg method already set");
}

void AnimatedPickup::ClearFinishedDisappearedMethod() {
  ActiveOnly::Clear(object(), onFinishedDisappearingMethod, "finished disappearing method already cleared");
}

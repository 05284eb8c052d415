#pragma once
#include "audio/AudioPlayer.h"
#include "effects/FxSprite.h"
#include "engine/graphics/Camera.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "pickups/AnimatedPickup.h"
#include "pickups/BaseSpawner.h"

struct AnimatedPickup::States : StatesOf<States, AnimatedPickup> {
  explicit States(AnimatedPickup& pickup) : StatesOf(pickup) { Start<Idle>(); }

  /// It is there to be taken.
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
      if (!IsGone()) return;
      bool goesToHud = Thing().HasBeenPickedUp() && Thing().pickedUpBehaviour == PickedUpBehaviours::GoToHud;
      goesToHud ? SwitchTo<Circling>() : SwitchTo<Vanishing>(false);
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
      nextSparkTime = GameTime::time + Random::Range(5.0f, 8.0f);
    }
    void update(float) override {
      if (GameTime::time <= nextSparkTime) return;
      constexpr int firstSpark = static_cast<int>(FxSprite::Clips::PickupUndergroundSpark1);
      constexpr float reach = 0.4f;
      FxSprite::Spawn(Thing().object().Position() + Vector3(Random::InDisc() * reach, 0),
                      static_cast<FxSprite::Clips>(firstSpark + Random::Range(0, 4)),
                      {.movingRight = Random::Value() > 0.5f, .order = -1, .fpsMultiplier = Random::Range(0.7f, 1.2f)});
      nextSparkTime = GameTime::time + Random::Range(0.3f, 8.0f);
    }

   private:
    float nextSparkTime;
  };

  /// It is neither seen nor touched.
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

  /// The last show, then back to the pool. A chest stays until all that it holds has come out.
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
      BaseSpawner* contents = pickup.OwnSpawner();
      bool isEmptying = contents && contents->IsSpawningEnabled() && !contents->HasFinishedSpawning();
      if (pickup.animator->IsPlaying() || !pickup.FinishedParticles() || isEmptying) return;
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
      amplitude = Random::Range(0.1f, 2.0f) * 0.5f;
      frequency = Random::Range(0.9f, 1.0f) * 0.5f;
      speed = Random::Range(0.95f, 1.0f) * 1.3f;
      offset = Random::Value();
    }
    void restart() override {
      ForgetArguments();
      startTime = GameTime::time;
      begin();
    }
    void Initialize(Vector2 start, Vector2 end, float velocity) {
      from = start;
      path = end - start;
      totalTime = glm::length(path) / velocity * 0.2f;
    }
    void update(float) override {
      float share = totalTime > 0 ? std::min(1.0f, Passed() / totalTime) : 1;
      Vector2 along = path * Clamp01(Thing().movingToPositionCurve.At(share)), ahead = Normalized(path);
      float swing = amplitude * std::sin(offset + glm::length(along) * frequency + speed * Passed());
      Thing().object().SetPosition(Vector3(from + along + Vector2(ahead.y, -ahead.x) * swing, 0));
      if (share >= 1) SwitchTo<Vanishing>(false);
    }

   private:
    Vector2 from, path;
    float totalTime, amplitude, frequency, speed, offset;
  };

  // The flight to the interface: it circles on the spot, flies to its place on the screen, slows down there, shines and
  // spins away. It hangs on the camera meanwhile.

  struct OnScreen : BaseState {
   protected:
    SpriteAnimator& Animator() const { return *Thing().animator; }
    Object& Self() const { return Thing().object(); }
    /// Shows the frame of the idle clip, which turns once in a round.
    void ShowTurn(float turns) const {
      float frames = static_cast<float>(Animator().Current()->frames.size());
      Animator().ShowFrame(static_cast<int>(std::fmod(turns, 1.0f) * frames));
    }
    void ShowGlory(bool isShown) const {
      if (Object* glory = Self().Child("glory")) glory->SetActive(isShown);
    }
  };

  struct Circling : OnScreen {
    void begin() override {
      constexpr float radius = 1.5f, hurry = 1.5f;
      Animator().PlayFrom(Thing().IdleAnimationClip());
      Animator().SetRate(Animator().Rate() * hurry);
      engine::Camera* camera = engine::Camera::Main();
      Self().SetParent(camera ? &camera->object() : nullptr);
      start = Self().LocalPosition();
      center = camera ? camera->object().ToLocal(Self().Position() + Vector3(0, radius, 0)) : start;
      Thing().EnableParticleEmission();
      hasFinished = false;
    }
    void update(float) override {
      constexpr float turns = 2.5f, time = 1.5f, flashTime = 0.5f;
      if (hasFinished) {
        if (!Thing().sprite->IsFlashing()) SwitchTo<FlyingToHud>();
        return;
      }
      float share = std::min(1.0f, Passed() / time);
      Self().SetLocalPosition(center + engine::Turned(share * turns * 360) * (start - center));
      if (share < 1) return;
      hasFinished = true;
      Thing().sprite->FlashToWhiteFor(flashTime, GenericSprite::FlashEffects::FadeOut);
    }

   private:
    Vector3 center, start;
    bool hasFinished;
  };

  struct FlyingToHud : OnScreen {
    void begin() override {
      Animator().Stop();
      start = end = Self().LocalPosition();
      Object* camera = Self().Parent();
      Object* place = camera ? ExtensionMethods::FindInHierarchy(*camera, "redcoinAttach") : nullptr;
      if (!place) return Logging::LogError(Self().name + " finds no redcoinAttach below the camera to fly to");
      end = Vector3(Flat(camera->ToLocal(place->Position())), start.z);
    }
    void update(float) override {
      constexpr float time = 0.8f, turns = 2;
      float share = std::min(1.0f, Passed() / time);
      Self().SetLocalPosition(Lerp(start, end, share));
      ShowTurn(share * turns);
      if (share >= 1) SwitchTo<SlowingDown>();
    }

   private:
    Vector3 start, end;
  };

  struct SlowingDown : OnScreen {
    void begin() override {
      constexpr float flashTime = 0.2f;
      Thing().sprite->FlashToWhiteFor(flashTime, GenericSprite::FlashEffects::FadeOut);
      Thing().DisableParticleEmission();
      ShowGlory(true);
      hasSounded = false;
    }
    void update(float) override {
      constexpr float time = 0.9f, soundAt = 0.1f, turns = 2, growth = 0.15f, shrinkTime = 0.3f;
      float share = std::min(1.0f, Passed() / time);
      float size = 1 + growth * (1 - std::min(1.0f, Passed() / shrinkTime));
      Self().SetLocalScale({size, size, 1});
      ShowTurn(turns * Clamp01(Thing().pickedUpToHudStopRotatingCurve.At(share)));
      if (share >= soundAt && !std::exchange(hasSounded, true)) AudioPlayer::storySlateDisappear.Play();
      if (share >= 1) SwitchTo<Shining>();
    }

   private:
    bool hasSounded;
  };

  struct Shining : OnScreen {
    void begin() override { Animator().PlayFrom(Thing().ShineAnimationClip()); }
    void update(float) override {
      if (!Animator().IsPlaying()) SwitchTo<SpinningAway>();
    }
  };

  struct SpinningAway : OnScreen {
    void begin() override {
      Animator().PlayFrom(Thing().IdleAnimationClip());
      update(0);
    }
    void update(float) override {
      constexpr float time = 1.5f;
      float share = std::min(1.0f, Passed() / time), squash = Thing().spinAndDisappearScaleCurve.At(share);
      Animator().SetRate(Thing().spinAndDisappearAnimationFpsCurve.At(share) * Animator().Current()->rate);
      Self().SetLocalScale({1 - squash, 1 + squash, 1});
      Animator().ShownOn().color.a = Thing().spinAndDisappearAlphaCurve.At(share);
      if (share >= 1) SwitchTo<Vanishing>(false);
    }
    void end(StateType) override {
      ShowGlory(false);
      Self().SetLocalScale({1, 1, 1});
      Animator().ShownOn().color.a = 1;
    }
  };
};

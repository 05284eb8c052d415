#include "enemies/BeeShot.h"

#include "audio/AudioManager.h"
#include "collision/Collision.h"
#include "collision/TileMaps.h"
#include "heroine/Heroine.h"
#include "kit/Pooling.h"

namespace {
constexpr float maxFallDistance = 20;  // from the heroine, too: farther away it is put away
}

struct BeeShot::States : StatesOf<States, BeeShot> {
  explicit States(BeeShot& shot) : StatesOf(shot) { Start<Charging>(); }

  /// Nothing touches it.
  struct Harmless : BaseState {
    void Play(const char* clip) const {
      Thing().sprite->isIgnored = true;
      Thing().animator->PlayFrom(clip);
    }
    void PlaySplat() const {
      if (Thing().sprite->IsInsideVisibleArea()) AudioManager::PlayLavaDropSplatAudioClip();
    }
    void end(StateType) override { Thing().sprite->isIgnored = false; }
  };

  struct Charging : Harmless {
    void begin() override { Play("shotCharge"); }
    void restart() override { begin(); }  // from the pool, in the midst of it
    void update(float) override {
      BeeShot& shot = Thing();
      if (!shot.attachedTo) return SwitchTo<Disappearing>();
      shot.object().SetPosition(shot.attachedTo->Position());
      if (!shot.animator->IsPlaying("shotCharge")) SwitchTo<Falling>();
    }
  };

  struct Falling : BaseState {
    void begin() override {
      Thing().animator->PlayFrom("shotIdle");
      if (Thing().sprite->IsInsideVisibleArea()) AudioManager::PlayLavaDropAppearAudioClip();
      if (Thing().settings.bakeCollisions) Thing().FindLandingHeight();
    }
    void update(float deltaTime) override {
      constexpr float curveTime = 0.7f, speed = 3.5f;
      if (!Thing().Fall(Thing().fallVelocity.At(Passed() / curveTime) * deltaTime * speed)) SwitchTo<Splash>();
    }
  };

  struct Splash : Harmless {
    void begin() override {
      Play("shotSplash");
      PlaySplat();
    }
    void update(float) override {
      if (!Thing().animator->IsPlaying()) Thing().DespawnOrDestroy();
    }
  };

  struct Disappearing : Splash {
    void begin() override {
      Play("shotDisappear");
      PlaySplat();
    }
  };
};

BeeShot* BeeShot::Spawn(Object& attachTo, const Settings& settings) {
  Pooling* pools = Pooling::Instance();
  auto* shot = pools ? pools->Spawn<BeeShot>(Pooling::Prefab::BeeShot, attachTo.Position()) : nullptr;
  if (!shot) return nullptr;
  shot->attachedTo = &attachTo;
  shot->settings = settings;
  shot->sprite->info.notifyWhenMovedOption = settings.notifyWhenMovedOption;
  shot->states->SwitchTo<States::Charging>();
  return shot;
}

void BeeShot::OnCreate() {
  animator = object().Get<SpriteAnimator>("sprite");
  sprite = &object().Require<GenericSprite>();
  states.Make(*this);
}

void BeeShot::OnLateStep() {
  const Heroine* heroine = Heroine::Instance();
  if (heroine && glm::distance(heroine->object().Position(), object().Position()) > maxFallDistance)
    return DespawnOrDestroy();
  states->Update();
}

void BeeShot::Disappear() {
  if (!states->Is<States::Splash>()) states->SwitchTo<States::Disappearing>();
}

/// False when it has landed.
bool BeeShot::Fall(float distance) {
  if (!settings.bakeCollisions)
    return Collision::Move(object(), MakeCollisionBounds(), Side::Bottom, distance, settings.collideAgainst, true);
  Vector3 place = object().Position() - Vector3(0, distance, 0);
  bool isFalling = place.y > landingHeight;
  object().SetPosition(isFalling ? place : Vector3(place.x, landingHeight, 0));
  return isFalling;
}

void BeeShot::FindLandingHeight() {
  auto ground = Collision::FindGround(MakeCollisionBounds(), settings.collideAgainst, maxFallDistance);
  landingHeight = object().Position().y - ground.value_or(maxFallDistance);
}

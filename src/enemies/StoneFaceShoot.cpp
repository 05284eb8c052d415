#include "enemies/StoneFaceShoot.h"

#include "audio/AudioPlayer.h"
#include "engine/sprites/BoxCollider.h"
#include "heroine/Heroine.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"

struct StoneFaceShoot::States : StatesOf<States, StoneFaceShoot> {
  explicit States(StoneFaceShoot& face) : StatesOf(face) { Start<Closed>(); }

  struct Closed : BaseState {
    void begin() override { Thing().spriteAnimator->PlayFrom("closed"); }
    void update(float) override {
      if (Thing().IsSheNear()) SwitchTo<Opening>();
    }
  };

  struct Opening : BaseState {
    void begin() override { Thing().spriteAnimator->PlayFrom("opening"); }
    void update(float) override {
      if (!Thing().spriteAnimator->IsPlaying("opening")) SwitchTo<Opened>();
    }
  };

  struct Opened : BaseState {
    void begin() override { Thing().spriteAnimator->PlayFrom("opened"); }
    void update(float) override {
      constexpr float lookTime = 0.5f;
      if (Passed() <= lookTime) return;
      Thing().shotPattern == ShotPatterns::TripleCurved ? SwitchTo<ShootingTriple>() : SwitchTo<ShootingSingle>();
    }
  };

  /// Shoots again and again, as long as she is near.
  struct ShootingInCycles : BaseState {
    void begin() override {
      startTime = GameTime::time;
      shotCount = 0;
    }

   protected:
    void EndCycle() {
      if (Passed() <= Thing().waitBetweenShotsTime) return;
      Thing().IsSheNear() ? ShootingInCycles::begin() : SwitchTo<Closing>();
    }
    int shotCount = 0;
  };

  struct ShootingSingle : ShootingInCycles {
    void begin() override {
      ShootingInCycles::begin();
      Shoot();
    }
    void update(float) override {
      constexpr float delay = 0.3f;
      if (shotCount == 0 && Passed() > delay) Shoot();
      EndCycle();
    }

   private:
    void Shoot() {
      ++shotCount;
      Thing().Shoot();
    }
  };

  struct ShootingTriple : ShootingInCycles {
    void update(float) override {
      constexpr float interval = 0.3f;
      constexpr int fan = 3;
      if (shotCount < fan && Passed() >= interval * static_cast<float>(shotCount)) Shoot();
      EndCycle();
    }

   private:
    void Shoot() {
      constexpr float trailAfter = 1.22f, spread = 0.3f, slope = 0.5f;
      StoneFaceShoot& face = Thing();
      face.spriteAnimator->PlayFrom("shooting");
      if (shotCount == 0 && face.ShootsPickup()) {
        shotCount = 3;
        return;
      }
      float upwards = static_cast<float>(1 - shotCount++);
      face.ShootNoPhysics(trailAfter, spread * upwards, {1, slope * upwards});
    }
  };

  struct Closing : BaseState {
    void begin() override { Thing().spriteAnimator->PlayFrom("closing"); }
    void update(float) override {
      if (!Thing().spriteAnimator->IsPlaying("closing")) SwitchTo<Closed>();
    }
  };
};

void StoneFaceShoot::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  MEMBERS(fields, spriteAnimator, shotPattern, waitBetweenShotsTime);
  fields("shotLifetime", shot.lifetime)("shotVelocityScale", shot.velocityScale)(
      "shotVelocityVertical", shot.velocityVertical)("shotNotifyWhenMovedOption", shot.notifyWhenMovedOption)(
      "shotCollideAgainst", shot.collideAgainst);
  MEMBERS(fields, pickupPrefab, pickupNotifyWhenMovedOption, pickupCollideAgainst, pickupLifetime, shootPickupEvery,
          shootPickupEveryAfterChance);
}

void StoneFaceShoot::OnFirstRun() {
  if (!spriteAnimator) spriteAnimator = object().Get<SpriteAnimator>("sprite");
  bool isPhysics = shotPattern == ShotPatterns::SinglePhysics;
  mouth = object().Child(isPhysics ? "mouthPhysics" : "mouthNoPhysics")->Position();
  triggerBounds = object().Child("triggerBounds")->Require<engine::BoxCollider>().WorldBox();
  if (IsMirrored()) {
    float x = object().Position().x;
    mouth.x = 2 * x - mouth.x;
    triggerBounds.center.x = 2 * x - triggerBounds.center.x;
  }
  states.Make(*this);
}

void StoneFaceShoot::OnStep() { states->Update(); }

bool StoneFaceShoot::IsSheNear() const {
  const Heroine* heroine = Heroine::Instance();
  return heroine && !heroine->IsDying() && triggerBounds.Overlaps(heroine->MakeBounds());
}

// Shots

void StoneFaceShoot::Shoot() {
  constexpr float trailAfter = 1.11f;
  spriteAnimator->PlayFrom("shooting");
  if (ShootsPickup()) return;
  shotPattern == ShotPatterns::SinglePhysics ? ShootPhysics() : ShootNoPhysics(trailAfter, 0, {1, 0});
}

bool StoneFaceShoot::ShootsPickup() {
  if (shootPickupEvery < 0 || shotsSinceLastShootPickup < shootPickupEvery ||
      Random::Value() > shootPickupEveryAfterChance)
    return false;
  shotsSinceLastShootPickup = 0;
  ShootPickup();
  return true;
}

void StoneFaceShoot::ShootNoPhysics(float startSpawnTrailTimeOffset, float height, Vector2 velocity) {
  DiscShotNoPhysics::Settings settings = shot;
  settings.startSpawnTrailTimeOffset = startSpawnTrailTimeOffset;
  settings.velocity = {Mirrored(velocity.x), velocity.y};
  Remember(DiscShotNoPhysics::Spawn(mouth + Vector3(0, height, 0), settings));
}

void StoneFaceShoot::ShootPhysics() {
  constexpr float speed = 0.5f;
  Remember(DiscShotPhysics::Spawn(
      mouth, {shot.lifetime, {Mirrored(speed), 0}, shot.notifyWhenMovedOption, shot.collideAgainst}));
}

void StoneFaceShoot::ShootPickup() const {
  constexpr float speed = 0.5f, disablePickupForTime = 0.3f;
  Spawnable* pickup = PickupRelease::Spawn(pickupPrefab, mouth,
                                           {.velocity = {Mirrored(speed), 0, 0},
                                            .disablePickupForTime = disablePickupForTime,
                                            .lifeTime = pickupLifetime,
                                            .collideAgainst = pickupCollideAgainst,
                                            .notifyWhenMoved = pickupNotifyWhenMovedOption});
  if (auto* body = pickup ? pickup->Get<PhysicsSprite>() : nullptr) body->Body().autojump = {Mirrored(speed), 1};
}

void StoneFaceShoot::Remember(DiscShot* disc) {
  ++shotsSinceLastShootPickup;
  if (!disc) return;
  discs.push_back(disc);
  disc->object().Require<Spawnable>().SetOnDespawnedOrDestroyedMethod(
      {this, [this](Spawnable& gone) { std::erase(discs, gone.object().Get<DiscShot>()); }});
  if (IsInsideVisibleArea()) AudioPlayer::stoneFaceShootSpawn.Play();
}

// Lives and places

void StoneFaceShoot::BeginAnew() {
  for (const auto& disc : std::exchange(discs, {})) {
    if (!disc) continue;
    disc->object().Require<Spawnable>().ClearOnDespawnedOrDestroyedMethod();
    if (!disc->HasBumped()) disc->Bump();
  }
  if (states && !states->Is<States::Closing>() && !states->Is<States::Closed>()) states->SwitchTo<States::Closing>();
}

void StoneFaceShoot::OnPlaceChunk(const ChunkPlacement& chunk) {
  auto* picture = object().Get<SpriteAnimator>("sprite");
  if (!chunk.flip || !picture) return;
  picture->ShownOn().flipX = !picture->ShownOn().flipX;
  for (Object* part : object().Children()) ExtensionMethods::MirrorLocalX(*part);  // they change sides with its look
}

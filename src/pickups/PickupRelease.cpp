#include "pickups/PickupRelease.h"

#include "collision/PhysicsSprite.h"
#include "effects/FxSprite.h"
#include "pickups/BasePickup.h"

namespace PickupRelease {

namespace {

Vector3 Spread(Vector2 size) {
  float x = size.x * (Random::Value() - 0.5f);
  return {x, size.y * (Random::Value() - 0.5f), 0};
}

Vector3 StartVelocity(Vector3 position, const Options& options) {
  bool isThrown = options.velocity != Vector3();
  Vector3 velocity;
  if (isThrown) velocity = options.velocity / 2.0f + Spread(options.randomizeVelocity);
  if (!options.applyExplosion) return velocity;
  float half = options.explosionForceRandomize / 2;
  Vector2 away = Normalized(Flat(position) - options.explosionPoint);
  velocity += Vector3(away * (options.explosionForce + Random::Range(-half, half)), 0);
  if (!isThrown && velocity != Vector3()) velocity += Spread(options.randomizeVelocity);
  return velocity;
}

void Throw(PhysicsSprite& body, const Options& options) {
  if (options.velocity != Vector3() || options.applyExplosion)
    body.Body().velocity = StartVelocity(body.object().Position(), options);
  if (options.collideAgainst != CollideAgainstOptions::DontSet)
    body.collideAgainst = static_cast<Collision::CollideAgainst>(options.collideAgainst);
  if (options.startChasingMainCharacter) body.StartChasingMainCharacter();
  body.gravityMultiplier2 = options.gravityMultiplier;
  body.maxVelocityMultiplier2 = options.maxVelocityMultiplier;
}

}  // namespace

Spawnable* Spawn(Pooling::Prefab kind, Vector3 position, const Options& options) {
  Pooling* pools = Pooling::Instance();
  Spawnable* spawned = pools && kind != Pooling::Prefab::None ? pools->Spawn(kind, position) : nullptr;
  if (spawned) Launch(*spawned, options);
  return spawned;
}

void Launch(Spawnable& released, const Options& options) {
  if (auto* body = released.Get<PhysicsSprite>()) Throw(*body, options);
  if (auto* pickup = released.Get<BasePickup>()) {
    if (options.disablePickupForTime > 0) pickup->DisablePickupFromNow(options.disablePickupForTime);
    if (options.lifeTime > 0) pickup->SetLifeTimeLeft(options.lifeTime);
  }
  released.isOnBetweenChunk = options.isOnBetweenChunk;
  if (options.notifyWhenMoved == NotifyWhenMovedOptions::DontSet) return;
  if (auto* sprite = released.Get<GenericSprite>())
    sprite->info.notifyWhenMovedOption = static_cast<::NotifyWhenMovedOptions>(options.notifyWhenMoved);
  else
    Logging::LogError(released.object().name +
                      " was asked to set notifyWhenMovedOption but can't find a GenericSprite component to set the "
                      "value inside of");
}

Spawnable* ShowSpawnAppearCloud(AppearClouds cloud, Vector3 position) {
  using enum FxSprite::Clips;
  constexpr FxSprite::Clips normal[] = {PickupAppear, PickupAppear2, PickupAppear3};
  if (cloud == AppearClouds::None) return nullptr;
  bool isSmall = cloud == AppearClouds::Small;
  bool facesRight = isSmall || Random::Value() > 0.5f;
  FxSprite* shown = FxSprite::Spawn(position, isSmall ? PickupAppearSmall : normal[Random::Range(0, 3)],
                                    {.movingRight = facesRight, .order = -1, .randomizeSpeed = 0.7f});
  return shown ? shown->object().Get<Spawnable>() : nullptr;
}

}  // namespace PickupRelease

#include "enemies/DiscShots.h"

#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "collision/Collision.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "kit/Pooling.h"
#include "stage/FollowBehindAtTime.h"
#include "stage/MainLoop.h"

namespace {

constexpr float margin = 0.1f;

void KillHerIfOverlapping(Box box) {
  Heroine* heroine = Heroine::Instance();
  box.Expand({margin, margin, 0});
  if (heroine && heroine->CanDie() && box.Overlaps(heroine->MakeBounds())) heroine->DieOrGoInsideBubble();
}

Box SmallBox(const Object& object, float size) { return {object.Position(), {size, size, Sprite::boundsDepth}}; }

template <class T>
T* SpawnFrom(Pooling::Prefab pool, Vector3 position) {
  Pooling* pools = Pooling::Instance();
  return pools ? pools->Spawn<T>(pool, position) : nullptr;
}

}  // namespace

// All discs

void DiscShot::OnCreate() {
  sprite = object().GetBelow<GenericSprite>();
  animator = object().GetBelow<SpriteAnimator>();
}

void DiscShot::OnSpawned() { KillHerIfOverlapping(SmallBox(object(), 0.2f)); }

void DiscShot::Launch(float newLifetime, bool movesLeft, NotifyWhenMovedOptions notifyWhenMovedOption) {
  phase = Phases::Appearing;
  lifetime = newLifetime;
  startTime = GameTime::time;
  sprite->isIgnored = true;
  sprite->info.notifyWhenMovedOption = notifyWhenMovedOption;
  animator->ShownOn().flipX = movesLeft;
  animator->PlayFrom("appear");
}

float DiscShot::Passed() const { return GameTime::time - startTime; }

void DiscShot::OnStep() {
  if (phase == Phases::Ending) {
    if (!animator->IsPlaying()) DespawnOrDestroy();
    return;
  }
  if (lifetime >= 0 && Passed() > lifetime) return End(LastClip());
  if (phase == Phases::Appearing && !animator->IsPlaying("appear")) {
    phase = Phases::Flying;
    sprite->isIgnored = false;
    animator->PlayFrom("idle");
    StartFlying();
  }
  phase == Phases::Appearing ? Appear() : Fly();
}

void DiscShot::Bump() {
  if (phase != Phases::Ending || animator->IsPlaying("disappear")) End("bump");
}

void DiscShot::End(const char* clip) {
  phase = Phases::Ending;
  sprite->isIgnored = true;
  animator->PlayFrom(clip);
  AudioPlayer::stoneFaceShootDisappear.Play(ProximityVolume(object().Position(), -0.3f, 7.5f));
  OnEnding();
}

// Straight ones

DiscShotNoPhysics* DiscShotNoPhysics::Spawn(Vector3 position, const Settings& settings) {
  auto* disc = SpawnFrom<DiscShotNoPhysics>(Pooling::Prefab::DiscShotNoPhysics, position);
  if (!disc) return nullptr;
  disc->settings = settings;
  disc->lastSpawnTrailTime = GameTime::time + settings.startSpawnTrailTimeOffset;
  disc->waveTimeOffset = Random::Value() * 5;
  disc->waveTimeScale = Random::Range(0.7f, 1.4f);
  disc->Launch(settings.lifetime, settings.velocity.x < 0, settings.notifyWhenMovedOption);
  return disc;
}

void DiscShotNoPhysics::StartFlying() {
  startedFlyingTime = GameTime::time;
  isHeard = false;
}

void DiscShotNoPhysics::Fly() {
  constexpr float heardAfter = 0.5f;
  if (!isHeard && GameTime::time - startedFlyingTime > heardAfter) {
    isHeard = true;
    MainLoop* mainLoop = MainLoop::Instance();
    if (mainLoop && mainLoop->MainCamera() && MiscMethods::IsVisible(SmallBox(object(), 1), *mainLoop->MainCamera()))
      AudioPlayer::stoneFaceShootShoot.Play();
  }
  Advance();
}

void DiscShotNoPhysics::Advance() {
  constexpr float pace = 4, waveHeight = 0.4f, waveSpeed = 2.5f;
  Vector2 step = (settings.velocity * settings.velocityScale.At(Passed()) +
                  Vector2(0, 2 * settings.velocityVertical.At(Passed()))) *
                     pace +
                 Vector2(0, waveHeight * std::sin(GameTime::time * waveSpeed * waveTimeScale + waveTimeOffset));
  step *= GameTime::deltaTime;
  bool wentX = Move(step.x, false), wentY = Move(step.y, true);
  if (!wentX || !wentY) Bump();

  constexpr float trailInterval = 0.05f, trailLifetime = 0.9f;
  if (GameTime::time - lastSpawnTrailTime <= trailInterval) return;
  lastSpawnTrailTime = GameTime::time;
  DiscShotTrail::Spawn(Collision::AlignedToPixel(object().Position()), trailLifetime);
}

bool DiscShotNoPhysics::Move(float distance, bool vertically) {
  return std::abs(distance) <= 0.001f ||
         Collision::Move(object(), SmallBox(object(), 0.2f), Side::FromDisplacement(distance, vertically),
                         std::abs(distance), settings.collideAgainst, true);
}

// Those that rebound

DiscShotPhysics* DiscShotPhysics::Spawn(Vector3 position, const Settings& settings) {
  auto* disc = SpawnFrom<DiscShotPhysics>(Pooling::Prefab::DiscShotPhysics, position);
  if (!disc) return nullptr;
  auto signedRange = [] { return Random::Range(0.2f, 1.5f) * (Random::Value() > 0.5f ? 1.0f : -1.0f); };
  disc->settings = settings;
  disc->startPosition = Flat(position);
  disc->floatVelocity = {Random::Range(0.3f, 1.0f), Random::Range(0.3f, 1.0f)};
  disc->floatDistance.x = signedRange();
  disc->floatDistance.y = signedRange();
  disc->SetHurts(false);
  disc->body->gravityMultiplier2 = 0;
  disc->body->Body().velocity = {};
  disc->body->collideAgainst = Collision::CollideAgainst::Nothing;
  disc->body->SetAutojumpScale({settings.velocity.x < 0 ? -1 : 1, 1});
  if (disc->body->Body().IsFrozen()) disc->body->Defreeze();
  disc->Launch(settings.lifetime, settings.velocity.x < 0, settings.notifyWhenMovedOption);
  disc->lastTailTime = GameTime::time;
  disc->Appear();
  return disc;
}

void DiscShotPhysics::OnCreate() {
  DiscShot::OnCreate();
  constexpr float nodeInterval = 0.2f;
  constexpr int nodeCount = 6;
  body = object().GetBelow<PhysicsSprite>();
  path = object().GetBelow<FollowBehindAtTime>();
  path->Initialise(nodeInterval, nodeCount);
  body->clearActionsOnReset = false;
  body->SetOnCollideMethod({this, [this](const SpritePhysics::CollisionInfo&) { path->AddNode(); }});
}

void DiscShotPhysics::SetHurts(bool hurts) {
  SpriteColliderInfo& info = body->info;
  info.SetHurtsTouch(hurts);
}

void DiscShotPhysics::Appear() {
  constexpr float radius = 0.15f, speed = 10.8f;
  Vector2 angle = GameTime::time * speed * floatVelocity;
  body->object().SetPosition(
      Vector3(startPosition + radius * floatDistance * Vector2(std::cos(angle.x), std::sin(angle.y)), 0));
}

void DiscShotPhysics::StartFlying() {
  SetHurts(true);
  body->gravityMultiplier2 = 1;
  body->Body().velocity = Vector3(settings.velocity, 0);
  body->collideAgainst = settings.collideAgainst;
}

void DiscShotPhysics::Fly() {
  constexpr float interval = 0.2f;
  constexpr size_t longest = 5;
  if (body->IsSquashed()) return Bump();
  if (GameTime::time - lastTailTime <= interval || tail.size() >= longest) return;
  lastTailTime = GameTime::time;
  DiscShotTrail* piece = DiscShotTrail::Spawn(Collision::AlignedToPixel(body->object().Position()), -1);
  if (!piece) return;
  tail.push_back(piece);
  path->AddFollowing(piece->object(), interval * static_cast<float>(tail.size()));
}

void DiscShotPhysics::OnEnding() {
  if (!body->Body().IsFrozen()) body->Freeze();
  for (const auto& piece : std::exchange(tail, {}))
    if (piece) piece->Disappear();
  path->Clear();
}

void DiscShotPhysics::OnSpawned() { KillHerIfOverlapping(body->Bounds()); }

void DiscShotPhysics::OnDespawned() {
  path->Clear();
  tail.clear();
}

// Trails

DiscShotTrail* DiscShotTrail::Spawn(Vector3 position, float lifetime) {
  auto* piece = SpawnFrom<DiscShotTrail>(Pooling::Prefab::DiscShotTrail, position);
  if (piece) piece->lifetime = lifetime;
  return piece;
}

void DiscShotTrail::OnCreate() {
  sprite = object().GetBelow<GenericSprite>();
  animator = object().GetBelow<SpriteAnimator>();
}

void DiscShotTrail::OnSpawned() {
  hasDisappeared = false;
  startTime = GameTime::time;
  sprite->isIgnored = false;
  animator->PlayFrom("idle");
  KillHerIfOverlapping(SmallBox(object(), 0.4f));
}

void DiscShotTrail::OnStep() {
  if (!hasDisappeared) {
    if (lifetime >= 0 && GameTime::time - startTime > lifetime) Disappear();
  } else if (!animator->IsPlaying()) {
    DespawnOrDestroy();
  }
}

void DiscShotTrail::Disappear() {
  if (std::exchange(hasDisappeared, true)) return;
  sprite->isIgnored = true;
  animator->PlayFrom("disappear", 0, animator->Find("disappear")->rate * Random::Range(0.7f, 1.3f));
}

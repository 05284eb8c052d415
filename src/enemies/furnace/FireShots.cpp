#include "enemies/furnace/FireShots.h"

#include "audio/AudioManager.h"
#include "audio/ProximityVolume.h"
#include "collision/Collision.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "kit/Pooling.h"

// All of them

void GlowingShot::OnCreate() {
  sprite = object().GetBelow<GenericSprite>();
  animator = object().GetBelow<SpriteAnimator>();
  glow.Find(*this);
}

void GlowingShot::Launch(NotifyWhenMovedOptions notifyWhenMovedOption) {
  hasBumped = false;
  startTime = GameTime::time;
  sprite->isIgnored = false;
  sprite->info.notifyWhenMovedOption = notifyWhenMovedOption;
  glow.Show(0);
}

void GlowingShot::OnStep() {
  constexpr float glowTime = 0.2f;
  if (!CheckActive()) return;
  if (!hasBumped) {
    glow.Show(std::min(1.0f, (GameTime::time - startTime) / glowTime));
    Fly();
  }
  if (!hasBumped) return;
  glow.Show(1 - animator->Share());
  if (IsBurstOver()) DespawnOrDestroy();
}

void GlowingShot::Bump() {
  if (!CheckActive()) return;
  if (hasBumped) return Logging::LogError("already bumped");
  hasBumped = true;
  sprite->isIgnored = true;
  animator->PlayFrom("bump");
}

// The flame

FireShot* FireShot::Spawn(Vector3 position, float velocity, NotifyWhenMovedOptions notifyWhenMovedOption) {
  Pooling* pools = Pooling::Instance();
  auto* shot = pools ? pools->Spawn<FireShot>(Pooling::Prefab::FireShot, position) : nullptr;
  if (!shot) return nullptr;
  shot->velocity = velocity;
  Vector3 scale = shot->object().LocalScale();
  shot->object().SetLocalScale({velocity < 0 ? -1 : 1, scale.y, scale.z});
  shot->animator->PlayFrom("idle");
  shot->Launch(notifyWhenMovedOption);
  return shot;
}

void FireShot::Fly() {
  constexpr float farthest = 20, speed = 2.5f;
  const Heroine* heroine = Heroine::Instance();
  if (heroine && glm::distance(heroine->object().Position(), object().Position()) > farthest) return DespawnOrDestroy();
  Side direction = velocity > 0 ? Side::Right : Side::Left;
  float distance = GameTime::deltaTime * speed * std::abs(velocity);
  if (!Collision::Move(object(), MakeCollisionBounds(), direction, distance, Collision::CollideAgainst::Tiles, true))
    Bump();
}

// The small sun

RoundShot* RoundShot::Spawn(Vector3 position, const Settings& settings) {
  Pooling* pools = Pooling::Instance();
  auto* shot = pools ? pools->Spawn<RoundShot>(Pooling::Prefab::RoundShot, position) : nullptr;
  if (!shot) return nullptr;
  shot->settings = settings;
  shot->settings.direction = Normalized(settings.direction);
  shot->startPosition = position;
  shot->trail->emitting = true;
  shot->trail->startSpeed = shot->trailSpeed;
  shot->trail->startSize = shot->trailSize;
  shot->animator->PlayFrom("idle", 0, shot->animator->Find("idle")->rate * Random::Range(0.8f, 1.2f));
  shot->Launch(settings.notifyWhenMovedOption);
  AudioManager::PlayFireBlockRoundShotShootAudioClip(shot->FindProximityVolume());
  return shot;
}

void RoundShot::OnCreate() {
  GlowingShot::OnCreate();
  trail = object().GetBelow<engine::ParticleSystem>();
  trailColor = trail->startColor;
  trailSpeed = trail->startSpeed;
  trailSize = trail->startSize;
}

void RoundShot::OnStep() {
  constexpr float puffs = 3, grows = 1.25f, smokesFor = 0.2f;
  bool wasFlying = !HasBumped();
  GlowingShot::OnStep();
  if (!HasBumped()) return;
  if (wasFlying) {  // its smoke flies apart
    animator->SetRate(animator->Rate() * Random::Range(0.8f, 1.2f));
    trail->startSpeed = {trailSpeed.min * puffs, trailSpeed.max * puffs};
    trail->startSize = {trailSize.min * grows, trailSize.max * grows};
    AudioManager::PlayFireBlockRoundShotExplodeAudioClip(FindProximityVolume());
  }
  if (animator->Share() > smokesFor) trail->emitting = false;
}

void RoundShot::Fly() {
  constexpr float fastest = 12, farthest = 5, palesFrom = 0.7f;
  float reach = settings.range * farthest;
  float distance = glm::distance(startPosition, object().Position());
  if (distance >= reach) return Bump();
  float share = distance / reach, light = Clamp01(InverseLerp(palesFrom, 1, share));
  trail->startColor = {light, light, light, trailColor.a};
  float factor = settings.useConstantVelocity ? 1 : speedCurve.At(share);
  Vector2 step = settings.direction * settings.speed * fastest * factor * GameTime::deltaTime;
  bool isFree = (step.x == 0 || Move(step.x > 0 ? Side::Right : Side::Left, std::abs(step.x))) &&
                (step.y == 0 || Move(step.y > 0 ? Side::Top : Side::Bottom, std::abs(step.y)));
  if (!isFree) Bump();
}

bool RoundShot::Move(Side direction, float distance) {
  constexpr float size = 0.8f;
  Box box(object().Position(), {size, size, Sprite::boundsDepth});
  return Collision::Move(object(), box, direction, distance, settings.collideAgainst, true);
}

float RoundShot::FindProximityVolume() const { return ProximityVolume(object().Position(), 2, 3); }

#pragma once
#include "collision/GenericSprite.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/sprites/SpriteAnimator.h"
#include "scenery/Glow.h"

/// Base of the shots of fire: they light up, fly until something stops them, and burst. A burst hurts nobody.
class GlowingShot : public PoolMessageReceiver {
 public:
  void Bump();
  bool HasBumped() const { return hasBumped; }

 protected:
  void OnCreate() override;
  void OnStep() override;
  void Launch(NotifyWhenMovedOptions notifyWhenMovedOption);
  virtual void Fly() = 0;
  virtual bool IsBurstOver() const { return !animator->IsPlaying("bump"); }

  Ref<GenericSprite> sprite;
  Ref<SpriteAnimator> animator;

 private:
  Glow glow;
  float startTime = 0;
  bool hasBumped = false;
};

/// A small flame that flies level. Only walls stop it.
class FireShot : public GlowingShot {
 public:
  /// A velocity of 1 is 2.5 units a second to the right. Returns null without a pool.
  static FireShot* Spawn(Vector3 position, float velocity, NotifyWhenMovedOptions notifyWhenMovedOption);

 private:
  void Fly() override;
  Box MakeCollisionBounds() const { return {object().Position(), {0.2f, 0.2f, Sprite::boundsDepth}}; }

  float velocity = 0;
};

/// A small sun that flies anywhere, with a trail of smoke. It bursts against what it collides with, or at its range.
class RoundShot : public GlowingShot {
 public:
  struct Settings {
    Vector2 direction{0, 1};
    float speed = 1;  // of 12 units a second
    bool useConstantVelocity = false;
    float range = 1;  // of 5 units
    NotifyWhenMovedOptions notifyWhenMovedOption = NotifyWhenMovedOptions::SpritesAndMainCharacter;
    Collision::CollideAgainst collideAgainst = Collision::CollideAgainst::Nothing;
  };
  /// Returns null without a pool.
  static RoundShot* Spawn(Vector3 position, const Settings& settings);

  void Describe(Fields& fields) override { MEMBERS(fields, speedCurve); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void Fly() override;
  bool Move(Side direction, float distance);
  bool IsBurstOver() const override { return GlowingShot::IsBurstOver() && trail->Count() == 0; }
  float FindProximityVolume() const;

  Curve speedCurve;  // a factor, over the share of its range
  Settings settings;
  Vector3 startPosition;
  Ref<engine::ParticleSystem> trail;
  Color trailColor;
  engine::Between trailSpeed, trailSize;
};

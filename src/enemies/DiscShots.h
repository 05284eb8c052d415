#pragma once
#include "collision/PhysicsSprite.h"
#include "engine/sprites/SpriteAnimator.h"

class FollowBehindAtTime;

/// Base of the discs that stone faces shoot. A disc appears, flies, and ends by its life time or by what it meets. It
/// kills her if it appears on top of her.
class DiscShot : public PoolMessageReceiver {
 public:
  void Bump();  // bursts
  bool HasBumped() const { return phase == Phases::Ending; }
  void OnSpawned() override;

 protected:
  enum class Phases { Appearing, Flying, Ending };

  void OnCreate() override;
  void OnStep() override;
  virtual void StartFlying() {}
  virtual void Appear() {}
  virtual void Fly() = 0;
  virtual void OnEnding() {}
  virtual const char* LastClip() const { return "disappear"; }  // when its time is over
  void End(const char* clip);
  void Launch(float newLifetime, bool movesLeft, NotifyWhenMovedOptions notifyWhenMovedOption);
  float Passed() const;

  Phases phase = Phases::Appearing;
  Ref<GenericSprite> sprite;
  Ref<SpriteAnimator> animator;

 private:
  float lifetime = 2, startTime = 0;  // seconds; a negative life has no end
};

/// A hurting piece that a disc leaves behind.
class DiscShotTrail : public PoolMessageReceiver {
 public:
  /// Without a life time it stays until it is told to go.
  static DiscShotTrail* Spawn(Vector3 position, float lifetime);
  void Disappear();
  void OnSpawned() override;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Ref<GenericSprite> sprite;
  Ref<SpriteAnimator> animator;
  float lifetime = -1, startTime = 0;
  bool hasDisappeared = false;
};

/// A disc that flies where its curves lead it, and drops a trail.
class DiscShotNoPhysics : public DiscShot {
 public:
  struct Settings {
    float lifetime = 1.1f, startSpawnTrailTimeOffset = 0;
    Vector2 velocity;
    Curve velocityScale, velocityVertical;  // over seconds since the launch
    NotifyWhenMovedOptions notifyWhenMovedOption = NotifyWhenMovedOptions::MainCharacterOnly;
    Collision::CollideAgainst collideAgainst = Collision::CollideAgainst::Tiles;
  };
  static DiscShotNoPhysics* Spawn(Vector3 position, const Settings& settings);

 protected:
  void StartFlying() override;
  void Appear() override { Advance(); }
  void Fly() override;

 private:
  void Advance();
  bool Move(float distance, bool vertically);

  Settings settings;
  float lastSpawnTrailTime = 0, startedFlyingTime = 0;
  bool isHeard = false;
  float waveTimeOffset = 0, waveTimeScale = 1;
};

/// A disc that hovers while it appears, then falls and rebounds like a ball, with a tail that follows its exact path.
class DiscShotPhysics : public DiscShot {
 public:
  struct Settings {
    float lifetime = 1.1f;
    Vector2 velocity;
    NotifyWhenMovedOptions notifyWhenMovedOption = NotifyWhenMovedOptions::MainCharacterOnly;
    Collision::CollideAgainst collideAgainst = Collision::CollideAgainst::Tiles;
  };
  static DiscShotPhysics* Spawn(Vector3 position, const Settings& settings);
  void OnSpawned() override;
  void OnDespawned() override;

 protected:
  void OnCreate() override;
  void StartFlying() override;
  void Appear() override;
  void Fly() override;
  void OnEnding() override;
  const char* LastClip() const override { return "bump"; }

 private:
  void SetHurts(bool hurts);

  Settings settings;
  Ref<PhysicsSprite> body;
  Ref<FollowBehindAtTime> path;
  Vector2 startPosition, floatVelocity, floatDistance;
  std::vector<Ref<DiscShotTrail>> tail;
  float lastTailTime = 0;
};

#pragma once
#include "kit/Pooling.h"

/// Functions that put a pooled pickup into the stage, with a puff, for spawners, enemies and other level objects.
namespace PickupRelease {

enum class AppearClouds { None, Small, Normal };

// `DontSet` leaves the pickup's own setting alone.
enum class NotifyWhenMovedOptions { DontSet = -1, None, SpritesOnly, MainCharacterOnly, SpritesAndMainCharacter };
enum class CollideAgainstOptions { DontSet = -1, Tiles, Sprites, TilesAndSprites, Nothing };

struct Options {
  Vector3 velocity{};  // half of it is taken
  Vector2 randomizeVelocity{};
  float gravityMultiplier = 1, maxVelocityMultiplier = 1;
  float disablePickupForTime = 0, lifeTime = 0;  // seconds; 0: the pickup's own
  bool startChasingMainCharacter = false;
  bool applyExplosion = false;  // pushes it away from a point
  Vector2 explosionPoint{};
  float explosionForce = 0, explosionForceRandomize = 0;
  bool isOnBetweenChunk = false;
  CollideAgainstOptions collideAgainst = CollideAgainstOptions::DontSet;
  NotifyWhenMovedOptions notifyWhenMoved = NotifyWhenMovedOptions::DontSet;
};

/// Returns null for the kind `None`, and for one without a pool.
Spawnable* Spawn(Pooling::Prefab kind, Vector3 position, const Options& options);
/// The same for a pickup that is there already.
void Launch(Spawnable& released, const Options& options);
/// The puff, or none.
Spawnable* ShowSpawnAppearCloud(AppearClouds cloud, Vector3 position);

}  // namespace PickupRelease

#pragma once
#include "collision/PlacementNotices.h"
#include "collision/Sprite.h"
#include "engine/sprites/BoxCollider.h"
#include "engine/sprites/Sprite.h"

/// A colliding sprite with authored flags. It follows the box collider of its child "sprite". Base of enemies and
/// of most platforms.
class GenericSprite : public Sprite {
 public:
  void Describe(Fields& fields) override;
  SpriteColliderInfo Info() const override { return info; }
  void DrawShadowInternal() override;

  SpriteColliderInfo info;         // authored; level objects may change it while they run
  bool disableCastShadow = false;  // for now

  /// Takes the box that is drawn into the sprite's picture if the collider has no size.
  static Box MakeCollisionBoundsFallbackToSprite(const engine::Sprite& sprite, const engine::BoxCollider& collider);
  static void InitialiseIsDrawingShadows() { isDrawingShadows = true; }

 protected:
  void OnCreate() override;
  void OnLateStep() override;
  void Reset() override;

  Ref<engine::BoxCollider> boxCollider2D;
  Ref<engine::Sprite> baseSprite;

 private:
  static inline bool isDrawingShadows = false;

  bool castFloorShadow = false;
  Vector2 incrementFloorShadowCastBoundsSize;  // pixels
  NotifyWhenMovedOptions startNotifyWhenMovedOption = NotifyWhenMovedOptions::None;
};

/// Invisible level geometry: a box collider that blocks.
class EmptySprite : public Sprite, public INotifiedOnPlaceChunk {
 public:
  SpriteColliderInfo Info() const override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

 protected:
  void OnCreate() override;
  void OnLateStep() override;
  void Reset() override;

 private:
  Ref<engine::BoxCollider> boxCollider;
};

/// An `EmptySprite` that floor shadows fall on.
class EmptySpriteShadow : public EmptySprite {
 public:
  SpriteColliderInfo Info() const override;
};

/// An `EmptySpriteShadow` that also carries bodies that stand on it, and may squash the heroine.
class SolidBlockEmptySprite : public EmptySpriteShadow {
 public:
  SpriteColliderInfo Info() const override;
};

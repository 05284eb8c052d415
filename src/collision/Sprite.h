#pragma once
#include "collision/SpriteCollision.h"
#include "engine/graphics/Renderer.h"
#include "kit/ActiveOnly.h"
#include "kit/SceneMemory.h"
#include "kit/Spawnable.h"

class PushingLiquidStream;

/// Base of every level object that takes part in collision. It registers itself by tag when it is created.
///
/// A sprite that moves files a request for its new box. Once a frame all requests are applied: bodies that the
/// move touches are carried, pushed, hurt or squashed by it.
class Sprite : public PoolMessageReceiver {
 public:
  static constexpr float boundsDepth = 50;  // of every sprite, so that depth keeps nothing apart

  virtual SpriteColliderInfo Info() const = 0;
  Box Bounds() const { return cachedCollisionBounds; }
  void SetBounds(const Box& bounds);

  bool isIgnored = false;  // skipped by every query
  bool IsHidden() const { return isHidden; }
  void SetHidden(bool hidden);
  bool IsUsable() const { return object().IsActive() && !isIgnored; }
  bool IsInsideVisibleArea() const;
  bool IsMainCharacterStanding() const;  // on it, and alive
  /// For hurting sprites that have just appeared, so that they never stand harmlessly inside her.
  void KillMainCharacterIfOverlapping() const;

  // White flashes
  enum class FlashEffects { None, FadeOut };
  bool IsFlashing() const { return flash.isOn; }
  void FlashToWhiteFor(float time, FlashEffects effect);
  void CancelFlashToWhiteFor();
  void SetFlashToWhite(bool enabled);
  void SetSpriteFillColor(Color color);

  /// Asks for a new box. The frame's requests are applied together; a second one replaces the first.
  void RequestBoundsUpdate(const Box& newBounds);
  /// Takes its box along after the owner has moved the object, without telling anybody.
  void ResetCollisionBoundsAfterMoving() { Reset(); }
  /// Another sprite's move touches this one.
  virtual void OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds);

  virtual void OnMainCharacterBouncedOff();
  void SetOnMainCharacterBouncedOffMethod(Callback<void(Sprite&)> method) {
    ActiveOnly::Set(object(), onMainCharacterBouncedOffMethod, method, "method already set");
  }
  void ClearOnMainCharacterBouncedOffMethod();

  virtual void DrawShadowInternal() {}

  /// The column of liquid whose body it is.
  PushingLiquidStream* ParentPushingLiquidStream() const { return parentPushingLiquidStream; }

  bool dontClearInstance = false;  // stays registered when a floor is rebuilt

  // Registries, in creation order. They hold inactive sprites too.
  static SpriteList allSprites, allSpritesExceptEnemyAndShot, solidSprites, solidSpritesExceptEnemyAndShot,
      solidSpritesExceptEnemyAndShotWithEnterFx, receiveShadowSprites, mainCharacterPlatformSprites;
  /// The sprites of a registry whose boxes may touch an area, in its order. Valid until the next call.
  static const std::vector<Sprite*>& Near(const SpriteList& registry, const Box& area);
  static bool IsSolidTag(const Object& object);
  static bool IsEnterFxTag(const Object& object);

  static void ProcessRequestedBoundsUpdate();  // all requests of the frame
  static void DrawShadows();
  static void OnLevelLoaded() { isWaitingForLevelToLoad = false; }
  static void ClearInstances(bool clearAllInstances);
  static bool ConsiderDontClearInstanceNeedClear(const Sprite& sprite);

  void OnSpawned() override;
  void OnDespawned() override;

 protected:
  void OnCreate() override;
  void OnEnabled() override;
  void OnLateStep() override;
  void OnDestroyed() override;
  virtual void Reset();

 private:
  void ProcessRequestedBoundsUpdate(const Box& newBounds);
  static void ProcessRequestedBoundsUpdateInternal(Sprite& sprite);

  // The grid behind `Near`
  static uint32_t BitOf(const SpriteList& registry);  // 0 for any other list
  void FileUnder(Point low, Point high);
  uint32_t registries = 0;    // a bit for each that it is in
  uint32_t registeredAs = 0;  // counts all sprites
  Point lowestCell, highestCell = Point::none;

  static inline bool isWaitingForLevelToLoad = false;
  static const ForgetScene forget;

  struct Flash {
    bool isOn = false;
    float start = -1, end = -1;  // game time
    FlashEffects effect = FlashEffects::None;
  } flash;
  std::vector<Ref<engine::Renderer>> spriteRenderers;
  bool isHidden = false;
  Callback<void(Sprite&)> onMainCharacterBouncedOffMethod;
  Ref<PushingLiquidStream> parentPushingLiquidStream;
  Box cachedCollisionBounds;
  bool hasRequestedBoundsUpdate = false;
  Box requestedUpdatedBounds;
};

/// Applies the frame's moves of all sprites, once, between the level objects and the heroine.
class CollisionUpdate : public Component {
 protected:
  void OnLateStep() override { Sprite::ProcessRequestedBoundsUpdate(); }
};

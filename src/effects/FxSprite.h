#pragma once
#include "collision/LiquidTypes.h"
#include "engine/graphics/Renderer.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Side.h"
#include "kit/Spawnable.h"

/// A dust puff, splash or spark: plays one clip at a spot, then returns to its pool.
class FxSprite : public PoolMessageReceiver {
 public:
  enum class Clips {
#define EFFECT(name, sheet, clip) name,
#include "effects/FxClips.inc"
#undef EFFECT
  };

  struct Look {
    bool movingRight = true;  // else mirrored
    int order = 2;
    float randomizeSpeed = 0;
    float fpsMultiplier = 1;
    float rotation = 0;  // degrees
    engine::SortingLayer layer = engine::SortingLayer::Foreground;
  };
  /// Returns null where the scene has no pools.
  static FxSprite* Spawn(Vector3 position, Clips clip, const Look& look);
  static FxSprite* Spawn(Vector3 position, Clips clip, bool movingRight = true, int order = 2) {
    return Spawn(position, clip, Look{movingRight, order});
  }
  /// The puff of smoke in which things appear and vanish, a little below their middle.
  static void ShowSmoke(Vector3 position, float below = 0.4f, int order = 5) {
    Spawn(position - Vector3(0, below, 0), Clips::LizardSmokeDying, true, order);
  }

  void PlayClip(Clips clip, bool movingRight, engine::SortingLayer layer, int order, float fpsMultiplier);

  static void Initialise();
  static void Preload();
  /// The splash that a liquid throws up where something enters or leaves it.
  static Clips GetSplash(LiquidTypes liquidType, Side side, bool& flipX);

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Ref<SpriteAnimator> spriteAnimator;
};

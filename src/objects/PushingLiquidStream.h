#pragma once
#include "collision/Sprite.h"
#include "collision/TileColliderInfo.h"
#include "engine/sprites/Sprite.h"
#include "objects/LiquidTypes.h"

class LiquidStreamBubbles;

/// Base of the columns of liquid that push bodies: jets that rise and pours that fall. Its child "body" carries the
/// colliding sprite, tagged "pushingWater"; bodies that overlap it push themselves by what the column answers here.
class PushingLiquidStream : public PoolMessageReceiver {
 public:
  LiquidTypes liquidType = LiquidTypes::Water;

  void Describe(engine::Fields& fields) override { fields("liquidType", liquidType); }

  virtual float PushForce() const = 0;  // positive pushes up
  virtual bool IsBurstingRisingLiquidStream() const { return false; }
  virtual float BurstingRisingLiquidStreamForce() const { return -1; }
  virtual float FindProximityVolume() const = 0;

  Sprite* BodySprite() const { return bodySprite; }

  // A body enters or leaves through a side of the column.
  void OnSpriteEntered(Side enteredSide, const engine::Box& enteredSpriteBounds,
                       TileCollision::TileFxNames inTileFxName);
  void OnSpriteLeft(Side leftSide, const engine::Box& leftSpriteBounds, TileCollision::TileFxNames inTileFxName);
  void SpawnSpriteEnteredSplashFxSprite(Side side, const engine::Box& bounds);
  LiquidStreamBubbles* SpawnInsideLiquidBubbles();

  static const std::vector<engine::Ref<PushingLiquidStream>>& Instances() { return instances; }
  static float FindWaterLoopVolume();
  static void ClearInstances() { instances.clear(); }

 protected:
  void OnCreate() override;
  void OnDestroyed() override;
  /// The glow over the column grows and fades with it.
  void PlaceOverlay(engine::Vector3 middle, float height);
  /// Darker above, brighter below, over the present height.
  static void ShadeColumn(engine::Renderer& column, const engine::Box& place);

 private:
  static std::vector<engine::Ref<PushingLiquidStream>> instances;
  engine::Ref<Sprite> bodySprite;
  engine::Ref<engine::Sprite> overlaySprite;
  float overlayStartAlpha = 1;
};

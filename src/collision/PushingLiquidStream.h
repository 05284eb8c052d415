#pragma once
#include "collision/LiquidTypes.h"
#include "collision/Sprite.h"
#include "collision/TileColliderInfo.h"
#include "effects/FxSprite.h"
#include "engine/sprites/BoxCollider.h"
#include "engine/sprites/TiledSprite.h"
#include "kit/Platform.h"
#include "scenery/Glow.h"

class LiquidStreamBubbles;

/// Base of the columns of liquid that push bodies: jets that rise and pours that fall. Its child "body" carries the
/// colliding sprite, tagged "pushingWater"; bodies that overlap it ask the column how it pushes them.
/// The body's child "sprite" is a tiled sprite as long as the column, and its collider.
class PushingLiquidStream : public PoolMessageReceiver {
 public:
  LiquidTypes liquidType = LiquidTypes::Water;

  void Describe(Fields& fields) override { MEMBERS(fields, liquidType, pushCurve, pushCurveAttenuation); }

  virtual float PushForce() const = 0;  // positive pushes up
  // For bodies that would be pushed unevenly. There are none yet.
  const engine::Curve& PushCurve() const { return pushCurve; }
  const engine::Curve& PushCurveAttenuation() const { return pushCurveAttenuation; }
  virtual bool IsBurstingRisingLiquidStream() const { return false; }
  virtual float BurstingRisingLiquidStreamForce() const { return -1; }
  virtual float FindProximityVolume() const = 0;

  Sprite* BodySprite() const { return bodySprite; }

  // A body enters or leaves through a side of the column.
  void OnSpriteEntered(Side enteredSide, const Box& enteredSpriteBounds, TileCollision::TileFxNames inTileFxName);
  void OnSpriteLeft(Side leftSide, const Box& leftSpriteBounds, TileCollision::TileFxNames inTileFxName);
  void SpawnSpriteEnteredSplashFxSprite(Side side, const Box& bounds);
  LiquidStreamBubbles* SpawnInsideLiquidBubbles();

  /// The active ones whose bodies meet that box.
  static std::vector<PushingLiquidStream*> Overlapping(const Box& bounds);

 protected:
  struct ClipForEachLiquid {
    FxSprite::Clips water, lava, corruptWater;
  };
  /// Small splashes that fly off its sides now and then.
  struct SideSplashes {
    ClipForEachLiquid first;      // of six
    float aboveBottom, belowTop;  // where they begin and end
    int order;
  };

  void OnCreate() override;
  FxSprite::Clips ClipOfItsLiquid(const ClipForEachLiquid& clips) const;
  /// A clip of the sheet for its liquid. `sheets` are in the order of the liquids.
  engine::ClipRef FindClip(const std::array<const char*, 4>& sheets, std::string clip) const;
  float Height() const { return column->Size().y * engine::unitsPerPixel; }
  void SetHeight(float height);  // at least a pixel
  void UpdateSideSplashes(const SideSplashes& splashes);
  /// Moves its shades and glow to where it is now. `intensities` of the shades above and below, if they are not full.
  void UpdateLight(std::optional<Vector2> intensities = {});

  // The parts of its body
  Ref<engine::TiledSprite> column;
  Ref<engine::BoxCollider> columnCollider;
  Ref<SpriteAnimator> columnAnimator;

 private:
  engine::Curve pushCurve, pushCurveAttenuation;

  Ref<Sprite> bodySprite;
  Glow glow;
  float nextTimeShowSplash = 0;
  int lastShowSplash = 0;
};

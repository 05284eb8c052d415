#pragma once
#include "heroine/MainCharacterMove.h"

class LiquidStreamBubbles;

/// Splashes and bubbles where the heroine enters, leaves and swims in liquids.
class Heroine::PushingLiquidFx {
 public:
  explicit PushingLiquidFx(MainCharacterMove& heroine) : heroine(heroine) {}

  void Reset();
  void Update();
  void OnEnteredPushingLiquidStream(Sprite& streamSprite, Side enteredSide);
  void OnLeftPushingLiquidStream(Side leftSide);
  void OnEnteredLiquidTile(Side enteredSide, TileCollision::TileFxNames name);
  void OnLeftLiquidTile(Side leftSide, TileCollision::TileFxNames name);
  void DisableBubbleEmission();

  Sprite* InsidePushingLiquidStreamSprite() const { return insidePushingLiquidSprite; }
  bool IsInsideLiquidTile() const { return isInsideLiquidTile; }
  bool IsInsideLiquid() const { return isInsideLiquidTile || insidePushingLiquidSprite; }

 private:
  void SplashAtTile(Side side, TileCollision::TileFxNames name);
  Vector3 BubblePlace() const { return heroine.object().Position() - Vector3(0, 0.5f, 0); }

  MainCharacterMove& heroine;
  Ref<Sprite> insidePushingLiquidSprite;
  Ref<LiquidStreamBubbles> bubblesInsidePushingLiquidStream, bubblesInsideLiquidTile;
  bool isInsideLiquidTile = false;
  bool isTileFxSplashesEnabled = true;  // dying, she splashes once
};

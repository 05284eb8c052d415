#include "heroine/PushingLiquidFx.h"

#include "collision/PushingLiquidStream.h"
#include "collision/SpritePhysics.h"
#include "effects/LiquidStreamBubbles.h"
#include "heroine/HeroineStates.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"

using PushingLiquidFx = MainCharacterMove::PushingLiquidFx;

namespace {

// The emitter goes back to its pool when its last bubble has burst.
void LetGo(Ref<LiquidStreamBubbles>& bubbles) {
  if (bubbles) bubbles->SetEmission(false);
  bubbles = nullptr;
}

bool IsTallEnoughToSplash(const Sprite& streamSprite) { return streamSprite.Bounds().Size().y > 0.2f; }

}  // namespace

void PushingLiquidFx::Reset() {
  insidePushingLiquidSprite = nullptr;
  DisableBubbleEmission();
  isInsideLiquidTile = TileCollision::IsLiquidTileFx(heroine.characterPhysics->InFxTile());  // a life may begin there
  isTileFxSplashesEnabled = true;
}

void PushingLiquidFx::DisableBubbleEmission() {
  LetGo(bubblesInsidePushingLiquidStream);
  LetGo(bubblesInsideLiquidTile);
}

void PushingLiquidFx::Update() {
  if (!insidePushingLiquidSprite) LetGo(bubblesInsidePushingLiquidStream);  // the stream may go while she is in it
  for (LiquidStreamBubbles* bubbles : {bubblesInsidePushingLiquidStream.Find(), bubblesInsideLiquidTile.Find()})
    if (bubbles) bubbles->object().SetPosition(BubblePlace());
}

void PushingLiquidFx::OnEnteredPushingLiquidStream(Sprite& streamSprite, Side enteredSide) {
  if (insidePushingLiquidSprite)
    return Logging::LogError("already inside pushing liquid stream " + std::to_string(GameTime::frameCount));
  insidePushingLiquidSprite = &streamSprite;
  if (IsTallEnoughToSplash(streamSprite))
    streamSprite.ParentPushingLiquidStream()->SpawnSpriteEnteredSplashFxSprite(enteredSide, heroine.MakeBounds());
  bubblesInsidePushingLiquidStream = LiquidStreamBubbles::Spawn(BubblePlace(), &streamSprite);
}

void PushingLiquidFx::OnLeftPushingLiquidStream(Side leftSide) {
  if (!insidePushingLiquidSprite) return Logging::LogError("not inside pushing liquid stream");
  constexpr float splashingSpeed = 0.4f;
  CharacterPhysics& physics = *heroine.characterPhysics;
  Sprite& left = *insidePushingLiquidSprite;
  if (IsTallEnoughToSplash(left) && (leftSide != Side::Top || physics.Velocity().y > splashingSpeed))
    left.ParentPushingLiquidStream()->SpawnSpriteEnteredSplashFxSprite(leftSide, heroine.MakeBounds());
  if (leftSide.IsVertical() && heroine.states->IsTouchingCeiling(0.1f)) physics.SetVerticalVelocity(0);
  LetGo(bubblesInsidePushingLiquidStream);
  insidePushingLiquidSprite = nullptr;
}

void PushingLiquidFx::OnEnteredLiquidTile(Side enteredSide, TileCollision::TileFxNames name) {
  if (isInsideLiquidTile) return Logging::LogError("already inside liquid tile");
  isInsideLiquidTile = true;
  SplashAtTile(enteredSide, name);
  if (!heroine.IsDying()) bubblesInsideLiquidTile = LiquidStreamBubbles::Spawn(BubblePlace());
}

void PushingLiquidFx::OnLeftLiquidTile(Side leftSide, TileCollision::TileFxNames name) {
  if (!isInsideLiquidTile) return Logging::LogError("not inside liquid tile");
  isInsideLiquidTile = false;
  SplashAtTile(leftSide, name);
  LetGo(bubblesInsideLiquidTile);
}

void PushingLiquidFx::SplashAtTile(Side side, TileCollision::TileFxNames name) {
  if (!isTileFxSplashesEnabled) return;
  SpritePhysics::SpawnSplashFxSprite(name, side,
                                     ExtensionMethods::GetEdgeCenter(heroine.MakeBounds(), side.Inverted()));
  if (heroine.IsDying()) isTileFxSplashesEnabled = false;
}

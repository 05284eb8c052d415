#include "effects/Confetti.h"
#include "effects/FloorShadow.h"
#include "effects/FxSprite.h"
#include "effects/LiquidSplashSpawner.h"
#include "effects/LiquidStreamBubbles.h"
#include "effects/MossSplashTrigger.h"
#include "effects/SmallText.h"
#include "effects/SpriteEffects.h"
#include "effects/SpriteTrail.h"
#include "effects/WaterBubbles.h"

void RegisterEffects() {
  Register<FxSprite>();
  Register<FloorShadow>();
  Register<DrawShadows>({.late = 700});
  Register<SpriteTrail>({.late = 600});
  Register<MossSplashTrigger>();
  Register<Confetti>();
  Register<SmallText>();
  Register<LiquidSplashSpawner>();
  Register<LiquidStreamBubbles>();
  Register<LiquidStreamBubblesNotPooled>();
  Register<WaterBubbles>();

  // On single sprites
  Register<ActuallyChangeColor>();
  Register<ShimmeringScript>();
  Register<ChangeAnimSpeed>();
  Register<ChangeSpriteMaterial>();
  Register<SpriteAlphaCurve>();
  Register<TextMeshAlphaCurve>();
  Register<FadeInOut>();
  Register<FadeSprite>();
  Register<OffsetAnimation>();
  Register<SpriteDissolveMaterialHandler>();
  Register<VineSprite>();
  Register<lilyPad>();
  Register<TileSprite>();
  Register<PixelAligned>();
  Register<GridAligned>();
  Register<ShowAnimData>();
}

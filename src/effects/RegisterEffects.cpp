#include "effects/Confetti.h"
#include "effects/FloorShadow.h"
#include "effects/FxSprite.h"
#include "effects/LiquidSplashSpawner.h"
#include "effects/LiquidStreamBubbles.h"
#include "effects/MossSplashTrigger.h"
#include "effects/SpriteEffects.h"
#include "effects/SpriteTrail.h"
#include "effects/WaterBubbles.h"
#include "kit/Notices.h"
#include "scenery/BackgroundCloudSpawner.h"
#include "scenery/BackgroundSprites.h"
#include "scenery/ColliderBorderMesh.h"
#include "scenery/GreenTorch.h"
#include "scenery/LightSprites.h"
#include "scenery/Lighting.h"
#include "scenery/Parallax.h"
#include "scenery/Rain.h"
#include "scenery/WaterDrip.h"
#include "scenery/WaveDecoration.h"
#include "scenery/WindGust.h"

namespace {

constexpr engine::Order afterCamera{.late = 600};

void RegisterShortEffects() {
  Register<FxSprite>();
  Register<FloorShadow>();
  Register<DrawShadows>({.late = 700});
  Register<SpriteTrail>(afterCamera);
  Register<MossSplashTrigger>();
  Register<Confetti>();
  Notices::levelAboutToUnload.Add(9, FxSprite::OnLevelAboutToUnload);
  Notices::levelAboutToUnload.Add(19, FloorShadow::OnLevelAboutToUnload);
  Notices::levelAboutToUnload.Add(36, MossSplashTrigger::ClearInstances);
  Notices::clearInstances.Add(27, MossSplashTrigger::ClearInstances);
  Notices::mainCharacterSpawn.Add(9, [](bool) { MossSplashTrigger::OnMainCharacterSpawn(); });
}

void RegisterLights() {
  Register<Lighting>({.create = 40});
  Register<LightingCamera>();
  Register<GreenTorch>();
  Register<LavaLight>();
  Register<LavaFog>();
  Register<SetNoiseAdditiveLightParameters>();
  Register<TeleportDropLight>();
  Register<ColliderBorderMesh>();
  Notices::levelUnloaded.Add(2, Lighting::OnLevelUnloaded);
  Notices::levelAboutToUnload.Add(15, GreenTorch::ClearInstances);
  Notices::clearInstances.Add(13, GreenTorch::ClearInstances);
  Notices::AddLoopVolume(AmbientLoop::GreenTorch, GreenTorch::FindFireLoopProximityVolume);
  Notices::AddLoopVolume(AmbientLoop::GreenTorchBend, GreenTorch::FindFireLoopProximityVolumeBend);
}

void RegisterBackgrounds() {
  Register<Parallax>(afterCamera);
  Register<Parallax2>(afterCamera);
  Register<Parallax2Settings>();
  Register<BackgroundCloudSpawner>(afterCamera);
  Register<BackgroundCloud>();
  Register<CloudMovement>();
  Register<BackgroundIllustration>(afterCamera);
  Register<BackgroundIsland>();
  Register<Background1_6>();
  Notices::levelAboutToUnload.Add(16, BackgroundCloudSpawner::ClearInstances);
  Notices::levelAboutToUnload.Add(17, Parallax::OnLevelAboutToUnload);
  Notices::levelAboutToUnload.Add(28, Parallax2::ClearInstances);
  Notices::levelAboutToUnload.Add(29, Parallax2Settings::ClearInstances);
  Notices::clearInstances.Add(14, BackgroundCloudSpawner::ClearInstances);
  Notices::clearInstances.Add(15, [] { Parallax::ClearInstances(false); });
  Notices::clearInstances.Add(19, Parallax2::ClearInstances);
  Notices::clearInstances.Add(20, Parallax2Settings::ClearInstances);
  Notices::mainCharacterSpawn.Add(0, [](bool) { Parallax2::OnMainCharacterSpawn(); });
  Notices::mainCharacterSpawn.Add(7, [](bool isUnnoticeable) {
    if (!isUnnoticeable) BackgroundCloudSpawner::OnMainCharacterSpawn();
  });
  Notices::mainCharacterSpawn.Add(19, [](bool) { Parallax2Settings::OnMainCharacterSpawn(); });
}

void RegisterWaterAndWeather() {
  Register<RainLayer>();
  Register<RainFilter>();
  Register<RainSplashSpawner>();
  Register<WindGust>();
  Register<WaterDrip>();
  Register<WaterDripSpawner>();
  Register<LiquidSplashSpawner>();
  Register<LiquidStreamBubbles>();
  Register<LiquidStreamBubblesNotPooled>();
  Register<WaterBubbles>();
  Register<WaveDecoration>();
  Notices::levelAboutToUnload.Add(51, RainSplashSpawner::OnLevelAboutToUnload);
  Notices::levelAboutToUnload.Add(52, RainLayer::OnLevelAboutToUnload);
  Notices::levelAboutToUnload.Add(53, RainFilter::OnLevelAboutToUnload);
}

void RegisterSpriteEffects() {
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
}

}  // namespace

void RegisterEffects() {
  RegisterShortEffects();
  RegisterLights();
  RegisterBackgrounds();
  RegisterWaterAndWeather();
  RegisterSpriteEffects();
}

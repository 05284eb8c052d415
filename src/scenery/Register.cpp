#include "kit/Instances.h"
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

void RegisterLights() {
  Register<Lighting>({.create = 40});
  Register<LightingCamera>();
  Register<GreenTorch>();
  Register<LavaLight>();
  Register<LavaFog>();
  Register<SetNoiseAdditiveLightParameters>();
  Register<TeleportDropLight>();
  Register<ColliderBorderMesh>();
  Notices::AddLoopVolume(AmbientLoop::GreenTorch, &GreenTorch::FindFireVolume);
  Notices::AddLoopVolume(AmbientLoop::GreenTorchBend, &GreenTorch::FindBendVolume);
}

void RegisterBackgrounds() {
  constexpr engine::Order afterCamera{.late = 600};
  Register<Parallax>(afterCamera);
  Register<Parallax2>(afterCamera);
  Register<Parallax2Settings>();
  Register<BackgroundCloudSpawner>(afterCamera);
  Register<BackgroundCloud>();
  Register<CloudMovement>();
  Register<BackgroundIllustration>(afterCamera);
  Register<BackgroundIsland>();
  Register<Background1_6>();
  Notices::mainCharacterSpawn.Add(Notices::Spawn::Parallax2, &Parallax2::BeginAnew);
  Notices::checkpointUsed.Add(Notices::Checkpoint::Parallax2, &Parallax2::Save);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BackgroundCloudSpawner, [](bool isUnnoticeable) {
    if (!isUnnoticeable) instancesOf<BackgroundCloudSpawner>.ForEach(&BackgroundCloudSpawner::OnMainCharacterSpawn);
  });
}

void RegisterWeatherAndWater() {
  Register<RainLayer>();
  Register<RainFilter>();
  Register<RainSplashSpawner>();
  Register<WindGust>();
  Register<WaterDrip>();
  Register<WaterDripSpawner>();
  Register<WaveDecoration>();
}

}  // namespace

void RegisterScenery() {
  RegisterLights();
  RegisterBackgrounds();
  RegisterWeatherAndWater();
}

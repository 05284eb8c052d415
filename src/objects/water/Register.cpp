#include "enemies/water/FallingLavaFace.h"
#include "enemies/water/SeahorseChase.h"
#include "enemies/water/WaterfallFish.h"
#include "kit/Notices.h"
#include "objects/water/Bubble.h"
#include "objects/water/Fotoshare.h"
#include "objects/water/FotoshareButton.h"
#include "objects/water/WaterfallLogSpawner.h"

/// All that only the water has, in `enemies/water` and `objects/water`.
void RegisterWater() {
  Register<Bubble>();
  Register<FallingLavaFace>();
  Register<Fotoshare>();
  Register<FotoshareButton>({.create = 400});  // before the set-piece, which counts them
  Register<SeahorseChase>();
  Register<SeahorseSmall>({.create = 240});  // before the large one, which hides them
  Register<WaterfallFish>();
  Register<WaterfallLog>();
  Register<WaterfallLogSpawner>();
  Notices::mainCharacterSpawn.Add(Notices::Spawn::WaterfallLog, &WaterfallLog::BeginAnew);
}

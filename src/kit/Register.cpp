#include "engine/time/Time.h"
#include "kit/GameTime.h"
#include "kit/GameTimeSpriteAnimator.h"
#include "kit/GlobalRandom.h"
#include "kit/Pooling.h"

void RegisterKit() {
  Register<GlobalRandom>({.create = 20});
  Register<Pooling>({.create = 50});
  Register<Spawnable>();
  engine::RegisterBuiltIn<GameTimeSpriteAnimator>();
  engine::RegisterBuiltIn<GuiTimeSpriteAnimator>();
  engine::Time::AddClock("game", [] { return GameTime::deltaTime; });
  engine::Time::AddClock("interface", [] { return GameTime::guiDeltaTime; });
}

#include "engine/time/Time.h"
#include "kit/GameTimeSpriteAnimator.h"
#include "kit/GlobalRandom.h"
#include "kit/Notices.h"
#include "kit/Pooling.h"
#include "stage/ActionArea.h"
#include "stage/EmptyScene.h"
#include "stage/FollowBehindAtTime.h"
#include "stage/Main.h"
#include "stage/MainLoop.h"
#include "stage/PathMovement.h"
#include "stage/SmallBehaviours.h"

void RegisterFrame() {
  Register<GlobalRandom>({.create = 20});
  Register<MainLoop>({.create = 30, .first = 10, .step = 10});
  Register<Pooling>({.create = 50});
  Register<ActionArea>({.create = 60, .late = 800});
  Register<ActionAreaElement>({.create = 200});
  Register<Spawnable>();
  Register<EmptyScene>();
  Register<Main>();
  Register<AttachToParentByName>();
  Register<DestroyOnCreate>({.create = 0});
  Register<FollowBehindAtTime>();
  Register<PathMovement>();
  Register<TriggerToEngineEventHandler>();
  engine::RegisterBuiltIn<GameTimeSpriteAnimator>();
  engine::RegisterBuiltIn<GuiTimeSpriteAnimator>();
  engine::Time::AddClock("game", [] { return GameTime::deltaTime; });
  engine::Time::AddClock("interface", [] { return GameTime::guiDeltaTime; });
  Notices::levelUnloaded.Add(1, MainLoop::OnLevelUnloaded);
  Notices::levelUnloaded.Add(5, ActionArea::OnLevelUnloaded);
  Notices::levelUnloaded.Add(7, Pooling::OnLevelUnloaded);
  Notices::levelUnloaded.Add(12, GlobalRandom::OnLevelUnloaded);
}

#include "stage/CleanLevelLoader.h"
#include "stage/EmptyScene.h"
#include "stage/FollowBehindAtTime.h"
#include "stage/Goal.h"
#include "stage/Main.h"
#include "stage/MainLoop.h"
#include "stage/PathMovement.h"
#include "stage/SaveTotem.h"
#include "stage/SmallBehaviours.h"

void RegisterStage() {
  Register<MainLoop>({.create = 30, .first = 10, .step = 10});
  Register<EmptyScene>();
  Register<Main>();
  Register<SaveTotem>();
  Register<Goal>();
  Register<AttachToParentByName>();
  Register<DestroyOnCreate>({.create = 0});
  Register<FollowBehindAtTime>();
  Register<PathMovement>();
  Register<TriggerToEngineEventHandler>();
  engine::Frames::At(engine::Phase::Quit, CleanLevelLoader::Forget);
}

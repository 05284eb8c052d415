/*
 * Registers the component classes of the frame with the engine, all but Spawnable with explicit
 * settings, and subscribes four static handlers to the levelUnloaded notice, each under a number
 * of its own.
 */
#include "frame/ActionArea.h"
#include "frame/GlobalRandom.h"
#include "frame/MainLoop.h"
#include "frame/Notices.h"
#include "frame/Pooling.h"

void RegisterFrame() {
  using engine::Register;
  Register<GlobalRandom>({.create = 20});
  Register<MainLoop>({.create = 30, .first = 10, .step = 10});
  Register<Pooling>({.create = 50});
  Register<ActionArea>({.create = 60, .late = 800});
  Register<ActionAreaElement>({.create = 200});
  Register<Spawnable>();
  Notices::levelUnloaded.Add(1, MainLoop::OnLevelUnloaded);
  Notices::levelUnloaded.Add(5, ActionArea::OnLevelUnloaded);
  Notices::levelUnloaded.Add(7, Pooling::OnLevelUnloaded);
  Notices::levelUnloaded.Add(12, GlobalRandom::OnLevelUnloaded);
}

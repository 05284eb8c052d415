#include "heroine/BottomlessPitTrigger.h"
#include "heroine/DragonflyClimbOn.h"
#include "heroine/DragonflyFlyOff.h"
#include "heroine/GameRecorder.h"
#include "heroine/LosePowerupTrigger.h"
#include "heroine/MainCharacterDoubleSleeping.h"
#include "heroine/MainCharacterIcon.h"
#include "heroine/MainCharacterMask.h"
#include "heroine/MainCharacterMove.h"
#include "kit/Notices.h"

void RegisterCharacter() {
  Register<MainCharacterMove>({.create = 70, .first = 900, .late = 400});
  Notices::levelUnloaded.Add(3, MainCharacterMove::OnLevelUnloaded);

  Register<BottomlessPitTrigger>();
  Notices::levelAboutToUnload.Add(33, BottomlessPitTrigger::ClearInstances);
  Notices::clearInstances.Add(24, BottomlessPitTrigger::ClearInstances);
  Notices::mainCharacterSpawn.Add(10, [](bool) { BottomlessPitTrigger::OnMainCharacterSpawn(); });
  Register<LosePowerupTrigger>();
  Register<DragonflyClimbOn>();

  Register<GameRecorder>();
  Register<DragonflyFlyOff>();
  Register<MainCharacterIcon>();
  Register<MainCharacterDoubleSleeping>();
  Register<MainCharacterMask>();
}

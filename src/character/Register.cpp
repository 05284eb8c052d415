#include "character/BottomlessPitTrigger.h"
#include "character/DragonflyClimbOn.h"
#include "character/DragonflyFlyOff.h"
#include "character/GameRecorder.h"
#include "character/LosePowerupTrigger.h"
#include "character/MainCharacterDoubleSleeping.h"
#include "character/MainCharacterIcon.h"
#include "character/MainCharacterMask.h"
#include "character/MainCharacterMove.h"
#include "frame/Notices.h"

void RegisterCharacter() {
  using engine::Register;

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

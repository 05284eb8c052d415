#include "heroine/BottomlessPitTrigger.h"
#include "heroine/DragonflyClimbOn.h"
#include "heroine/DragonflyFlyOff.h"
#include "heroine/GameRecorder.h"
#include "heroine/LosePowerupTrigger.h"
#include "heroine/MainCharacterDoubleSleeping.h"
#include "heroine/MainCharacterIcon.h"
#include "heroine/MainCharacterMask.h"
#include "heroine/MainCharacterMove.h"

void RegisterHeroine() {
  Register<MainCharacterMove>({.create = 70, .first = 900, .late = 400});
  Register<BottomlessPitTrigger>();
  Register<LosePowerupTrigger>();
  Register<DragonflyClimbOn>();
  Register<GameRecorder>();
  Register<DragonflyFlyOff>();
  Register<MainCharacterIcon>();
  Register<MainCharacterDoubleSleeping>();
  Register<MainCharacterMask>();
}

#include "character/MainCharacterMove.h"
#include "frame/Notices.h"

void RegisterCharacter() {
  engine::Register<MainCharacterMove>({.create = 70, .first = 900, .late = 400});
  Notices::levelUnloaded.Add(3, MainCharacterMove::OnLevelUnloaded);
}

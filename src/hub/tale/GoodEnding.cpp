#include "hub/tale/GoodEnding.h"

#include "hub/tale/FoxTutorial.h"
#include "services/SaveGame.h"

void GoodEnding::OnFirstRun() {
  if (SaveGame::AlternateEnding() != LockedContent::Unlocked) return;
  SaveGame::UpdateAlternateEnding(LockedContent::Seen);
  SaveGame::Save();
}

void FoxHubAlternateEnding::OnFirstRun() {
  bool wasSeen = SaveGame::AlternateEnding() == LockedContent::Seen;
  if (Object* gone = wasSeen ? &object() : foxTutorial ? &foxTutorial->object() : nullptr) gone->SetActive(false);
}

#include "ui/pages/TakenScreen.h"

#include "kit/Instances.h"
#include "stage/CurrentGameData.h"

namespace VexaUI {

struct Holders {
  static inline std::vector<TakenScreen*> all;
  static inline bool hasStoppedRunClock = false;

  // Gives everything back: the next stage begins with the whole screen, and its run with a clock of its own.
  static void Forget(SceneMemory::Moment moment) {
    if (moment != SceneMemory::Moment::LevelAboutToUnload) return;
    for (TakenScreen* holder : all) holder->parts = 0;
    all.clear();
    hasStoppedRunClock = false;
  }
};

static const ForgetScene forget(Holders::Forget);

static void UpdateRunClock() {
  bool stands = TakenScreen::Has(TakenScreen::RunClock);
  if (stands == Holders::hasStoppedRunClock) return;
  if (stands && !CurrentGameData::HasStartedCountingTime()) return;  // it stood still before
  stands ? CurrentGameData::StopCountingTime() : CurrentGameData::StartCountingTime();
  Holders::hasStoppedRunClock = stands;
}

void TakenScreen::Take(unsigned newParts) {
  if (newParts == parts) return;
  std::erase(Holders::all, this);
  parts = newParts;
  if (parts) Holders::all.push_back(this);
  UpdateRunClock();
}

bool TakenScreen::Has(Part part) {
  return std::any_of(Holders::all.begin(), Holders::all.end(),
                     [=](const TakenScreen* holder) { return holder->parts & part; });
}

}  // namespace VexaUI

#pragma once
#include "kit/Platform.h"

namespace VexaUI {

/// The parts of the screen that a class takes for a scene of its own. As a member of that class it gives them back when
/// the owner is gone, so nobody can forget to. Several may take the same part: all others ask `Has`, each frame.
class TakenScreen {
 public:
  enum Part : unsigned {
    Borders = 1,  // the dark ones are shown
    Gear = 2,     // the button in the corner is away
    Counters = 4,
    RunClock = 8,  // stands still
    Steering = 16  // the player can't drag her
  };
  static constexpr unsigned scene = Borders | Gear | Steering;   // it plays by itself
  static constexpr unsigned quiet = Gear | Counters | RunClock;  // only the picture is left

  TakenScreen() = default;
  TakenScreen(const TakenScreen&) = delete;
  ~TakenScreen() { Take(0); }

  void Take(unsigned newParts);  // and gives back all others
  void GiveBack() { Take(0); }
  bool IsHolding() const { return parts != 0; }

  static bool Has(Part part);

 private:
  friend struct Holders;
  unsigned parts = 0;
};

}  // namespace VexaUI

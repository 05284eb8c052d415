#pragma once
#include "engine/sprites/Sprite.h"
#include "stage/MainLoop.h"
#include "ui/pages/TakenScreen.h"

/// The parts of the main loop that only the hub has: how she comes in, depending on the save, and which of its lifts
/// lead on.
class MainLoop::HubLevel {
 public:
  explicit HubLevel(float disableDustAbove);  // once all portals stand
  void Initialise();                          // she arrives, before the game clock runs
  void Update();

  // Behind her, when she faints and falls out of the hall
  void ShowFallSequenceBackground() const;
  engine::Sprite* FallSequenceBackgroundLight() const { return fallSequenceBackgroundLight; }
  engine::Sprite* FallSequenceBackgroundBackground() const { return fallSequenceBackgroundBackground; }

 private:
  enum class Arrivals { FirstVisit, FromBeach, OutOfPortal };

  void ChooseArrival();
  void PlayMusic() const;
  void SetUpExit() const;
  void WalkIn();
  void WakeUp() const;

  Arrivals arrival = Arrivals::FirstVisit;
  std::string portalName;  // of the one that she comes out of
  float disableDustAbove;  // on the stairs, which never end
  Ref<Object> fallSequenceTriggerRoot, fallSequenceBackground;
  Ref<engine::Sprite> fallSequenceBackgroundLight, fallSequenceBackgroundBackground;
  VexaUI::TakenScreen screen;  // while she walks in by herself, or wakes up
};

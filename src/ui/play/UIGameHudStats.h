#pragma once
#include "kit/Platform.h"

/// The counters of a run on top of the screen: pearls, deaths and time; on endless floors pearls, floors and the time
/// of a timed section. They show themselves when there is something to see and nobody
/// has taken the screen. Without a display all calls do nothing.
class UIGameHudStats {
 public:
  static void Reset() { UNBUILT(); }
  static void SetPearlCount(int pearls) { UNBUILT(); }
  static void SetFloor(int floor) { UNBUILT(); }
  static void ShowEmTime(bool doShow) { UNBUILT(); }                // of a timed section
  static void SetFloorClearTime(int floorClearTime) { UNBUILT(); }  // whole seconds
  static void OnMainCharacterDied() { UNBUILT(); }
  static void OnMainCharacterSpawn() { UNBUILT(); }
};

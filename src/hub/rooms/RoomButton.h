#pragma once
#include "hub/portals/LevelPortal.h"

/// The floor button of the trophy room, and of the shrine.
class TrophyRoomButton : public LevelPortalButton {};

/// A floor button that wants her to stand still on it for a while. Its owner has one as a member:
///
///   hold.Watch(*floorButton);              // when the button has been created
///   if (hold.HasBeenHeld(1.5f)) ...        // every frame; once a visit
class ButtonHold : engine::Owner {
 public:
  void Watch(BaseFloorButton& button);
  bool HasBeenHeld(float seconds);
  void StayDown() { isPressedByHer = false; }                     // for good, also when she leaves
  bool HasSheLeft() { return std::exchange(hasSheLeft, false); }  // since it was last asked

 private:
  std::optional<float> pressedTime;  // game time, while it waits
  bool hasSheLeft = false;
  bool isPressedByHer = false;  // otherwise somebody holds it down, and it stays there
};

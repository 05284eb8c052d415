#pragma once
#include "hub/rooms/RoomButton.h"
#include "pickups/PearlPile.h"

/// The treasure room, with all pearls that were too many. Whoever stands still on its button sees the heap from its top
/// down to its bowl, and may take a picture.
class PearlRoom : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override { MEMBERS(fields, pearlPile, floorButton); }

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  Ref<PearlPile> pearlPile;
  Ref<BaseFloorButton> floorButton;
  ButtonHold hold;
  Hidden<States> states;
};

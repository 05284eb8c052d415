#pragma once
#include "hub/rooms/RoomButton.h"
#include "pickups/PearlPile.h"

/// The treasure room, with all surplus pearls. When she stands still on its button, the camera shows the heap from its
/// top down to its bowl, and she may take a picture.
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

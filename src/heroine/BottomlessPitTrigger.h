#pragma once
#include "pickups/TriggerPickup.h"

/// The bottom of a pit, on a trigger zone: the heroine falls out of the level there.
class BottomlessPitTrigger : public Component {
 public:
  static void OnMainCharacterSpawn();  // every pit is armed again
  static void ClearInstances() { instances.clear(); }

 protected:
  void OnCreate() override;
  void OnFirstRun() override;

 private:
  void OnEntered(BasePickup&, Side);

  static std::vector<Ref<BottomlessPitTrigger>> instances;
  Ref<TriggerPickup> triggerPickup;
};

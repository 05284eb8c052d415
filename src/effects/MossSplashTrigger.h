#pragma once
#include "effects/FxSprite.h"
#include "kit/Instances.h"
#include "pickups/TriggerPickup.h"

/// Beside a trigger zone: something like moss splashes up where the heroine comes in or leaves.
class MossSplashTrigger : public Component {
 public:
  void Describe(Fields& fields) override;

  static void OnMainCharacterSpawn();  // armed again
  static void ClearInstances() { instances.Clear(); }

 protected:
  void OnCreate() override { instances.Add(*this); }
  void OnFirstRun() override;

 private:
  struct Sides {
    bool top = true, bottom = true, left = true, right = true;
    bool Has(Side side) const;
  };
  void Splash(Side side) const;

  static Instances<MossSplashTrigger> instances;

  Sides enter, exit;
  FxSprite::Clips clip = FxSprite::Clips::World1_2MossSplash;
  Ref<TriggerPickup> triggerPickup;
};

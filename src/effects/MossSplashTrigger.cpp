#include "effects/MossSplashTrigger.h"

#include "heroine/MainCharacterMove.h"
#include "kit/Logging.h"

Instances<MossSplashTrigger> MossSplashTrigger::instances;

void MossSplashTrigger::Describe(Fields& fields) {
  fields("sideTopEnterTrigger", enter.top)("sideBottomEnterTrigger", enter.bottom);
  fields("sideLeftEnterTrigger", enter.left)("sideRightEnterTrigger", enter.right);
  fields("sideTopExitTrigger", exit.top)("sideBottomExitTrigger", exit.bottom);
  fields("sideLeftExitTrigger", exit.left)("sideRightExitTrigger", exit.right);
  fields("clip", clip);
}

void MossSplashTrigger::OnFirstRun() {
  triggerPickup = object().Get<TriggerPickup>();
  if (!triggerPickup) return Logging::LogError("expects a TriggerPickup component");
  triggerPickup->SetOnPickedUpMethod({this, [this](BasePickup&, Side side) {
                                        if (enter.Has(side)) Splash(side);
                                      }});
  triggerPickup->SetOnExitMethod({this, [this](BasePickup& zone, Side side) {
                                    zone.ResetHasBeenPickedUp();
                                    if (exit.Has(side)) Splash(side);
                                  }});
}

bool MossSplashTrigger::Sides::Has(Side side) const {
  return side == Side::Top ? top : side == Side::Bottom ? bottom : side == Side::Left ? left : right;
}

void MossSplashTrigger::Splash(Side side) const {
  if (const MainCharacterMove* heroine = MainCharacterMove::Instance())
    FxSprite::Spawn(heroine->object().Position(), clip, {.order = 3, .rotation = side.ToAngle() + 90});
}

void MossSplashTrigger::OnMainCharacterSpawn() {
  instances.ForEach([](MossSplashTrigger& trigger) {
    if (trigger.triggerPickup) trigger.triggerPickup->ResetHasBeenPickedUp();
  });
}

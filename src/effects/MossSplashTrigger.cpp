#include "effects/MossSplashTrigger.h"

#include "heroine/Heroine.h"

void MossSplashTrigger::Describe(Fields& fields) {
  fields("sideTopEnterTrigger", enter.top)("sideBottomEnterTrigger", enter.bottom);
  fields("sideLeftEnterTrigger", enter.left)("sideRightEnterTrigger", enter.right);
  fields("sideTopExitTrigger", exit.top)("sideBottomExitTrigger", exit.bottom);
  fields("sideLeftExitTrigger", exit.left)("sideRightExitTrigger", exit.right);
  MEMBERS(fields, clip);
}

bool MossSplashTrigger::Sides::Has(Side side) const {
  return side == Side::Top ? top : side == Side::Bottom ? bottom : side == Side::Left ? left : right;
}

void MossSplashTrigger::Splash(const Sides& allowed, Side side) const {
  const Heroine* heroine = Heroine::Instance();
  if (heroine && allowed.Has(side))
    FxSprite::Spawn(heroine->object().Position(), clip, {.order = 3, .rotation = side.ToAngle() + 90});
}

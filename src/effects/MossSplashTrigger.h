#pragma once
#include "collision/ZoneBehaviour.h"
#include "effects/FxSprite.h"

/// A zone where moss splashes up as the heroine comes in or leaves.
class MossSplashTrigger : public ZoneBehaviour {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnEntered(Side side) override { Splash(enter, side); }
  void OnLeft(Side side) override { Splash(exit, side); }
  Arming ArmedFor() const override { return Arming::EachVisit; }

 private:
  struct Sides {
    bool top = true, bottom = true, left = true, right = true;
    bool Has(Side side) const;
  };
  void Splash(const Sides& allowed, Side side) const;

  Sides enter, exit;
  FxSprite::Clips clip = FxSprite::Clips::World1_2MossSplash;
};

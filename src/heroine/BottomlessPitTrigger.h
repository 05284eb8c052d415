#pragma once
#include "collision/ZoneBehaviour.h"
#include "heroine/MainCharacterMove.h"

/// The bottom of a pit: the heroine falls out of the level there.
class BottomlessPitTrigger : public ZoneBehaviour {
 protected:
  void OnEntered(Side) override { MainCharacterMove::Instance()->HitBottomlessPit(); }
  Arming ArmedFor() const override { return Arming::EachLife; }
};

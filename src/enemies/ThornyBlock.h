#pragma once
#include "enemies/BaseEnemy.h"

/// A picture block with thorns, in the air. It is there only in challenges that give her the bouncy boots: with these
/// she bounces off it, again and again.
class ThornyBlock : public BaseEnemy {
 public:
  void OnMainCharacterBouncedOff() override;

 protected:
  void OnFirstRun() override;
};

#pragma once
#include "kit/Side.h"

/// From where something blocks bodies: its sides, its top, its bottom.
struct SolidSides {
  bool solidSides = false;
  bool solidTop = false;  // can be stood on
  bool solidBottom = false;

  bool IsTotallySolid() const { return solidSides && solidTop && solidBottom; }
  bool HasAtLeastOneSolidSide() const { return solidSides || solidTop || solidBottom; }
  bool IsSideSolid(Side side, bool considerPartiallySolidToBeSolid = false) const;
};

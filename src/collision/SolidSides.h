#pragma once
#include "kit/Side.h"

/// The faces of a thing that block bodies.
struct SolidSides {
  bool solidSides = false;
  bool solidTop = false;  // can be stood on
  bool solidBottom = false;

  bool IsTotallySolid() const { return solidSides && solidTop && solidBottom; }
  bool HasAtLeastOneSolidSide() const { return solidSides || solidTop || solidBottom; }
  bool IsSideSolid(Side side, bool considerPartiallySolidToBeSolid = false) const;
};

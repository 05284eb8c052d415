#include "collision/SolidSides.h"

#include "kit/Logging.h"

bool SolidSides::IsSideSolid(Side side, bool considerPartiallySolidToBeSolid) const {
  if (considerPartiallySolidToBeSolid) return HasAtLeastOneSolidSide();
  if (side == Side::Top) return solidTop;
  if (side == Side::Bottom) return solidBottom;
  if (side.IsVertical()) return solidSides;
  Logging::LogError("unexpected side");
  return false;
}

#include "heroine/ProximityVolume.h"

#include "heroine/MainCharacterMove.h"

float ProximityVolume(Vector3 point, float innerDistance, float outerDistance) {
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  return heroine ? heroine->FindVolume(point, innerDistance, outerDistance) : -1;
}

float ProximityVolume(const Box& box, float innerDistance, float outerDistance) {
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  return heroine ? heroine->FindVolume(box, innerDistance, outerDistance) : -1;
}

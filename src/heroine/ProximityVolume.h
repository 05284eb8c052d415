#pragma once
#include "heroine/MainCharacterMove.h"

/// How loud the heroine hears something at a point or a box, as her `FindVolume` tells; -1 without her.
template <class Place>
float ProximityVolume(const Place& place, float innerDistance, float outerDistance) {
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  return heroine ? heroine->FindVolume(place, innerDistance, outerDistance) : -1;
}

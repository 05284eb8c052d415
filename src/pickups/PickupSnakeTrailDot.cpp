#include "pickups/PickupSnakeTrailDot.h"

#include "kit/GameTime.h"
#include "kit/Pooling.h"

PickupSnakeTrailDot* PickupSnakeTrailDot::Spawn(Vector3 position, int iPlace) {
  constexpr float clipOffset = 0.2f;  // seconds from place to place
  Pooling* pools = Pooling::Instance();
  auto* dot = pools ? pools->Spawn<PickupSnakeTrailDot>(Pooling::Prefab::PickupSnakeTrailDot, position) : nullptr;
  if (!dot) return nullptr;
  dot->iPlace = iPlace;
  dot->animator->PlayFrom("snakeTrailDot", clipOffset * static_cast<float>(iPlace));
  return dot;
}

void PickupSnakeTrailDot::OnLateStep() {
  constexpr int framesOn = 16, framesFromPlaceToPlace = 4;
  int frame = GameTime::frameCount;
  bool isLit = (frame - framesFromPlaceToPlace * iPlace) % (2 * framesOn) < framesOn;
  animator->ShownOn().visible = isLit && frame % 4 < 2;
}

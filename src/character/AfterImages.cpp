#include "camera_fx/SpriteTrail.h"
#include "character/GroundDrag.h"
#include "character/HeroineStates.h"
#include "character/states/StreamStates.h"

using States = MainCharacterMove::States;

/// She leaves them behind while she falls for long, or when a jet or a flower throws her up.
void States::UpdateAfterImages() {
  auto* trail = mainObject.Picture().object().Get<SpriteTrail>();
  if (!trail) return;
  constexpr float longFall = 1, height = 3.5f, flingingSpeed = 0.9f;
  bool isThrown = Is<BouncingOffUpwardsPushingLiquidStream>() || Is<BurstingOffUpwardsPushingLiquidStream>() ||
                  (IsIn(Families::BouncingOffBouncyFlower) && walkVelocity.y > 0);
  bool isFallingLong = startedFallingTime >= 0 && GameTime::time - startedFallingTime > longFall;
  bool isCarried = IsDying() || mainObject.IsInsideBubble() || mainObject.IsFlyingBehaviour();
  if (trail->IsDropping()) {
    if (isCarried)
      trail->StopDropping();
    else if (!isFallingLong && !isThrown)
      trail->StopDropping(mainObject.floor->FilteredVelocity() == 0 ? 0 : 0.2f);
    return;
  }
  if (isCarried || trail->IsWaitingToStopDropping()) return;
  FloorUnderFeet floor;
  bool isHigh = isFallingLong && !IsTouchingFloor(height, floor);
  if (isHigh || (isThrown && walkVelocity.y > flingingSpeed)) trail->StartDropping();
}

#include "camera/CameraRoom.h"

#include "camera/CameraFollow.h"
#include "kit/GameTime.h"
#include "pickups/TriggerPickup.h"

void CameraRoom::OnLateStep() {
  constexpr float time = 0.8f;
  CameraFollow* camera = CameraFollow::Instance();
  if (!camera) return;
  bool isIn = Zone().IsOverlappingMainCharacter(0) && !camera->IsShowing();
  share = Clamp01(share + (isIn ? 1.0f : -1.0f) * GameTime::deltaTime / time);
  Vector3 place = camera->object().Position();
  place.x = Lerp(place.x, Zone().Bounds().center.x, share * share * (3 - 2 * share));
  if (share > 0) camera->object().SetPosition(place);
}

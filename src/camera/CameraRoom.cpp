#include "camera/CameraRoom.h"

#include "camera/CameraFollow.h"
#include "pickups/TriggerPickup.h"

void CameraRoom::OnStep() {
  CameraFollow* camera = CameraFollow::Instance();
  if (!camera) return;
  bool isIn = Zone().IsOverlappingMainCharacter(0) && !camera->IsShowing();
  Box room = Zone().Bounds();
  if (isIn)
    camera->KeepInRoom(Vector2(room.Min().x, room.Max().x));
  else if (isKeeping)
    camera->KeepInRoom(std::nullopt);
  isKeeping = isIn;
}

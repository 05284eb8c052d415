#include "camera/CameraRoom.h"

#include "camera/CameraFollow.h"

void CameraRoom::OnStep() {
  CameraFollow* camera = CameraFollow::Instance();
  if (!camera) return;
  bool isIn = IsSheInZone();
  Box room = ZoneBounds();
  if (isIn)
    camera->KeepInRoom(Vector2(room.Min().x, room.Max().x));
  else if (isKeeping)
    camera->KeepInRoom(std::nullopt);
  isKeeping = isIn;
}

#include "camera/CameraSmoothFollow.h"

#include "engine/time/Time.h"

void CameraSmoothFollow::OnLateStep() {
  if (!target) return;
  Vector3 goal = glm::clamp(target->Position(), boundsMin, boundsMax) + TargetPositionOffset;
  Vector3 position = object().Position();
  object().SetPosition({goal.x, position.y + FollowSpeed * (goal.y - position.y) * engine::Time::Delta(), position.z});
}

#include "camera/CameraFollowPath.h"

bool CameraFollowPath::MoveToNextPointAndCheckIfIsLast() {
  if (nextPoint >= points.size()) return true;
  if (!CameraFollow::Instance()->HasReachedShowPoint()) return false;
  ++nextPoint;
  ShowNextPoint();
  return nextPoint >= points.size();
}

void CameraFollowPath::ShowNextPoint() {
  if (nextPoint >= points.size()) return;
  const PathPoint& point = points[nextPoint];
  CameraFollow::Instance()->ShowRawPoint(point.position, point.duration, point.easing, true);
}

#pragma once
#include "camera/CameraFollow.h"
#include "camera/PathPoint.h"

/// Shows some points one after another, for a cutscene. Its owner ends the last show.
class CameraFollowPath {
 public:
  explicit CameraFollowPath(std::vector<PathPoint> points) : points(std::move(points)) {}

  void Start() { ShowNextPoint(); }
  /// Asked every frame; true once the last point has been reached.
  bool MoveToNextPointAndCheckIfIsLast();

 private:
  void ShowNextPoint();

  std::vector<PathPoint> points;
  size_t nextPoint = 0;
};

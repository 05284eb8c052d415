#include "stage/PathMovement.h"

#include "engine/graphics/Graphics.h"
#include "engine/graphics/LineRenderer.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

void PathMovement::Describe(Fields& fields) {
  MEMBERS(fields, velocity, pathName, isPathLooping, isPathStraight);
  MEMBERS(fields, isPathLocal, isPathConstantSpeed, pathScale);
  MEMBERS(fields, timeOffset, evaluatePath, evaluatePathTimeOffset);
}

void PathMovement::OnCreate() {
  startWorldPosition = object().LocalPosition();
  if (object().Parent()) startWorldPosition = object().ToWorld(startWorldPosition);
  if (auto named = engine::Resources::Load<engine::Spline>(pathName))
    path = engine::Spline(named->Points(), isPathStraight);
  DrawPath();
  zone.FindBelow(*this);
  if (zone) object().SetPosition(GetPathPoint(0));
}

void PathMovement::DrawPath() {
  auto* line = object().Get<engine::LineRenderer>();
  if (!line) return;
  if (path.Length() == 0) Logging::LogError("make sure path has three or more nodes");
  int count = static_cast<int>(path.Length() * 5 * pathScale) + 1;
  line->sortingLayer = engine::SortingLayer::Foreground;
  line->order = -1;
  line->points.clear();
  for (int i = 0; i < count; ++i)
    line->points.push_back(GetSplinePoint(static_cast<float>(i) / static_cast<float>(count), true));
  line->points.push_back(GetSplinePoint(isPathLooping ? 0 : 1, true));
  if (line->material)
    line->OwnMaterial().SetScaleAndOffset(engine::Graphics::ValueId("_MainTex"), {static_cast<float>(count), 1}, {});
}

void PathMovement::OnStep() {
  if (zone.Take()) startedMovingTime = GameTime::time;
  if (!zone || zone.IsTaken()) object().SetPosition(GetPathPoint(GameTime::time - startedMovingTime));
}

void PathMovement::Mark(engine::Marks& marks) const {
  constexpr int parts = 20;
  std::vector<Vector3> points;
  for (int i = 0; i <= parts; ++i) points.push_back(GetSplinePoint(static_cast<float>(i) / parts, isPathConstantSpeed));
  marks.Path(points);
}

Vector3 PathMovement::GetPathPoint(float time) const {
  float share = Clamp01(evaluatePath.At(timeOffset + velocity * time)) + evaluatePathTimeOffset;
  return GetSplinePoint(share > 1 ? share - 1 : share, isPathConstantSpeed);
}

Vector3 PathMovement::GetSplinePoint(float t, bool isConstantSpeed) const {
  Vector3 point = (isConstantSpeed ? path.AtDistance(t) : path.At(t)) * pathScale;
  return isPathLocal ? startWorldPosition + point : point;
}

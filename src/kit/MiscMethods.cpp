#include "kit/MiscMethods.h"

#include "engine/device/Screen.h"
#include "engine/graphics/Unseen.h"
#include "kit/BasePooledBehaviour.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

namespace MiscMethods {

namespace {

// Whole game pixels, except in the main menu.
float ResolutionOverrideScaleRound(float scale, CameraTypes cameraType) {
  if (cameraType == CameraTypes::MainMenu) return scale;
  if (scale < 1) return 1;
  float whole = std::floor(scale);
  return scale - whole > 0.93f ? whole + 1 : whole;
}

}  // namespace

void SetCameraScale(Camera& camera, CameraTypes cameraType) {
  if (camera.Override()) return;
  float zoom = std::exchange(camera.zoom, 1.0f);
  camera.UpdateMatrix();
  Vector2 size = Flat(camera.View().Size());
  camera.zoom = zoom;

  static constexpr float landscapeHeights[] = {12, 18, 24, 60};  // units
  float scale = size.y / landscapeHeights[static_cast<int>(cameraType)];
  if (size.y > size.x && cameraType == CameraTypes::Normal) scale = size.x / 7.762497f;
  if (size.y > size.x && cameraType == CameraTypes::Slates) scale = size.x / 15.52499f;
  int width = engine::Screen::Width(), height = engine::Screen::Height();
  std::string name = "dynamically added for " + std::to_string(width) + " x " + std::to_string(height);
  camera.overrides.push_back({name, width, height, ResolutionOverrideScaleRound(scale, cameraType) / zoom, {}});
  camera.UpdateMatrix();
}

Box CalculateCameraBounds(float scalex, float scaley, const Camera& camera) {
  Box view = camera.View();
  return {view.center, view.Size() * Vector3(scalex, scaley, 0)};
}

void DrawCameraSafeArea(const Camera& camera, engine::Marks& marks) {
  marks.Outline(CalculateCameraBounds(1, 1, camera));
}

bool IsVisible(const Box& box, const Camera& camera) { return box.Overlaps(CalculateCameraBounds(1, 1, camera)); }

bool IsCameraAlignedVertically(Vector3 point, const Camera& camera) {
  Box view = camera.View();
  return std::abs(point.x - view.center.x) <= 1.5f * view.Size().x;
}

std::string SpriteAnchorToCameraChildObjectName(engine::Anchor anchor) {
  return "Anchor (" + engine::NameOf(anchor) + ")";
}

engine::CameraAnchor* FindCameraAnchorComponent(engine::Anchor anchor, const Object& cameraRoot) {
  Object* found = ExtensionMethods::FindInHierarchy(cameraRoot, SpriteAnchorToCameraChildObjectName(anchor));
  return found ? found->Get<engine::CameraAnchor>() : nullptr;
}

void DisplaceCameraAnchors(Camera& camera) {
  for (int i = 0; i < 9; ++i)
    if (auto* anchor = FindCameraAnchorComponent(static_cast<engine::Anchor>(i), camera.object())) anchor->Place();
}

namespace {
template <class T>
T DampAny(T source, T target, float smoothing, float dt) {
  return Lerp(source, target, 1 - std::pow(smoothing, dt));
}
}  // namespace

float Damp(float source, float target, float smoothing, float dt) { return DampAny(source, target, smoothing, dt); }
Vector2 Damp(Vector2 source, Vector2 target, float smoothing, float dt) {
  return DampAny(source, target, smoothing, dt);
}
Vector3 Damp(Vector3 source, Vector3 target, float smoothing, float dt) {
  return DampAny(source, target, smoothing, dt);
}

int Repeat(int i, int m) {
  if (m == 0) return i;
  if (m == -1) return 0;  // the smallest integer % -1 would crash
  return ((i % m) + m) % m;
}
int Repeat(int i, int min, int max) { return Repeat(i - min, max - min) + min; }
float Repeat(float i, float min, float max) { return min + engine::Repeat(i - min, max - min); }

bool WrapAroundBounds(Vector3& position, const Box& bounds) {
  constexpr float inside = 0.01f;
  Vector3 low = bounds.Min(), high = bounds.Max();
  for (int axis = 0; axis < 2; ++axis) {
    bool isBeyond = position[axis] > high[axis];
    if (!isBeyond && position[axis] >= low[axis]) continue;
    position[axis] = isBeyond ? low[axis] + inside : high[axis] - inside;
    return true;
  }
  return false;
}

int ElementCountBetween(int i, int j, int count) { return std::min(std::abs(j - i), count - std::abs(j - i)); }

namespace {
int PowerOfTen(int exponent) {
  int power = exponent < 0 ? -1 : 1;
  for (int i = 0; i < exponent; ++i) power *= 10;
  return power;
}
}  // namespace

int ClampToDigits(int value, int digitCount) { return std::min(value, PowerOfTen(digitCount) - 1); }
int ClampMinutesToDigits(int seconds, int minuteDigitCount) {
  return std::min(seconds, PowerOfTen(minuteDigitCount) * 60 - 1);
}

void DespawnOrDestroyAllSpawnables() {
  Spawnable::disableSomeErrorLogs = BasePooledBehaviour::disableSomeErrorLogs = true;
  for (Spawnable* spawned : engine::Scenes::All<Spawnable>(Inactive::Include)) {
    if (!spawned->IsManagedByPool() || spawned->IsDespawned()) continue;
    if (spawned->isOnBetweenChunk || spawned->endsByItself) continue;
    spawned->ClearOnDespawnedOrDestroyedMethod();
    if (auto* pooled = spawned->Get<BasePooledBehaviour>()) pooled->ClearOnDestroyedOrDespawnedMethod();
    spawned->DespawnOrDestroy();
  }
  Spawnable::disableSomeErrorLogs = BasePooledBehaviour::disableSomeErrorLogs = false;
}

Object* FindTheOnly(const std::string& targetName) {
  if (engine::Scenes::Count(targetName) != 1)
    Logging::LogError("target name not found or more than one instance with the target name found: " + targetName);
  return engine::Scenes::Find(targetName);
}

void PlayAnimationFromEnd(SpriteAnimator& animator, const engine::ClipRef& clip) {
  if (!clip || clip->frames.empty()) return;
  int last = static_cast<int>(clip->frames.size()) - 1;
  animator.PlayFrom(clip, static_cast<float>(last) / clip->rate + 0.00001f);
}

Routine Wait(float gameSeconds) {
  for (float end = GameTime::time + gameSeconds; GameTime::time < end;) co_yield {};
}

RoutineWithData::RoutineWithData(Component& owner, engine::Routine target)
    : routine(owner.StartRoutine(Run(std::move(target), result))) {}

engine::Routine RoutineWithData::Run(engine::Routine target, std::shared_ptr<Value> result) {
  while (target.Step()) {
    *result = target.Last();
    co_yield *result;
  }
}

bool RoutineStopWatch::IsOutOfTime() {
  int64_t now = stopWatch.Milliseconds();
  if (now - last < budget) return false;
  last = now;
  return true;
}

}  // namespace MiscMethods

#pragma once
#include "engine/graphics/Camera.h"
#include "engine/graphics/CameraAnchor.h"
#include "engine/sprites/SpriteAnimator.h"
#include "engine/time/Time.h"
#include "kit/Platform.h"

namespace engine {
class Marks;
}

/// The camera's fit to the screen, damping, wrapping, named objects, and time budgets for long work.
namespace MiscMethods {

using engine::Camera;

enum class CameraTypes { Normal, Slates, Beach, MainMenu };

/// Gives the camera a view for the present screen in which pixels stay whole. Does nothing when it has one.
void SetCameraScale(Camera& camera, CameraTypes cameraType);
Box CalculateCameraBounds(float scalex, float scaley, const Camera& camera);
/// Outlines the view, for people who build stages.
void DrawCameraSafeArea(const Camera& camera, engine::Marks& marks);
bool IsVisible(const Box& box, const Camera& camera);
/// Whether a point is above, below or in the view, or beside that by less than the view's width.
bool IsCameraAlignedVertically(Vector3 point, const Camera& camera);
std::string SpriteAnchorToCameraChildObjectName(engine::Anchor anchor);
engine::CameraAnchor* FindCameraAnchorComponent(engine::Anchor anchor, const Object& cameraRoot);
/// Moves the eight outer anchors of a camera to its view, after its zoom has changed.
void DisplaceCameraAnchors(Camera& camera);

/// Moves towards the target. After a second, `smoothing` is the share of the distance left, whatever the frame rate.
float Damp(float source, float target, float smoothing, float dt);
Vector2 Damp(Vector2 source, Vector2 target, float smoothing, float dt);
Vector3 Damp(Vector3 source, Vector3 target, float smoothing, float dt);

int Repeat(int i, int m);  // 0 to m - 1
int Repeat(int i, int min, int max);
float Repeat(float i, float min, float max);
/// Brings a position that has left the box back in on the opposite side. Returns whether it had left.
bool WrapAroundBounds(Vector3& position, const Box& bounds);
int ElementCountBetween(int i, int j, int count);  // steps from one to the other on a ring

// Limit a value to what that many digits can show
int ClampToDigits(int value, int digitCount);
int ClampMinutesToDigits(int seconds, int minuteDigitCount);

/// Returns every pooled object that is out to its pool, except effects and the column between two floors.
void DespawnOrDestroyAllSpawnables();

/// The object of that name. It should be the only one: an error is logged when it is not.
Object* FindTheOnly(const std::string& targetName);

/// Shows the clip's last frame, as if it had just been played.
void PlayAnimationFromEnd(SpriteAnimator& animator, const engine::ClipRef& clip);

/// For a routine: `co_await Wait(2)` goes on after two seconds of the game clock.
Routine Wait(float gameSeconds);

/// Runs a routine and keeps what it yielded last: wait for `Routine()`, then read `Result()`.
class RoutineWithData {
 public:
  RoutineWithData(Component& owner, engine::Routine target);
  const engine::RoutineHandle& Routine() const { return routine; }
  const Value& Result() const { return *result; }

 private:
  static engine::Routine Run(engine::Routine target, std::shared_ptr<Value> result);

  std::shared_ptr<Value> result = std::make_shared<Value>();
  engine::RoutineHandle routine;
};

/// A time budget for work that is spread over frames, in milliseconds a frame.
class RoutineStopWatch {
 public:
  explicit RoutineStopWatch(int64_t budget = 9) : budget(budget) {}
  void Start() { last = stopWatch.Milliseconds(); }
  bool IsOutOfTime();

 private:
  engine::Stopwatch stopWatch;
  int64_t budget, last = 0;
};

}  // namespace MiscMethods

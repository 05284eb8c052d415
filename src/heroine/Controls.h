#pragma once
#include <memory>
#include "kit/Platform.h"

/// Smooths a noisy measurement.
class KalmanFilter {
 public:
  KalmanFilter(float x, float p, float q, float r) : Q(q), R(r), P(p), X(x), startP(p) {}
  float update(float measurement, float seconds);  // since the last one
  void Reset(float x);
  bool IsEnabled() const { return isEnabled; }
  void SetEnabled(bool enabled);

  float Q, R;  // noise of what is measured, and of the measurement: the more R outweighs Q, the smoother

 private:
  float P, X, startP;  // error, estimate
  bool isEnabled = true, needsReset = false;
};

/// Turns the device's input into what the heroine understands: a sideways drag, and a tap as the single action.
class BaseControls {
 public:
  virtual ~BaseControls() = default;

  virtual void Start();
  virtual void Update();  // first in her frame
  virtual bool IsMovingFloor() const = 0;
  virtual float FloorMovedDistance() const = 0;
  virtual bool JustPressedRanWakeupButton() const = 0;
  virtual bool JustPressedRespawnButton() const { return JustPressedRanWakeupButton(); }
  virtual bool JustPressedWingFlap() const { return JustPressedRanWakeupButton(); }
  virtual bool JustPressedFloatyBootsBounce() const { return JustPressedRanWakeupButton(); }
  virtual float UntouchedForTime() const = 0;  // seconds of interface time
  virtual Vector2 DragVector() const { return {}; }
  virtual KalmanFilter* Filter() const { return nullptr; }  // of the pointer

  /// A knob also steps through the controls of a page. Each call consumes one step.
  enum class NextGuiControlSides { None, Next, Previous };
  virtual NextGuiControlSides NextGuiControlSide() { return NextGuiControlSides::None; }
  virtual void ResetNextGuiControlSide() {}

  bool isIgnoringControls = false;

  /// A scripted walk; a positive speed leads to the right.
  void WalkForTime(float speed, float time);
  void StopWalkForTime() { isWalkingForTime = false; }
  bool IsWalkingForTime() const { return isWalkingForTime; }

  /// From the player's settings: how far a drag moves the ground, and in which direction.
  static float Sensitivity();
  static float Direction();

 protected:
  float WalkedDistance() const;  // in this frame of a scripted walk

 private:
  bool isWalkingForTime = false;
  float walkingForTimeSpeed = 0, startedWalkingForTimeTime = 0, walkForTimeTime = 0;
};

/// Base of finger and mouse controls: the pointer drags the ground. On the interface it does not steer her.
class PointerControls : public BaseControls {
 public:
  bool IsMovingFloor() const override;
  float FloorMovedDistance() const override;
  bool JustPressedRanWakeupButton() const override;
  float UntouchedForTime() const override;
  KalmanFilter* Filter() const override { return kalmanFilter.get(); }

 protected:
  void StartPointer(float startError);
  /// How far the ground moves when the pointer moves to `x`.
  float Drag(float x, float unitsPerScreenPixel);
  static Vector2 ShapePull(Vector2 from, Vector2 to);

  std::unique_ptr<KalmanFilter> kalmanFilter;
  float lastX = 0, floorMovedDistance = 0, lastTouchedTime = 0;
};

/// One finger steers: the first that touches, until it lifts.
class TouchscreenControls : public PointerControls {
 public:
  void Start() override;
  void Update() override;
  Vector2 DragVector() const override { return dragVector; }
  /// How much farther a finger has to go on a wider screen.
  static float SensitivityScaleAccordingToScreenSize();

 private:
  void FollowFinger();

  int lockedToFingerId = -1;
  Vector2 lockedToFingerStartPosition, dragVector;
};

/// The mouse steers while its button is held.
class MouseControls : public PointerControls {
 public:
  void Start() override;
  void Update() override;
  Vector2 DragVector() const override;

 private:
  Vector2 lastMouseDownPosition;
};

/// A knob that turns the ground, used at exhibitions. The device shows it as the mouse's sideways axis.
class SpinnerControls : public BaseControls {
 public:
  ~SpinnerControls() override;
  void Start() override;
  void Update() override;
  bool IsMovingFloor() const override;
  float FloorMovedDistance() const override;
  bool JustPressedRanWakeupButton() const override;
  float UntouchedForTime() const override;
  NextGuiControlSides NextGuiControlSide() override;
  void ResetNextGuiControlSide() override { movedSinceLastGuiControlSide = 0; }

 private:
  float movedSinceLastGuiControlSide = 0, lastTouchedTime = 0;
};

namespace ControlTypes {

enum class ControlTypeNames { Touch, Mouse, Spinner, Playback };
ControlTypeNames GetControlTypeName();
std::unique_ptr<BaseControls> Make();

}  // namespace ControlTypes

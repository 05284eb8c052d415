#pragma once
#include "engine/graphics/Camera.h"
#include "kit/Platform.h"

/// The root of every gameplay scene. It sets the scene up in the order that the others rely on, and drives the parts
/// of a frame that must run in a fixed order.
class MainLoop : public Component {
 public:
  enum class Behaviours { Default, HubLevel, StartSleeping, GeneratedLevel };

  static MainLoop* Instance() { return instance; }
  static void OnLevelUnloaded() { instance = nullptr; }

  void Describe(Fields& fields) override;

  Behaviours behaviour = Behaviours::Default;
  bool IsGeneratedLevel() const { return behaviour == Behaviours::GeneratedLevel; }
  bool IsApplicationQuitting() const { return isApplicationQuitting; }
  engine::Camera* MainCamera() const { return mainCamera; }
  float MainCameraCurrentSceneStartZoomFactor() const { return startZoom; }

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;
  void OnQuit() override { isApplicationQuitting = true; }

 private:
  bool HasPassedClockGate();
  static void ProcessCommandLineArguments();

  static Ref<MainLoop> instance;

  bool defaultBehaviourStartFacingRight = true;
  Ref<engine::Camera> mainCamera;
  float startZoom = 1;
  int startFrameCount = 0;
  bool hasRestartedTime = false;
  bool isApplicationQuitting = false;
};

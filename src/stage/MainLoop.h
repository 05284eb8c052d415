#pragma once
#include "engine/graphics/Camera.h"
#include "kit/Instances.h"
#include "kit/Platform.h"

/// The root of every gameplay scene. It sets the scene up in the order that the others rely on, and drives the parts
/// of a frame that must run in a fixed order.
class MainLoop : public Component, public OnlyOne<MainLoop> {
 public:
  enum class Behaviours { Default, HubLevel, StartSleeping, GeneratedLevel };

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
  void TellOfStart() const;
  static void ProcessCommandLineArguments();

  bool defaultBehaviourStartFacingRight = true;
  Ref<engine::Camera> mainCamera;
  float startZoom = 1;
  int startFrameCount = 0;
  bool hasRestartedTime = false;
  bool isApplicationQuitting = false;
};

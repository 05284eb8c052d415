#pragma once
#include "collision/ZoneBehaviour.h"
#include "kit/Instances.h"
#include "kit/StateMachine.h"
#include "stage/CleanLevelLoader.h"

namespace VexaUI {
enum class UIEndOfRunExitType;
}

/// The end of a stage: a zone that keeps the result of the run and leads on.
class Goal : public ZoneBehaviour, public OnlyOne<Goal> {
 public:
  enum class AfterTriggerBehaviours {
    LevelEnd,    // she falls into a portal
    FadeOut,     // the picture fades, and `stageName` is loaded
    Default,     // `stageName` is loaded at once
    SubLevelEnd  // of a side stage: back into `stageName`, where the run goes on
  };
  struct States;

  void Describe(Fields& fields) override;

  /// Acts as if she had come into the zone, wherever she is.
  void SimulateTriggeredGoal();
  /// Waits for her again. Only before its ending has begun: an ending leaves the stage.
  void Reset();

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnEntered(Side) override;
  Arming ArmedFor() const override { return Arming::WithZone; }
  void OnStep() override;
  void OnQuit() override;

 private:
  void LoadLevel(Color loadingColor) const;
  static void OnEndOfRunScreenExit(VexaUI::UIEndOfRunExitType exitType);

  CleanLevelLoader::StageNames stageName = CleanLevelLoader::StageNames::None;
  AfterTriggerBehaviours afterTriggerBehaviour = AfterTriggerBehaviours::LevelEnd;
  Color fadeOutColor = Color::black;
  float waitAfterTriggeredTime = 0.5f, waitAfterFadeCompletedToLoadLevel = 0;  // seconds
  bool subLevelEndFlyUp = false;

  // Of the portal that she falls into
  Ref<Object> portalParent, portalAnimationsFirstTime, portalAnimations, starsParticles;
  Curve cameraSlowDownCurve;                                    // weight of the height at which the camera begins
  float cameraSpeed = 0.7f, cameraAdjustY = 2.4f;               // shares of the path a second; units below the portal
  float distanceToShowPortal = 0.2f, starsPreActivateY = 0.4f;  // units above it
  float starsMinAspectMult = 0.8f, starsMaxAspectMult = 1.6f;   // their speed on low and on high screens
  float waitForEndScreen = 2;                                   // seconds
  int layerSortingOrder = 7;                                    // of all its pictures, before those of play

  bool isSimulatingTriggeredGoal = false;
  Hidden<States> states;
};

#pragma once
#include "kit/Instances.h"
#include "kit/StateMachine.h"
#include "collision/ZoneBehaviour.h"
#include "stage/CleanLevelLoader.h"

/// The end of a stage: a zone that keeps the result of the run and leads on.
class Goal : public ZoneBehaviour, public OnlyOne<Goal> {
 public:
  enum class AfterTriggerBehaviours {
    LevelEnd,    // she falls into a portal
    FadeOut,     // the picture goes, and `stageName` comes
    Default,     // the same at once
    SubLevelEnd  // of a side stage: back into `stageName`, where the run goes on
  };
  struct States;

  void Describe(Fields& fields) override;

  /// As if she had come into the zone, wherever she is.
  void SimulateTriggeredGoal();

 protected:
  void OnCreate() override;
  void OnEntered(Side) override;
  void OnStep() override;

 private:
  void LoadLevel(Color loadingColor) const;

  CleanLevelLoader::StageNames stageName = CleanLevelLoader::StageNames::None;
  AfterTriggerBehaviours afterTriggerBehaviour = AfterTriggerBehaviours::LevelEnd;
  Color fadeOutColor = Color::black;
  float waitAfterTriggeredTime = 0.5f, waitAfterFadeCompletedToLoadLevel = 0;  // seconds
  bool subLevelEndFlyUp = false;

  Hidden<States> states;
};

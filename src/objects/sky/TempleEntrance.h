#pragma once
#include "camera/CutsceneZoom.h"
#include "engine/sprites/Sprite.h"
#include "kit/StateMachine.h"
#include "ui/pages/TakenScreen.h"

class BaseSpawner;
class CollapsingLand;
class Sprite;
class TriggerPickup;

/// A temple below the ground. It rises when she enters its zone. If it also changes the weather, the rain ends, its
/// wheels turn, wind comes up and a strip of land gives way. A picture is taken, and play goes on.
class TempleEntrance : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void Raise(float share);
  void SpawnRisingDust(bool isRising);

  CutsceneZoom zoom;
  float buryDistance = 21;
  bool doWeatherChange = true;
  Ref<BaseSpawner> startSpawningWhenFinished;
  std::vector<Ref<engine::Sprite>> rainSkySprites;  // they hide the morning until it comes

  Ref<TriggerPickup> triggerPickup;
  Ref<::Sprite> invisibleWall;
  Ref<Object> body, cameraShowPoint;
  Ref<CollapsingLand> collapsingLand;
  VexaUI::TakenScreen screen;
  Hidden<States> states;
};

#pragma once
#include "engine/sprites/Sprite.h"
#include "frame/Instances.h"

/// A sheet of falling rain that repeats for ever. It slides against the camera's way.
class RainLayer : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override { fields("parallax", parallax)("fallSpeed", fallSpeed); }

  static void Disappear();  // fades all of them out
  void Disappear(bool doAnimation);
  void Hide() { Disappear(false); }
  static void OnLevelAboutToUnload() { instances.Clear(); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void Place();

  static Instances<RainLayer> instances;

  float parallax = 1, fallSpeed = 1;
  engine::Ref<engine::Sprite> sprite;
  engine::Vector2 spriteSize;  // units
  float startAlpha = 1, startCameraX = 0;
  float timeOffset = 0, waveFrequency = 1, waveAmplitude = 1;
  float disappearingSince = -1;  // interface time
};

/// A tint over the whole view while it rains.
class RainFilter : public engine::Component {
 public:
  static void Disappear();
  static void OnLevelAboutToUnload() { instances.Clear(); }

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  static Instances<RainFilter> instances;

  engine::Ref<engine::Sprite> sprite;
  float startAlpha = 1;
  float startedDisappearingTime = -1;
};

/// Splashes where the rain meets the ground: along the line between its children "start" and "end".
class RainSplashSpawner : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override { fields("heightRange", heightRange)("sortingOrder", sortingOrder); }

  static void Disappear();
  static void OnLevelAboutToUnload() { instances.Clear(); }

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void Splash() const;

  static Instances<RainSplashSpawner> instances;

  float heightRange = 0.1f;
  int sortingOrder = 1;
  engine::Ref<engine::Object> startPosition, endPosition;
  float frequency = 0;  // splashes a second: one for each unit of length
  float nextSpawnTime = 0;
  float startedDisappearingTime = -1;
};

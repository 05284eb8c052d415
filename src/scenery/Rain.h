#pragma once
#include "engine/graphics/Unseen.h"
#include "engine/sprites/Sprite.h"
#include "kit/GameTime.h"
#include "kit/Instances.h"

/// Base of the parts of the rain: all of a kind fade out together, until they are switched on again.
template <class T, const float& clock = GameTime::time>
class RainPart : public Component {
 public:
  static void Disappear() {
    instancesOf<T>.ForEach([](T& part) { part.disappearingSince = clock; });
  }
  bool StaysWhenFloorIsRebuilt() const { return true; }
  void Describe(Fields& fields) override { MEMBERS(fields, strength); }

 protected:
  void OnEnabled() override { disappearingSince = -1; }
  /// How much of it there is, 0 to 1. It fades out for `duration` seconds.
  float Share(float duration) const {
    float left = disappearingSince < 0 ? 1 : 1 - Clamp01((clock - disappearingSince) / duration);
    return left * Clamp01(strength);
  }

  float strength = 1;  // for animators, which change the weather together with the sky
  float disappearingSince = -1;
};

/// A sheet of falling rain that repeats for ever. It slides against the camera's movement.
class RainLayer : public RainPart<RainLayer, GameTime::guiTime> {
 public:
  void Describe(Fields& fields) override {
    RainPart::Describe(fields);
    MEMBERS(fields, parallax, fallSpeed);
  }

  using RainPart::Disappear;
  void Disappear(bool doAnimation);
  void Hide() { Disappear(false); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void Place();

  float parallax = 1, fallSpeed = 1;
  Ref<engine::Sprite> sprite;
  Vector2 spriteSize;  // units
  float startAlpha = 1, startCameraX = 0;
  float timeOffset = 0, waveFrequency = 1, waveAmplitude = 1;
};

/// A tint over the whole view while it rains.
class RainFilter : public RainPart<RainFilter> {
 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  Ref<engine::Sprite> sprite;
  float startAlpha = 1;
};

/// Splashes where the rain meets the ground: along the line between its children "start" and "end".
class RainSplashSpawner : public RainPart<RainSplashSpawner>, public engine::Unseen {
 public:
  void Mark(engine::Marks& marks) const override { marks.Path({startPosition->Position(), endPosition->Position()}); }
  void Describe(Fields& fields) override {
    RainPart::Describe(fields);
    MEMBERS(fields, heightRange, sortingOrder);
  }

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void Splash() const;

  float heightRange = 0.1f;
  int sortingOrder = 1;
  Ref<Object> startPosition, endPosition;
  float frequency = 0;  // splashes a second: one for each unit of length
  float nextSpawnTime = 0;
};

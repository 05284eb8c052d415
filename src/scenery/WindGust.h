#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

/// A gust of wind that is seen now and then, near its place.
class WindGust : public Component {
 public:
  void Describe(Fields& fields) override;

  void EnablePlaying();
  void DisablePlaying();
  void Restart();  // waits for the next gust

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void Play();
  void Move();

  float frequency = 1;  // gusts a second, about
  float xPositionRandomize = 3;
  Curve displacement;  // sideways, over the gust
  float displacementScale = 1;

  Ref<SpriteAnimator> spriteAnimator;
  bool isPlayingEnabled = true, isPlaying = false;
  float nextPlayTime = 0;  // while it plays, when that began
  float displacementScaleRandomize = 1;
  Vector3 startPosition, triggerPosition;
};

#pragma once
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"

/// A star that she falls past. It lights up when it comes into view, and may ring one of the bell's notes.
class FallSequenceBackgroundElement : public Component {
 public:
  static void Appear();  // all of them, anew
  void AppearInternal() { hasAppeared = hasTriedPlayAudio = hasReallyPlayedAudio = false; }
  static inline bool triggerAudio = false;

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void StartToAppear();
  void TryPlayAudio();
  float FlickerAlpha() const;

  float parallaxFactor = 0;
  bool playAudio = false;
  float appearLengthTimeScale = 1, alphaScalePlayAudio = 1, alphaScaleNoPlayAudio = 1;
  Curve appearWithAudioAlphaAnimationCurve;
  bool mayBeMirrored = true;  // not the lines of a figure: they join stars

  Ref<engine::Sprite> sprite;
  Vector3 startPosition;
  float cameraStartHeight = 0;
  bool hasAppeared = true;  // until it is asked for
  bool hasTriedPlayAudio = false, hasReallyPlayedAudio = false;
  float appearStartTime = -1, appearLengthTime = 0;  // -1: no fade runs
  float timeOffset = 0, timeScale = 1, alphaScaleMin = 0, alphaScaleMax = 1;
};

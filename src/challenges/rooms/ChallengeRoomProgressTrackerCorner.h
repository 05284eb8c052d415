#pragma once
#include "engine/maths/Curve.h"
#include "engine/sprites/Sprite.h"
#include "kit/StateMachine.h"

/// A lamp at a corner of a progress tracker: dark, lit when that much of the room is done, and pulsing while it is the
/// last one lit.
class ChallengeRoomProgressTrackerCorner : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override;

  // Without animation these show the final look at once.
  void Unlock(bool doAnimation, bool switchToSelected);
  void Lock(bool doAnimation);
  void Complete(bool doAnimation, bool useCompleteAlpha);
  void Flicker(bool doAnimation, float alpha);  // and go out
  void SwitchToHighlighting(float time, float alpha);

  bool IsSelected() const;
  bool IsFlickering() const;

  float CurrentHighlightAlpha() const { return highlightSprite->color.a; }
  void SetHighlightAlpha(float alpha) { highlightSprite->color.a = alpha; }
  float HighlightAlpha() const { return highlightAlpha; }
  float NonHighlightAlpha() const { return nonHighlightAlpha; }
  float HighlightUnlockingInAnimationLength() const { return highlightUnlockingInAnimationCurve.Length(); }
  float HighlightUnlockingOutAnimationLength() const { return highlightUnlockingOutAnimationCurve.Length(); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  // Over seconds; the last one over a share of the time
  engine::Curve highlightLockingAnimationCurve, highlightUnlockingInAnimationCurve, highlightUnlockingOutAnimationCurve,
      highlightSelectedAnimationCurve, highlightCompletingAnimationCurve, highlightCompleteAnimationCurve,
      highlightHighlightingCurve;
  float highlightAlpha = 1, nonHighlightAlpha = 0.5f, completeAlpha = 1;

  Ref<engine::Sprite> highlightSprite;
  Hidden<States> states;
};

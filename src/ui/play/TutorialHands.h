#pragma once
#include "effects/SpriteTrail.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

/// A hand in the world that shows again and again how the ground is dragged. It disappears for good when she has come
/// far enough, or has fallen below it.
class TutorialHandDrag : public Component {
 public:
  void Describe(Fields& fields) override;
  void Initialise();  // begins anew, from where it is now
  void FadeOut();

 protected:
  /// The moves of the hand in a round; all in seconds.
  struct Gesture {
    struct Span {
      float from, to;
      bool Has(float time) const { return time >= from && time < to; }
    };
    std::vector<Span> presses, trails;
    bool fadesBetweenRounds;
    float pause = 0;  // once, when it has appeared
  };
  virtual const Gesture& Script() const;

  void OnCreate() override { Initialise(); }
  void OnStep() override;

 private:
  void Press(bool isNewPressed);

  Curve movementCurve;            // how far it drags, by seconds
  float fadeOutSeparationX = 12;  // units to the right of it
  Vector3 dragDirection{-1, 0, 0};
  float waitForAppearTime = 5;  // seconds
  Ref<Object> sprite;

  Vector3 startPosition;
  float startTime = 0, lastAlpha = 0;  // when it began to fade for good
  bool isFadingOut = false, isPressed = false;
};

/// A hand that drags there and back, and stays visible.
class TutorialHandDragPingPong : public TutorialHandDrag {
 protected:
  const Gesture& Script() const override;
};

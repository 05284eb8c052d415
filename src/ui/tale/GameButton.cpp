#include "ui/tale/GameButton.h"

#include "kit/Logging.h"

void GameButton::Describe(Fields& fields) {
  MEMBERS(fields, isToggle, pressedAnimationName, unpressedAnimationName, disabledAnimationName);
  MEMBERS(fields, pressedHighlightAnimationName, unpressedHighlightAnimationName);
}

void GameButton::OnCreate() {
  spriteAnimator = &object().Require<SpriteAnimator>();
  pressedClip = spriteAnimator->Find(pressedAnimationName);
  unpressedClip = spriteAnimator->Find(unpressedAnimationName);
  pressedHighlightClip = spriteAnimator->Find(pressedHighlightAnimationName);
  unpressedHighlightClip = spriteAnimator->Find(unpressedHighlightAnimationName);
  disabledClip = spriteAnimator->Find(disabledAnimationName);
  Show(unpressedClip, false);
}

/// Without an animation it looks at once as at the clip's end.
void GameButton::Show(const engine::ClipRef& clip, bool doAnimation) {
  if (doAnimation) return spriteAnimator->PlayFrom(clip);
  if (clip) spriteAnimator->ShowFrame(clip, static_cast<int>(clip->frames.size()) - 1);
}

const engine::ClipRef& GameButton::RestingClip() const {
  if (isHighlighted) return isPressed ? pressedHighlightClip : unpressedHighlightClip;
  return isPressed ? pressedClip : unpressedClip;
}

void GameButton::PlayPressedAnimation(bool doAnimation) {
  isPressed = true;
  Show(pressedClip, doAnimation);
}

void GameButton::PlayUnpressedAnimation(bool doAnimation) {
  isPressed = false;
  Show(unpressedClip, doAnimation);
}

void GameButton::PlayDisabledAnimation() {
  isPressed = isHighlighted = false;
  Show(disabledClip, true);
}

void GameButton::PlayToggleAnimation(bool doAnimation) {
  if (!isToggle) return Logging::LogError("not toggle button");
  isPressed = !isPressed;
  Show(RestingClip(), doAnimation);
}

void GameButton::Highlight() {
  if (!std::exchange(isHighlighted, true)) Show(RestingClip(), false);
}

void GameButton::Unhighlight() {
  if (std::exchange(isHighlighted, false)) Show(RestingClip(), false);
}

/// What it does when it is pressed or let go runs to its end before it gleams again.
void GameButton::OnStep() {
  if (isHighlighted && !IsPlaying(isPressed ? pressedClip : unpressedClip) && !IsPlaying(RestingClip()))
    Show(RestingClip(), true);
}

#pragma once
#include "engine/sprites/BoxCollider.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

/// A button that stands in the world. It shows its states; whoever owns it says when it is pressed.
class GameButton : public Component {
 public:
  void Describe(Fields& fields) override;

  void PlayPressedAnimation(bool doAnimation);
  void PlayUnpressedAnimation(bool doAnimation);
  void PlayDisabledAnimation();
  void PlayToggleAnimation(bool doAnimation);
  void Highlight();
  void Unhighlight();

  engine::BoxCollider& BoxCollider() const { return object().Require<engine::BoxCollider>(); }
  engine::Sprite& Sprite() const { return object().Require<engine::Sprite>(); }
  void SetSpriteAlpha(float alpha) const { Sprite().color.a = alpha; }
  void SetSpriteScale(Vector3 scale) const { object().SetLocalScale(scale); }
  bool IsPressed() const { return isPressed; }
  bool IsPlayingPressedOrUnpressedAnimation() const { return IsPlaying(pressedClip) || IsPlaying(unpressedClip); }
  bool IsPlayingDisabledAnimation() const { return IsPlaying(disabledClip); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  const engine::ClipRef& RestingClip() const;
  bool IsPlaying(const engine::ClipRef& clip) const { return spriteAnimator->IsPlaying(clip); }
  void Show(const engine::ClipRef& clip, bool doAnimation);

  bool isToggle = false;
  std::string pressedAnimationName, unpressedAnimationName, disabledAnimationName;
  std::string pressedHighlightAnimationName, unpressedHighlightAnimationName;

  Ref<SpriteAnimator> spriteAnimator;
  engine::ClipRef pressedClip, unpressedClip, pressedHighlightClip, unpressedHighlightClip, disabledClip;
  bool isPressed = false, isHighlighted = false;
};

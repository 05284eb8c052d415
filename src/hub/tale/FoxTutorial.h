#pragma once
#include "engine/animation/Animator.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"
#include "kit/Side.h"

class SpriteTrail;

/// A fox that runs or jumps ahead to show the way. What he does is an animation, which calls most of his operations.
class FoxTutorial : public Component {
 public:
  enum class AnimationType {
    JumpRight,
    JumpLeft,
    RunRight,
    RunLeft,
    SequenceStart,
    SequenceMid,
    Intro,
    SequenceAlternateEnding
  };

  void Describe(Fields& fields) override;

  void Init(AnimationType type);
  void Play(Side);  // for a zone in which he waits for her
  void PlayClip(std::string clip) { spriteAnimator->PlayFrom(clip); }
  void EnableSpriteTrail(int start);
  void OnAnimationComplete();

 protected:
  void OnFirstRun() override;

 private:
  void PlayDisappearSound();
  void PlayJumpSound();
  void PlayLandSound();
  void PlayRevealSecretAreaSound();
  void PlayRunSound();

  AnimationType animationType = AnimationType::JumpRight;
  Ref<SpriteAnimator> spriteAnimator;
  Ref<SpriteTrail> spriteTrail;
  bool playRevealSecretInsteadOfRun = false;
  Ref<engine::Animator> animator;
};

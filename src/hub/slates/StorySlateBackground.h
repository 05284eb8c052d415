#pragma once
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

/// The night behind the slates. It appears and vanishes grain by grain, and drifts without end: its child "sprite"
/// repeats one square picture.
class StorySlateBackground : public Component {
 public:
  struct States;

  void Appear(bool doAnimation);
  void Disappear(bool doAnimation);
  bool IsAppearing() const;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void SetAppearFactor(float factor);
  void UpdateSpritePosition();

  Ref<engine::Sprite> sprite;
  Hidden<States> states;
};

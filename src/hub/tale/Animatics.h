#pragma once
#include "engine/animation/Animator.h"
#include "kit/Platform.h"

/// Shows moving pictures one after the other; then comes another scene.
class AnimationSequence : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, animators, current, nextScene); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  std::vector<Ref<engine::Animator>> animators;
  int current = 0;
  std::string nextScene;
  bool isOver = false;
};

/// Makes its object drift, even while play stands still.
class AnimaticMovement : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, speed); }

 protected:
  void OnStep() override;

 private:
  Vector3 speed;  // units a second
};

/// A note about an object, for the makers of its scene.
class Notes : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, notes); }

 private:
  std::string notes;
};

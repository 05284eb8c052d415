#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "engine/sprites/TextMesh.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

/// A medal that turns into a better one, or shakes and turns into a lesser one. 0 is bronze, 1 silver, 2 gold.
class StatMedal : public Component {
 public:
  struct States;

  void DisplayMedal(int medal);
  void DisappearMedal();
  bool IsDisappeared() const;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Ref<SpriteAnimator> spriteAnimator;
  int medal = 0;
  Hidden<States> states;
};

/// Flashes for a moment, then is gone.
class StatLabel : public Component {
 public:
  void Show(std::string text, float newExtraShowTime);  // seconds
  void Hide() { object().SetActive(false); }

 protected:
  void OnStep() override;

 private:
  float startTime = 0, extraShowTime = 0;
};

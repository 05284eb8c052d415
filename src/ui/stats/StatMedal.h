#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "engine/sprites/TextMesh.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

/// A medal that turns into a better one, or shakes and turns into a lesser one. 0 is bronze, 1 silver, 2 gold.
class StatMedal : public Component {
 public:
  struct States;

  /// Starts hidden, as the given medal.
  void Initialize(int startingMedal);
  void DisplayMedal(int medal);
  void DisappearMedal();
  bool IsDisappeared() const;

  void EnableRendering() { spriteAnimator->ShownOn().visible = true; }
  void DisableRendering() { spriteAnimator->ShownOn().visible = false; }
  void SetSpriteAlpha(float alpha) { spriteAnimator->ShownOn().color.a = alpha; }

 protected:
  void OnCreate() override { Initialize(0); }
  void OnStep() override;

 private:
  Ref<SpriteAnimator> spriteAnimator;
  int medal = 0;
  Hidden<States> states;
};

/// A text that flashes for a moment, then is gone.
class StatLabel : public Component {
 public:
  void Show(std::string text, float newExtraShowTime);  // seconds
  void Hide() { object().SetActive(false); }
  /// The size of a text as it would be shown here, in units.
  Vector2 GetEstimatedMeshBoundsForString(std::string_view text) const {
    return object().Require<engine::TextMesh>().Measure(text);
  }

 protected:
  void OnStep() override;

 private:
  float startTime = 0, extraShowTime = 0;
};

#pragma once
#include "engine/interface/Element.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

/// The background of the title: she runs through the night, below a moon that has waxed as far as the story has come.
class LandingBackgroundController : public Component {
 public:
  /// 0 at first, 1 half way, 2 and 3 after the first and the second ending.
  void SetStoryProgress(int progress);

  // She runs faster while the finger goes on.
  void OnSwipeProgress(float progress) { haste = progress * 0.25f; }
  void OnSwipeProgressCancel() { haste = 0; }
  void OnSwipeProgressComplete() { haste = 1; }

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  std::vector<Ref<Object>> moons;
  Ref<Object> castle01, castle02;  // before and after the last night
  Ref<engine::Element> ground, clouds;
  Ref<SpriteAnimator> vexa;
  float groundLength = 288, cloudLength = 400;  // after which they repeat
  float haste = 0, shownHaste = 0;
  float firstHaste = 1;  // with which she comes
};

#pragma once
#include "stage/MainLoop.h"
#include "ui/pages/TakenScreen.h"

class FadeSprite;

namespace VexaUI {
class UIBeachLogo;
}

/// The shore on which the story opens. She lands asleep in the dark, and from the foot of the house on she walks by
/// herself.
class MainLoop::BeachLevel {
 public:
  BeachLevel();  // once all objects stand
  void Update();

 private:
  void WalkIntoTheDark() const;

  Ref<FadeSprite> blackSprite;  // lies over all but her
  Ref<VexaUI::UIBeachLogo> logo;
  bool hasFadedOutBlackSprite = false, isWalking = false;
  VexaUI::TakenScreen screen;  // from the foot of the house on
};

#pragma once
#include "engine/interface/Image.h"
#include "kit/Platform.h"
#include "kit/SceneMemory.h"
#include "stage/CleanLevelLoader.h"
#include "ui/pages/TakenScreen.h"
#include "ui/pages/UIScreen.h"

namespace VexaUI {

/// The title: one swipe begins the game, or leads to the choice between its story and its endless floors.
class UILandingScreen : public Component, public OnlyOne<UILandingScreen> {
 public:
  using StageNames = CleanLevelLoader::StageNames;

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override { SetInstance(this); }
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void OnSkipIntroButtonPressed();
  void OnIntroAnimFinished();
  void OnSwipeProgressComplete();
  void StartHub() { Leave(StageNames::S1_0); }
  void StartStoryMode();
  void StartEndlessMode();
  void Leave(StageNames stage);

  Ref<engine::Image> uiOverlay, fullScreenOverlay;          // below the pages, and over everything
  Ref<engine::Element> view, titlePanel, swipeToPlayPanel;  // the night; its name; the groove
  Ref<Object> swipeProgressObject, skipIntroButton;         // at work after the intro, and during it
  Ref<UIScreen> modeSelectScreen;

  TakenScreen screen;                               // from the moment in which she sets out
  float time = 0, grooveHeight = 0, riseShare = 0;  // of the groove's way up
  bool isIntroAnimationFinished = false, isLeaving = false;
};

}  // namespace VexaUI

#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

class CutsceneAudio;

namespace VexaUI {
class UICreditsController;
class UILabel;
}  // namespace VexaUI

/// The scene that follows an ending: names run past, somebody says thanks, and the title comes.
class CreditsController : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;

 private:
  Routine Begin();
  void OnCreditsScrollValueChanged(Vector2 position);
  void End();

  Ref<engine::Sprite> fade;  // between the names and what lies behind them
  Ref<VexaUI::UICreditsController> uiCreditsController;
  Ref<VexaUI::UILabel> thanksLabel;
  Ref<CutsceneAudio> cutsceneAudio;
  float totalScrollingTime = 90, fadeTime = 2, thanksTime = 4;  // seconds
  Color fadeColor = Color::black;                               // with which it begins; it ends black
  CleanLevelLoader::StageNames nextStage = CleanLevelLoader::StageNames::None;

  bool hasStartedEndingSequence = false;
  engine::Sequence sequence;
};

/// A shooting star that streaks across the sky, now here, now there.
class CreditsShootingStar : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override { StartRoutine(Streak()); }

 private:
  Routine Streak();

  float minX = 0, minY = 0, maxX = 0, maxY = 0;                     // where one may begin
  float clipTime = 1.25f, minAwayTime = 0.25f, maxAwayTime = 0.5f;  // seconds
  Vector3 speed;                                                    // units a second
};

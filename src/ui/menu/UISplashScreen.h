#pragma once
#include "engine/interface/Canvas.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"

namespace VexaUI {

/// The first pictures of the game: the logo of the games service, then that of the studio. The title comes when the
/// player's save and the backend are there, too, or after some seconds without them.
class UISplashScreen : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override { StartRoutine(Show()); }

 private:
  Routine Show();
  void PlayLogos();

  static inline bool ShownOnce = false;  // since the program began

  Ref<engine::CanvasGroup> tarvelPanel, pelkinPanel;  // of the service, and of the studio
  Ref<engine::CanvasGroup> loadingLabel;
  // Seconds
  float tarvelLogoHoldTime = 1, tarvelLogoFadeOutTime = 1, pelkinLogoHoldTime = 2, pelkinLogoFadeOutTime = 1;
  float longestWait = 10;
  engine::Sequence splashSequence;
};

}  // namespace VexaUI

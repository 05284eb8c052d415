#pragma once
#include "engine/interface/Canvas.h"
#include "kit/Platform.h"

namespace VexaUI {

/// The first picture of the game. It stays until the player's save and the backend are there, or for some seconds at
/// most; then the title comes.
class UISplashScreen : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override { StartRoutine(Show()); }

 private:
  Routine Show();

  static inline bool ShownOnce = false;

  Ref<engine::CanvasGroup> logo, loadingLabel;
  float showTime = 1.6f, longestWait = 10, fadeTime = 0.5f;  // seconds
};

}  // namespace VexaUI

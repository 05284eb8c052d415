#include "ui/UILandingScreen.h"

#include "audio/AudioManager.h"
#include "engine/input/Input.h"
#include "engine/tween/Tween.h"
#include "stage/CleanLevelLoader.h"
#include "ui/UIPopupCloudSave.h"

namespace VexaUI {

Routine UILandingScreen::Show() {
  constexpr float fadeTime = 1;
  UNBUILT();  // the swipe, the choice of mode, and the settings
  engine::Tweens::Fade(*cover, 0, fadeTime);
  while (UIPopupCloudSave::IsNeeded() || !engine::Input::WentDown(engine::Input::Button::Primary)) co_yield {};
  AudioManager::PlayTouchToPlayAudioClip();
  engine::Tweens::Fade(*cover, 1, fadeTime);
  co_yield engine::RealSeconds(fadeTime);
  CleanLevelLoader::LoadLevelAfterCleaning(CleanLevelLoader::StageNames::S1_0);
}

}  // namespace VexaUI

#include "ui/menu/UISplashScreen.h"

#include "engine/device/Screen.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "kit/Logging.h"
#include "services/DravonManager.h"
#include "stage/CleanLevelLoader.h"

namespace VexaUI {

namespace Tweens = engine::Tweens;
using engine::Time::UnscaledNow;

void UISplashScreen::Describe(Fields& fields) {
  MEMBERS(fields, logo, loadingLabel);
  MEMBERS(fields, showTime, longestWait, fadeTime);
}

void UISplashScreen::OnCreate() { engine::Screen::SetPacing(1, 60); }

Routine UISplashScreen::Show() {
  if (!ShownOnce) Tweens::Fade(*logo, 1, fadeTime);
  float start = UnscaledNow();
  while (!ShownOnce && UnscaledNow() - start < showTime) co_yield {};
  ShownOnce = true;
  if (!DravonManager::IsReady()) Tweens::Fade(*loadingLabel, 1, 1).Delay(1).Loops(0, engine::Wrap::BackAndForth);
  while (!DravonManager::IsReady() && UnscaledNow() - start < longestWait) co_yield {};
  if (!DravonManager::UserIsAuthenticated())
    Logging::LogWarning("The games service does not answer. Progress is not kept until it does.");

  Tweens::Stop(*loadingLabel);
  Tweens::Fade(*logo, 0, fadeTime);
  Tweens::Fade(*loadingLabel, 0, fadeTime);
  co_yield engine::RealSeconds(fadeTime);
  CleanLevelLoader::LoadLevelSynchronous(CleanLevelLoader::StageNames::UI_PreGameMenu);
}

}  // namespace VexaUI

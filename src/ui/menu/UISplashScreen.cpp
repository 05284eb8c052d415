#include "ui/menu/UISplashScreen.h"

#include "engine/device/Screen.h"
#include "engine/time/Time.h"
#include "kit/Logging.h"
#include "services/DravonManager.h"
#include "stage/CleanLevelLoader.h"

namespace VexaUI {

namespace Tweens = engine::Tweens;
using engine::Time::UnscaledNow;

void UISplashScreen::Describe(Fields& fields) {
  MEMBERS(fields, tarvelPanel, pelkinPanel, loadingLabel, longestWait);
  MEMBERS(fields, tarvelLogoHoldTime, tarvelLogoFadeOutTime, pelkinLogoHoldTime, pelkinLogoFadeOutTime);
}

void UISplashScreen::OnCreate() { engine::Screen::SetPacing(1, 60); }

void UISplashScreen::PlayLogos() {
  splashSequence = engine::Sequence();
  splashSequence.Wait(tarvelLogoHoldTime)
      .Call({this, [this] { tarvelPanel->alpha = 1; }})
      .Wait(tarvelLogoHoldTime)
      .Append(Tweens::Fade(*tarvelPanel, 0, tarvelLogoFadeOutTime))
      .Wait(tarvelLogoHoldTime)
      .Append(Tweens::Fade(*pelkinPanel, 1, pelkinLogoFadeOutTime))
      .Wait(pelkinLogoHoldTime)
      .Append(Tweens::Fade(*pelkinPanel, 0, pelkinLogoFadeOutTime));
}

Routine UISplashScreen::Show() {
  constexpr float pulseTime = 3.5f;
  float start = UnscaledNow();
  if (!ShownOnce) {
    PlayLogos();
    while (splashSequence.IsPlaying()) co_yield {};
    ShownOnce = true;
    if (!DravonManager::IsReady())
      Tweens::Fade(*loadingLabel, 1, pulseTime).Ease(engine::Easing::Linear).Loops(0, engine::Wrap::BackAndForth);
  }
  while (!DravonManager::IsReady() && UnscaledNow() - start < longestWait) co_yield {};
  if (!DravonManager::UserIsAuthenticated())
    Logging::LogWarning("The games service does not answer. Progress is not kept until it does.");
  CleanLevelLoader::LoadLevelSynchronous(CleanLevelLoader::StageNames::UI_PreGameMenu);
}

}  // namespace VexaUI

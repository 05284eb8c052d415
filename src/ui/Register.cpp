#include "ui/UIEndOfRun.h"
#include "ui/UIInputCatcher.h"
#include "ui/UILabel.h"
#include "ui/UIPopupCloudSave.h"
#include "ui/UILandingScreen.h"
#include "ui/UIRtLAdjustment.h"
#include "ui/UISafeZone.h"
#include "ui/UISaveNotification.h"
#include "ui/UISplashScreen.h"
#include "ui/UpdateCanvasScalingToResolution.h"
#include "ui/pages/UIScreen.h"

void RegisterUi() {
  using namespace VexaUI;
  Register<UpdateCanvasScalingToResolution>({.create = 10});
  Register<UISafeZone>();
  Register<UIRtLAdjustment>();
  Register<UILabel>();
  Register<UIScreen>();
  Register<UIEndOfRun>();
  Register<UIInputCatcher>();
  Register<UIPopupCloudSave>();
  Register<UISaveNotification>();
  Register<UISplashScreen>();
  Register<UILandingScreen>();
}

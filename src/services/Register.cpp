#include "kit/Haptics.h"
#include "services/GameSettings.h"
#include "services/sdk/DesktopService.h"
#include "services/sdk/DravonDeepLinkHandler.h"
#include "services/sdk/SdkProvider.h"

void RegisterServices() {
  Haptics::isEnabled = [] { return GameServices::GameSettings::Instance().IsVibrationsEnabled; };
  DesktopService::Open();
  Register<Dravon::SdkProvider>();
  Register<Dravon::DravonDeepLinkHandler>();
}

#include "kit/Haptics.h"
#include "services/GameSettings.h"
#include "services/sdk/SdkProvider.h"

void RegisterServices() {
  Haptics::isEnabled = [] { return GameServices::GameSettings::Instance().IsVibrationsEnabled; };
  Register<Dravon::SdkProvider>();
}

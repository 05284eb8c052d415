#include "kit/Haptics.h"
#include "services/DravonManager.h"
#include "services/EndingAchievement.h"
#include "services/GameSettings.h"
#include "services/Kiosk.h"
#include "services/backend/BackendManager.h"
#include "services/sdk/SdkProvider.h"

void RegisterServices() {
  Haptics::isEnabled = [] { return GameServices::GameSettings::Instance().IsVibrationsEnabled; };
  Register<EndingAchievement>();
  Register<GameServices::BackendManager>();
  Register<Dravon::SdkProvider>();
  Register<DravonManager>();
  Register<GameServices::BackendManager>();
  Register<EndingAchievement>();
  Register<Kiosk>();
}

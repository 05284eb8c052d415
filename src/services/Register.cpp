#include "kit/Haptics.h"
#include "services/EndingAchievement.h"
#include "services/GameSettings.h"
#include "services/backend/BackendManager.h"

void RegisterServices() {
  Haptics::isEnabled = [] { return GameServices::GameSettings::Instance().IsVibrationsEnabled; };
  Register<EndingAchievement>();
  Register<GameServices::BackendManager>();
#include "services/sdk/SdkProvider.h"

void RegisterServices() {
  Haptics::isEnabled = [] { return GameServices::GameSettings::Instance().IsVibrationsEnabled; };
  Register<Dravon::SdkProvider>();
}

#include "kit/Haptics.h"
#include "services/GameSettings.h"

void RegisterServices() {
  Haptics::isEnabled = [] { return GameServices::GameSettings::Instance().IsVibrationsEnabled; };
}

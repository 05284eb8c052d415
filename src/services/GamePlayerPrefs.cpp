#include "services/GamePlayerPrefs.h"

#include "engine/device/Device.h"
#include "engine/files/Preferences.h"
#include "kit/Platform.h"
#include "services/SaveGame.h"

namespace GamePlayerPrefs {

namespace {

template <class T>
bool Change(std::string_view key, T before, T now) {
  if (now == before) return false;
  engine::Preferences::Set(key, now);
  engine::Preferences::Flush();
  return true;
}

}  // namespace

float KalmanQ() { return engine::Preferences::Float("kalmanQ", 0.014f); }
float KalmanR() { return engine::Preferences::Float("kalmanR", 0.066f); }
bool KalmanIsEnabled() { return engine::Preferences::Int("kalmanIsEnabled", 1) != 0; }
bool IsKiosModeEnabled() { return engine::Preferences::Int("isKioskModeEnabled", 0) != 0; }

void SetKalmanQ(float noise) { Change("kalmanQ", KalmanQ(), Clamp01(noise)); }
void SetKalmanR(float noise) { Change("kalmanR", KalmanR(), Clamp01(noise)); }
void SetKalmanIsEnabled(bool enabled) { Change<int>("kalmanIsEnabled", KalmanIsEnabled(), enabled); }

void SetIsKiosModeEnabled(bool enabled) {
  if (Change<int>("isKioskModeEnabled", IsKiosModeEnabled(), enabled) && enabled) SaveGame::Delete();
}

void BeginRun() {
  static bool hasBegun = false;
  if (std::exchange(hasBegun, true)) return;
  if (IsKiosModeEnabled()) return SaveGame::Delete();
  std::vector<std::string> switches = engine::Device::Arguments();
  if (std::find(switches.begin(), switches.end(), "-kiosk") != switches.end()) SetIsKiosModeEnabled(true);
}

}  // namespace GamePlayerPrefs

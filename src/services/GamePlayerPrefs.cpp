#include "services/GamePlayerPrefs.h"

#include "engine/device/Device.h"
#include "engine/files/Preferences.h"
#include "kit/Platform.h"
#include "services/SaveGame.h"
#include "services/SaveGameManager.h"

namespace GamePlayerPrefs {

bool GetBool(std::string_view key) { return engine::Preferences::Int(key, 0) != 0; }
void SetBool(std::string_view key, bool value) { engine::Preferences::Set(key, static_cast<int>(value)); }

namespace {

template <class T>
bool Change(std::string_view key, T before, T now) {
  if (now == before) return false;
  if constexpr (std::is_same_v<T, bool>)
    SetBool(key, now);
  else
    engine::Preferences::Set(key, now);
  engine::Preferences::Flush();
  return true;
}

}  // namespace

float KalmanQ() { return engine::Preferences::Float("kalmanQ", 0.014f); }
float KalmanR() { return engine::Preferences::Float("kalmanR", 0.066f); }
bool KalmanIsEnabled() { return engine::Preferences::Int("kalmanIsEnabled", 1) != 0; }
bool IsKiosModeEnabled() { return GetBool("isKioskModeEnabled"); }

void SetKalmanQ(float noise) { Change("kalmanQ", KalmanQ(), Clamp01(noise)); }
void SetKalmanR(float noise) { Change("kalmanR", KalmanR(), Clamp01(noise)); }
void SetKalmanIsEnabled(bool enabled) { Change("kalmanIsEnabled", KalmanIsEnabled(), enabled); }

/// Whoever played here may want to go on after the exhibition.
static void BeginExhibition() {
  GameServices::SaveGameManager::PutAsideCurrentSave();
  SaveGame::Delete();
}

void SetIsKiosModeEnabled(bool enabled) {
  if (Change("isKioskModeEnabled", IsKiosModeEnabled(), enabled) && enabled) BeginExhibition();
}

void BeginRun() {
  static bool hasBegun = false;
  if (std::exchange(hasBegun, true)) return;
  if (IsKiosModeEnabled()) return BeginExhibition();
  std::vector<std::string> switches = engine::Device::Arguments();
  if (std::find(switches.begin(), switches.end(), "-kiosk") != switches.end()) SetIsKiosModeEnabled(true);
}

}  // namespace GamePlayerPrefs

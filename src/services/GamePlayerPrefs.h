#pragma once
#include <string_view>

/// The few values that belong to the device, not to its player.
namespace GamePlayerPrefs {

// The filter that smooths a drag. Its noises, 0 to 1: that of the finger's movement, and that of its measurement.
float KalmanQ();
float KalmanR();
bool KalmanIsEnabled();
void SetKalmanQ(float noise);
void SetKalmanR(float noise);
void SetKalmanIsEnabled(bool enabled);

// Any other switch of the device; off until it is set. A change is written with the next change of the values above.
bool GetBool(std::string_view key);
void SetBool(std::string_view key, bool value);

/// In an exhibition every start of the program, and every visitor, begins with a new save.
bool IsKiosModeEnabled();
void SetIsKiosModeEnabled(bool enabled);
/// Call it once a run of the program has its save, because the run may be part of an exhibition.
void BeginRun();

}  // namespace GamePlayerPrefs

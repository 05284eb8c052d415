/*
 * Plays vibration patterns on Android's vibrator service through Java calls. `Initialize` fetches
 * the service, hands `Play` to `Vibrator` and finds out what the phone can do; the other functions
 * choose their Java calls by these flags.
 */
#include "engine/device/AndroidHaptics.h"

#include "engine/device/Vibrator.h"
#include "engine/java/JavaObject.h"

namespace engine::AndroidHaptics {

namespace {

JavaObject vibrator;
bool supportsVibrationEffect = false, hasAmplitudeControl = false;

constexpr int32_t once = -1;  // no repeat

void VibrateFor(int64_t milliseconds, int32_t amplitude) {
  if (!supportsVibrationEffect) return vibrator.Call("vibrate", milliseconds);
  // Without control of the amplitude, the pulse asks for full strength, 255.
  vibrator.Call("vibrate", JavaObject::Class("android.os.VibrationEffect")
                               .Call<JavaObject>("createOneShot", milliseconds, hasAmplitudeControl ? amplitude : 255));
}

void VibrateWave(const std::vector<int64_t>& durations, const std::vector<int32_t>& amplitudes) {
  // Without amplitudes, Android takes the durations as off and on by turns, beginning with off.
  if (!supportsVibrationEffect) return vibrator.Call("vibrate", durations, once);
  auto effects = JavaObject::Class("android.os.VibrationEffect");
  vibrator.Call("vibrate", hasAmplitudeControl ? effects.Call<JavaObject>("createWaveform", durations, amplitudes, once)
                                               : effects.Call<JavaObject>("createWaveform", durations, once));
}

void Play(std::span<const Vibrator::Span> spans) {
  // No wait and then one pulse needs no wave: 0 and 40 milliseconds become a single pulse of 40.
  if (spans.size() == 2 && spans[0].milliseconds == 0) return VibrateFor(spans[1].milliseconds, spans[1].amplitude);
  std::vector<int64_t> durations;
  std::vector<int32_t> amplitudes;
  for (auto [milliseconds, amplitude] : spans) durations.push_back(milliseconds), amplitudes.push_back(amplitude);
  VibrateWave(durations, amplitudes);
}

}  // namespace

void Initialize() {
  JavaObject activity = JavaObject::Activity();
  vibrator = activity ? activity.Call<JavaObject>("getSystemService", "vibrator") : JavaObject();
  Vibrator::SetDevice(vibrator ? Play : nullptr);
  if (!vibrator) return;
  supportsVibrationEffect = JavaObject::Class("android.os.Build$VERSION").Field<int32_t>("SDK_INT") > 25;
  // `hasAmplitudeControl` came with `VibrationEffect` in API level 26, so older systems must not
  // be asked.
  hasAmplitudeControl = supportsVibrationEffect && vibrator.Call<bool>("hasAmplitudeControl");
}

}  // namespace engine::AndroidHaptics

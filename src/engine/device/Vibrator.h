#pragma once
#include <span>

/// The device's vibrator. A desktop has none, so nothing is felt there.
namespace engine::Vibrator {

struct Span {
  int milliseconds;
  int amplitude;  // 1 to 255
};

/// Pauses and pulses in turn, a pause first.
void Play(std::span<const Span> spans);

/// The function that plays the spans; none: there is no vibrator.
void SetDevice(void (*play)(std::span<const Span>));

}  // namespace engine::Vibrator

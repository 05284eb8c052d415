#include "engine/device/Vibrator.h"

namespace engine::Vibrator {

namespace {
void (*device)(std::span<const Span>) = nullptr;
}

void Play(std::span<const Span> spans) {
  if (device) device(spans);
}

void SetDevice(void (*play)(std::span<const Span>)) { device = play; }

}  // namespace engine::Vibrator

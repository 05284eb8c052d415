#pragma once

namespace engine {
class SpriteAnimator;
struct Clip;
}  // namespace engine

enum class HapticsPattern {
  SuccessNotification,
  WarningNotification,
  FailureNotification,
  LightImpact,
  MediumImpact,
  HeavyImpact,
  RigidImpact,
  SoftImpact,
  Selection
};

/// Vibration by named patterns; silent when the player has switched it off, or without a vibrator.
namespace Haptics {

void Vibrate(HapticsPattern pattern);
/// For `SpriteAnimator::onFrameEvent`: frames may have the event "HapticLight" and the like.
void OnFrameEvent(engine::SpriteAnimator&, const engine::Clip& clip, int frame);
extern bool (*isEnabled)();  // the player's setting

}  // namespace Haptics

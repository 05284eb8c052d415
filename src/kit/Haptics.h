#pragma once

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
extern bool (*isEnabled)();  // the player's setting

}  // namespace Haptics

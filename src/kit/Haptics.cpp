#include "kit/Haptics.h"

#include <vector>

#include "engine/device/Vibrator.h"
#include "engine/scene/Component.h"
#include "engine/sprites/SpriteAnimation.h"

bool (*Haptics::isEnabled)() = [] { return true; };

void Haptics::Vibrate(HapticsPattern pattern) {
  if (!isEnabled()) return;
  static const std::vector<engine::Vibrator::Span> patterns[] = {
      {{0, 1}, {44, 110}, {91, 1}, {44, 125}},                                        // SuccessNotification
      {{0, 1}, {42, 163}, {110, 1}, {44, 139}},                                       // WarningNotification
      {{0, 1}, {30, 90}, {83, 1}, {30, 90}, {83, 1}, {42, 159}, {77, 1}, {42, 139}},  // FailureNotification
      {{0, 1}, {35, 50}},                                                             // LightImpact
      {{0, 1}, {40, 90}},                                                             // MediumImpact
      {{0, 1}, {45, 163}},                                                            // HeavyImpact
      {{0, 1}, {35, 255}},                                                            // RigidImpact
      {{0, 1}, {45, 100}},                                                            // SoftImpact
      {{0, 1}, {40, 70}},                                                             // Selection
  };
  engine::Vibrator::Play(patterns[static_cast<size_t>(pattern)]);
}

void Haptics::OnFrameEvent(engine::SpriteAnimator&, const engine::Clip& clip, int frame) {
  static constexpr std::pair<std::string_view, HapticsPattern> patterns[] = {
      {"HapticLight", HapticsPattern::LightImpact},
      {"HapticMedium", HapticsPattern::MediumImpact},
      {"HapticHeavy", HapticsPattern::HeavyImpact},
      {"HapticRigid", HapticsPattern::RigidImpact},
      {"HapticSoft", HapticsPattern::SoftImpact},
      {"HapticSuccess", HapticsPattern::SuccessNotification},
      {"HapticWarning", HapticsPattern::WarningNotification},
      {"HapticShake", HapticsPattern::WarningNotification},
      {"HapticFailure", HapticsPattern::FailureNotification}};
  const std::string& event = clip.frames[static_cast<size_t>(frame)].event;
  for (auto [text, pattern] : patterns)
    if (event == text) Vibrate(pattern);
}

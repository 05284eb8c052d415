#pragma once
#include "audio/AudioManager.h"
#include "kit/Platform.h"

class TriggerPickup;

/// Fades a music layer in or out when the heroine enters the zone on the same object.
class MusicLayerFade : public Component {
 public:
  enum class Settings { FadeInLayer, FadeOutLayer };

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Settings settings = Settings::FadeInLayer;
  AudioManager::MusicLayerNames musicLayerName = AudioManager::MusicLayerNames::Layer0;
  float fadeTime = -1;  // seconds; -1 for the layer's own
  bool getUnstuckIfNeeded = false;
  bool resetTriggerOnLeave = false;  // else it acts once

  Ref<TriggerPickup> triggerPickup;
  bool hasTriggerBeenReached = false;
};

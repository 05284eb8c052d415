#pragma once
#include "audio/AudioManager.h"
#include "engine/scene/Scene.h"

class TriggerPickup;

/// Fades a music layer in or out when the heroine enters the zone on the same object.
class MusicLayerFade : public engine::Component {
 public:
  enum class Settings { FadeInLayer, FadeOutLayer };

  void Describe(engine::Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Settings settings = Settings::FadeInLayer;
  AudioManager::MusicLayerNames musicLayerName = AudioManager::MusicLayerNames::Layer0;
  float fadeTime = -1;  // seconds; -1 for the layer's own
  bool getUnstuckIfNeeded = false;
  bool resetTriggerOnLeave = false;  // else it acts once

  engine::Ref<TriggerPickup> triggerPickup;
  bool hasTriggerBeenReached = false;
};

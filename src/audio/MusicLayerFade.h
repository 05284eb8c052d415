#pragma once
#include "audio/AudioManager.h"
#include "collision/ZoneBehaviour.h"

/// A zone that fades a music layer in or out.
class MusicLayerFade : public ZoneBehaviour {
 public:
  enum class Settings { FadeInLayer, FadeOutLayer };

  void Describe(Fields& fields) override;

 protected:
  void OnEntered(Side) override;
  Arming ArmedFor() const override { return resetTriggerOnLeave ? Arming::EachVisit : Arming::Once; }

 private:
  Settings settings = Settings::FadeInLayer;
  AudioManager::MusicLayerNames musicLayerName = AudioManager::MusicLayerNames::Layer0;
  float fadeTime = -1;  // seconds; -1 for the layer's own
  bool getUnstuckIfNeeded = false;
  bool resetTriggerOnLeave = false;
};

#pragma once
#include "audio/AudioManager.h"
#include "collision/ZoneBehaviour.h"

/// A zone where the sound of rain sets in.
class AudioRainTrigger : public ZoneBehaviour {
 protected:
  void OnEntered(Side) override { AudioManager::PlayRainLoopAmbientAudioClip(1); }
  Arming ArmedFor() const override { return Arming::WithZone; }
};

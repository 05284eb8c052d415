#include "audio/AudioRainTrigger.h"

#include "audio/AudioManager.h"
#include "pickups/TriggerPickup.h"

void AudioRainTrigger::OnFirstRun() {
  object().Require<TriggerPickup>().SetOnPickedUpMethod(
      {this, [](BasePickup&, Side) { AudioManager::PlayRainLoopAmbientAudioClip(1); }});
}

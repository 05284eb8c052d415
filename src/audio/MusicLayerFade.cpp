#include "audio/MusicLayerFade.h"

#include "kit/Logging.h"
#include "pickups/TriggerPickup.h"

void MusicLayerFade::Describe(Fields& fields) {
  fields("settings", settings)("musicLayerName", musicLayerName)("fadeTime", fadeTime);
  fields("getUnstuckIfNeeded", getUnstuckIfNeeded)("resetTriggerOnLeave", resetTriggerOnLeave);
}

void MusicLayerFade::OnCreate() {
  triggerPickup = object().Get<TriggerPickup>();
  if (!triggerPickup) Logging::LogError("a music layer fade needs a trigger: " + object().name);
}

void MusicLayerFade::OnStep() {
  if (!triggerPickup) return;
  if (!hasTriggerBeenReached && triggerPickup->HasBeenPickedUp()) {
    hasTriggerBeenReached = true;
    if (settings == Settings::FadeInLayer)
      AudioManager::FadeInMusicLayer(musicLayerName, fadeTime, getUnstuckIfNeeded, true);
    else
      AudioManager::FadeOutMusicLayer(musicLayerName, fadeTime, true);
  } else if (hasTriggerBeenReached && resetTriggerOnLeave && !triggerPickup->IsOverlappingMainCharacter(0)) {
    hasTriggerBeenReached = false;
    triggerPickup->ResetHasBeenPickedUp();
  }
}

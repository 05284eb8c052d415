#include "audio/MusicLayerFade.h"

void MusicLayerFade::Describe(Fields& fields) {
  fields("settings", settings)("musicLayerName", musicLayerName)("fadeTime", fadeTime);
  fields("getUnstuckIfNeeded", getUnstuckIfNeeded)("resetTriggerOnLeave", resetTriggerOnLeave);
}

void MusicLayerFade::OnEntered(Side) {
  if (settings == Settings::FadeInLayer)
    AudioManager::FadeInMusicLayer(musicLayerName, fadeTime, getUnstuckIfNeeded, true);
  else
    AudioManager::FadeOutMusicLayer(musicLayerName, fadeTime, true);
}

#include "audio/MusicLayerFade.h"

void MusicLayerFade::Describe(Fields& fields) {
  MEMBERS(fields, settings, musicLayerName, fadeTime);
  MEMBERS(fields, getUnstuckIfNeeded, resetTriggerOnLeave);
}

void MusicLayerFade::OnEntered(Side) {
  if (settings == Settings::FadeInLayer)
    AudioManager::FadeInMusicLayer(musicLayerName, fadeTime, getUnstuckIfNeeded, true);
  else
    AudioManager::FadeOutMusicLayer(musicLayerName, fadeTime, true);
}

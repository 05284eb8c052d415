#include "audio/AmbientSound.h"

#include "audio/AudioManager.h"
#include "engine/maths/Functions.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"

namespace {
constexpr float fullWavesX = -8.75f, noWavesX = 3.25f;
constexpr float farInlandX = 55;
}  // namespace

void AmbientSound::OnStep() {
  auto* heroine = Heroine::Instance();
  if (!heroine || hasFadedOut) return;
  if (!wokenUpTime && heroine->IsWakingUp()) wokenUpTime = GameTime::time;
  if (!wokenUpTime || GameTime::time - *wokenUpTime <= 1) return;

  if (!std::exchange(hasStarted, true)) {
    AudioManager::PlayWindLoopAmbientAudioClip(1);
    AudioManager::PlayWavesLoopAmbientAudioClip(1);
  }
  float x = heroine->object().Position().x;
  if (x >= farInlandX) {
    hasFadedOut = true;
    AudioManager::StopWindLoopAmbientAudioClip();
    AudioManager::StopWavesLoopAmbientAudioClip();
    return;
  }
  float volume = InverseLerp(noWavesX, fullWavesX, x);
  if (volume > 0 && !AudioManager::IsPlayingWavesLoopAmbientAudioClip())
    AudioManager::PlayWavesLoopAmbientAudioClip(volume);
  else
    AudioManager::SetVolumeWavesLoopAmbientAudioClip(volume);
}

#include "enemies/InsectNest.h"

#include "audio/AudioManager.h"
#include "audio/ProximityVolume.h"

void InsectNest::OnCreate() {
  front = object().Get<SpriteAnimator>("spriteFront");
  back = object().Get<SpriteAnimator>("spriteBack");
  Play("off");
}

void InsectNest::Play(const char* state) {
  front->PlayFrom(std::string("big_front_") + state);
  back->PlayFrom(std::string("big_back_") + state);
}

void InsectNest::Flash() {
  if (!front) return;  // it has slept ever since the floor was built
  Play("flash");
  AudioManager::PlayInsectNestShowAudioClip(ProximityVolume(object().Position(), -0.8f, 2));
}

void InsectNest::OnStep() {
  if (!front->IsPlaying("big_front_off") && !front->IsPlaying()) Play("off");
}

void InsectNest::OnPlaceChunk(const ChunkPlacement& chunk) {
  if (chunk.flip) object().SetLocalScale({-1, 1, 1});
}

#include "camera_fx/Confetti.h"

#include "audio/AudioPlayer.h"
#include "frame/GameTime.h"

void Confetti::Describe(engine::Fields& fields) {
  fields("nearSortingOrder", nearSortingOrder)("middleSortingOrder", middleSortingOrder);
}

void Confetti::OnCreate() {
  for (engine::ParticleSystem* system : object().AllBelow<engine::ParticleSystem>()) particleSystems.push_back(system);
  for (auto [place, order] : {std::pair("near/particles", nearSortingOrder), {"middle/particles", middleSortingOrder}})
    if (auto* system = object().Get<engine::ParticleSystem>(place)) {
      system->sortingLayer = engine::SortingLayer::Foreground;
      system->order = order;
    }
  SetEmissionEnabled(false);
}

void Confetti::Launch() {
  if (std::exchange(hasLaunched, true)) return;
  launchedTime = GameTime::time;
  AudioPlayer::confetti.Play();
  SetEmissionEnabled(true);
}

void Confetti::SetEmissionEnabled(bool enabled) {
  for (engine::ParticleSystem* system : particleSystems) system->emitting = enabled;
}

void Confetti::OnStep() {
  if (!hasLaunched || GameTime::time - launchedTime <= 2) return;
  SetEmissionEnabled(false);
  hasLaunched = false;
}

#include "effects/Confetti.h"

#include "audio/AudioPlayer.h"
#include "engine/graphics/Camera.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"

void Confetti::Describe(Fields& fields) { MEMBERS(fields, nearSortingOrder, middleSortingOrder); }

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

void MiscMethods::ShowConfetti(Confetti& confetti) {
  if (const Camera* camera = Camera::Main()) {
    Box view = CalculateCameraBounds(1, 1, *camera);
    confetti.object().SetPosition({view.center.x, view.Max().y + 2, 0});
  }
  confetti.Launch();
}

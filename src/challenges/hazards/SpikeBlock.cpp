#include "challenges/hazards/SpikeBlock.h"

#include "engine/maths/Random.h"
#include "kit/GameTime.h"

HazardSwarm::Manner SpikeBlock::SwarmManner() {
  auto findPlace = [] {  // in lanes, between which she finds a way
    constexpr float lane = 4, jitter = 0.8f;
    Vector3 place = FindPlaceAroundView(6, 7);
    place.x = lane * std::nearbyint(place.x / lane) + Random::Range(-jitter, jitter);
    return place;
  };
  return {Pooling::Prefab::SpikeBlock, findPlace, 0.7f, 12, &AudioPlayer::spikeBlocksAllDisappear};
}

void SpikeBlock::Initialize() {
  RisingHazard::Initialize();
  velocity = Random::Range(0.3f, 1.0f);
  hasDisappeared = false;
  body->isIgnored = false;
  animator->PlayFrom("idle");
}

void SpikeBlock::Disappear() {
  if (!CheckActive()) return;
  if (std::exchange(hasDisappeared, true)) return Logging::LogError("already disappeared");
  body->isIgnored = true;
  animator->PlayFrom("disappear");
  animator->SetRate(animator->Rate() * Random::Range(0.5f, 1.5f));  // so they don't all go at once
}

void SpikeBlock::OnLateStep() {
  if (hasDisappeared && !animator->IsPlaying()) return DespawnOrDestroy();
  Vector3 position = object().Position() + Vector3(0, velocity * GameTime::deltaTime, 0);
  if (WrapAroundView(position)) return MoveTo(position);
  object().SetPosition(position);
}

#include "challenges/hazards/SpikeBlock.h"

#include "engine/maths/Random.h"
#include "kit/GameTime.h"

HazardSwarm::Manner SpikeBlock::SwarmManner() {
  return {Pooling::Prefab::SpikeBlock, [] { return FindPlaceAroundView(6); }, 0.7f, 12,
          &AudioPlayer::spikeBlocksAllDisappear};
}

void SpikeBlock::Initialize() {
  RisingHazard::Initialize();
  hasDisappeared = false;
  body->isIgnored = false;
  animator->PlayFrom("idle");
  for (int tries = 20; tries > 0 && !EnterLane(SwarmManner().findPlace()); --tries) continue;
}

bool SpikeBlock::EnterLane(Vector3 place) {
  constexpr float lane = 4, jitter = 0.8f, gap = 3.2f;
  auto laneOf = [](Vector3 at) { return std::nearbyint(at.x / lane); };
  place.x = lane * laneOf(place);
  float away = place.x - Surroundings().center.x;
  if (std::abs(away) > Surroundings().extents.x) place.x -= std::copysign(lane, away);
  float pace = Random::Range(0.3f, 1.0f);
  for (const SpikeBlock* other : engine::Scenes::All<SpikeBlock>()) {
    Vector3 there = other->object().Position();
    if (other == this || laneOf(there) != laneOf(place)) continue;
    if (std::abs(there.y - place.y) < gap) return false;
    pace = other->velocity;
  }
  velocity = pace;
  place.x += Random::Range(-jitter, jitter);
  MoveTo(place);
  return true;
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
  Vector3 position = object().Position() + Vector3(0, velocity * GameTime::deltaTime, 0), otherSide = position;
  if (WrapAroundView(otherSide))
    EnterLane(otherSide);
  else
    object().SetPosition(position);
}

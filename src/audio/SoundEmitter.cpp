#include "audio/SoundEmitter.h"

#include "audio/ProximityVolume.h"
#include "kit/SceneMemory.h"

std::vector<std::shared_ptr<SoundEmitter::Area>> SoundEmitter::areas;
const ForgetScene SoundEmitter::forget([](SceneMemory::Moment) { areas.clear(); });

void SoundEmitter::Describe(Fields& fields) { MEMBERS(fields, padding, offset, volume); }

void SoundEmitter::OnCreate() {
  Vector3 size = object().DirectionToWorld({padding, 50});
  area->bounds = {object().ToWorld({offset, 0}), glm::abs(size)};
  area->volume = volume;
  areas.push_back(area);
}

namespace {

/// Distances from the view: full loudness up to the first, silence from the second on.
struct Reach {
  float inner = -1, outer = 2, loudness = 1;
};

Reach ReachOf(AmbientLoop loop) {
  switch (loop) {
    case AmbientLoop::Water: return {1, 7};
    case AmbientLoop::Cricket:
    case AmbientLoop::Machinery: return {0, 2};
    case AmbientLoop::Fan: return {-1, 2, 0.3f};
    default: return {};
  }
}

}  // namespace

float SoundEmitter::FindLoopVolume(AmbientLoop loop) {
  Reach reach = ReachOf(loop);
  float loudest = 0;
  for (auto& area : areas)
    if (area->loop == loop)
      loudest = std::max(loudest, area->volume * ProximityVolume(area->bounds, reach.inner, reach.outer));
  return loudest > 0 ? loudest * reach.loudness : -1;
}

void SquashBlockSpawnerSoundEmitter::Describe(Fields& fields) {
  SoundEmitter::Describe(fields);
  MEMBERS(fields, volumeOverride, volumeScale);
}

void SquashBlockSpawnerSoundEmitter::OnCreate() {
  SoundEmitter::OnCreate();
  SetVolumeScale(volumeScale);
}

void SquashBlockSpawnerSoundEmitter::SetVolumeScale(float scale) {
  volumeScale = scale;
  area->volume = volumeOverride >= 0 ? volumeOverride : volume * volumeScale;
}

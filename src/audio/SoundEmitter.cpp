#include "audio/SoundEmitter.h"

std::vector<std::shared_ptr<SoundEmitter::Area>> SoundEmitter::areas;

void SoundEmitter::Describe(engine::Fields& fields) { fields("padding", padding)("offset", offset)("volume", volume); }

void SoundEmitter::OnCreate() {
  engine::Vector3 extents = object().DirectionToWorld({padding / 2.0f, 25});
  area->bounds = {object().ToWorld({offset, 0}), glm::abs(extents)};
  area->volume = volume;
  areas.push_back(area);
}

float SoundEmitter::FindLoopVolume(AmbientLoop loop) {
  UNBUILT();  // how near the heroine's view is
  return -1;
}

void SquashBlockSpawnerSoundEmitter::Describe(engine::Fields& fields) {
  SoundEmitter::Describe(fields);
  fields("volumeOverride", volumeOverride)("volumeScale", volumeScale);
}

void SquashBlockSpawnerSoundEmitter::OnCreate() {
  SoundEmitter::OnCreate();
  SetVolumeScale(volumeScale);
}

void SquashBlockSpawnerSoundEmitter::SetVolumeScale(float scale) {
  volumeScale = scale;
  area->volume = volumeOverride >= 0 ? volumeOverride : volume * volumeScale;
}

#include "engine/sound/Mixer.h"

#include <cmath>

#include "engine/scene/Fields.h"

namespace engine {

void MixerGroup::Describe(Fields& fields) { MEMBERS(fields, name, volume, reverbTime, reverbLevel); }

void Mixer::Describe(Fields& fields) { MEMBERS(fields, loudness, groups); }

std::shared_ptr<const MixerGroup> Mixer::Find(std::string_view name) {
  for (const MixerGroup& group : groups)
    if (group.name == name) return {shared_from_this(), &group};
  return nullptr;
}

void Mixer::Set(std::string_view value, float decibels) {
  for (MixerGroup& group : groups)
    if (group.volume == value) group.gain = decibels <= -80 ? 0 : std::pow(10.0f, decibels / 20);
}

}  // namespace engine

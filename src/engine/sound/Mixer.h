#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Assets.h"

namespace engine {

/// Sources that share a loudness, and perhaps the echo of a room.
struct MixerGroup {
  std::string name;
  std::string volume{};   // the mixer value that sets its loudness
  float reverbTime = 0;   // seconds until the echo has died away; 0 for none
  float reverbLevel = 0;  // 0 to 1

  float gain = 1;

  void Describe(Fields& fields);
};

/// The groups that all sound passes through: a data asset.
class Mixer : public std::enable_shared_from_this<Mixer> {
 public:
  float loudness = 0;  // of all that is heard, in decibels above that of the files

  /// None when there is no such group.
  std::shared_ptr<const MixerGroup> Find(std::string_view group);
  /// Sets the loudness of all groups that use this value, in decibels: 0 leaves them as they are, -80 silences them.
  void Set(std::string_view value, float decibels);

  void Describe(Fields& fields);

 private:
  std::vector<MixerGroup> groups;
};

}  // namespace engine

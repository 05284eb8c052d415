#include "kit/Notices.h"

#include <array>

namespace Notices {

NoticeTable<Spawn, bool> mainCharacterSpawn;
NoticeTable<Death> mainCharacterDie;
NoticeTable<Checkpoint, Component&> checkpointUsed;

namespace {
std::array<std::vector<std::function<float()>>, static_cast<size_t>(AmbientLoop::Count)> loopVolumes;
}

void AddLoopVolume(AmbientLoop loop, std::function<float()> find) {
  loopVolumes[static_cast<size_t>(loop)].push_back(std::move(find));
}

float FindLoopVolume(AmbientLoop loop) {
  float loudest = -1;
  for (const auto& find : loopVolumes[static_cast<size_t>(loop)]) loudest = std::max(loudest, find());
  return loudest;
}

}  // namespace Notices

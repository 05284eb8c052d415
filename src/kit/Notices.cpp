#include "kit/Notices.h"

#include <array>

namespace Notices {

NoticeTable<Spawn, bool> mainCharacterSpawn;
NoticeTable<Death> mainCharacterDie;

namespace {
std::array<std::vector<float (*)()>, static_cast<size_t>(AmbientLoop::Count)> loopVolumes;
}

void AddLoopVolume(AmbientLoop loop, float (*find)()) { loopVolumes[static_cast<size_t>(loop)].push_back(find); }

float FindLoopVolume(AmbientLoop loop) {
  float loudest = -1;
  for (auto* find : loopVolumes[static_cast<size_t>(loop)]) loudest = std::max(loudest, find());
  return loudest;
}

}  // namespace Notices

#include "engine/tilemaps/TileMapData.h"

#include "engine/time/Time.h"

namespace engine {

namespace {

int FrameAt(const TileMapData::Animation& animation, float time) {
  float length = 0;
  for (auto& [sprite, seconds] : animation.frames) length += seconds;
  time = Repeat(time, length);
  for (auto& [sprite, seconds] : animation.frames)
    if ((time -= seconds) < 0) return sprite;
  return animation.frames.back().first;
}

}  // namespace

const std::vector<int>& TileMapData::Shown() const {
  if (std::exchange(shownInFrame, Time::Frame()) == Time::Frame()) return shown;
  for (int sprite = static_cast<int>(shown.size()); sprite < sprites->Count(); ++sprite) shown.push_back(sprite);
  for (const Animation& animation : animations)
    shown[static_cast<size_t>(animation.sprite)] = FrameAt(animation, Time::Now());
  return shown;
}

}  // namespace engine

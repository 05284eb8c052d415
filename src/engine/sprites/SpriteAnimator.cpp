#include "engine/sprites/SpriteAnimator.h"

#include "engine/time/Time.h"

namespace engine {

void SpriteAnimator::Describe(Fields& fields) {
  MEMBERS(fields, library);
  fields("clip", defaultClipName);
}

float SpriteAnimator::FrameTime() const { return Time::Delta(); }

void SpriteAnimator::OnCreate() {
  sprite = &object().Require<Sprite>();
  if (!defaultClip && !defaultClipName.empty()) defaultClip = Find(defaultClipName);
  if (defaultClip && !playing) PlayFrom(defaultClip);
}

void SpriteAnimator::Play(const ClipRef& clip) {
  if (!IsPlaying(clip)) PlayFrom(clip);
}

void SpriteAnimator::PlayFrom(const ClipRef& clip, float seconds, float newRate) {
  ++plays;
  onceCompleted = {};
  if (!clip || clip->frames.empty()) {
    playing = false;
    return;
  }
  current = clip;
  rate = newRate > 0 ? newRate : clip->rate;
  position = seconds * rate;
  playing = firstFrameIsDue = true;
  int count = static_cast<int>(clip->frames.size());
  int start = static_cast<int>(std::floor(position));
  Display(clip->loops ? start % count : std::min(start, count - 1));
}

void SpriteAnimator::ShowFrame(int newFrame) { ShowFrame(current, newFrame); }

void SpriteAnimator::ShowFrame(const ClipRef& clip, int newFrame) {
  if (!clip || clip->frames.empty()) return;
  if (clip != current) {
    Stop();
    current = clip;
  }
  Display(std::clamp(newFrame, 0, static_cast<int>(clip->frames.size()) - 1));
  position = static_cast<float>(frame);
}

float SpriteAnimator::Seconds() const {
  if (!current) return 0;
  return position / (rate > 0 ? rate : current->rate);
}

float SpriteAnimator::Share() const {
  return current ? std::min(1.0f, position / static_cast<float>(current->frames.size())) : 0;
}

void SpriteAnimator::Display(int newFrame) {
  frame = newFrame;
  const Clip::Frame& shown = current->frames[static_cast<size_t>(frame)];
  if (!sprite) sprite = &object().Require<Sprite>();
  sprite->Show(shown.collection, shown.sprite);
}

void SpriteAnimator::Enter(int newFrame) {
  Display(newFrame);
  ClipRef clip = current;
  if (!clip->frames[static_cast<size_t>(newFrame)].event.empty()) onFrameEvent(*this, *clip, newFrame);
}

void SpriteAnimator::Advance(float time) {
  if (!playing || paused) return;
  ClipRef clip = current;
  uint32_t play = plays;
  auto hasChanged = [&] { return play != plays || !playing; };
  if (std::exchange(firstFrameIsDue, false)) {
    Enter(frame);
    if (hasChanged()) return;
  }
  int count = static_cast<int>(clip->frames.size());
  int before = static_cast<int>(std::floor(position));
  position += time * rate;
  int now = static_cast<int>(std::floor(position));
  bool ends = !clip->loops && now >= count;
  int last = ends ? count - 1 : now;
  for (int next = std::max(before + 1, last - count + 1); next <= last; ++next) {  // skipped frames raise theirs too
    Enter(next % count);
    if (hasChanged()) return;
  }
  if (!ends) return;
  playing = false;
  auto once = std::exchange(onceCompleted, {});
  once();
  onCompleted(*this, *clip);
}

}  // namespace engine

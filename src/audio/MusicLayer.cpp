#include "audio/MusicLayer.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "kit/Logging.h"

void MusicLayer::Settings::Describe(Fields& fields) {
  MEMBERS(fields, clip, fadeInSpeed, fadeOutSpeed);
  MEMBERS(fields, keepPlayingWhenZeroVolume);
  MEMBERS(fields, entryPoints, exitPoints);
}
void StageMusic::Stage::Describe(Fields& fields) {
  MEMBERS(fields, stage, layers, challengeLayer, challengePanicLayer);
}
void StageMusic::Describe(Fields& fields) { MEMBERS(fields, stages); }

namespace {

void KeepGoodPoints(std::vector<float>& points, const engine::SoundClip& clip) {
  std::sort(points.begin(), points.end());
  size_t bad = std::erase_if(points, [&](float point) { return point >= clip.Length(); });
  if (bad) Logging::LogWarning(std::to_string(bad) + " music points lie beyond the end of " + clip.name);
}

}  // namespace

MusicLayer::MusicLayer(const Settings& settings, float musicVol, VolumeFadeGroup& group,
                       std::shared_ptr<const engine::MixerGroup> mixerGroup)
    : settings(settings),
      musicVol(musicVol),
      clip(engine::Resources::Load<engine::SoundClip>(settings.clip)),
      source(group, std::move(mixerGroup), true) {
  source.keepPlayingWhenZeroVolume = settings.keepPlayingWhenZeroVolume;
  if (!clip) return;
  KeepGoodPoints(this->settings.entryPoints, *clip);
  KeepGoodPoints(this->settings.exitPoints, *clip);
}

void MusicLayer::Start(float startVolume, float timeOffset) {
  if (source.Play(clip, musicVol, 1, timeOffset)) source.SetVolume(startVolume);
}

void MusicLayer::FadeIn(float fadeSpeed) { Schedule(true, fadeSpeed, settings.entryPoints); }
void MusicLayer::FadeOut(float fadeSpeed, bool useExitPoints) {
  Schedule(false, fadeSpeed, useExitPoints ? settings.exitPoints : std::vector<float>());
}

void MusicLayer::Schedule(bool isFadeIn, float speed, const std::vector<float>& points) {
  if (!IsPlaying()) return;
  if (points.empty()) return FadeNow(isFadeIn, speed);
  auto ahead = std::lower_bound(points.begin(), points.end(), source.Seconds());
  bool waitToLoop = ahead == points.end();
  next = {isFadeIn, speed, waitToLoop ? points.front() : *ahead, waitToLoop};
}

void MusicLayer::FadeNow(bool isFadeIn, float speed) {
  float inSpeed = isFadeIn && speed > 0 ? speed : settings.fadeInSpeed;
  float outSpeed = !isFadeIn && speed > 0 ? speed : settings.fadeOutSpeed;
  source.FadeToVolume(isFadeIn ? 1 : 0, inSpeed, outSpeed);
}

void MusicLayer::ClearFadeIn() {
  if (IsFadeInScheduled()) next.reset();
}

void MusicLayer::Update() {
  float seconds = source.Seconds();
  bool hasLooped = seconds < std::exchange(lastSeconds, seconds);
  if (!next) return;
  if (hasLooped) next->waitToLoop = false;
  if (next->waitToLoop || seconds < next->point) return;
  ScheduledFade due = *next;
  next.reset();
  FadeNow(due.isFadeIn, due.speed);
}

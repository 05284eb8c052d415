/*
 * Moves volumes and pitches toward their targets a little each frame and passes the results to the
 * engine's sounds. A group's Update, run once per frame, steps the group's own fade and then
 * updates those of its sources that are playing. Each source multiplies its base volume, its own
 * fade and the group's volume. Sources enter and leave their group's list by themselves, so the
 * group must outlive them.
 */
#include "audio/VolumeFadeGroups.h"

#include <algorithm>

#include "kit/GameTime.h"
#include "kit/Logging.h"

namespace {
constexpr float baseFadeSpeed = 5.5f;
constexpr float greatestStep = 0.05f;
constexpr float silenceBeforeStop = 0.04f;  // seconds
}  // namespace

void Fade::To(float newTarget, float newInSpeed, float newOutSpeed) {
  target = newTarget;
  inSpeed = newInSpeed;
  outSpeed = newOutSpeed;
}

void Fade::Step() {
  if (!target) return;
  bool isRising = *target >= value;
  float step = std::min(greatestStep, GameTime::guiDeltaTime * baseFadeSpeed * (isRising ? inSpeed : outSpeed));
  value += isRising ? step : -step;
  if (isRising ? value < *target : value > *target) return;
  value = *target;
  target.reset();
}

void VolumeFadeGroup::SetVolume(float newVolume) {
  if (volume.IsRunning()) return Logging::LogError("can't set volume while fading volume");
  volume.value = newVolume;
}

void VolumeFadeGroup::FadeToVolume(float startVolume, float endVolume, float inSpeed, float outSpeed) {
  // Written directly because SetVolume would refuse during a running fade.
  volume.value = startVolume;
  volume.To(endVolume, inSpeed, outSpeed);
}

void VolumeFadeGroup::StopAllAudioSources() {
  for (FadedSource* source : sources) source->Stop();
}

void VolumeFadeGroup::Update() {
  // Comes first so that the sources use this frame's group volume.
  volume.Step();
  for (FadedSource* source : sources)
    if (source->IsPlaying()) source->Update();
}

FadedSource::FadedSource(VolumeFadeGroup& group, std::shared_ptr<const engine::MixerGroup> mixerGroup, bool loops)
    : group(group) {
  sound.group = std::move(mixerGroup);
  sound.loop = loops;
  group.sources.push_back(this);
}

FadedSource::~FadedSource() { std::erase(group.sources, this); }

bool FadedSource::Play(std::shared_ptr<engine::SoundClip> clip, float newVolume, float startPitch, float fromSeconds) {
  baseVolume = newVolume;
  volume.value = 1;
  pitch.value = startPitch;
  // Otherwise a SetVolume(0) right after Play could count silence from an earlier play.
  silentSince.reset();
  sound.SetClip(std::move(clip));
  sound.SetVolume(baseVolume * group.Volume());
  sound.pitch = startPitch;
  sound.Play(fromSeconds);
  return IsPlaying();
}

void FadedSource::Stop() {
  // A fresh Fade has no target, which cancels whatever was running.
  volume = pitch = Fade(1);
  sound.Stop();
}

void FadedSource::SetVolume(float newVolume) {
  if (!IsPlaying()) return Logging::LogError("audiosource should be playing before setting volume");
  volume.value = newVolume;
  sound.SetVolume(baseVolume * newVolume * group.Volume());
}

void FadedSource::FadeToVolume(float endVolume, float inSpeed, float outSpeed) {
  if (!IsPlaying()) return Logging::LogError("audiosource should be playing before starting fade");
  volume.To(endVolume, inSpeed, outSpeed);
}

void FadedSource::FadeToVolume(float startVolume, float endVolume, float inSpeed, float outSpeed) {
  // The check avoids logging two errors when nothing plays.
  if (IsPlaying()) SetVolume(startVolume);
  FadeToVolume(endVolume, inSpeed, outSpeed);
}

void FadedSource::FadeToPitch(float endPitch, float inSpeed, float outSpeed) {
  if (!IsPlaying()) return Logging::LogError("audiosource should be playing before starting fade");
  pitch.To(endPitch, inSpeed, outSpeed);
}

void FadedSource::Update() {
  volume.Step();
  if (volume.value != 0)
    silentSince.reset();
  else if (!silentSince)
    silentSince = GameTime::guiTime;

  // Silent from 10.00, it stops at the first update after 10.04. Only the source's own fade
  // counts, so a group at zero stops nothing.
  bool isSilent = silentSince && !volume.IsRunning() && GameTime::guiTime - *silentSince > silenceBeforeStop;
  if (isSilent && !keepPlayingWhenZeroVolume) return sound.Stop();

  sound.SetVolume(volume.value * baseVolume * group.Volume());
  pitch.Step();
  sound.pitch = pitch.value;
}

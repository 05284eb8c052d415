#include "audio/Effect.h"

#include "audio/AudioHub.h"

namespace {

void Play(AudioHub& hub, const EffectRow& row, float volume) {
  SoundLevel level = row.level ? hub.levels.*row.level : SoundLevel{1, 0, 1, row.pitchRand};
  hub.Play(row.source, row.clip, level.Times(volume));
}

void PlayStep(const StepRow& row, SoundLevel SoundLevels::*clothLevel, float clothVolume, float stepVolume) {
  AudioHub& hub = AudioHub::Current();
  hub.Play(EffectSources::clothes, "_audio/_stepCloth/", (hub.levels.*clothLevel).Times(clothVolume));
  hub.Play(EffectSources::steps, row.clips, (hub.levels.*row.level).Times(stepVolume));
}

}  // namespace

void Effect::operator()() const { Play(AudioHub::Current(), *this, 1); }
void LoudEffect::operator()(float volume) const { Play(AudioHub::Current(), *this, volume); }

void ProximityEffect::operator()(float proximityVolume) const {
  AudioHub& hub = AudioHub::Current();
  EffectSource& own = hub.Source(source);
  if (own.IsPlaying() && own.sound == clip && proximityVolume < own.lastProximityVolume) return;
  own.lastProximityVolume = proximityVolume;
  Play(hub, *this, proximityVolume);
}

void WalkEffect::operator()(float clothVolume, float stepVolume) const {
  PlayStep(*this, &SoundLevels::mainCharacterWalkCloth, clothVolume, stepVolume);
}
void RunEffect::operator()() const { PlayStep(*this, &SoundLevels::mainCharacterRunCloth, 1, 1); }

#include "engine/sound/SoundSource.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Functions.h"
#include "engine/scene/Frames.h"
#include "engine/sound/Sound.h"
#include "engine/sound/Voice.h"
#include "engine/time/Time.h"

namespace engine {

/// All sources that play. Once a frame they move on, and what has changed in the meantime is heard.
class Playback {
 public:
  static void Add(SoundSource& source) { sources.push_back(&source); }
  static void Remove(SoundSource& source) {
    std::erase(sources, &source);
    if (!source.voice) return;
    source.voice->Set(0, source.pitch, source.loop);
    leaving.push_back({std::move(source.voice)});
  }

  static void Update() {
    float seconds = Time::UnscaledDelta();
    Sound::Render(seconds);
    std::erase_if(leaving, [&](Leaving& voice) { return (voice.secondsLeft -= seconds) <= 0; });
    std::erase_if(sources, [&](SoundSource* source) { return !Advance(*source, seconds); });
    std::erase_if(ending, [](auto& voice) { return !voice->IsSounding(); });

    bool hasRunDry = std::any_of(sources.begin(), sources.end(),
                                 [](SoundSource* source) { return source->voice && source->voice->HasRunDry(); });
    std::vector<Voice*> starting;
    for (SoundSource* source : sources) {
      bool startsAgain = hasRunDry && source->clip->IsStreamed();  // all of them, to stay in step
      if (!source->isHeard || startsAgain) {
        source->voice = Voice::Make(*source->clip, source->place, source->loop, source->group.get());
        source->isHeard = true;
        if (source->voice) starting.push_back(source->voice.get());
      }
      float loudness = source->volume * (source->group ? source->group->gain : 1);
      if (source->voice) source->voice->Set(loudness, source->pitch, source->loop);
    }
    Voice::Start(starting);
  }

 private:
  /// False at the end of the clip.
  static bool Advance(SoundSource& source, float seconds) {
    if (!source.isHeard) return true;
    source.place += static_cast<double>(seconds) * source.pitch * source.clip->Rate();
    if (source.place < source.clip->Samples()) return true;
    if (source.loop) {
      source.place = std::fmod(source.place, source.clip->Samples());
      return true;
    }
    source.isPlaying = source.isHeard = false;
    source.place = 0;
    if (source.voice) ending.push_back(std::move(source.voice));  // the output is a little behind
    return false;
  }

  /// Voices that are cut off. They would click, so the output gets a moment to let them fall silent.
  struct Leaving {
    std::unique_ptr<Voice> voice;
    float secondsLeft = 0.1f;
  };

  static inline std::vector<SoundSource*> sources;
  // At the end of the program there is nothing to stop.
  static inline auto& ending = *new std::vector<std::unique_ptr<Voice>>;
  static inline auto& leaving = *new std::vector<Leaving>;
};

SoundSource::SoundSource() {
  [[maybe_unused]] static const bool isInEveryFrame = (Frames::At(Phase::Drawing, Playback::Update), true);
}
SoundSource::~SoundSource() { Stop(); }

void SoundSource::SetClip(std::shared_ptr<SoundClip> newClip) {
  if (clip == newClip) return;
  Stop();
  clip = std::move(newClip);
}

void SoundSource::Play(float fromSeconds) {
  Stop();
  if (!clip) return;
  place = std::fmod(static_cast<double>(fromSeconds) * clip->Rate(), clip->Samples());
  isPlaying = true;
  Playback::Add(*this);
}

void SoundSource::Stop() {
  if (!isPlaying) return;
  Playback::Remove(*this);
  isPlaying = isHeard = false;
  place = 0;
}

float SoundSource::Seconds() const { return clip ? static_cast<float>(place / clip->Rate()) : 0; }
void SoundSource::SetVolume(float newVolume) { volume = Clamp01(newVolume); }

}  // namespace engine

#include "engine/sound/Voice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alext.h>
#include <AL/efx.h>
#include <vorbis/vorbisfile.h>

#include <array>
#include <atomic>
#include <map>
#include <mutex>

#include "engine/sound/Sound.h"

namespace engine {

namespace {

ALenum FormatOf(int channels) { return channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16; }

/// Fills `samples`, and begins anew at the end of the clip when it loops. Answers how much there was.
size_t Decode(OggVorbis_File& ogg, std::vector<int16_t>& samples, bool loop) {
  char* bytes = reinterpret_cast<char*>(samples.data());
  size_t size = samples.size() * sizeof(int16_t), done = 0;
  while (done < size) {
    int section;
    long read = ov_read(&ogg, bytes + done, static_cast<int>(std::min<size_t>(size - done, 65536)), 0, 2, 1, &section);
    if (read > 0)
      done += static_cast<size_t>(read);
    else if (read == 0 && (!loop || ov_pcm_seek(&ogg, 0) != 0))
      break;
  }
  return done / sizeof(int16_t);
}

/// The room that a group of sounds echoes in.
struct Echo {
  ALuint slot = 0, reverb = 0;
  void Begin() const { alAuxiliaryEffectSloti(slot, AL_EFFECTSLOT_EFFECT, static_cast<ALint>(reverb)); }
  void End() const { alAuxiliaryEffectSloti(slot, AL_EFFECTSLOT_EFFECT, AL_EFFECT_NULL); }
};
std::map<std::string, Echo> echoes;

ALuint EchoOf(const MixerGroup& group) {
  Echo& echo = echoes[group.name];
  if (echo.slot) return echo.slot;
  alGenEffects(1, &echo.reverb);
  alEffecti(echo.reverb, AL_EFFECT_TYPE, AL_EFFECT_REVERB);
  alEffectf(echo.reverb, AL_REVERB_DECAY_TIME, group.reverbTime);
  alEffectf(echo.reverb, AL_REVERB_GAIN, group.reverbLevel);
  alGenAuxiliaryEffectSlots(1, &echo.slot);
  echo.Begin();
  return echo.slot;
}

}  // namespace

/// A reader that keeps about a second ahead of a long clip's sound. All streams are fed by one thread, or where sound
/// goes into memory, before each piece of it.
class Stream {
 public:
  Stream(const Path& file, double place, bool loop, ALuint source) : loop(loop), source(source) {
    ov_fopen(file.c_str(), &ogg);
    ov_pcm_seek(&ogg, static_cast<ogg_int64_t>(place));
    alGenBuffers(static_cast<ALsizei>(buffers.size()), buffers.data());
    free.assign(buffers.begin(), buffers.end());
    Feed(2);
    std::lock_guard lock(mutex);
    all.push_back(this);
  }

  ~Stream() {
    {
      std::lock_guard lock(mutex);
      std::erase(all, this);
    }
    alSourceStop(source);
    alSourcei(source, AL_BUFFER, 0);
    alDeleteBuffers(static_cast<ALsizei>(buffers.size()), buffers.data());
    ov_clear(&ogg);
  }

  static void FeedAll() {
    for (size_t i = 0;; ++i) {
      std::lock_guard lock(mutex);  // for one at a time: whoever starts another meanwhile must not wait
      if (i >= all.size()) return;
      all[i]->Feed(all[i]->buffers.size());
    }
  }

  bool HasRunDry() const {
    ALint state;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state == AL_STOPPED && !hasEnded;
  }

 private:
  void Feed(size_t count) {
    ALint played;
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played) {
      ALuint buffer;
      alSourceUnqueueBuffers(source, 1, &buffer);
      free.push_back(buffer);
    }
    std::vector<int16_t> samples(4096 * static_cast<size_t>(ogg.vi->channels));
    for (; count > 0 && !free.empty() && !hasEnded; --count) {
      size_t read = Decode(ogg, samples, loop);
      hasEnded = read < samples.size();
      alBufferData(free.back(), FormatOf(ogg.vi->channels), samples.data(),
                   static_cast<ALsizei>(read * sizeof(int16_t)), static_cast<ALsizei>(ogg.vi->rate));
      alSourceQueueBuffers(source, 1, &free.back());
      free.pop_back();
    }
  }

  static inline std::mutex mutex;
  static inline std::vector<Stream*> all;

  OggVorbis_File ogg;
  const bool loop;
  const ALuint source;
  std::array<ALuint, 8> buffers;
  std::vector<ALuint> free;
  std::atomic<bool> hasEnded = false;
};

void SoundClip::Prepare() {
  OggVorbis_File ogg;
  if (ov_fopen(file.c_str(), &ogg) != 0) return;
  std::vector<int16_t> decoded(static_cast<size_t>(samples * channels));
  Decode(ogg, decoded, false);
  ov_clear(&ogg);
  ALuint name;
  alGenBuffers(1, &name);
  alBufferData(name, FormatOf(channels), decoded.data(), static_cast<ALsizei>(decoded.size() * sizeof(int16_t)), rate);
  buffer = std::shared_ptr<const unsigned>(new unsigned(name), [](const unsigned* name) {
    alDeleteBuffers(1, name);
    delete name;
  });
}

std::unique_ptr<Voice> Voice::Make(SoundClip& clip, double place, bool loop, const MixerGroup* group) {
  if (!Sound::IsOpen()) return nullptr;
  alGetError();
  ALuint source;
  alGenSources(1, &source);
  if (alGetError() != AL_NO_ERROR) return nullptr;
  alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
  if (group && group->reverbTime > 0)
    alSource3i(source, AL_AUXILIARY_SEND_FILTER, static_cast<ALint>(EchoOf(*group)), 0, AL_FILTER_NULL);

  std::unique_ptr<Voice> voice(new Voice);
  voice->source = source;
  if (clip.IsStreamed()) {
    voice->stream = std::make_unique<Stream>(clip.file, place, loop, source);
  } else {
    if (!clip.buffer) clip.Prepare();
    voice->buffer = clip.buffer;
    alSourcei(source, AL_BUFFER, static_cast<ALint>(*clip.buffer));
    alSourcei(source, AL_SAMPLE_OFFSET, static_cast<ALint>(place));
  }
  return voice;
}

Voice::~Voice() {
  stream = nullptr;
  alDeleteSources(1, &source);
}

void Voice::Set(float volume, float pitch, bool loop) {
  alSourcef(source, AL_GAIN, volume);
  alSourcef(source, AL_PITCH, std::max(pitch, 0.01f));
  if (!stream) alSourcei(source, AL_LOOPING, loop);
}

void Voice::Start(const std::vector<Voice*>& voices) {
  std::vector<ALuint> sources;
  for (Voice* voice : voices) sources.push_back(voice->source);
  if (!sources.empty()) alSourcePlayv(static_cast<ALsizei>(sources.size()), sources.data());
}

bool Voice::IsSounding() const {
  ALint state;
  alGetSourcei(source, AL_SOURCE_STATE, &state);
  return state == AL_PLAYING;
}

bool Voice::HasRunDry() const { return stream && stream->HasRunDry(); }
void Voice::FeedStreams() { Stream::FeedAll(); }

void Voice::EndEchoes() {
  for (auto& [group, echo] : echoes) echo.End(), echo.Begin();
}

}  // namespace engine

#include "engine/sound/Voice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>
#include <fcntl.h>
#include <unistd.h>
#include <vorbis/vorbisfile.h>

#include <array>
#include <map>
#include <mutex>
#include <thread>

#include "engine/device/Device.h"
#include "engine/sound/Sound.h"

namespace engine {

namespace {

ALCdevice* device = nullptr;
bool isMemory = false;
std::vector<float> recorded;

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
ALuint EchoOf(const MixerGroup& group) {
  static std::map<std::string, ALuint> slots;
  ALuint& slot = slots[group.name];
  if (slot) return slot;
  ALuint reverb;
  alGenEffects(1, &reverb);
  alEffecti(reverb, AL_EFFECT_TYPE, AL_EFFECT_REVERB);
  alEffectf(reverb, AL_REVERB_DECAY_TIME, group.reverbTime);
  alEffectf(reverb, AL_REVERB_GAIN, group.reverbLevel);
  alGenAuxiliaryEffectSlots(1, &slot);
  alAuxiliaryEffectSloti(slot, AL_EFFECTSLOT_EFFECT, static_cast<ALint>(reverb));
  alDeleteEffects(1, &reverb);
  return slot;
}

/// ALSA has a dozen lines to say about a missing sound card, where one of ours will do.
ALCdevice* OpenQuietly() {
  int errors = dup(STDERR_FILENO), nowhere = open("/dev/null", O_WRONLY);
  dup2(nowhere, STDERR_FILENO);
  ALCdevice* opened = alcOpenDevice(nullptr);
  dup2(errors, STDERR_FILENO);
  close(errors);
  close(nowhere);
  return opened;
}

void UseOutput(ALCdevice* opened, const ALCint* attributes) {
  device = opened && alcMakeContextCurrent(alcCreateContext(opened, attributes)) ? opened : nullptr;
  std::atexit([] {
    ALCcontext* context = alcGetCurrentContext();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(device);
  });
}

}  // namespace

/// Reads a long clip about a second ahead of what is heard of it. All streams are fed by one thread, or where sound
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
    std::lock_guard lock(mutex);
    for (Stream* stream : all) stream->Feed(stream->buffers.size());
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
  if (!device || buffer || IsStreamed()) return;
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
  if (!device) return nullptr;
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
    clip.Prepare();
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

void Voice::Render(float seconds) {
  if (!isMemory) return;
  static double due = 0;
  for (due += static_cast<double>(seconds) * Sound::recordedRate; due >= 1;) {
    float piece[4096][2];
    int count = static_cast<int>(std::min(due, 4096.0));
    Stream::FeedAll();
    alcRenderSamplesSOFT(device, piece, count);
    for (int i = 0; i < count; ++i) recorded.push_back((piece[i][0] + piece[i][1]) / 2);
    due -= count;
  }
}

void Sound::OpenDevice() {
  if (device) return;
  const ALCint attributes[] = {ALC_HRTF_SOFT, ALC_FALSE, 0};
  UseOutput(OpenQuietly(), attributes);
  if (!device) return Device::Log(LogLevel::Warning, "no sound card can be used: the game is silent");
  static std::jthread feeder([](std::stop_token stop) {
    for (; !stop.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(50))) Stream::FeedAll();
  });
}

void Sound::OpenMemory() {
  if (device) return;
  const ALCint attributes[] = {ALC_FORMAT_CHANNELS_SOFT,
                               ALC_STEREO_SOFT,
                               ALC_FORMAT_TYPE_SOFT,
                               ALC_FLOAT_SOFT,
                               ALC_FREQUENCY,
                               recordedRate,
                               ALC_HRTF_SOFT,
                               ALC_FALSE,
                               0};
  UseOutput(alcLoopbackOpenDeviceSOFT(nullptr), attributes);
  isMemory = device;
}

std::vector<float> Sound::TakeRecorded() { return std::exchange(recorded, {}); }

bool Sound::WriteRecorded(const Path& file) {
  std::vector<float> heard = TakeRecorded();
  Bytes wav;
  auto write = [&](uint32_t value, int size) {
    for (; size > 0; --size, value >>= 8) wav.push_back(static_cast<uint8_t>(value));
  };
  auto writeName = [&](std::string_view name) { wav.insert(wav.end(), name.begin(), name.end()); };
  auto dataSize = static_cast<uint32_t>(heard.size() * 2);
  writeName("RIFF"), write(36 + dataSize, 4), writeName("WAVE");
  writeName("fmt "), write(16, 4), write(1, 2), write(1, 2);  // plain samples, one channel
  write(recordedRate, 4), write(recordedRate * 2, 4), write(2, 2), write(16, 2);
  writeName("data"), write(dataSize, 4);
  for (float sample : heard) write(static_cast<uint32_t>(static_cast<int>(std::clamp(sample, -1.0f, 1.0f) * 32767)), 2);
  return Files::Write(file, wav);
}

}  // namespace engine

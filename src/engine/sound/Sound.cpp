#include "engine/sound/Sound.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <fcntl.h>
#include <unistd.h>

#include <thread>

#include "engine/device/Device.h"
#include "engine/sound/Voice.h"

namespace engine {

namespace {

ALCdevice* device = nullptr;
bool isMemory = false, isRecording = false;
std::vector<float> recorded;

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

/// Not once the sound card has been unplugged.
bool IsConnected() {
  ALCint connected = ALC_FALSE;
  alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
  return connected;
}

}  // namespace

bool Sound::IsOpen() { return device && (isRecording || !isMemory) && IsConnected(); }

void Sound::OpenDevice() {
  if (device) return;
  if (auto settings = Files::FindContent("resources/openal.conf")) setenv("ALSOFT_CONF", settings->c_str(), false);
  const ALCint attributes[] = {ALC_HRTF_SOFT, ALC_FALSE, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
  UseOutput(OpenQuietly(), attributes);
  if (!device) return Device::Log(LogLevel::Warning, "no sound card can be used: the game is silent");
  static std::jthread feeder([](std::stop_token stop) {
    for (; !stop.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(50))) Voice::FeedStreams();
  });
}

void Sound::OpenMemory() {
  isRecording = true;
  if (device) return;
  const ALCint attributes[] = {ALC_FORMAT_CHANNELS_SOFT,
                               ALC_STEREO_SOFT,
                               ALC_FORMAT_TYPE_SOFT,
                               ALC_FLOAT_SOFT,
                               ALC_FREQUENCY,
                               recordedRate,
                               ALC_HRTF_SOFT,
                               ALC_FALSE,
                               ALC_OUTPUT_LIMITER_SOFT,
                               ALC_TRUE,
                               0};
  UseOutput(alcLoopbackOpenDeviceSOFT(nullptr), attributes);
  isMemory = device;
}

void Sound::SetLoudness(float decibels) { alListenerf(AL_GAIN, std::pow(10.0f, decibels / 20)); }

void Sound::SetPaused(bool paused) {
  if (device) paused ? alcDevicePauseSOFT(device) : alcDeviceResumeSOFT(device);
}

void Sound::Render(float seconds) {
  if (!isMemory || !isRecording) return;
  static double due = 0;
  for (due += static_cast<double>(seconds) * recordedRate; due >= 1;) {
    int count = static_cast<int>(std::min(due, 4096.0));
    size_t before = recorded.size();
    recorded.resize(before + 2 * static_cast<size_t>(count));
    Voice::FeedStreams();
    alcRenderSamplesSOFT(device, &recorded[before], count);
    due -= count;
  }
}

void Sound::EndRun() {
  constexpr float moment = 0.1f;
  Render(moment);  // stopped sounds still fade, into their echoes too
  Voice::EndEchoes();
  Render(moment);  // only this lets go of the old echoes
  isRecording = false;
  recorded.clear();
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
  writeName("fmt "), write(16, 4), write(1, 2), write(2, 2);  // plain samples, two channels
  write(recordedRate, 4), write(recordedRate * 4, 4), write(4, 2), write(16, 2);
  writeName("data"), write(dataSize, 4);
  for (float sample : heard) write(static_cast<uint32_t>(static_cast<int>(std::clamp(sample, -1.0f, 1.0f) * 32767)), 2);
  return Files::Write(file, wav);
}

}  // namespace engine

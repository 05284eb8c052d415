#include "engine/sound/SoundClip.h"

#include <vorbis/vorbisfile.h>

#include "engine/device/Device.h"

namespace engine {

SoundClip::SoundClip(std::string name, Path file) : name(std::move(name)), file(std::move(file)) {
  OggVorbis_File ogg;
  if (ov_fopen(this->file.c_str(), &ogg) != 0) return;
  samples = static_cast<int>(ov_pcm_total(&ogg, -1));
  rate = static_cast<int>(ogg.vi->rate);
  channels = ogg.vi->channels;
  ov_clear(&ogg);
}

std::shared_ptr<SoundClip> AssetLoader<SoundClip>::Load(std::string_view path) {
  auto file = Files::FindContent(Resources::FileOf(path, ".ogg"));
  auto clip = file ? std::make_shared<SoundClip>(std::string(path), *file) : nullptr;
  if (clip && clip->Samples() > 0) return clip;
  Device::Log(LogLevel::Warning, (clip ? "cannot read the sound " : "there is no sound ") + std::string(path));
  return nullptr;
}

std::vector<std::shared_ptr<SoundClip>> SoundClip::In(std::string_view folder) {
  std::vector<std::shared_ptr<SoundClip>> clips;
  for (const std::string& path : Resources::In(folder, ".ogg", Resources::Subfolders::Include))
    if (auto clip = Resources::Load<SoundClip>(path)) clips.push_back(std::move(clip));
  return clips;
}

}  // namespace engine

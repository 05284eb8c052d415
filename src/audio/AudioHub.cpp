#include "audio/AudioHub.h"

#include "audio/AudioManager.h"
#include "engine/maths/Functions.h"
#include "engine/maths/Random.h"
#include "engine/scene/Fields.h"
#include "engine/sound/Sound.h"
#include "heroine/Heroine.h"
#include "kit/Logging.h"

namespace {

using Group = VolumeFadeGroups::GroupNames;
using Start = LoopAudio::Start;
using Speeds = LoopAudio::Speeds;

constexpr int sourceCount = 68;

VolumeFadeGroups::GroupNames GroupOf(int source) {
  return source == EffectSources::landing ? Group::MainCharacterLand : Group::GameplayBasic;
}

/// The heroine's own steps and clothes are close by: they do not echo.
bool Echoes(int source) {
  using namespace EffectSources;
  return source != clothes && source != steps && source != landing && source != turning && source != mermaidHold;
}

constexpr Speeds smooth{0.5f, 0.5f, 0.5f}, quick{2, 2, 2}, lingering{2, 2, 0.13f};

struct AmbientLoopRow {
  AmbientLoop wantedAs;
  std::string_view clip;
  Speeds speeds = smooth;
  float SoundLevels::*level = nullptr;
  Group group = Group::GameplayBasic;
  Start start = Start::InFirstHalf;
};

constexpr AmbientLoopRow ambientLoopRows[] = {
    {AmbientLoop::Water, "_audio/amb_waterfall", smooth, &SoundLevels::waterAmbVol},
    {AmbientLoop::FireBlock, "_audio/_fireBlockFlame/", quick, &SoundLevels::fireBlockFireLoopVol, Group::GameplayBasic,
     Start::Loud},
    {AmbientLoop::Secret, "_audio/amb_secret", lingering, &SoundLevels::secretAmbVol, Group::Secret},
    {AmbientLoop::Bee, "_audio/_bee/sfx_beeloo", lingering, &SoundLevels::beeFlyingAmbVol, Group::BeeFlyingLoop},
    {AmbientLoop::ButterflySpawner, "_audio/_butterflySpawner/Dragonfly_Amb", lingering,
     &SoundLevels::dragonflyFlyingAmbVol, Group::ButterflySpawnerFlyingLoop},
    {AmbientLoop::LavaSinkingPlatform, "_audio/_lavaSinkingPlatform/DrumElevatorAutomaticMovementAmb"},
    {AmbientLoop::Lava, "_audio/Fire_lavaAmb"},
    {AmbientLoop::SpikyTurnySpin, "_audio/_spikyTurny/Bug_LarvaballSpinLoop"},
    {AmbientLoop::SpikyBlock, "_audio/_spikyBlock/spikyBlock_moving", quick},
    {AmbientLoop::Fan, "_audio/_fanAmbient/Cloud_fanAmb"},
    {AmbientLoop::Machinery, "_audio/_machinery/turning"},
    {AmbientLoop::PropellerPlatform, "_audio/_propellerPlatform/Cloud_PropellerplatformAmb"},
    {AmbientLoop::SquashBlockSpawner, "_audio/Sky_Amb_RisingplatformArea"},
    {AmbientLoop::FireBlockMoving, "_audio/_fireBlockMoving/fireblock_moving"},
    {AmbientLoop::SlipperySquashBlock, "_audio/_jellyBlock/jellyBlock_amb_moving"},
    {AmbientLoop::FreeFlyingPickup, "_audio/pickup_flutter_perLoop"},
    {AmbientLoop::Elevator, "_audio/_elevator/elevator_move"},
    {AmbientLoop::RollingSlot, "_audio/_slotMachine/Slotmachine_loop"},
    {AmbientLoop::Cricket, "_audio/_hub/Cricket_loop"},
    {AmbientLoop::PortalWater, "_audio/_levelPortal/Hub_waterfall_loop"},
    {AmbientLoop::PortalLava, "_audio/_levelPortal/Fire_lavaAmb"},
};

std::shared_ptr<const engine::MixerGroup> Find(const std::shared_ptr<engine::Mixer>& mixer, std::string_view group) {
  return mixer ? mixer->Find(group) : nullptr;
}

}  // namespace

AudioHub::AudioHub(const SoundLevels& levels)
    : levels(levels),
      masterMixer(engine::Resources::Load<engine::Mixer>("_audio/_mixers/masterMixer")),
      musicGroup(Find(masterMixer, "Music")),
      sfxReverbGroup(Find(masterMixer, "SfxReverb")),
      sfxNoReverbGroup(Find(masterMixer, "SfxNoReverb")),
      waterInside(*this, "_audio/amb_insidewater", {0.3f, 0.3f, 0.3f}),
      wind(*this, "_audio/amb_wind", {0.03f, 0.2f, 0.2f}),
      waves(*this, "_audio/amb_waves", {0.03f, 0.2f, 0.2f}),
      rain(*this, "_audio/Sky_Amb_Rain", {0.5f, 0.5f, 0.07f}),
      greenTorch(*this, "_audio/amb_torch_base", quick, Group::GreenTorchFire),
      clothFlap(*this, "_audio/amb_clothflap", {0.2f, 0.2f, 0.8f}, Group::MainCharacterFallClothFlap, Start::Anywhere),
      spikeRowRoll(*this, "_audio/_spikeRow/amb_WhiteSpikeWheelFallLouder", {0.1f, 0.1f, 0.1f}, Group::GameplayBasic,
                   Start::Loud),
      slowClock(*this, "_audio/sfx_clockTick_slow", quick, Group::GameplayBasic, Start::Beginning),
      fastClock(*this, "_audio/sfx_clockTick_fast", quick, Group::GameplayBasic, Start::Beginning) {
  for (int i = 0; i < sourceCount; ++i)
    fxAudioSources.emplace_back(volumeFadeGroups[GroupOf(i)], Echoes(i) ? sfxReverbGroup : sfxNoReverbGroup);
  for (const AmbientLoopRow& row : ambientLoopRows)
    ambientLoops.try_emplace(row.wantedAs, *this, row.clip, row.speeds, row.group, row.start);
  pools.emplace_back(volumeFadeGroups[Group::GameplayBasic], sfxReverbGroup);
  pools.emplace_back(volumeFadeGroups[Group::BeachTempleEntrance], sfxReverbGroup);
  pools.emplace_back(volumeFadeGroups[Group::UI], sfxReverbGroup);
  pools.emplace_back(volumeFadeGroups[Group::UI], sfxReverbGroup, true);
}

AudioHub& AudioHub::Current() {
  static AudioHub silent{SoundLevels()};
  AudioManager* manager = AudioManager::Instance();
  return manager ? manager->Hub() : silent;
}

void AudioHub::Open() {
  if (masterMixer) engine::Sound::SetLoudness(masterMixer->loudness);
  isOpen = true;
  for (size_t i = 0; i < ClipsIn("_audio/_spikeRow/_impact/").size(); ++i)
    spikeRowImpacts.emplace_back(volumeFadeGroups[Group::GameplayBasic], sfxReverbGroup);
  for (size_t i = 0; i < 2 * ClipsIn("_audio/_hubFallSequence/_stars/").size(); ++i)
    fallingStars.emplace_back(volumeFadeGroups[Group::GameplayBasic], sfxReverbGroup);
}

void AudioHub::MakeMusicLayers(std::string_view stage) {
  musicLayers.clear();
  auto music = engine::Resources::Load<StageMusic>("_audio/_music/stages");
  if (!music) return;
  for (const StageMusic::Stage& entry : music->stages) {
    if (entry.stage != stage) continue;
    for (const MusicLayer::Settings& layer : entry.layers)
      musicLayers.emplace_back(layer, levels.musicVol, volumeFadeGroups[Group::GameplayBasic], musicGroup);
    challengeLayer = entry.challengeLayer;
    challengePanicLayer = entry.challengePanicLayer;
  }
}

const std::vector<std::shared_ptr<engine::SoundClip>>& AudioHub::ClipsIn(std::string_view path) {
  auto [entry, isNew] = folders.try_emplace(path);
  if (isNew && isOpen) {
    entry->second.clips = engine::SoundClip::In(path);
    if (entry->second.clips.empty()) Logging::LogError("no sounds in " + std::string(path));
  }
  return entry->second.clips;
}

std::shared_ptr<engine::SoundClip> AudioHub::Clip(std::string_view path) {
  if (!isOpen) return nullptr;
  if (!path.ends_with('/')) return engine::Resources::Load<engine::SoundClip>(path);
  auto& clips = ClipsIn(path);
  if (clips.empty()) return nullptr;
  int count = static_cast<int>(clips.size());
  int& next = folders[path].next;
  return clips[static_cast<size_t>(std::exchange(next, (next + Random::Range(1, count)) % count))];
}

bool AudioHub::Play(int number, std::string_view clip, const SoundLevel& level) {
  EffectSource& source = Source(number);
  source.sound = clip;
  return source.Play(Clip(clip), level.DrawVolume(), level.DrawPitch());
}

void AudioHub::Update() {
  volumeFadeGroups.Update();
  FollowLevelObjects();
  FollowGreenTorches();
  for (MusicLayer& layer : musicLayers) layer.Update();
}

void AudioHub::FollowLevelObjects() {
  auto* heroine = Heroine::Instance();
  bool isInsideWater = heroine && heroine->IsInsideWater();
  if (!isInsideWater) waterInsideVolume = 1;
  waterInside.Follow(isInsideWater ? levels.waterInsideAmbVol * waterInsideVolume : -1);
  for (const AmbientLoopRow& row : ambientLoopRows) {
    float volume = Notices::FindLoopVolume(row.wantedAs);
    if (row.wantedAs == AmbientLoop::Water && isInsideWater) volume = -1;
    if (volume != -1 && row.level) volume *= levels.*row.level;
    ambientLoops.at(row.wantedAs).Follow(volume);
  }
}

/// Flames roar when the heroine runs past and her draught bends them.
void AudioHub::FollowGreenTorches() {
  float volume = Notices::FindLoopVolume(AmbientLoop::GreenTorch);
  if (volume == -1) return greenTorch.Stop();
  auto* heroine = Heroine::Instance();
  float speed = heroine ? std::abs(heroine->HorizontalVelocity()) : 0;
  float bend = std::max(0.0f, Notices::FindLoopVolume(AmbientLoop::GreenTorchBend)) * InverseLerp(2, 4, speed);
  greenTorch.Follow(volume * levels.greenTorchFireAmbVol + bend * levels.greenTorchFireAmbVolBend,
                    1 + bend * levels.greenTorchFireAmbPitchBend);
}

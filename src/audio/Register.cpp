#include "audio/AmbientSound.h"
#include "audio/AudioManager.h"
#include "audio/AudioRainTrigger.h"
#include "audio/AudioSfxTrigger.h"
#include "audio/CutsceneAudio.h"
#include "audio/MusicLayerFade.h"
#include "audio/RainSound.h"
#include "audio/SoundEmitter.h"
#include "kit/Notices.h"

void RegisterAudio() {
  Register<AudioManager>({.create = 90, .late = 900});
  Register<CutsceneAudio>();
  Register<AmbientSound>();
  Register<AudioRainTrigger>();
  Register<RainSound>();
  Register<AudioSfxTrigger>();
  Register<MusicLayerFade>();

  Register<OutsideWaterSoundEmitter>();
  Register<CricketSoundEmitter>();
  Register<LavaSoundEmitter>();
  Register<FanSoundEmitter>();
  Register<MachinerySoundEmitter>();
  Register<SquashBlockSpawnerSoundEmitter>();
  Notices::AddLoopVolume(AmbientLoop::Water, SoundEmitter::FindLoopVolume<AmbientLoop::Water>);
  Notices::AddLoopVolume(AmbientLoop::Cricket, SoundEmitter::FindLoopVolume<AmbientLoop::Cricket>);
  Notices::AddLoopVolume(AmbientLoop::Lava, SoundEmitter::FindLoopVolume<AmbientLoop::Lava>);
  Notices::AddLoopVolume(AmbientLoop::Fan, SoundEmitter::FindLoopVolume<AmbientLoop::Fan>);
  Notices::AddLoopVolume(AmbientLoop::Machinery, SoundEmitter::FindLoopVolume<AmbientLoop::Machinery>);
  Notices::AddLoopVolume(AmbientLoop::SquashBlockSpawner,
                         SoundEmitter::FindLoopVolume<AmbientLoop::SquashBlockSpawner>);
}

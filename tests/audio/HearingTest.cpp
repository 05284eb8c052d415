#include <gtest/gtest.h>

#include "audio/AudioHub.h"
#include "audio/AudioManager.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sound.h"
#include "engine/time/Time.h"
#include "kit/GameTime.h"

using namespace engine;

namespace {

float torchVolume = -1;

/// The mean loudness of a recording between two moments.
float Loudness(const std::vector<float>& heard, float from, float to) {
  float sum = 0;
  auto at = [](float second) { return 2 * static_cast<size_t>(second * Sound::recordedRate); };
  size_t first = at(from), last = at(to);
  for (size_t i = first; i < last; ++i) sum += heard[i] * heard[i];
  return std::sqrt(sum / static_cast<float>(last - first));
}

}  // namespace

// A minute of the game with its real sounds, judged by what comes out of the speaker.
TEST(Hearing, AMinuteOfTheGameCanBeFollowedByEar) {
  Time::StepByHand();
  Sound::OpenMemory();
  GameTime::Start();
  Notices::AddLoopVolume(AmbientLoop::GreenTorch, [] { return torchVolume; });
  AudioManager& manager = Scenes::New("sound")->Add<AudioManager>();
  manager.Hub().MakeMusicLayers("S1_2");
  Sound::TakeRecorded();

  for (int frame = 0; frame < 60 * 60; ++frame) {
    float second = static_cast<float>(frame) / 60;
    auto at = [&](float time) { return frame == static_cast<int>(time * 60); };
    if (at(2)) AudioManager::PlayMainCharacterWalkStoneAudioClip(1, 1);
    if (at(5)) AudioManager::PlayObjectLandInWaterAudioClip();
    torchVolume = second >= 10 && second < 20 ? (second - 10) / 10 : -1;  // she walks up to it, then is gone
    if (at(25)) AudioManager::FadeInMusicLayer(AudioManager::MusicLayerNames::Layer3, -1, false, false);
    if (at(45)) AudioManager::FadeVolumeGameplay(1, AudioManager::Levels().pauseFadeOutVol, 0.3f, 0.3f);
    if (at(50)) AudioManager::FadeVolumeGameplay(AudioManager::Levels().pauseFadeOutVol, 1, 0.3f, 0.3f);
    if (at(55)) AudioManager::FadeOutMusicLayer(AudioManager::MusicLayerNames::Layer3, 1, false);
    Frames::Run(1 / 60.0f);
    GameTime::Update();
  }
  std::vector<float> heard = Sound::TakeRecorded();
  auto loudness = [&](float from, float to) { return Loudness(heard, from, to); };
  constexpr float silence = 1e-4f;

  EXPECT_LT(loudness(0, 2), silence);
  EXPECT_GT(loudness(2, 2.1f), 100 * silence) << "the step";
  EXPECT_LT(loudness(4, 5), silence);
  EXPECT_GT(loudness(5, 5.5f), 100 * silence) << "the splash";
  EXPECT_LT(loudness(9, 10), silence);

  EXPECT_GT(loudness(13, 15), 2 * loudness(10, 12)) << "the torch comes nearer";
  EXPECT_GT(loudness(18, 20), 1.3f * loudness(13, 15));
  EXPECT_LT(loudness(22, 25), silence);

  EXPECT_GT(loudness(30, 35), 5 * loudness(25, 25.2f)) << "the music fades in";
  // The challenge has the most even music.
  EXPECT_NEAR(loudness(46, 50) / loudness(41, 45), 0.4f, 0.12f) << "the pause";
  EXPECT_GT(loudness(51, 55), 0.8f * loudness(41, 45));
  EXPECT_LT(loudness(58, 60), silence) << "the music is gone";

  Frames::Quit();
}

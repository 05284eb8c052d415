#include "audio/AudioManager.h"

#include <gtest/gtest.h>

#include "audio/AudioHub.h"
#include "audio/AudioPlayer.h"
#include "engine/scene/Scene.h"
#include "engine/time/Time.h"
#include "kit/GameTime.h"
#include "support/Logged.h"
#include "support/SteppedByHand.h"

using namespace engine;

namespace {

float beeVolume = -1;

/// A scene with a sound hub, at 50 frames a second.
class AudioManagerTest : public testing::Test {
 protected:
  AudioManagerTest() {
    Time::StepByHand();
    GameTime::Start();
    [[maybe_unused]] static bool hasBee = (Notices::AddLoopVolume(AmbientLoop::Bee, [] { return beeVolume; }), true);
    Scenes::New("sound")->Add<AudioManager>();
    Run(0.02f);
  }
  ~AudioManagerTest() override {
    AudioManager::Instance()->object().DestroyNow();
    Run(0.02f);
  }

  void Run(float seconds) {
    for (int frame = 0; frame < static_cast<int>(seconds * 50 + 0.5f); ++frame) {
      Frames::Run(0.02f);
      GameTime::Update();
    }
  }
  FadedSource& Source(int number) { return AudioHub::Current().Source(number); }
};

}  // namespace

TEST_F(AudioManagerTest, ADistantObjectDoesNotCutOffANearerOne) {
  AudioManager::PlayBeetleJumpAudioClip(0.5f);
  AudioManager::PlayBeetleJumpAudioClip(0.3f);
  EXPECT_FLOAT_EQ(Source(53).Volume(), 0.5f);
  AudioManager::PlayBeetleJumpAudioClip(0.8f);
  EXPECT_FLOAT_EQ(Source(53).Volume(), 0.8f);
  AudioManager::PlayFacePlatformShootWakeUpAudioClip(0.2f);  // another sound on the same source
  EXPECT_FLOAT_EQ(Source(53).Volume(), 0.2f);
  Run(3);
  AudioManager::PlayFacePlatformShootWakeUpAudioClip(0.1f);
  EXPECT_FLOAT_EQ(Source(53).Volume(), 0.1f);
}

TEST_F(AudioManagerTest, ThePearlSoundDependsOnTheScore) {
  auto special = SoundClip::In("_audio/_pickupSpecial");
  struct Case {
    int score;
    size_t clip;
  };
  for (auto [score, clip] : {Case{-1, 4}, {0, 4}, {6, 0}, {25, 0}, {26, 1}, {100, 1}, {101, 2}, {300, 2}, {301, 3}}) {
    AudioManager::PlayMainCharacterPickupPearlAudioClip(score);
    EXPECT_EQ(Source(46).Clip(), special[clip]) << "score " << score;
  }
  std::shared_ptr<SoundClip> last;
  for (int i = 0; i < 30; ++i) {  // white pearls draw from a handful, never the same one twice in a row
    AudioManager::PlayMainCharacterPickupPearlAudioClip(1 + i % 5);
    EXPECT_NE(Source(0).Clip(), std::exchange(last, Source(0).Clip()));
  }
}

TEST_F(AudioManagerTest, LoopsPlayWhileLevelObjectsAskForThem) {
  LoopAudio& bee = AudioHub::Current().ambientLoops.at(AmbientLoop::Bee);
  beeVolume = 0.6f;
  Run(0.5f);
  EXPECT_TRUE(bee.IsPlaying());
  beeVolume = -1;
  Run(0.5f);
  EXPECT_TRUE(bee.IsPlaying()) << "fades out slowly";
  Run(1);
  EXPECT_FALSE(bee.IsPlaying());
}

TEST_F(AudioManagerTest, AMenuDimsTheGameButNotTheInterface) {
  AudioManager::PlayRainLoopAmbientAudioClip(1);
  AudioPlayer::uiScoreCountLoop.Play();
  Run(1);
  AudioManager::FadeVolumeGameplay(1, 0.4f, 0.3f, 0.3f);
  GameTime::SetTimeScale(0);
  Run(1);
  VolumeFadeGroups& groups = AudioHub::Current().volumeFadeGroups;
  EXPECT_FLOAT_EQ(groups[VolumeFadeGroups::GroupNames::GameplayBasic].Volume(), 0.4f);
  EXPECT_EQ(groups[VolumeFadeGroups::GroupNames::UI].Volume(), 1);

  Logged logged;
  AudioManager::FadeVolumeGameplay(0.4f, 1, 0.3f, 0.3f, false, 1);
  AudioManager::FadeVolumeGameplay(0.4f, 0, 0.3f, 0.3f);
  EXPECT_EQ(logged.Lines().size(), 1u) << "a fade that waits refuses all others";
  Run(2);
  EXPECT_EQ(groups[VolumeFadeGroups::GroupNames::GameplayBasic].Volume(), 1);
}

TEST_F(AudioManagerTest, TheGameFallsSilentAtOnceButTheInterfaceDoesNot) {
  AudioHub& hub = AudioHub::Current();
  hub.MakeMusicLayers("S1_2");
  AudioManager::FadeInMusicLayer(AudioManager::MusicLayerNames::Layer0, -1, false, true);
  AudioManager::StopMusicLayers();
  EXPECT_FALSE(hub.musicLayers[0].IsPlaying());
  Logged logged;
  AudioManager::StopMusicLayers();
  EXPECT_EQ(logged.Lines(), std::vector<std::string>{"no music playing"});

  AudioManager::PlayBeetleDungBallBreakAudioClip(1);
  AudioPlayer::uiScoreCountLoop.Play();
  auto isInterfaceHeard = [&] {
    return std::any_of(hub.pools.begin(), hub.pools.end(), [](AudioSourcePool& pool) {
      auto* source = pool.Find(&AudioPlayer::uiScoreCountLoop);
      return source && source->IsPlaying();
    });
  };
  AudioManager::StopAudioGameplay();
  EXPECT_FALSE(Source(52).IsPlaying());
  EXPECT_TRUE(isInterfaceHeard());
  AudioPlayer::Clear();
  EXPECT_FALSE(isInterfaceHeard());
}

TEST_F(AudioManagerTest, TheSettingsScaleTheLoudness) {
  for (float setting : {0.0f, 0.1f, 0.5f, 1.0f}) {
    AudioManager::SetMusicVolume(setting);
    AudioManager::SetSfxVolume(1 - setting);
    EXPECT_NEAR(AudioHub::Current().musicGroup->gain, setting, 0.02f);
    EXPECT_NEAR(AudioHub::Current().sfxReverbGroup->gain, 1 - setting, 0.02f);
    EXPECT_NEAR(AudioHub::Current().sfxNoReverbGroup->gain, 1 - setting, 0.02f);
  }
  AudioManager::SetSfxVolume(1);
}

// The spread of their loudness once stayed the same however softly she came down: of two small steps one was not heard.
TEST(AudioManager, SoftLandingsSoundAlike) {
  struct : SteppedByHand {
  } game;
  Scenes::Load("1-1");
  game.Run(3);
  for (int i = 0; i < 100; ++i) {
    AudioManager::PlayMainCharacterLandAudioClip(true, 0.1f);
    EXPECT_NEAR(AudioHub::Current().Source(EffectSources::landing).Volume(), 0.09f, 0.011f);
  }
}

TEST(AudioManager, WithoutAHubEverythingIsSilent) {
  AudioManager::PlayVaseSmashAudioClip();
  AudioManager::PlayRotoballRollAudioClip(1, 1);
  AudioManager::PlayMainCharacterPickupPearlAudioClip(15);
  AudioManager::PlaySpikeRowImpactClip(0);
  AudioManager::PlayClock(true);
  AudioManager::FadeInCoreMusicLayers(3, -1, false);
  AudioPlayer::PlayRandom(AudioPlayer::discShotBounce, 1);
  EXPECT_FALSE(AudioManager::PlayHubFallingSequenceStarClip());
  EXPECT_FALSE(AudioManager::IsPlayingClock(true));
  EXPECT_FALSE(AudioHub::Current().Source(11).IsPlaying());
}

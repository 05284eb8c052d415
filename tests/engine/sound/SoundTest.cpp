#include "engine/sound/Sound.h"

#include <gtest/gtest.h>

#include <deque>

#include "engine/scene/Scene.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Time.h"
#include "support/Logged.h"
#include "support/TemporaryFolder.h"

using namespace engine;

namespace {

std::vector<float> Hear(float seconds) {
  Sound::TakeRecorded();
  for (int frame = 0; frame < static_cast<int>(seconds * 64 + 0.5f); ++frame) Frames::Run(1 / 64.0f);
  return Sound::TakeRecorded();
}

float Loudest(const std::vector<float>& heard) {
  float loudest = 0;
  for (float sample : heard) loudest = std::max(loudest, std::abs(sample));
  return loudest;
}

class SoundTest : public testing::Test {
 protected:
  SoundTest() {
    Time::StepByHand();
    Sound::OpenMemory();
  }

  std::shared_ptr<SoundClip> tone = Resources::Load<SoundClip>("sounds/tone");    // half a second
  std::shared_ptr<SoundClip> ticks = Resources::Load<SoundClip>("sounds/ticks");  // 31 s, streamed, one a second
};

}  // namespace

TEST_F(SoundTest, StemsStayInStepForEver) {
  std::deque<SoundSource> stems(6);
  for (SoundSource& stem : stems) {
    stem.SetClip(ticks);
    stem.loop = true;
    stem.SetVolume(0);
    stem.Play();
  }
  Hear(2.5f);
  stems[0].SetVolume(0.1f);
  Hear(0.1f);
  std::vector<float> one = Hear(1);
  ASSERT_GT(Loudest(one), 0.01f);

  Hear(7 * 31 - 1.1f);  // silent or not
  for (SoundSource& stem : stems) stem.SetVolume(0.1f);
  Hear(0.1f);
  std::vector<float> six = Hear(1);
  for (size_t i = 0; i < one.size(); ++i) ASSERT_NEAR(six[i], 6 * one[i], 0.001f) << "at sample " << i;
  EXPECT_NEAR(stems[3].Seconds(), 3.6f, 0.03f);
}

TEST_F(SoundTest, ASourcePlaysItsClipForItsTimeAndIsHeardAsLoudAsItsGroup) {
  SoundSource source;
  source.Play();
  EXPECT_FALSE(source.IsPlaying()) << "without a clip";

  auto mixer = Resources::Load<Mixer>("sounds/mixer");
  source.SetClip(tone);
  source.group = mixer->Find("loud");
  source.Play();
  float loud = Loudest(Hear(0.4f));
  EXPECT_TRUE(source.IsPlaying());
  source.SetClip(tone);  // disturbs nothing
  EXPECT_NEAR(source.Seconds(), 0.38f, 0.03f);
  Hear(0.2f);
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_EQ(Loudest(Hear(0.2f)), 0);

  mixer->Set("QuietVolume", -20);
  source.group = mixer->Find("quiet");
  source.pitch = 2;
  source.loop = true;
  source.Play(0.3f);
  EXPECT_NEAR(Loudest(Hear(1)), loud / 10, loud / 100);
  EXPECT_TRUE(source.IsPlaying());
  source.loop = false;
  Hear(0.25f);  // half a second at twice the speed
  EXPECT_FALSE(source.IsPlaying());

  source.Play();
  source.SetClip(ticks);
  EXPECT_FALSE(source.IsPlaying()) << "another clip ends it";
}

TEST_F(SoundTest, NoEchoReachesTheNextRun) {
  {
    SoundSource source;
    source.SetClip(tone);
    source.group = std::make_shared<MixerGroup>(MixerGroup{.name = "cave", .reverbTime = 3, .reverbLevel = 1});
    source.Play();
    EXPECT_GT(Loudest(Hear(0.3f)), 0);
  }
  Sound::EndRun();
  Sound::OpenMemory();
  EXPECT_EQ(Loudest(Hear(0.5f)), 0);
}

TEST_F(SoundTest, ASoundThatIsCutOffDoesNotClick) {
  auto findSharpestBend = [](const std::vector<float>& heard) {  // a click is one, a tone bends slowly
    float sharpest = 0;
    for (size_t i = 4; i < heard.size(); ++i)
      sharpest = std::max(sharpest, std::abs(heard[i] - 2 * heard[i - 2] + heard[i - 4]));
    return sharpest;
  };
  SoundSource source;
  source.SetClip(tone);
  for (int cut = 0; cut < 8; ++cut) {  // at different heights of the wave
    source.Play();
    Hear(0.1f);
    std::vector<float> heard = Hear(0.1f + 1 / 64.0f * static_cast<float>(cut));
    float whilePlaying = findSharpestBend(heard);
    source.Stop();
    std::vector<float> after = Hear(0.1f);
    heard.insert(heard.end(), after.begin(), after.end());
    EXPECT_LT(findSharpestBend(heard), 2 * whilePlaying);
    EXPECT_EQ(Loudest(Hear(0.1f)), 0);
  }
}

TEST_F(SoundTest, AMissingClipIsReportedOnceAndPlaysNothing) {
  Logged logged;
  for (int i = 0; i < 3; ++i) EXPECT_EQ(Resources::Load<SoundClip>("sounds/no such thing"), nullptr);
  EXPECT_EQ(logged.Lines().size(), 1u);
}

// Each long clip would be opened anew in every frame, and play would stutter.
TEST(SoundCard, IsLeftAloneOnceItIsUnplugged) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // the library reads its settings once in a process
  auto unplug = [] {
    TemporaryFolder folder;
    constexpr std::string_view settings =  // a card that works until it first plays something, 0.2 s later
        "[general]\ndrivers = wave\nperiod_size = 8192\n[wave]\nfile = /dev/full\n";
    Files::Write(folder.path / "settings", settings);
    setenv("ALSOFT_CONF", (folder.path / "settings").c_str(), true);
    Sound::OpenDevice();
    bool wasOpen = Sound::IsOpen();
    for (int tries = 0; tries < 100 && Sound::IsOpen(); ++tries) usleep(50'000);
    return wasOpen && !Sound::IsOpen();
  };
  EXPECT_EXIT(_exit(unplug() ? 0 : 1), testing::ExitedWithCode(0), "");
}

#include <gtest/gtest.h>

#include "audio/MusicLayer.h"
#include "engine/scene/Scene.h"
#include "engine/time/Time.h"
#include "kit/GameTime.h"
#include "support/Logged.h"

using namespace engine;

namespace {

/// One volume group, stepped at 60 frames a second.
class FadeTest : public testing::Test {
 protected:
  FadeTest() {
    Time::StepByHand();
    GameTime::Start();
  }

  template <class Condition>
  int FramesUntil(Condition condition) {
    for (int frame = 1; frame < 10000; ++frame) {
      Frames::Run(1 / 60.0f);
      GameTime::Update();
      group.Update();
      for (MusicLayer* layer : layers) layer->Update();
      if (condition()) return frame;
    }
    return -1;
  }
  void Run(float seconds) {
    int left = static_cast<int>(seconds * 60 + 0.5f);
    FramesUntil([&] { return --left <= 0; });
  }

  VolumeFadeGroup group;
  std::vector<MusicLayer*> layers;
  std::shared_ptr<SoundClip> tone = Resources::Load<SoundClip>("sounds/tone");
};

}  // namespace

TEST_F(FadeTest, SpeedIsARateWithALargestStep) {
  struct Case {
    float speed;
    int frames;
  };
  for (auto [speed, frames] : {Case{0.3f, 37}, {1, 20}, {180000, 20}}) {
    group.FadeToVolume(0, 1, speed, speed);
    EXPECT_EQ(FramesUntil([&] { return group.Volume() == 1; }), frames) << "at speed " << speed;
  }
}

TEST_F(FadeTest, ASilencedSourceStopsUnlessItKeepsItsPlace) {
  FadedSource stops(group, nullptr, true), goesOn(group, nullptr, true);
  goesOn.keepPlayingWhenZeroVolume = true;
  for (FadedSource* source : {&stops, &goesOn}) {
    ASSERT_TRUE(source->Play(tone, 0.8f, 1));
    source->FadeToVolume(0, 1, 1);
  }
  EXPECT_EQ(FramesUntil([&] { return stops.Volume() == 0; }), 20);
  EXPECT_EQ(FramesUntil([&] { return !stops.IsPlaying(); }), 3);  // more than 0.04 s
  Run(1);
  EXPECT_TRUE(goesOn.IsPlaying());

  group.SetVolume(0.5f);
  goesOn.FadeToVolume(1, 1, 1);
  Run(1);
  EXPECT_FLOAT_EQ(goesOn.Volume(), 0.4f);  // base x fade x group
}

TEST_F(FadeTest, AGroupRefusesANewVolumeWhileItFades) {
  Logged logged;
  group.FadeToVolume(0, 1, 1);
  group.SetVolume(1);
  EXPECT_EQ(logged.Lines(), std::vector<std::string>{"can't set volume while fading volume"});
  Run(1);
  EXPECT_EQ(group.Volume(), 0);
}

TEST_F(FadeTest, MusicWaitsForItsEntryAndExitPoints) {
  MusicLayer::Settings settings;
  settings.clip = "sounds/ticks";  // 31 s
  settings.fadeInSpeed = settings.fadeOutSpeed = 1000;
  settings.entryPoints = {20, 10, 99};
  settings.exitPoints = {15};
  MusicLayer layer(settings, 1, group, nullptr);
  layers = {&layer};
  layer.Start(0);
  Run(5);
  auto turn = [&](bool on) {  // seconds until the fade begins
    on ? layer.FadeIn(-1) : layer.FadeOut(-1, true);
    return static_cast<float>(FramesUntil([&] { return layer.IsFadedInOrFadingIn() == on; })) / 60;
  };
  EXPECT_NEAR(turn(true), 5, 0.1f);   // 10
  EXPECT_NEAR(turn(false), 5, 0.1f);  // 15
  Run(10);
  EXPECT_NEAR(turn(true), 16, 0.1f);  // 10 again, after the clip has come round
}

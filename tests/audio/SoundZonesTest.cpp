#include <gtest/gtest.h>

#include "audio/AudioHub.h"
#include "audio/AudioPlayer.h"
#include "audio/SoundEmitter.h"
#include "engine/scene/Scene.h"
#include "engine/time/Time.h"
#include "kit/GameTime.h"
#include "pickups/TriggerPickup.h"

using namespace engine;

// What the heroine hears when she walks into the zones of a level.
TEST(SoundZones, StartMusicRainAndSounds) {
  Time::StepByHand();
  GameTime::Start();
  Scenes::Load("soundZones");
  auto run = [](float seconds) {
    for (int frame = 0; frame < static_cast<int>(seconds * 50); ++frame) {
      Frames::Run(0.02f);
      GameTime::Update();
    }
  };
  auto enter = [](const char* zone) { Scenes::Find(zone)->Require<TriggerPickup>().Pickedup(Side::Left, false); };
  run(0.1f);
  AudioHub& hub = AudioHub::Current();
  hub.MakeMusicLayers("S1_2");

  Vector3 size = Scenes::Find("stream")->Require<OutsideWaterSoundEmitter>().Bounds().Size();
  EXPECT_NEAR(size.x, 10, 0.01f) << "the zone turns with its object, but does not grow with it";
  EXPECT_NEAR(size.y, 4, 0.01f);

  enter("rain");
  run(0.1f);
  EXPECT_TRUE(hub.rain.IsPlaying());

  enter("secret");
  run(0.1f);
  auto* secret = hub.pools[0].Find(&AudioPlayer::mainCharacterEnterSecretArea);
  ASSERT_TRUE(secret);
  EXPECT_NEAR(secret->Seconds(), 0.6f, 0.05f);
  EXPECT_EQ(secret->Volume(), 1) << "without a fade speed it is loud at once";
  run(0.3f);
  Scenes::Find("secret")->Require<TriggerPickup>().Arm();
  enter("secret");
  run(0.1f);
  EXPECT_NEAR(secret->Seconds(), 0.6f, 0.05f) << "it plays again once its zone is armed again";

  for (int visit = 0; visit < 2; ++visit) {
    enter("music");
    run(1);
    EXPECT_TRUE(hub.musicLayers[1].IsFadedInOrFadingIn()) << "visit " << visit;
    Scenes::Find("music")->Require<TriggerPickup>().MainCharacterLeftFromSide(Side::Left);
    hub.musicLayers[1].FadeOut(1, false);
    run(1);
    EXPECT_FALSE(hub.musicLayers[1].IsFadedInOrFadingIn());
  }
  Frames::Quit();
}

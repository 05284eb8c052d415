#include <random>

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "kit/GameTime.h"
#include "support/Logged.h"
#include "support/TestScene.h"

#include <gmock/gmock.h>

using namespace engine;

// A child plays with the screen: taps, and drags of any speed.
TEST(RandomPlay, BreaksNothingAndLeavesHerFree) {
  constexpr int seconds = 300;
  constexpr float patience = 15;
  TestScene scene("sandbox");
  Logged logged;
  std::mt19937 random(7);
  std::uniform_real_distribution<float> share(0, 1);
  Vector2 screen(Screen::Width(), Screen::Height());
  Vector3 place;
  float still = 0;
  for (float time = 0; time < seconds;) {
    float x = share(random), speed = share(random) < 0.3f ? 0 : (share(random) - 0.5f) * 0.1f;
    Input::FingerDown(0, screen * Vector2(x, 0.3f));
    for (int frames = static_cast<int>(share(random) * 40); frames >= 0 && x >= 0 && x <= 1; --frames, x += speed) {
      Input::FingerMove(0, screen * Vector2(x, 0.3f));
      scene.Run(1 / 60.0f);
    }
    Input::FingerUp(0);
    scene.Run(0.2f);
    float passed = GameTime::time - time;
    time = GameTime::time;
    still = scene.Heroine().object().Position() == place ? still + passed : 0;
    place = scene.Heroine().object().Position();
    ASSERT_LT(still, patience) << "stuck at " << place.x << ", " << place.y;
  }
  EXPECT_THAT(logged.Lines(), testing::IsEmpty());
}

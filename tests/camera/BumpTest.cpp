#include "camera/Bump.h"

#include <gtest/gtest.h>

#include "camera/CameraFollow.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "kit/GameTime.h"
#include "support/Level.h"

using namespace engine;

TEST(Bump, ShakesTheViewAndPutsItBack) {
  Level level({"....", "....", "####"});
  Bump& bump = *Bump::OfMainCamera();
  Object& camera = Camera::Main()->object();
  Vector3 rest = camera.Position();
  Vector2 farthest{};
  for (int i = 0; i < 30; ++i) {  // a rumble
    bump.AddBump(0, GameTime::deltaTime * 20);
    level.Run(1 / 60.0f);
    farthest = glm::max(farthest, glm::abs(Flat(camera.Position() - rest)));
  }
  EXPECT_EQ(farthest.x, 0);
  EXPECT_GT(farthest.y, 0.1f);
  level.Run(3);
  EXPECT_EQ(bump.BumpPower(), Vector2(0));
  EXPECT_EQ(camera.Position(), rest);
}

TEST(Bump, CanBeTriedOutWithAKeyByThoseWhoBuildStages) {
  Level level({"....", "....", "####"});
  Input::SetKey(Key::Seven, true);
  level.Run(0.1f);
  EXPECT_EQ(Bump::OfMainCamera()->BumpPower(), Vector2(0)) << "not by players";
  Device::SetPlatform(Device::Kind::Editor);
  level.Run(1 / 60.0f);
  EXPECT_GT(Bump::OfMainCamera()->BumpPower().x, 0.1f);
  Device::SetPlatform(Device::Kind::Phone);
  Input::Reset();
}

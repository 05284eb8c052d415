#include "hub/power/EnergyCable.h"

#include "engine/sprites/SpriteAnimator.h"
#include "hub/power/EnergyCableConnector.h"
#include "services/SaveGame.h"
#include "support/Logged.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

namespace {

/// A cable that runs 4 units to the right, meets its connector there, and runs 6 units up.
struct Cable : TestScene {
  Cable() : TestScene("cables") {}
  EnergyCable& cable = Get<EnergyCable>("bent");
  engine::Vector2 Light() const { return cable.EvaluatePosition() - engine::Flat(cable.object().Position()); }
  int LampsOn() const {
    int count = 0;
    for (const engine::Object* child : cable.object().Children())
      count += child->name == "energyCableLight" && child->IsActive();
    return count;
  }
};

}  // namespace

TEST(EnergyCable, LightRunsToTheConnectorAndLaterOnToTheEnd) {
  Cable c;
  EXPECT_EQ(c.LampsOn(), 0);
  c.cable.StartPoweringUpFromStartToConnectorAndDisappear(false, false);
  float time = c.cable.FindAnimationTimeFromStartToConnectorAndDisappear();
  EXPECT_NEAR(time, 4 * 0.22f, 0.01f);
  c.Run(time / 4);
  EXPECT_GT(c.Light().x, 1);
  EXPECT_EQ(c.Light().y, 0);
  EXPECT_EQ(c.LampsOn(), 1);
  EXPECT_TRUE(c.RunUntil(time, [&] { return !c.cable.IsPoweringUp(); }));
  EXPECT_EQ(c.LampsOn(), 0) << "it has run off its end";

  c.cable.StartPoweringUpFromConnectorToEndAndDontDisappear({});
  EXPECT_TRUE(c.RunUntil(2, [&] { return !c.cable.IsPoweringUp(); }));
  c.Run(1);
  EXPECT_NEAR(c.Light().y, 6, 0.01f);
  EXPECT_EQ(c.LampsOn(), 1) << "this half stays lit";
  c.cable.PoweredDown();
  EXPECT_EQ(c.LampsOn(), 0);
}

TEST(EnergyCableConnector, IsStillLitWhenSheComesBack) {
  using enum SaveGame::LevelPortalData::States;
  SaveGame::Clear();
  SaveGame::UpdateLevelPortalData("levelPortal_s1_1", AlreadyShownCompletingSequence);
  SaveGame::UpdateLevelPortalData("levelPortal_s1_2", NotShownCompletingSequence);
  TestScene scene("hubPortals");
  scene.Run(0.1f);
  const engine::Object& door = scene.Get<EnergyCableConnector>("connectorStory").object();
  EXPECT_TRUE(door.Get<engine::SpriteAnimator>("lightsTop")->IsPlaying("lightsTop_on"));
  EXPECT_TRUE(door.Get<engine::SpriteAnimator>("lightsCharge0")->IsPlaying("lights_charged0"));
}

TEST(EnergyCableConnector, SaysWhatIsMissingInTheWrongPlace) {
  Logged log;
  engine::Scenes::New("lamp")->Add<EnergyCableConnector>();
  ASSERT_EQ(log.Lines().size(), 1u);
  EXPECT_NE(log.Lines()[0].find("lamp can't be a connector"), std::string::npos) << log.Lines()[0];
}

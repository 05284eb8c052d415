#include "stage/SaveTotem.h"

#include "engine/scene/Templates.h"
#include "heroine/MainCharacterMove.h"
#include "objects/SwitchPlatform.h"
#include "support/Level.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

TEST(SaveTotem, SinksUnderHerAndBecomesHerCheckpoint) {
  TestScene scene("streams");
  auto& totem = scene.Get<SaveTotem>("saveTotem");
  float height = totem.GetSprite().Bounds().Size().y;
  scene.DropHeroine({4.4f, 4});
  scene.Run(4);
  EXPECT_TRUE(totem.HasBeenActivated());
  EXPECT_LT(totem.GetSprite().Bounds().Size().y, height / 3);
  EXPECT_NEAR(MainCharacterMove::Instance()->RespawnPosition().x, 4.4f, 0.01f);
  EXPECT_TRUE(scene.Heroine().IsOnTheFloor());
}

TEST(SaveTotem, CannotBeFlownOverTooFast) {
  for (float shift : {0.4f, 0.8f}) {
    Level level({"..............................", "..1...........................", "..............................",
                 "..........2...................", "##############################"});
    level.frame = 1 / 30.0f;
    auto& totem = level.Add<SaveTotem>("_prefabs/saveTotem", level.At('2') + engine::Vector3(shift, 0, 0));
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    level.Run(0.5f);
    heroine.ClimbOnDragonfly();
    heroine.MoveToPosition(level.At('1'));
    level.Run(0.1f);
    level.Drag(0.9f, 0.1f);
    level.Run(0.1f);
    EXPECT_GT(heroine.object().Position().x, totem.object().Position().x + 1);
    EXPECT_TRUE(totem.HasBeenActivated()) << shift;
  }
}

TEST(SaveTotem, IsNotMissedWhenAFrameTakesLong) {
  Level level({"................", ".1..............", "######..........", "######..........", "######.2........",
               "################"});
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  auto& totem = level.Add<SaveTotem>("_prefabs/saveTotem", level.At('2') - engine::Vector3(0.2f, 0, 0));
  level.Run(0.5f);
  level.frame = 0.15f;
  level.Drag(0.9f, 0.6f);
  EXPECT_GT(heroine.object().Position().x, totem.object().Position().x + 1);
  EXPECT_TRUE(totem.HasBeenActivated());
}

TEST(SaveTotem, StandsOnAPlatformThatIsStillPassable) {
  TestScene scene("objects");
  auto& platform = scene.Get<SwitchPlatform>("waiting");
  ASSERT_TRUE(platform.isIgnored);
  engine::Object& totem = *Instantiate(engine::Templates::Find("_prefabs/saveTotem"),
                                       platform.object().Position() + engine::Vector3(0, 2, 0));
  scene.Run(0.1f);
  EXPECT_NEAR(totem.Position().y, platform.Bounds().Max().y, 0.1f);
}

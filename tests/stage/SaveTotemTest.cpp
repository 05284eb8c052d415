#include "stage/SaveTotem.h"

#include "heroine/MainCharacterMove.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

TEST(SaveTotem, SinksUnderHerAndBecomesThePlaceOfHerReturn) {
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

#include "hub/slates/StorySlateSideArrow.h"

#include <gtest/gtest.h>

#include "engine/scene/Templates.h"
#include "support/Level.h"

TEST(StorySlateSideArrow, ComesBackLookingToTheOtherSide) {
  Level level({"..."});
  auto& arrow =
      *Instantiate(engine::Templates::Find("_prefabs/_storySlates/sideArrow"), {})->Get<StorySlateSideArrow>();
  const auto& picture = *arrow.object().GetBelow<engine::Sprite>();
  arrow.Appear();
  level.Run(0.5f);
  arrow.Reappear(false);
  EXPECT_TRUE(level.RunUntil(0.5f, [&] { return picture.color.a == 0; }));
  EXPECT_TRUE(level.RunUntil(0.5f, [&] { return picture.color.a == 1; }));
  EXPECT_TRUE(picture.flipX);
}

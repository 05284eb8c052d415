#include "hub/portals/LevelPortalBackgroundStar.h"

#include "support/TestScene.h"

#include <gtest/gtest.h>

TEST(LevelPortalBackgroundStar, FillTheViewAndVanishAgain) {
  TestScene scene("secrets");
  auto count = [] { return engine::Scenes::All<LevelPortalBackgroundStar>().size(); };
  LevelPortalBackgroundStar::Show();
  scene.Run(3);
  size_t shown = count();
  EXPECT_GT(shown, 10u);
  for (const auto* star : engine::Scenes::All<LevelPortalBackgroundStar>())
    EXPECT_GT(star->object().GetBelow<engine::Sprite>()->color.a, 0) << "all have come by now";
  LevelPortalBackgroundStar::Hide();
  scene.Run(0.3f);
  EXPECT_EQ(count(), 0u) << "they are back in their pool";
}

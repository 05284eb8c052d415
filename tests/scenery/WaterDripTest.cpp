#include "scenery/WaterDrip.h"

#include "support/Level.h"

#include <gtest/gtest.h>

TEST(WaterDrip, HangsFromTheCeilingAndSplashesOnTheFloor) {
  Level level({"#####", "..c..", ".....", "..d..", ".....", "..f..", "#####"});
  engine::Object& dripper = level.Add("_prefabs/_decorations/waterDripSpawner", level.At('d'));
  float ceiling = level.At('c').y + 0.2f, floor = level.At('f').y - 0.2f;
  EXPECT_NEAR(dripper.Position().y, ceiling, 0.2f);

  auto drop = [] {
    std::vector<WaterDrip*> drops = engine::Scenes::All<WaterDrip>();
    return drops.empty() ? nullptr : drops[0];
  };
  ASSERT_TRUE(level.RunUntil(8, [&] { return drop(); }));
  float lowest = ceiling;
  ASSERT_TRUE(level.RunUntil(3, [&] {
    if (drop()) lowest = drop()->object().Position().y;
    return !drop();
  })) << "it never went back to its pool";
  EXPECT_NEAR(lowest, floor + 0.35f, 0.06f);
}

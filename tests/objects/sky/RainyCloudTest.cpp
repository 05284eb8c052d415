#include "objects/sky/RainyCloudBody.h"

#include "effects/FxSprite.h"
#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;

TEST(RainyCloud, StrikesHerUnlessARoofShieldsHer) {
  for (bool hasRoof : {false, true}) {
    Level level({"..2.....", "........", "........", "........", "........", hasRoof ? ".####..." : "........",
                 "........", "........", "........", "........", "..1.....", "########"});
    Heroine& heroine = level.AddHeroine('1');
    level.Add("_prefabs/rainyCloud", level.At('2'));
    EXPECT_EQ(level.RunUntil(6, [&] { return heroine.IsDying(); }), !hasRoof);
  }
}

TEST(RainyCloud, ItsDropsSplashOnTheGround) {
  Level level({"..2.....", "........", "........", "........", "........", "........", "1.......", "########"});
  level.AddHeroine('1');
  level.Add("_prefabs/rainyCloud", level.At('2'));
  float ground = level.CellCenter(0, 1).y - 0.2f;
  std::vector<FxSprite*> splashes;
  auto isRaining = [&] {
    splashes = engine::Scenes::All<FxSprite>();
    std::erase_if(splashes, [](auto* each) {
      return !each->object().template GetBelow<SpriteAnimator>()->IsPlaying("rainDropSplash");
    });
    return !splashes.empty();
  };
  ASSERT_TRUE(level.RunUntil(5, isRaining));
  EXPECT_NEAR(splashes[0]->object().Position().y, ground, 0.1f);
}

#include "objects/sky/RainyCloudBody.h"

#include "collision/Sprite.h"
#include "effects/FxSprite.h"
#include "support/Level.h"

#include <gmock/gmock.h>

#include <set>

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

// As on later floors of a run, where the clock goes on.
TEST(RainyCloud, IsSeenAlsoWhenItsLifeBeginsWithAPour) {
  Level level({"..2.....", "........", "........", "########"});
  level.Run(2);
  Object& cloud = level.Add(R"({"template": "_prefabs/rainyCloud", "components": [
      {"type": "RainyCloudBody", "stateSlots": [["Appear", 1, 0], ["Pouring", 7, 0], ["Idle", 1.5, 0]]}]})",
                            level.At('2'));
  level.Run(0.1f);
  EXPECT_TRUE(cloud.Get<engine::SpriteAnimator>("mainSprite/sprite")->IsPlaying("cloudBody"));
}

TEST(RainyCloud, PuffsWhereSheComesInAndWhereSheLeaves) {
  Level level({"...............", "...............", "......2........", "..1............", "###############"});
  Heroine& heroine = level.AddHeroine('1');
  auto& body = *level.Add("_prefabs/rainyCloud", level.At('2')).Get<Sprite>("mainSprite");
  level.Run(1.8f);  // it has gathered, and will not strike yet
  Box cloud = body.Bounds();
  std::set<float> puffs;
  level.Drag(0.9f, 0.8f, [&] {
    for (FxSprite* effect : engine::Scenes::All<FxSprite>(Inactive::Skip))
      if (effect->object().GetBelow<SpriteAnimator>()->IsPlaying("dustEnterCloud"))
        puffs.insert(effect->object().Position().x);
  });
  EXPECT_GT(heroine.object().Position().x, cloud.Max().x);
  EXPECT_THAT(puffs, testing::ElementsAre(cloud.Min().x, cloud.Max().x));
}

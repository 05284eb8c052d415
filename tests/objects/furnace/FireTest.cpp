#include <gtest/gtest.h>

#include "enemies/furnace/FireShots.h"
#include "objects/furnace/BouncyFireball.h"
#include "objects/furnace/FireBlock.h"
#include "objects/furnace/FireBlockFire.h"
#include "objects/furnace/FireBreathingStatue.h"
#include "objects/furnace/LavaDrop.h"
#include "support/Level.h"

using engine::Vector3;

namespace {

template <class T>
std::vector<T*> Seen() {
  return engine::Scenes::All<T>(Inactive::Skip);
}

}  // namespace

TEST(FireBlock, BurnsOnTheSidesThatItsTimetableNames) {
  struct {
    const char *slot, *fields;
    int left, right, up, down;
  } cases[] = {{"OpenSingle", "", 0, 1, 0, 0},
               {"OpenSingle", R"("startFireAngle": 90, )", 0, 0, 1, 0},
               {"OpenFourway", "", 1, 1, 1, 1},
               {"OpenTwoway", R"("startFireAngleOffsets": [0, 90], )", 0, 0, 1, 1},
               {"OpenSingle", R"("shotType": "Round", "startFireAngle": 180, )", 1, 0, 0, 0}};
  for (auto& expected : cases) {
    Level level({".........", ".........", ".........", "....1....", ".........", ".........", "........."});
    level.Add(
        R"({"template": "_prefabs/fireBlock", "children": [{"name": "block", "components": [{"type": "FireBlock", )" +
            std::string(expected.fields) + R"("stateSlots": [[")" + expected.slot + R"(", 9, 0]]}]}]})",
        level.At('1'));
    level.Run(1.5f);
    int left = 0, right = 0, up = 0, down = 0;
    auto count = [&](const Object& shot) {
      Vector3 offset = shot.Position() - level.At('1') + Vector3(0, 0.2f, 0);
      ++(std::abs(offset.x) > std::abs(offset.y) ? offset.x > 0 ? right : left : offset.y > 0 ? up : down);
    };
    for (auto* puff : Seen<FireBlockFire>()) count(puff->object());
    for (auto* sun : Seen<RoundShot>()) count(sun->object());
    EXPECT_EQ(left > 0, expected.left) << expected.slot << expected.fields;
    EXPECT_EQ(right > 0, expected.right) << expected.slot << expected.fields;
    EXPECT_EQ(up > 0, expected.up) << expected.slot << expected.fields;
    EXPECT_EQ(down > 0, expected.down) << expected.slot << expected.fields;
  }
}

TEST(FireBlock, BurnsOnlyWhileSheIsNear) {
  Level level({".............", "..1..2....3..", "#############"});
  level.Add(R"({"template": "_prefabs/fireBlock", "children": [{"name": "block", "components": [
    {"type": "FireBlock", "triggerBehaviour": "ShootWhileOverlapping", "startFireAngle": 90, "stateSlots": [["OpenSingle", 9, 0], ["Close", 1, 0]]}]}]})",
            level.At('1'));
  Heroine& heroine = level.AddHeroine('3');
  level.Run(1.5f);
  EXPECT_TRUE(Seen<FireBlockFire>().empty());
  heroine.MoveToPosition(level.At('2') + Vector3(0, 0.4f, 0));
  level.Run(1.5f);
  EXPECT_FALSE(Seen<FireBlockFire>().empty());
  heroine.MoveToPosition(level.At('3') + Vector3(0, 0.4f, 0));
  level.Run(1.5f);
  EXPECT_TRUE(Seen<FireBlockFire>().empty());
}

TEST(FireBreathingStatue, SitsDownAndSpitsToBothSides) {
  Level level({"..............", ".......1......", "..............", "..............", "##############"});
  auto& statue = level.Add<FireBreathingStatue>("_prefabs/fireBreathingStatue", level.At('1'));
  EXPECT_TRUE(level.RunUntil(5, [&] { return Seen<FireShot>().size() == 2; }));
  EXPECT_NEAR(statue.object().Position().y, level.CellCenter(0, 1).y - 0.2f, 0.01f);
  level.Run(0.5f);
  float x = statue.object().Position().x;
  auto shots = Seen<FireShot>();
  EXPECT_LT(shots[0]->object().Position().x, x - 1);
  EXPECT_GT(shots[1]->object().Position().x, x + 1);
}

TEST(FireBreathingStatue, SpitsOnceMoreInTheOldDirectionWhenTheNextVolleyComesTooSoon) {
  Level level({"..............", ".......1......", "##############"});
  level.Add(R"({"template": "_prefabs/fireBreathingStatue", "components": [{"type": "FireBreathingStatue",
    "stateSlots": [["ShootLeft", 0.1, 0], ["ShootRight", 9, 0]]}]})",
            level.At('1'));
  level.Run(0.5f);
  EXPECT_EQ(Seen<FireShot>().size(), 3u);
}

TEST(LavaDrop, HurtsOnlyWhileItFalls) {
  Level level({"#########", "....1....", ".........", ".........", ".........", "....2....", "#########"});
  level.Add("_prefabs/lavaDropSpawner", level.At('1'));
  ASSERT_TRUE(level.RunUntil(1, [&] { return !Seen<LavaDrop>().empty(); }));
  const auto& drop = Seen<LavaDrop>()[0]->object();
  auto& sprite = drop.Require<GenericSprite>();
  EXPECT_TRUE(sprite.isIgnored) << "it grows";
  EXPECT_NEAR(drop.Position().y, level.CellCenter(0, 5).y + 0.2f, 0.05f) << "on the ceiling";
  ASSERT_TRUE(level.RunUntil(2, [&] { return !sprite.isIgnored; }));
  ASSERT_TRUE(level.RunUntil(2, [&] { return sprite.isIgnored; }));
  EXPECT_NEAR(drop.Position().y, level.CellCenter(0, 1).y - 0.2f + 0.55f, 0.05f) << "its tip is on the floor";
  Heroine& heroine = level.AddHeroine('2');
  EXPECT_TRUE(level.RunUntil(5, [&] { return heroine.IsDying(); }));
}

TEST(BouncyFireball, LeapsThereAndBack) {
  Level level({"..............", "..............", "..............", "..............", "..............",
               "..............", "...1..........", "%%%%%%%%%%%%%%"});
  auto& ball = level.Add<BouncyFireball>("_prefabs/bouncyFireball", level.At('1'));
  Vector3 home = level.At('1');
  auto isAt = [&](float x) {
    return [&, x] { return !ball.isIgnored && std::abs(ball.object().Position().x - x) < 0.1f; };
  };
  for (float x : {home.x + 1.9f, home.x + 0.1f, home.x + 1.9f}) EXPECT_TRUE(level.RunUntil(4, isAt(x))) << x;
  EXPECT_TRUE(level.RunUntil(4, [&] { return ball.object().Position().y > home.y + 2.5f; }));
  EXPECT_TRUE(level.RunUntil(2, [&] { return ball.isIgnored; })) << "it is in the melt";
  EXPECT_TRUE(ball.object().Get<engine::Sprite>("overlaySprite")->visible) << "its glow fades";
}

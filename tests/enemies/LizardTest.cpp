#include <gtest/gtest.h>

#include "collision/Sprite.h"
#include "enemies/BaseEnemy.h"
#include "kit/Notices.h"
#include "support/Level.h"

namespace {

struct LizardTest : testing::Test {
  /// A lizard with a timetable of its own, at the mark 1.
  Object& AddLizard(const std::string& commandSlots, const std::string& children = "[]") {
    return level.Add(R"({"template": "_prefabs/_enemies/lizard", "components": [
      {"type": "Lizard", "commandSlots": )" +
                         commandSlots + R"(}], "children": )" + children + "}",
                     level.At('1'));
  }
  static Sprite& Part(const Object& lizard, const char* name) { return *lizard.Get<Sprite>(name); }

  Level level{{"......................", "......................", "......................", "......................",
               "......................", ".0............1....2..", "######################"}};
};

}  // namespace

TEST_F(LizardTest, ShootsAsItsTimetableSays) {
  struct Case {
    const char* command;
    Vector2 farthest;  // corner of the tongue, from its root
  };
  for (Case expected : {Case{"ShootLeft", {-3.5f, 0}},
                        {"ShootRight", {3.5f, 0}},
                        {"ShootTowardsPlayer", {-3.5f, 0}},
                        {"ShootUp", {0, 3.5f}}}) {
    SCOPED_TRACE(expected.command);
    if (!Heroine::Instance()) level.AddHeroine('0');
    Object& lizard = AddLizard(std::string("[[\"Invisible\", 0.1, 0], [\"") + expected.command + "\", 90, 0]]");
    Sprite& tongue = Part(lizard, "tongue");
    level.Run(0.1f);
    ASSERT_TRUE(level.RunUntil(3, [&] { return tongue.object().IsActive(); }));
    level.Run(0.4f);
    Box box = tongue.Bounds();
    Vector3 root = tongue.object().Position();
    EXPECT_NEAR(expected.farthest.x < 0 ? box.Min().x - root.x : box.Max().x - root.x, expected.farthest.x, 0.2f);
    EXPECT_NEAR(box.Max().y - root.y, expected.farthest.y, 0.2f);
    EXPECT_TRUE(level.RunUntil(1, [&] { return !tongue.object().IsActive(); }));
    lizard.DestroyNow();
  }
}

TEST_F(LizardTest, DiesOfABounceAndComesBackWithHerNextLife) {
  Object& lizard = AddLizard(R"([["Appear", 60, 0]])");
  auto& body = static_cast<BaseEnemy&>(Part(lizard, "body"));
  Heroine& heroine = level.AddHeroine('0');
  level.Run(0.6f);
  heroine.MoveToPosition(lizard.Position() + Vector3(0, 2, 0));
  EXPECT_TRUE(level.RunUntil(3, [&] { return body.isIgnored; })) << "she has bounced off it";
  EXPECT_FALSE(heroine.IsDying());
  EXPECT_TRUE(level.RunUntil(1, [&] { return body.IsHidden(); }));
  EXPECT_TRUE(body.HasSpawnedPrize());
  Notices::mainCharacterSpawn.Call(false);
  EXPECT_TRUE(body.IsUsable() && !body.IsHidden());
}

TEST_F(LizardTest, StirsTheEarthBeforeItThrowsHerUp) {
  constexpr float warningTime = 0.6f;
  Object& lizard = AddLizard(R"([["Invisible", 1, 0], ["Appear", 9, 0]])");
  Heroine& heroine = level.AddHeroine('1');
  level.Run(0.5f);
  ASSERT_TRUE(level.RunUntil(3, [&] { return Part(lizard, "body").IsUsable(); }));
  level.Run(warningTime);
  EXPECT_TRUE(heroine.IsOnTheFloor());
  level.Run(0.5f);
  EXPECT_FALSE(heroine.IsOnTheFloor() || heroine.IsDying());
}

TEST_F(LizardTest, WaitsUntilSheEntersItsZone) {
  Object& lizard = AddLizard(R"([["Invisible", 1, 0], ["Appear", 9, 0]])",
                             R"([{"template": "_prefabs/triggerPickup", "position": [2, 0.5]}])");
  Heroine& heroine = level.AddHeroine('0');
  level.Run(3);
  EXPECT_FALSE(Part(lizard, "body").IsUsable());
  heroine.MoveToPosition(level.At('2') + Vector3(0, 2.5f, 0));
  EXPECT_TRUE(level.RunUntil(2, [&] { return Part(lizard, "body").IsUsable(); }));
}

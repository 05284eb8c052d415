#include <gtest/gtest.h>

#include "enemies/ClayheadSeries.h"
#include "enemies/Vase.h"
#include "kit/Notices.h"
#include "support/Level.h"

namespace {

void DropHerOn(Heroine& heroine, const Object& thing) {
  heroine.MoveToPosition(thing.Position() + Vector3(0, 1.5f, 0));
}

}  // namespace

TEST(Vase, BreaksOnceForItsPrizeAndCallsTheNext) {
  Level level({"..........", "..........", "..........", "..........", "0....1....", "##########"});
  Heroine& heroine = level.AddHeroine('0');
  Object& both = level.Add(R"({"name": "vases", "children": [
    {"template": "_prefabs/_enemies/vase", "name": "first", "components": [{"type": "Vase", "nextAppearVase": "../second"}]},
    {"template": "_prefabs/_enemies/vase", "name": "second", "position": [2, 0], "components": [{"type": "Vase", "triggerBehaviour": "TriggeredExternally"}]}]})",
                           level.At('1'));
  Vase &first = *both.Get<Vase>("first"), &second = *both.Get<Vase>("second");
  level.Run(0.1f);
  EXPECT_TRUE(second.IsHidden());
  DropHerOn(heroine, first.object());
  EXPECT_TRUE(level.RunUntil(3, [&] { return first.HasSpawnedPrize(); }));
  EXPECT_FALSE(second.IsHidden());
  EXPECT_TRUE(level.RunUntil(1, [&] { return first.IsHidden(); }));
  Notices::mainCharacterSpawn.Call(false);
  EXPECT_FALSE(first.IsHidden());
  EXPECT_TRUE(second.IsHidden()) << "it waits again";
}

TEST(ClayheadSeries, MovesOnWhenSheBouncesOnOne) {
  Level level(
      {"..............", "..............", "..............", "..............", "0....1........", "##############"});
  Heroine& heroine = level.AddHeroine('0');
  Object& heads = level.Add(R"({"name": "heads", "components": [
    {"type": "ClayheadSeries", "steps": [{"clayheads": ["a", "b"]}, {"clayheads": ["c"]}]}], "children": [
    {"template": "_prefabs/_enemies/clayhead", "name": "a"},
    {"template": "_prefabs/_enemies/clayhead", "name": "b", "position": [2, 0]},
    {"template": "_prefabs/_enemies/clayhead", "name": "c", "position": [4, 0]}]})",
                            level.At('1'));
  level.Run(0.1f);
  auto isOut = [&](const char* name) { return heads.Get<Clayhead>(name)->IsIdle(); };
  EXPECT_TRUE(isOut("a") && isOut("b") && !isOut("c"));
  DropHerOn(heroine, *heads.Child("a"));
  EXPECT_TRUE(level.RunUntil(3, [&] { return isOut("c"); }));
  EXPECT_FALSE(isOut("a") || isOut("b"));
  Notices::mainCharacterSpawn.Call(false);
  EXPECT_TRUE(level.RunUntil(3, [&] { return isOut("a") && isOut("b") && !isOut("c"); })) << "in her next life";
}

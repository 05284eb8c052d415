#include <gtest/gtest.h>

#include "objects/furnace/ActivePlatform.h"
#include "objects/furnace/LavaSinkingPlatform.h"
#include "support/Level.h"

using engine::Vector3;

namespace {

const std::vector<std::string> pool{"............", "............", "............", "............", ".....1......",
                                    "............", "............", "............", "%%%%%%%%%%%%", "%%%%%%%%%%%%"};

}  // namespace

TEST(LavaSinkingPlatform, MovesToItsNextHeightEachTimeSheStepsOnIt) {
  Level level(pool);
  float surface = level.CellCenter(0, 1).y + 0.2f;
  auto& piston = level.Add<LavaSinkingPlatform>(
      R"({"template": "_prefabs/lavaSinkingPlatform", "components": [
        {"type": "LavaSinkingPlatform", "heights": [0.8, 1.6, -1.5], "triggerBehaviour": "TriggerMany", "stateSlots": [["Move", 1, 0]]}]})",
      {level.At('1').x, surface, 0});
  level.Run(0.1f);
  auto& body = *piston.object().Get<Sprite>("body");
  auto height = [&] { return body.Bounds().Max().y - surface; };
  EXPECT_NEAR(height(), 0.75f, 0.02f);
  Heroine& heroine = level.AddHeroine('1');
  for (float next : {1.55f, -1.55f}) {
    level.Run(1.5f);
    EXPECT_NEAR(height(), next, 0.02f);
    if (next < 0) break;
    EXPECT_TRUE(body.IsMainCharacterStanding()) << "it carries her";
    EXPECT_EQ(piston.FindAutomaticMovementLoopVolume(), -1) << "it has arrived";
    heroine.MoveToPosition(heroine.object().Position() + Vector3(0, 1, 0));
  }
  EXPECT_TRUE(heroine.IsDying()) << "it took her down";
  piston.BeginAnew();
  EXPECT_NEAR(body.object().Position().y, surface + 0.75f, 0.02f);
  EXPECT_TRUE(piston.object().Get<engine::SpriteAnimator>("foamFront")->IsPlaying("foam0_idleFront"));
}

// Whoever stepped off a lift and onto it again had turned its way round: it came to rest at the top, without her.
TEST(LavaSinkingPlatform, ALiftComesDownAgainThoughSheHasSteppedOntoItTwice) {
  Level level({"............", "............", "............", "............", "............", "............",
               "............", "...1....2...", "............", "############"});
  auto& lift = level.Add<LavaSinkingPlatform>("_prefabs/furnaceLift", level.At('1') - Vector3(0, 0.6f, 0));
  const auto& body = *lift.object().Get<Sprite>("body");
  Heroine& heroine = level.AddHeroine('1');
  ASSERT_TRUE(level.RunUntil(2, [&] { return body.IsMainCharacterStanding(); }));
  float floor = body.Bounds().Max().y;
  heroine.MoveToPosition(heroine.object().Position() + Vector3(0, 0.5f, 0));
  level.Run(3);
  EXPECT_GT(body.Bounds().Max().y, floor + 3);
  heroine.MoveToPosition(level.At('2'));
  level.Run(12);
  EXPECT_NEAR(body.Bounds().Max().y, floor, 0.1f);
}

TEST(LavaSinkingPlatform, RaisesTheNextInItsChain) {
  Level level(pool);
  float surface = level.CellCenter(0, 1).y + 0.2f;
  Object& chain = level.Add(R"({"name": "chain", "children": [
    {"template": "_prefabs/lavaSinkingPlatform", "name": "first", "components": [
      {"type": "LavaSinkingPlatform", "heights": [1.2], "triggerBehaviour": "None", "triggerOnSteppedOn": "../second"}]},
    {"template": "_prefabs/lavaSinkingPlatform", "name": "second", "position": [2.4, 0], "components": [
      {"type": "LavaSinkingPlatform", "heights": [0, 1.2], "triggerBehaviour": "None"}]}]})",
                            {level.At('1').x, surface, 0});
  level.Run(1);
  auto& second = *chain.Child("second")->Get<Sprite>("body");
  EXPECT_LT(second.Bounds().Max().y, surface);
  level.AddHeroine('1');
  level.Run(3);
  EXPECT_NEAR(second.Bounds().Max().y, surface + 1.15f, 0.02f);
}

TEST(ActivePlatform, TellsItsOwnerAndVanishesWhenSheLeavesIt) {
  Level level({"..............", "....1......2..", "..............", "..............", "##############"});
  auto& platform = level.Add<ActivePlatform>("_prefabs/activePlatform", level.At('1') - Vector3(0, 0.5f, 0));
  struct Owner : engine::Owner {
    void Hear(ActivePlatform&) { ++heard; }
    int heard = 0;
  } owner;
  platform.SetOnActiveMethod({&owner, &Owner::Hear});
  level.Run(1);
  Heroine& heroine = level.AddHeroine('1');
  level.Run(1.5f);
  EXPECT_EQ(owner.heard, 1);
  EXPECT_TRUE(platform.IsMainCharacterStanding()) << "it stays as long as she does";
  heroine.MoveToPosition(level.At('2'));
  EXPECT_TRUE(level.RunUntil(2, [&] { return platform.IsDisappeared(); }));
  platform.BeginAnew();
  level.Run(1);
  EXPECT_FALSE(platform.isIgnored);

  for (int lamp = 0; lamp < 2; ++lamp) {  // the owner lights it up to its last one
    platform.Activate(false);
    level.Run(1);
  }
  EXPECT_EQ(owner.heard, 1);
  heroine.MoveToPosition(level.At('1') + Vector3(0, 0.5f, 0));
  level.RunUntil(1, [&] { return platform.IsMainCharacterStanding(); });
  level.Run(0.1f);
  EXPECT_EQ(owner.heard, 1) << "its last lamp burns first";
  level.Run(1);
  EXPECT_EQ(owner.heard, 2);
}

#include "pickups/AnimatedPickup.h"

#include <gtest/gtest.h>

#include "kit/Pooling.h"
#include "stage/CurrentGameData.h"
#include "support/Level.h"
#include "support/Logged.h"

using engine::Vector3;

TEST(AnimatedPickup, IsCountedWhenSheTouchesItAndGoesBackToItsPool) {
  Level level({".......", "..0....", "....1..", "....2..", "#######"});
  level.AddHeroine('0');
  auto spawn = [&](Pooling::Prefab kind, char mark) {
    return engine::Ref<AnimatedPickup>(Pooling::Instance()->Spawn<AnimatedPickup>(kind, level.At(mark)));
  };
  auto resting = spawn(Pooling::Prefab::PearlStatic, '1'), falling = spawn(Pooling::Prefab::PearlPhysics, '2');
  level.Run(0.5f);
  EXPECT_EQ(CurrentGameData::Pearls(), 0);
  EXPECT_EQ(resting->object().Position(), level.At('1'));
  level.Drag(0.5f, 0.5f);
  level.Run(0.1f);
  EXPECT_EQ(CurrentGameData::Pearls(), 2);
  EXPECT_TRUE(resting->HasBeenPickedUp() && falling->HasBeenPickedUp());
  level.Run(1);
  EXPECT_FALSE(resting->object().IsActive() || falling->object().IsActive());
  EXPECT_EQ(spawn(Pooling::Prefab::PearlStatic, '1'), resting) << "used again";
  EXPECT_TRUE(resting->CanBePickedUp());
}

TEST(AnimatedPickup, ReportsWhenItCannotBePickedUp) {
  Level level({"...", "...", "###"});
  Logged log;
  auto& pickup = level.Add<AnimatedPickup>("_prefabs/_pickups/pearlStatic", level.CellCenter(1, 1));
  pickup.object().tag = "cloud";
  level.Run(0.1f);
  ASSERT_EQ(log.Lines().size(), 1u);
  EXPECT_NE(log.Lines()[0].find("pearlStatic can't be picked up"), std::string::npos) << log.Lines()[0];
}

TEST(AnimatedPickup, SwingsToAPlaceWhereItDisappears) {
  Level level({"..........", ".1......2.", "..........", "##########"});
  auto& pickup = level.Add<AnimatedPickup>("_prefabs/_pickups/pearlStatic", level.At('1'));
  pickup.SwitchToMovingToPosition(engine::Flat(level.At('1')), engine::Flat(level.At('2')), 1);
  Vector3 last;
  pickup.SetFinishedDisappearingMethod({&pickup, [&](AnimatedPickup&, bool) { last = pickup.object().Position(); }});
  EXPECT_TRUE(level.RunUntil(5, [&] { return last != Vector3(); }));
  constexpr float widestSwing = 1;
  EXPECT_LE(glm::distance(last, level.At('2')), widestSwing);
}

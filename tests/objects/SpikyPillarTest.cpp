#include "objects/SpikyPillar.h"

#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;
using Phases = SpikyPillar::Phases;

TEST(SpikyPillar, StrikesAcrossTheGapAfterItsWarning) {
  Level level({"##########", "..........", "....1.....", "..........", "..........", "..........", "..........",
               "....2.....", "##########"});
  auto& pillar = level.Add<SpikyPillar>("_prefabs/spikyPillar", level.At('1'));
  ASSERT_TRUE(level.RunUntil(6, [&] { return pillar.Phase() == Phases::Contracting; }));
  ASSERT_TRUE(level.RunUntil(2, [&] { return pillar.Phase() == Phases::Idling; }));
  EXPECT_NEAR(pillar.object().Position().y, level.CellCenter(0, 8).y - 0.2f, 0.01f) << "it sits on its ceiling";
  Heroine& heroine = level.AddHeroine('2');
  while (pillar.Phase() != Phases::Expanding) {
    ASSERT_FALSE(heroine.IsDying());
    level.Run(level.frame);
  }
  level.Run(0.4f);
  EXPECT_TRUE(heroine.IsDying());
}

TEST(SpikyPillar, CarriesHerOnItsBackUntilItGoesHome) {
  Level level({"##...2....##", "##........##", "##........##", "##........##", "##1.......##", "##........##",
               "##........##", "##........##", "##........##", "############"});
  auto& pillar = level.Add<SpikyPillar>("_prefabs/spikyPillar", level.At('1'));
  pillar.object().SetAngle(90);
  ASSERT_TRUE(level.RunUntil(6, [&] { return pillar.Phase() == Phases::Hitting; }));
  Heroine& heroine = level.AddHeroine('2');
  level.Run(1);
  EXPECT_TRUE(heroine.IsOnTheFloor());
  EXPECT_GT(heroine.object().Position().y, level.At('1').y);
  EXPECT_TRUE(level.RunUntil(3, [&] { return pillar.Phase() == Phases::Idling; }));
  level.Run(1);
  EXPECT_LT(heroine.object().Position().y, level.At('1').y);
  EXPECT_FALSE(heroine.IsDying());
}

#include "pickups/Hoop.h"

#include <gtest/gtest.h>

#include "kit/Notices.h"
#include "pickups/BaseSpawner.h"
#include "pickups/PhysicsPickup.h"
#include "support/TestScene.h"

TEST(Hoop, PaysInEachLifeWhenSheGoesThroughIt) {
  for (bool isThrough : {true, false}) {
    TestScene scene("spawners");
    Hoop& hoop = scene.Get<Hoop>(isThrough ? "hoop" : "upright hoop");
    for (int life = 0; life < 2; ++life) {
      engine::Vector2 place = engine::Flat(hoop.object().Position());
      scene.DropHeroine(place + engine::Vector2(0, 1.5f));
      ASSERT_TRUE(scene.RunUntil(2, [&] { return hoop.HasBeenPickedUp(); }));
      auto isOut = [] {
        auto all = engine::Scenes::All<PhysicsPickup>();
        return std::any_of(all.begin(), all.end(), [](auto* pickup) { return pickup->IsManagedByPool(); });
      };
      EXPECT_EQ(scene.RunUntil(0.3f, isOut), isThrough);
      scene.Run(1);
      EXPECT_FALSE(hoop.CanBePickedUp());
      scene.DropHeroine(place + engine::Vector2(-2.3f, 1.5f));  // beside it
      Notices::mainCharacterDie.Call();
      scene.Run(0.5f);
      EXPECT_TRUE(hoop.CanBePickedUp());
    }
  }
}

TEST(Hoop, ComesBackWhenSheDiedBeforeItPaid) {
  TestScene scene("spawners");
  Hoop& hoop = scene.Get<Hoop>("hoop");
  hoop.object().Require<BaseSpawner>().delaySpawningByTime = 0.5f;
  engine::Vector2 place = engine::Flat(hoop.object().Position());
  scene.DropHeroine(place + engine::Vector2(0, 1.5f));
  ASSERT_TRUE(scene.RunUntil(2, [&] { return hoop.HasBeenPickedUp(); }));
  scene.DropHeroine(place + engine::Vector2(-2.3f, 1.5f));  // beside it
  Notices::mainCharacterDie.Call();
  scene.Run(0.5f);
  EXPECT_TRUE(hoop.CanBePickedUp());
}

#include "scenery/Rain.h"

#include "engine/animation/Animator.h"
#include "support/Level.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

TEST(Rain, StaysWithTheCameraAndStopsOnRequest) {
  TestScene scene("rain");
  engine::Object& rain = *engine::Scenes::Find("rain");
  auto count = [&] {  // of its parts in view
    return std::ranges::count_if(rain.AllBelow<engine::Sprite>(), [](auto* part) { return part->color.a > 0; });
  };
  for (int i = 0; i < 30; ++i) {
    scene.Run(0.2f);
    for (const RainLayer* layer : engine::Scenes::All<RainLayer>()) {
      engine::Vector3 place = layer->object().Child("sprite")->LocalPosition();
      EXPECT_LE(std::abs(place.x), 3.2f);  // half of its picture, which repeats
      EXPECT_LE(std::abs(place.y), 3.2f);
    }
  }
  EXPECT_EQ(count(), 3);
  RainLayer::Disappear();
  RainFilter::Disappear();
  scene.Run(2);
  EXPECT_EQ(count(), 1);
  scene.Run(1);
  EXPECT_EQ(count(), 0);

  rain.SetActive(false);
  rain.SetActive(true);  // the next storm
  scene.Run(1);
  EXPECT_EQ(count(), 3);
}

TEST(Rain, FadesWithTheStorm) {
  Level level({"...", ".1.", "###"});
  engine::Object& sky = level.Add("_prefabs/_backgrounds/sky", level.At('1'));
  sky.Require<engine::Animator>().SetTrigger("Storm");
  level.Run(5);
  const engine::Sprite& drops = *engine::Scenes::All<RainLayer>().at(0)->object().GetBelow<engine::Sprite>();
  float full = drops.color.a, last = full;
  ASSERT_GT(full, 0);
  sky.Require<engine::Animator>().SetTrigger("Dawn");
  EXPECT_TRUE(level.RunUntil(5, [&] {
    EXPECT_GT(drops.color.a, last - full * 0.1f) << "it ends all at once";
    last = drops.color.a;
    return !drops.object().IsActive();
  }));
  EXPECT_LT(last, full * 0.1f);
}

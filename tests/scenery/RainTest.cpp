#include "scenery/Rain.h"

#include "kit/GameTime.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

TEST(Rain, StaysWithTheCameraAndStopsOnRequest) {
  TestScene scene("rain");
  auto count = [] { return engine::Scenes::All<RainLayer>().size() + engine::Scenes::All<RainFilter>().size(); };
  for (int i = 0; i < 30; ++i) {
    scene.Run(0.2f);
    for (const RainLayer* layer : engine::Scenes::All<RainLayer>()) {
      engine::Vector3 place = layer->object().Child("sprite")->LocalPosition();
      EXPECT_LE(std::abs(place.x), 3.2f);  // half of its picture, which repeats
      EXPECT_LE(std::abs(place.y), 3.2f);
    }
  }
  EXPECT_EQ(count(), 3u);
  RainLayer::Disappear();
  RainFilter::Disappear();
  scene.Run(2);
  EXPECT_EQ(count(), 1u);
  scene.Run(1);
  EXPECT_EQ(count(), 0u);
}

#include "engine/maths/Easings.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Easings, RunFromZeroToOne) {
  for (int i = 0; i <= static_cast<int>(Easing::BounceEaseInOut); ++i) {
    EXPECT_NEAR(Easings::Interpolate(0, static_cast<Easing>(i)), 0, 0.001f) << i;
    EXPECT_NEAR(Easings::Interpolate(1, static_cast<Easing>(i)), 1, 0.001f) << i;
  }
}

TEST(Easings, HaveTheirShapes) {
  struct {
    Easing easing;
    float p, expected;
  } cases[] = {
      {Easing::Linear, 0.3f, 0.3f},
      {Easing::QuadraticEaseIn, 0.5f, 0.25f},
      {Easing::CubicEaseOut, 0.5f, 0.875f},
      {Easing::QuinticEaseInOut, 0.25f, 0.015625f},
      {Easing::SineEaseInOut, 0.25f, 0.1464466f},
      {Easing::CircularEaseIn, 0.6f, 0.2f},
      {Easing::ExponentialEaseOut, 0.5f, 0.96875f},
      {Easing::ElasticEaseIn, 0.5f, -0.0220971f},
      {Easing::BackEaseOut, 0.5f, 1.375f},
      {Easing::BounceEaseOut, 4 / 11.0f, 1},
      {Easing::BounceEaseIn, 0.5f, 0.28125f},
  };
  for (const auto& [easing, p, expected] : cases)
    EXPECT_NEAR(Easings::Interpolate(p, easing), expected, 1e-4f) << static_cast<int>(easing);
}

TEST(Easings, FlashFiveTimesAndStayOn) {
  std::vector<float> peaks;
  auto at = [](int i) { return Easings::Flash(static_cast<float>(i) / 100); };
  for (int i = 1; i < 100; ++i)
    if (at(i) > at(i - 1) && at(i) >= at(i + 1)) peaks.push_back(at(i));
  EXPECT_EQ(peaks.size(), 4u);
  EXPECT_TRUE(std::is_sorted(peaks.begin(), peaks.end()));
  EXPECT_NEAR(at(100), 1, 0.001f);
}

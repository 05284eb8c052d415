#include "kit/Easings.h"

#include <gtest/gtest.h>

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

#include <gtest/gtest.h>

#include "engine/maths/Random.h"

using namespace engine;

TEST(Maths, AnglesAndWrapsKeepTheirRange) {
  EXPECT_FLOAT_EQ(DeltaAngle(350, 10), 20);
  EXPECT_FLOAT_EQ(DeltaAngle(0, 180), 180);
  EXPECT_FLOAT_EQ(DeltaAngle(10, 350), -20);
  EXPECT_FLOAT_EQ(Repeat(-0.5f, 2), 1.5f);
  EXPECT_FLOAT_EQ(InverseLerp(1, 0.8f, 0.9f), 0.5f);
  EXPECT_EQ(RoundToEven(2.5f), 2);
  EXPECT_EQ(RoundToEven(3.5f), 4);
  EXPECT_EQ(Normalized(Vector3(1e-7f, 0, 0)), Vector3(0));
}

TEST(Maths, BoxesThatTouchOverlap) {
  Box box({0, 0, 0}, {2, 2, 0});
  EXPECT_TRUE(box.Overlaps(Box({2, 0, 0}, {2, 2, 0})));
  EXPECT_FALSE(box.Overlaps(Box({2.01f, 0, 0}, {2, 2, 0})));
  EXPECT_TRUE(box.Contains({1, 1, 0}));
}

TEST(Maths, CurvesWrapIndependentlyAtEachEnd) {
  Curve curve = Curve::Line(1, 0, 3, 10);
  EXPECT_FLOAT_EQ(curve.At(2), 5);
  EXPECT_FLOAT_EQ(curve.At(0), 0);
  EXPECT_FLOAT_EQ(curve.At(9), 10);
  curve.after = Wrap::Loop;
  EXPECT_FLOAT_EQ(curve.At(4), 5);
  curve.after = Wrap::BackAndForth;
  EXPECT_FLOAT_EQ(curve.At(3.5f), 7.5f);
  EXPECT_FLOAT_EQ(Curve().At(1), 0);
}

TEST(Random, ARestoredStateRepeatsItsNumbers) {
  Random::Seed(112);
  Random::State state = Random::Save();
  float first = Random::Value();
  Random::Restore(state);
  EXPECT_EQ(Random::Value(), first);
  EXPECT_EQ(Random::Range(1, 1), 1);
}

#include "kit/ExtensionMethods.h"

#include <gtest/gtest.h>

#include "support/Logged.h"

using namespace ExtensionMethods;

TEST(ExtensionMethods, EdgesRunClockwiseRoundABox) {
  Box box = Box::Between({0, 0, 0}, {2, 1, 0});
  struct {
    Side side;
    Vector3 begin, end;
  } cases[] = {{Side::Bottom, {2, 0, 0}, {0, 0, 0}},
               {Side::Left, {0, 0, 0}, {0, 1, 0}},
               {Side::Top, {0, 1, 0}, {2, 1, 0}},
               {Side::Right, {2, 1, 0}, {2, 0, 0}}};
  for (auto& [side, begin, end] : cases)
    for (bool clockwise : {true, false}) {
      Vector3 p0, p1;
      GetEdgeEndPoints(box, side, clockwise, p0, p1);
      EXPECT_EQ(p0, clockwise ? begin : end);
      EXPECT_EQ(p1, clockwise ? end : begin);
      // There and back: a point comes to lie on the edge.
      float t = GetEdgeNormalizedCoordinate(box, side, {0.5f, 0.25f, 0}, clockwise);
      Vector3 onEdge = GetWorldPositionFromEdgeNormalizedCoordinate(box, t, side, clockwise);
      Vector3 expected = side.IsHorizontal() ? Vector3(0.5f, begin.y, 0) : Vector3(begin.x, 0.25f, 0);
      EXPECT_NEAR(glm::distance(onEdge, expected), 0, 1e-6f);
    }
}

TEST(ExtensionMethods, FindsTheSideNextToAPoint) {
  Box box = Box::Between({0, 0, 0}, {4, 2, 0});
  EXPECT_EQ(GetClosestSide(box, {0.5f, 1, 0}), Side::Left);
  EXPECT_EQ(GetClosestSide(box, {4.2f, 1, 0}), Side::Right);
  EXPECT_EQ(GetClosestSide(box, {2, 1.5f, 0}), Side::Top);
  EXPECT_EQ(GetClosestSide(box, {2, -0.5f, 0}), Side::Bottom);
}

TEST(ExtensionMethods, SearchesGiveUpAfterTooManyChildren) {
  Logged log;
  Object& root = *engine::Scenes::New("root");
  Object* parent = nullptr;
  for (int i = 0; i < 60; ++i) {
    parent = engine::Scenes::New("child" + std::to_string(i), {}, &root);
    engine::Scenes::New("below" + std::to_string(i), {}, parent);
  }
  EXPECT_TRUE(FindInHierarchy(root, "child59"));
  EXPECT_TRUE(FindInHierarchy(root, "below48"));
  EXPECT_FALSE(FindInHierarchy(root, "below49"));
  EXPECT_FALSE(FindInHierarchy(root, "CHILD1"));
  EXPECT_TRUE(FindInHierarchy(root, "CHILD1", 0, false));
  EXPECT_EQ(FindInHierarchyStartingWith(root, "below").size(), 60u);
  engine::Frames::Quit();
}

TEST(ExtraMaths, RoundsToMultiples) {
  EXPECT_EQ(ExtraMaths::RoundTo(5, false, 12), 10);
  EXPECT_EQ(ExtraMaths::RoundTo(5, true, 12), 15);
  EXPECT_EQ(ExtraMaths::RoundTo(5, true, 10), 10);
  EXPECT_EQ(ExtraMaths::MinAbs(-2, 2), 2);
}

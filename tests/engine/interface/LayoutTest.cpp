/*
 * Opens small pages written as JSON and compares where their elements land with rectangles worked
 * out by hand. A test checks the rectangles through Area, changes elements or objects, runs a
 * frame and checks again. Positions are compared after a frame has run, while a size is right at
 * once. Numbers are units of a page 100 wide and 200 high, counted from its lower left corner.
 */
#include "PageTest.h"
#include "engine/interface/LayoutGroup.h"

using namespace engine;

namespace {

using Layout = PageTest;

TEST_F(Layout, AnchorsHoldAndStretch) {
  Open(R"(
    {"name": "corner", "components": [
      {"type": "Element", "anchor": "UpperRight", "anchoredPosition": [-5, -10], "sizeDelta": [20, 30]}], "children": [
        {"name": "inner", "components": [{"type": "Element", "sizeDelta": [7, 7]}]}]},
    {"name": "band", "components": [
      {"type": "Element", "anchor": "LowerCenter", "fills": "Width", "anchoredPosition": [0, 3], "sizeDelta": [-14, 9]}],
      "children": [{"name": "third", "components": [{"type": "Element", "anchorMin": [0.3333, 0], "anchorMax": [0.6667, 1]}]}]},
    {"name": "mirrored", "scale": [-1, 1, 1], "components": [
      {"type": "Element", "fills": "Both"}]})");
  // The anchor also says which point of the element is placed: the right edge is at 100 - 5 = 95
  // and the top at 200 - 10 = 190.
  EXPECT_EQ(Area("corner"), (Rect{{75, 160}, {20, 30}}));
  EXPECT_EQ(Area("inner"), (Rect{{82, 172}, {7, 7}})) << "on whole units, though its middle is not";
  EXPECT_EQ(Area("band"), (Rect{{7, 3}, {86, 9}}));
  // Both edges are rounded and the width is what lies between them: 7 + 0.3333 * 86 = 35.7 gives
  // 36 and 7 + 0.6667 * 86 = 64.3 gives 64, so 28 and not 29.
  EXPECT_EQ(Area("third"), (Rect{{36, 3}, {28, 9}}));

  Get<Element>("corner").SetWidth(10);
  Get<Element>("band").SetWidth(50);
  EXPECT_EQ(Get<Element>("third").Size().x, 16) << "sizes are right at once";
  Frame();
  EXPECT_EQ(Area("corner"), (Rect{{85, 160}, {10, 30}}));

  Object& inner = Get<Element>("inner").object();
  Rect before = Area("inner");
  inner.SetParent(&Get<Element>("band").object());
  Frame();
  EXPECT_EQ(Area("inner"), before) << "it keeps its place below another parent";
  inner.SetPosition(inner.Position() + Vector3(1, 0, 0));
  Frame();
  EXPECT_EQ(Area("inner").min.x, before.min.x + 20) << "moving the object moves the element";
}

TEST_F(Layout, GroupsSpreadTheirElements) {
  Open(R"(
    {"name": "list", "components": [
      {"type": "Element", "anchor": "UpperCenter", "fills": "Width", "fits": "Height"},
      {"type": "LayoutGroup", "isVertical": true, "spacing": 2, "padding": {"top": 3, "left": 10}, "childAlign": "UpperRight"}],
      "children": [
        {"name": "row", "components": [{"type": "Element", "fills": "Width", "sizeDelta": [0, 20]}, {"type": "LayoutGroup", "spacing": 4}],
          "children": [
            {"name": "icon", "components": [{"type": "Element", "sizeDelta": [11, 11]}]},
            {"name": "left", "components": [{"type": "Element", "fills": "Both"}]},
            {"name": "right", "components": [{"type": "Element", "fills": "Both"}]}]},
        {"name": "small", "components": [{"type": "Element", "sizeDelta": [30, 10]}]},
        {"name": "last", "components": [{"type": "Element", "sizeDelta": [30, 10]}]}]})");
  EXPECT_EQ(Area("list"), (Rect{{0, 200 - 47}, {100, 3 + 20 + 2 + 10 + 2 + 10}}));
  EXPECT_EQ(Area("row"), (Rect{{10, 177}, {90, 20}}));
  EXPECT_EQ(Area("icon"), (Rect{{10, 186}, {11, 11}}));
  // The icon takes 11 of the row's 90 units and the two gaps take 8, which leaves 35.5 for each of
  // the others. Left ends at 60.5 and right begins at 64.5; both round up, so left is 36 wide and
  // right 35.
  EXPECT_EQ(Area("left"), (Rect{{25, 177}, {36, 20}}));
  EXPECT_EQ(Area("right"), (Rect{{65, 177}, {35, 20}}));
  EXPECT_EQ(Area("last"), (Rect{{70, 153}, {30, 10}}));

  Get<LayoutGroup>("row").isReversed = true;
  Get<Element>("small").object().SetActive(false);
  Get<Element>("last").anchoredPosition = {0, 4};
  Frame();
  EXPECT_EQ(Area("icon").min.x, 89);
  // Without the small one its place is 200 - 3 - 20 - 2 - 10 = 165, and the offset of 4 is added
  // to that.
  EXPECT_EQ(Area("last"), (Rect{{70, 169}, {30, 10}})) << "moved up, and 4 aside of its place";
  // The gap of the hidden element goes with it: 3 + 20 + 2 + 10.
  EXPECT_EQ(Get<Element>("list").Size().y, 35);
}

}  // namespace

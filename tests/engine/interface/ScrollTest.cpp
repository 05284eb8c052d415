/*
 * Drives a list of 10000 numbered rows with a finger and by calls, and checks how far it has
 * scrolled and how many objects it needs. The fixture starts the list with items equal to their
 * indices, so "row 5000" is both the name and the place of a row. Offset counts units from the
 * start of the list. Motion goes on from frame to frame, so tests let time pass with Wait or a
 * loop before they look.
 */
#include "PageTest.h"
#include "engine/interface/Interface.h"
#include "engine/text/Text.h"

using namespace engine;

/// Shows its item as a number.
class NumberRow : public Component {
 public:
  // Names the object after its item, so that a test can find a row by what it shows even when the
  // object showed another item before.
  void UpdateScrollObject(int item, int index) {
    object().name = "row " + std::to_string(item);
    ++updates;
  }
  static inline int updates = 0;
};

namespace {

class Scrolling : public PageTest {
 protected:
  Scrolling() {
    Register<NumberRow>();
    Open(R"({"name": "list", "components": [
      {"type": "Element", "fills": "Both", "isHit": true}, "Mask", {"type": "ScrollView", "content": "rows"}, {"type": "ScrollList", "row": "rows/row"}],
      "children": [{"name": "rows", "components": [{"type": "Element", "anchor": "UpperCenter", "fills": "Width"}], "children": [
        {"name": "row", "components": [{"type": "Element", "fills": "Width", "sizeDelta": [0, 18], "isHit": true}, "Button", "NumberRow"]}]}]})");
    std::vector<int> items(10000);
    for (int i = 0; i < 10000; ++i) items[static_cast<size_t>(i)] = i;
    list = &Get<ScrollList>("list");
    view = &Get<ScrollView>("list");
    list->Start<NumberRow>(items);
    Frame();
  }

  // Moves the finger up by 60 units in six frames and lifts it without a pause, so that the list
  // still has speed when it is let go.
  void Fling() {
    Press({50, 50});
    for (float y = 60; y <= 110; y += 10) Slide({50, y});
    Lift();
  }
  static void Wait(float seconds) {
    for (float passed = 0; passed < seconds; passed += 1 / 60.0f) Frame();
  }

  ScrollList* list;
  ScrollView* view;
};

TEST_F(Scrolling, AListRunsOnWhenItIsFlungAndStopsWhenItIsCaught) {
  int clicks = 0;
  for (int i = 0; i < 10; ++i) list->RowAt(i)->Get<Button>()->onClick.Add({list, [&] { ++clicks; }});
  Fling();
  float there = view->Offset();
  EXPECT_GE(there, 45) << "it came with the finger, which had begun on a button";
  Wait(0.3f);
  EXPECT_GT(view->Offset(), there + 40);
  Press({50, 100});
  there = view->Offset();
  Lift();
  Wait(0.3f);
  EXPECT_EQ(view->Offset(), there);
  EXPECT_EQ(clicks, 0);
  Tap({50, 192});
  EXPECT_EQ(clicks, 1) << "now that it rests, rows can be pressed";
}

TEST_F(Scrolling, AListSpringsBackAtItsEnds) {
  Press({50, 150});
  Slide({50, 140});
  // The finger has now pulled 110 units past the start, but the list follows by less than 60.
  Slide({50, 40});
  EXPECT_LT(view->Offset(), -10);
  EXPECT_GT(view->Offset(), -60) << "less and less of a pull is seen";
  Lift();
  float pulled = view->Offset();
  view->SetPosition(view->Position());
  EXPECT_NEAR(view->Offset(), pulled, 0.01f) << "taking it over begins where it is";
  float highest = view->Offset();
  for (int i = 0; i < 60; ++i) Frame(), highest = std::max(highest, view->Offset());
  EXPECT_EQ(view->Offset(), 0);
  EXPECT_LE(highest, 0.5f) << "without swinging";

  view->SetPosition(0);
  // Position 0 is the far end. Rows of 18 with gaps of 2 are 10000 * 20 - 2 units high, and 200 of
  // these are in sight.
  EXPECT_EQ(view->Offset(), 10000 * 20 - 2 - 200);
  Fling();
  Wait(1.5f);
  EXPECT_EQ(view->Position(), 0);
}

TEST_F(Scrolling, LongListsHaveFewObjects) {
  int objects = Get<Element>("rows").object().ChildCount();
  EXPECT_LE(objects, 13);
  NumberRow::updates = 0;
  list->ScrollTo(5000);
  Wait(0.2f);
  EXPECT_EQ(list->Centered(), list->RowAt(5000));
  EXPECT_EQ(Area("row 5000").Center().y, 100);
  EXPECT_EQ(Get<Element>("rows").object().ChildCount(), objects);
  view->SetOffset(view->Offset() + 20);
  // Cleared after the offset was set, to count what the frame does: rows come every 20 units, so
  // one new row is filled.
  NumberRow::updates = 0;
  Frame();
  EXPECT_EQ(NumberRow::updates, 1);

  list->Replace<NumberRow>(std::vector{7, 8}, true);
  Frame();
  // The second item lies one step of 20 below the top, from 180 down to 162. Two rows fit the
  // page, so there is no range to scroll.
  EXPECT_EQ(Area("row 8"), (Rect{{0, 162}, {100, 18}}));
  EXPECT_EQ(view->Range(), 0);
  EXPECT_FALSE(list->RowAt(2));
}

}  // namespace

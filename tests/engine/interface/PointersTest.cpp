/*
 * Puts fingers on overlapping elements and compares the exact order in which their listeners hear
 * of it. The listeners append to one static text, which Heard hands out and empties, so a check
 * covers what happened since the last call. A "!" marks an event that the listener took; a begin
 * of a drag that the row leaves is offered to its parent, the list.
 */
#include "PageTest.h"
#include "engine/interface/Control.h"

using namespace engine;

/// A listener that writes down its events, and takes those that a test names.
class Listener : public Component, public PointerListener {
 public:
  std::string takes;
  static inline std::string heard;

  void Describe(Fields& fields) override { MEMBERS(fields, takes); }

  void OnEnter(const PointerEvent&) override { Hear("enter"); }
  void OnExit(const PointerEvent&) override { Hear("exit"); }
  bool OnDown(const PointerEvent&) override { return Hear("down"); }
  void OnUp(const PointerEvent&) override { Hear("up"); }
  bool OnClick(const PointerEvent&) override { return Hear("click"); }
  bool OnBeginDrag(const PointerEvent&) override { return Hear("begin"); }
  bool OnDrag(const PointerEvent&) override { return Hear("drag"); }
  void OnEndDrag(const PointerEvent&) override { Hear("end"); }

 private:
  // Looks for the event anywhere in takes, so "begin drag" takes both begin and drag, and an empty
  // text takes nothing.
  bool Hear(std::string_view what) {
    bool isTaken = takes.find(what) != std::string::npos;
    heard += object().name + "." + std::string(what) + (isTaken ? "! " : " ");
    return isTaken;
  }
};

namespace {

class Pointing : public PageTest {
 protected:
  Pointing() {
    Register<Listener>();
    // The row covers 20 to 80 across and 90 to 110 up. The picture lies over the same place but is
    // not hit, so touches go through it to the row.
    Open(R"(
      {"name": "catcher", "components": [{"type": "Element", "fills": "Both", "isHit": true}, "Listener"]},
      {"name": "list", "components": [{"type": "Element", "sizeDelta": [80, 100]}, {"type": "Listener", "takes": "begin drag"}],
        "children": [
          {"name": "row", "components": [{"type": "Element", "sizeDelta": [60, 20], "isHit": true}, {"type": "Listener", "takes": "down click"}]},
          {"name": "picture", "components": [{"type": "Element", "sizeDelta": [60, 20]}]}]})");
    // Drops what was heard while the page opened.
    Heard();
  }
  static std::string Heard() { return std::exchange(Listener::heard, ""); }
};

TEST_F(Pointing, PressesGoToTheUppermostThenToItsParents) {
  Press({50, 100});
  EXPECT_EQ(Heard(), "catcher.exit row.enter row.down! ");
  Slide({52, 100});
  Lift();
  EXPECT_EQ(Heard(), "row.up row.click! row.exit catcher.enter ") << "a tremble is no drag";

  Press({50, 100});
  Heard();
  // Six units make a drag, where the two units above did not.
  Slide({50, 106});
  EXPECT_EQ(Heard(), "row.begin list.begin! list.drag! row.up ") << "the list takes the finger from the row";
  Slide({50, 150});
  Lift();
  EXPECT_EQ(Heard(), "row.exit list.drag! list.end catcher.enter ") << "and no click follows";

  Tap({5, 5});
  // The catcher did not take the press and so hears no up, yet the click is still offered to it.
  EXPECT_EQ(Heard(), "catcher.down catcher.click ") << "where it lay already";
}

TEST_F(Pointing, SeveralFingersActIndependently) {
  Press({50, 100});
  Heard();
  Input::FingerDown(1, Vector2(40, 95) * 6.0f);
  Input::FingerDown(2, Vector2(5, 5) * 6.0f);
  Frame();
  // No second row.enter comes, as the first finger is on the row already.
  EXPECT_EQ(Heard(), "row.down! catcher.enter catcher.down ");
  Lift();
  EXPECT_EQ(Heard(), "row.up row.click! ") << "another finger lies on it still";
  Get<Element>("row").object().SetActive(false);
  Input::FingerUp(1);
  Frame();
  EXPECT_EQ(Heard(), "") << "what is switched off hears nothing";
}

TEST_F(Pointing, ButtonsClickWhereTheyWerePressed) {
  static int clicks;
  clicks = 0;
  Object& row = Get<Element>("row").object();
  row.Get<Listener>()->Remove();
  auto& button = row.Add<Button>();
  button.onClick.Add({&button, [] { ++clicks; }});
  Press({30, 100});
  EXPECT_TRUE(button.IsPressed());
  // Now the list cannot take the finger, so the press has to end because the finger leaves the
  // row, whose left edge is at 20.
  Get<Listener>("list").SetEnabled(false);
  Slide({10, 100});
  EXPECT_FALSE(button.IsPressed());
  Lift();
  EXPECT_EQ(clicks, 0) << "it was left";
  Tap({30, 100});
  EXPECT_EQ(clicks, 1);

  Get<Element>("list").object().Add<CanvasGroup>().interactable = false;
  Tap({30, 100});
  EXPECT_EQ(clicks, 1);
  // One pair for each touch. The last pair shows that a row which may not be pressed still covers
  // the catcher.
  EXPECT_EQ(Heard(), "catcher.exit catcher.enter catcher.exit catcher.enter catcher.exit catcher.enter ");
}

}  // namespace

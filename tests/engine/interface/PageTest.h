#pragma once
#include <gtest/gtest.h>

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/time/Time.h"
#include "support/TemporaryContent.h"

namespace engine {
inline void PrintTo(const Rect& r, std::ostream* out) {
  *out << r.min.x << ", " << r.min.y << "; " << r.size.x << " x " << r.size.y;
}
}  // namespace engine

/// A page of 100 x 200 units on a phone of 600 x 1200 pixels, written as in a scene file.
class PageTest : public testing::Test {
 protected:
  PageTest() {
    engine::Screen::Set(600, 1200);
    engine::Time::StepByHand();
  }
  ~PageTest() override {
    engine::Input::Reset();
    Frame();  // nothing touches it any more
    engine::Frames::Quit();
    engine::Screen::Set(1080, 2340);
  }

  void Open(const std::string& children) {
    content.Write("scenes/page.json", R"({"objects": [{"name": "page", "components": [{"type": "Canvas", "scale": 6}],
      "children": [)" + children + "]}]}");
    engine::Scenes::Load("page");
    Frame();
    Frame();
  }
  static void Frame() { engine::Frames::Run(1 / 60.0f); }

  template <class T>
  static T& Get(std::string_view name) {
    return engine::Scenes::Find(name)->Require<T>();
  }
  /// Where an element lies on the page, in units from its lower left corner.
  static engine::Rect Area(std::string_view name) {
    const auto& element = Get<engine::Element>(name);
    engine::Vector2 place =
        engine::Flat(element.object().Position()) / engine::unitsPerPixel + engine::Vector2(50, 100);
    return {glm::round((place + element.Area().min) * 8.0f) / 8.0f, element.Area().size};
  }

  // A finger, in units of the page
  void Press(engine::Vector2 place) { engine::Input::FingerDown(0, place * 6.0f), Frame(); }
  void Slide(engine::Vector2 place) { engine::Input::FingerMove(0, place * 6.0f), Frame(); }
  void Lift() { engine::Input::FingerUp(0), Frame(); }
  void Tap(engine::Vector2 place) { Press(place), Lift(); }

 private:
  TemporaryContent content;
};

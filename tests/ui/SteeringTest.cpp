#include <gtest/gtest.h>

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/interface/Interface.h"
#include "support/Level.h"
#include "ui/UIInputCatcher.h"

namespace {

// A finger that presses a button and slides off does not steer her; one beside it does.
TEST(Steering, IgnoresFingersThatTheInterfaceTook) {
  Level level({"............", "......1.....", "############"});
  auto& heroine = level.AddHeroine('1');
  Object* page = engine::Scenes::New("page");
  page->Add<engine::Canvas>();
  auto add = [&](const char* name, Vector2 anchor) -> engine::Element& {
    auto& element = engine::Scenes::New(name, {}, page)->Add<engine::Element>();
    element.anchorMin = anchor;
    element.isHit = true;
    return element;
  };
  add("catcher", {0, 0}).anchorMax = {1, 1};
  engine::Scenes::Find("catcher")->Add<UIInputCatcher>();
  add("button", {0.4f, 0}).anchorMax = {0.6f, 0.2f};
  engine::Scenes::Find("button")->Add<engine::Button>();
  level.Run(0.5f);

  auto dragFrom = [&](float height) {
    float before = heroine.object().Position().x;
    Vector2 screen(engine::Screen::Width(), engine::Screen::Height());
    engine::Input::FingerDown(0, screen * Vector2(0.5f, height));
    for (float x = 0.5f; x < 0.8f; x += 0.02f)
      engine::Input::FingerMove(0, screen * Vector2(x, height)), level.Run(1 / 60.0f);
    engine::Input::FingerUp(0);
    level.Run(0.5f);
    return std::abs(heroine.object().Position().x - before);
  };
  EXPECT_LT(dragFrom(0.1f), 0.01f);
  EXPECT_GT(dragFrom(0.5f), 0.5f);
}

}  // namespace

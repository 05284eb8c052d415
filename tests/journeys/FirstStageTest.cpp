#include <gtest/gtest.h>

#include "character/MainCharacterMove.h"
#include "collision/GenericSprite.h"
#include "support/Player.h"

namespace {

/// Walks and waits like somebody who knows the stage; the message tells where she got stuck.
struct Guide {
  Player& player;

  void Walk(std::initializer_list<float> places) {
    for (float x : places)
      ASSERT_TRUE(player.WalkTo(x)) << "stuck at " << player.Place().x << ", " << player.Place().y << " on the way to "
                                    << x;
  }
  void Wait(const char* what, float seconds, const std::function<bool()>& condition) {
    ASSERT_TRUE(player.Wait(seconds, condition)) << what << ", at " << player.Place().x << ", " << player.Place().y;
  }
};

}  // namespace

TEST(FirstStage, CanBePlayedToItsEnd) {
  Player player("1-1", "whole stage");
  Guide guide{player};
  auto ferryIsAt = [](const char* name, float x) {
    return [=] {
      engine::Object* ferry = engine::Scenes::Find(name);
      return ferry && std::abs(ferry->Child("platform")->Position().x - x) < 0.2f;
    };
  };

  ASSERT_NO_FATAL_FAILURE(guide.Walk({12, 16, 20, 24, 24.9f, 27, 30.5f}));
  ASSERT_NO_FATAL_FAILURE(guide.Wait("the ferry does not come", 12, ferryIsAt("ferry", 32)));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({32}));
  ASSERT_NO_FATAL_FAILURE(guide.Wait("the ferry does not cross", 12, ferryIsAt("ferry", 35.2f)));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({37, 39, 42, 45, 48.5f, 51, 47, 43, 39}));

  bool wereThere = true;
  auto platformsAppear = [&] {
    auto isThere = [](const char* name) { return engine::Scenes::Find(name)->GetBelow<GenericSprite>()->IsUsable(); };
    bool areThere = isThere("blinking 1") && isThere("blinking 2");
    return !std::exchange(wereThere, areThere) && areThere;
  };
  ASSERT_NO_FATAL_FAILURE(guide.Wait("the platforms do not appear", 12, platformsAppear));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({33, 28, 24.9f}));
  ASSERT_NO_FATAL_FAILURE(guide.Wait("the jet does not lift her", 20, [&] { return player.Place().y > 17.6f; }));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({22, 18, 12, 8, 7.4f, 5, 3}));
  ASSERT_NO_FATAL_FAILURE(guide.Wait("the great jet does not lift her", 30, [&] { return player.Place().y > 40.2f; }));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({5, 6.2f, 10, 14.5f}));
  ASSERT_NO_FATAL_FAILURE(guide.Wait("the high ferry does not come", 12, ferryIsAt("high ferry", 16.8f)));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({16.8f}));
  ASSERT_NO_FATAL_FAILURE(guide.Wait("the high ferry does not cross", 12, ferryIsAt("high ferry", 20)));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({22, 26, 29.4f, 36, 44, 49}));
}

#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "pickups/TriggerPickup.h"
#include "support/Checkpoints.h"
#include "support/PatientPlayer.h"

namespace {

const Approach approaches[] = {
    {"totem in cold iron", {7, 85.6f}, 12.4f},           {"totem before the first lock", {43, 80}, 50.4f},
    {"totem below the first lock", {40.2f, 72}, 45.6f},  {"totem before the pistons", {67.8f, 80}, 73.2f},
    {"totem behind the pistons", {97, 73.2f}, 102.4f},   {"totem behind the lifts", {122.6f, 72}, 128},
    {"totem before the stove", {127.8f, 64.4f}, 122.4f}, {"totem before the clock", {106.8f, 63.2f}, 102.4f},
    {"totem behind the clock", {86.2f, 50}, 80.8f},      {"totem below the second lock", {82, 49}, 73.6f},
    {"totem before the geysers", {59.6f, 48.8f}, 56.1f}, {"totem behind the second lock", {48.1f, 48.8f}, 44.4f},
    {"totem in the ash", {34.2f, 47.6f}, 28.8f},         {"totem behind the ferry", {4.8f, 46}, 0.8f},
    {"totem before the shaft", {1.8f, 40}, 7.2f},        {"totem behind the shaft", {12, 28}, 16.8f},
    {"totem before the engines", {39.4f, 18.4f}, 45.2f}, {"totem before the anvil", {53.9f, 18.8f}, 57.4f},
    {"totem behind the third lock", {53, 31.6f}, 58.4f}, {"totem before the notch", {67.8f, 30.4f}, 73.2f},
    {"totem behind the notch", {82.2f, 34.4f}, 87.6f},   {"totem before the melt", {101.8f, 44.4f}, 107.2f},
    {"totem above the melt", {124.6f, 56}, 130},         {"totem before the steam", {131.8f, 24.4f}, 126.4f},
    {"totem before the gap", {111, 18.4f}, 105.6f},      {"totem before the sun", {91.8f, 13.6f}, 86.4f},
};

/// A player who keeps a finger on the glass, as one must where everything keeps time: lifted, it lets her glide on.
struct Dancer : PatientPlayer {
  using PatientPlayer::PatientPlayer, PatientPlayer::Go;

  /// As fast as a finger can drag her, without a thought for what comes.
  void Go(float x) override {
    constexpr float longest = 8;
    for (float passed = 0; std::abs(Place().x - x) > 0.15f; passed += 1 / 60.0f) {
      if (passed > longest) Fail("stuck on the way to " + std::to_string(x));
      if (CurrentGameData::Deaths() > 0) Fail("died on the way to " + std::to_string(x));
      Drag(Place().x < x ? 1 : -1);
    }
  }
  void Until(const char* what, const Condition& isSo) {
    constexpr int longest = 45 * 60;  // frames
    for (int frame = 0; !isSo(); ++frame) {
      if (frame > longest) Fail(std::string("never ") + what);
      if (CurrentGameData::Deaths() > 0) Fail(std::string("died waiting until ") + what);
      Drag(0);
    }
  }
  void Rest(float seconds) {
    Until("rested", [end = GameTime::time + seconds] { return GameTime::time >= end; });
  }
  void UntilAbove(float y) {
    Until("lifted", [=, this] { return Place().y > y; });
  }
  void UntilBelow(float y) {
    Until("down", [=, this] { return Place().y < y; });
  }
  /// Waits until fire has been there, and is gone.
  void UntilBurnt(engine::Vector2 middle, engine::Vector2 size, std::string_view tag = "shot") {
    constexpr int betweenPuffs = 12;  // frames
    Condition isFree = FreeOf(tag, middle, size);
    Until("burning", [=] { return !isFree(); });
    Until("burnt out", [=, frames = 0]() mutable { return (frames = isFree() ? frames + 1 : 0) > betweenPuffs; });
  }
  /// Waits until a piston stands higher or lower than that; `direction` is 1 for higher.
  void UntilTop(const std::string& piston, float y, int direction) {
    const Sprite& body = engine::Scenes::Find(piston)->ChildAt(1)->Require<Sprite>();
    Until((piston + " there").c_str(), [&] { return (body.Bounds().Max().y - y) * static_cast<float>(direction) > 0; });
  }
  /// Waits until one of "NAME 1", "NAME 2"... passes a height; `direction` is 1 for upwards.
  void UntilPassing(const std::string& name, float y, int direction = 1) {
    std::vector<std::pair<const engine::Object*, float>> things;
    for (int i = 1; const engine::Object* each = engine::Scenes::Find(name + " " + std::to_string(i)); ++i)
      things.emplace_back(each->ChildAt(0), each->ChildAt(0)->Position().y);
    Until((name + " passing").c_str(), [&] {
      bool hasPassed = false;
      for (auto& [thing, last] : things) {
        float now = thing->Position().y;
        hasPassed |= direction > 0 ? last < y && now >= y : last > y && now <= y;
        last = now;
      }
      return hasPassed;
    });
  }
};

}  // namespace

TEST(FifthStage, NoCheckpointCanBeMissed) { ExpectNoneMissed("1-5", approaches); }

TEST(FifthStage, TheMeltEbbsForHerNextLife) {
  Dancer player("1-5", "melt", Player::Pictures::No);
  MainCharacterMove::Instance()->RespawnTo({102, 45, 0}, RespawnTypes::RespawnOnTheFloorStandingStill, true);
  player.Go({108, 106.2f, 107.2f});  // over the line that sets it off, and once more
  ASSERT_TRUE(player.Wait(8, [] { return CurrentGameData::Deaths() == 1; })) << "it never came";
  player.Wait(3);
  EXPECT_FALSE(engine::Scenes::Find("rising melt")->ChildAt(0)->IsActive()) << "it will come again";
}

// She turns round in the long fall, and meets the rock behind which the melt stands.
TEST(FifthStage, TheMeltDoesNotBurnHerThroughTheRock) {
  Dancer player("1-5", "behind the melt", Player::Pictures::No);
  engine::Scenes::Find("rising melt")->Require<engine::Animator>().SetTrigger("Rise");
  MainCharacterMove::Instance()->RespawnTo({128.8f, 55, 0}, RespawnTypes::RespawnOnTheFloorStandingStill, true);
  player.Wait(20);
  for (int frame = 0; frame < 60 && player.Place().x < 132; ++frame) player.Drag(1);
  for (int frame = 0; frame < 60 && player.Place().y > 50; ++frame) player.Drag(-1);
  EXPECT_FALSE(Heroine::Instance()->IsDying());
}

// She has run to and fro on its deck before it rose, and was thrown off on the way.
TEST(FifthStage, TheSunDoesNotLeaveWithoutHer) {
  Dancer player("1-5", "sun", Player::Pictures::No);
  auto& sun = engine::Scenes::Find("sun")->Require<engine::Animator>();
  sun.SetTrigger("Wait");
  player.Rest(0.5f);
  MainCharacterMove::Instance()->RespawnTo({66.2f, 14, 0}, RespawnTypes::RespawnOnTheFloorStandingStill, true);
  player.Go({62.4f, 66, 62.4f});
  player.UntilAbove(16);
  MainCharacterMove::Instance()->RespawnTo({70.4f, 8, 0}, RespawnTypes::RespawnUnnoticeable, false);
  player.Rest(3);
  EXPECT_EQ(sun.StateName(), "Base Layer.waiting");
}

// The lift leaves without her, she waits where it was, and it comes down on her.
TEST(FifthStage, ALiftDoesNotCrushHerBelowIt) {
  for (auto [lift, beside] : {std::pair{engine::Vector2(57.2f, 70.8f), 54.4f}, {{70, 38.8f}, 72.8f}}) {
    Dancer player("1-5", "lifts", Player::Pictures::No);
    MainCharacterMove::Instance()->RespawnTo({lift, 0}, RespawnTypes::RespawnOnTheFloorStandingStill, true);
    player.Wait(3, [&] { return player.Place().y > lift.y + 0.1f; });
    player.Go(beside);
    player.Rest(4);
    player.Go(lift.x);
    player.UntilAbove(lift.y + 8);  // without stepping off and on
    player.UntilBelow(lift.y + 0.2f);
    player.Rest(2);
    EXPECT_LT(player.Place().y, lift.y + 1) << "it waits until she has stepped off";
  }
}

// Four locks, and between them everything that burns, sinks and presses. Then up with the sun, and into its portal.
TEST(Journey, FifthStageOnFoot) {
  Dancer player("1-5", "fifth stage");
  player.Go(26.6f);
  player.UntilBelow(81.6f);
  player.Go(29.8f);
  const engine::Object& jelly = *engine::Scenes::Find("first ferry")->ChildAt(0);
  player.Until("a ferry", [&] { return jelly.Position().x < 32.5f; });
  player.Go(32.8f);
  player.Until("over the pit", [&] { return jelly.Position().x > 35.2f; });
  player.Go({41, 52.8f});
  player.UntilBelow(75.4f);
  player.Go(49);
  player.UntilBurnt({46.8f, 75.4f}, {1.4f, 3});
  player.Go({41.6f, 46.4f});
  player.UntilBurnt({48, 71.4f}, {1, 2});
  player.Go(50.4f);
  player.UntilBurnt({52, 71.4f}, {1, 2});
  player.Go(57.2f);
  player.UntilAbove(79.6f);
  player.Go({63.8f, 71.6f, 74.9f, 78.0f, 81.1f, 84.1f, 87.2f, 90.3f, 99.2f, 102.4f});
  for (float x : {104.6f, 107.4f, 110.2f, 113.1f}) {  // each lifts the next
    player.Go(x);
    player.Rest(0.5f);
  }
  player.Go(115.9f);
  player.UntilAbove(71.8f);
  player.Go({124, 128.5f});
  player.UntilBelow(66);
  for (float stove : {119.2f, 113.6f, 108.0f}) {
    player.Go(stove + 2.4f);
    player.UntilBurnt({stove, 63}, {1.4f, 3});
  }
  player.Go(104);
  player.UntilBurnt({96.4f, 61.4f}, {1.4f, 1.4f});  // from now on behind the flame
  player.Go(91.7f);
  player.UntilBelow(60.2f);
  player.Go({95.2f, 101});
  player.UntilBurnt({98.6f, 55.8f}, {3.4f, 1.4f});
  player.Go(91.7f);
  player.UntilBelow(53.4f);
  player.Go(95.3f);
  player.UntilBelow(50.2f);
  player.Go({84, 78.4f});
  player.UntilBelow(40.4f);
  player.UntilBurnt({73.2f, 40.4f}, {6, 4});
  player.Go({63.8f, 57.4f});  // the lift takes whoever presses on
  player.UntilBelow(40.2f);
  player.Go(54.6f);
  player.UntilBurnt({53.4f, 39.2f}, {0.8f, 1.6f}, "pushingWater");
  player.Go({47, 29});
  const engine::Object& ferry = *engine::Scenes::Find("ferry 2")->ChildAt(0);
  player.Until("a ferry", [&] { return ferry.Position().x > 27; });
  player.Go(27.2f);
  while (ferry.Position().x > 6.8f)  // in its middle: both drips fall behind her
    player.Drag(engine::Clamp((ferry.Position().x - player.Place().x) * 3, -1, 1));
  player.Go(2);
  player.UntilBelow(40.2f);
  player.Go(7.2f);
  player.UntilPassing("rising", 38, -1);
  player.Go(11.5f);
  player.UntilPassing("rising", 36.7f);
  player.Go(6.4f);
  player.UntilPassing("rising", 33.2f);
  player.Go({11.5f, 22.7f});
  player.UntilPassing("plate", 24.5f);
  player.Go(24);
  player.Until("over the top", [&] { return player.Place().x > 33.3f; });
  player.UntilBelow(35.3f);
  player.Go({37.5f, 45.2f});
  player.UntilTop("engine 1", 17.2f, 1);
  player.UntilTop("engine 1", 16.5f, -1);
  player.Go(48.4f);
  player.UntilTop("engine 1", 17, 1);
  player.Go(51.5f);
  player.UntilTop("engine 2", 18.3f, 1);
  player.Go(57.6f);
  player.UntilAbove(24.3f);
  player.Go(53.8f);
  for (int ram = 0; ram < 3; ++ram) {
    player.UntilBurnt({51.9f, 25}, {3.6f, 2.4f});
    player.Go({51.5f, 53.8f});
    player.Rest(2.3f);
  }
  player.UntilBurnt({51.9f, 25}, {3.6f, 2.4f});
  player.Go(51.2f);
  player.UntilAbove(32);
  player.Go({53.5f, 63.8f, 78.8f, 80});
  player.UntilAbove(34.4f);
  player.Go({83, 92, 92.8f});
  player.UntilAbove(38.8f);
  player.Go({96, 100});
  player.UntilAbove(44);
  player.Go({103.5f, 115.2f});
  player.UntilAbove(51.5f);
  player.Go(113.8f);
  player.UntilBurnt({111.2f, 52.6f}, {1.4f, 3});
  player.Go(106.4f);
  player.UntilAbove(56.4f);
  player.Go({118, 132});
  player.UntilBelow(26);
  player.Go(126.7f);
  player.UntilBurnt({124.8f, 23}, {1, 2});
  player.Go(122.6f);
  player.UntilBurnt({120, 23}, {1, 2});
  player.Go({115.6f, 114.8f, 109});
  const engine::Object& jellies = *engine::Scenes::Find("wall of jellies")->ChildAt(0);
  for (float x : {98, 90}) {
    player.Until("the wall down", [&] { return jellies.Position().y < 18.2f; });
    player.Until("the wall up", [&] { return jellies.Position().y > 19.4f; });
    player.Go(x);
  }
  for (auto [island, leap] : {std::pair{84.2f, 82}, {79.8f, 77.6f}, {75.4f, 73.2f}}) {
    player.Go(island);
    player.UntilBurnt({leap, 8}, {1.4f, 4});
  }
  player.Go(63.8f);
  player.UntilAbove(101.9f);
  player.WalkTo(73.2f);
  auto& goal = *engine::Scenes::Find("goal")->GetBelow<TriggerPickup>();
  EXPECT_TRUE(player.Wait(3, [&] { return goal.HasBeenEntered(); }));
  EXPECT_EQ(CurrentGameData::Deaths(), 0);
}

TEST(Journey, RandomPlayFindsNoTrapInTheFifthStage) { ExpectNoTraps("1-5", approaches); }

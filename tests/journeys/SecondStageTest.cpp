#include "enemies/SmallSpikes.h"
#include "heroine/MainCharacterMove.h"
#include "objects/SpikyPillar.h"
#include "support/Player.h"

#include <gtest/gtest.h>

namespace {

/// Plays the place where one learns to wait.
struct PatientPlayer : Player {
  using Player::Player;

  void Go(float x) {
    if (!WalkTo(x)) Fail("stuck on the way to " + std::to_string(x));
    if (MainCharacterMove::Instance()->IsDyingOrAppearing()) Fail("died on the way to " + std::to_string(x));
  }
  /// Goes on as soon as the thing has come into that phase.
  template <class T, class Phase>
  void GoWhen(const char* name, Phase phase, float x) {
    auto& thing = *engine::Scenes::Find(name)->GetBelow<T>(engine::Inactive::Include);
    for (bool isThere : {false, true})
      if (!Wait(8, [&] { return (thing.Phase() == phase) == isThere; })) Fail(std::string(name) + " stands still");
    Go(x);
  }

 private:
  [[noreturn]] void Fail(const std::string& how) const {
    throw std::runtime_error(how + ", at " + std::to_string(Place().x) + ", " + std::to_string(Place().y));
  }
};

}  // namespace

// Over the hills, leftwards through the halls, back in the deep, and down the inside of the thorn, in one life.
TEST(Journey, SecondStageOnFoot) {
  constexpr auto down = BaseSmallSpikes::Phases::Hidden;
  constexpr auto home = SpikyPillar::Phases::Idling, out = SpikyPillar::Phases::Hitting;
  PatientPlayer player("1-2", "second stage");
  for (float x : {16.0f, 28.4f, 47.2f, 57.8f, 44.6f}) player.Go(x);
  player.GoWhen<SmallSpikes>("slab 1", down, 41.8f);
  player.GoWhen<SmallSpikes>("slab 2", down, 39);
  player.GoWhen<SmallSpikes>("slab 3", down, 36);
  for (float x : {32.2f, 28.6f}) player.Go(x);
  player.GoWhen<SmallSpikes>("pair 1", down, 25.7f);
  player.GoWhen<SmallSpikes>("pair 2", down, 20.8f);
  player.Go(17.8f);
  player.GoWhen<SpikyPillar>("pillar in the drop", home, 15.2f);
  player.Go(19.8f);
  engine::Object& block = *engine::Scenes::Find("block in the deep")->Child("block");
  for (bool isUp : {false, true}) ASSERT_TRUE(player.Wait(8, [&] { return (block.Position().y > 48) == isUp; }));
  for (float x : {24.4f, 27.4f, 33.6f}) player.Go(x);
  player.GoWhen<SpikyPillar>("drawbridge 1", out, 42.8f);
  player.GoWhen<SpikyPillar>("drawbridge 2", out, 52);
  for (float x : {60.0f, 65.4f, 60.4f, 65.4f, 60.4f, 65.4f, 71.4f}) player.Go(x);
  EXPECT_TRUE(player.Wait(20, [&] { return MainCharacterMove::Instance() && player.Place().x < 10; })) << "no end";
}

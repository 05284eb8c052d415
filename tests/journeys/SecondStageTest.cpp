#include <gtest/gtest.h>

#include "enemies/SmallSpikes.h"
#include "engine/graphics/Camera.h"
#include "heroine/MainCharacterMove.h"
#include "objects/SpikyPillar.h"
#include "services/SaveGameManager.h"
#include "support/Checkpoints.h"
#include "support/PatientPlayer.h"
#include "ui/pages/UIScreen.h"

namespace {

using Condition = PatientPlayer::Condition;

template <class T>
T& Part(const char* name) {
  return *engine::Scenes::Find(name)->GetBelow<T>(engine::Inactive::Include);
}
Condition Sunk(const char* spikes) {
  return [&it = Part<SmallSpikes>(spikes)] { return it.Phase() == BaseSmallSpikes::Phases::Hidden; };
}
Condition Is(const char* pillar, SpikyPillar::Phases phase) {
  return [&it = Part<SpikyPillar>(pillar), phase] { return it.Phase() == phase; };
}
Condition Buried(const char* lizard) {
  return [&body = Part<Sprite>(lizard)] { return body.isIgnored; };
}
Condition IsAbove(const char* thing, float y) {
  return [&object = *engine::Scenes::Find(thing)->ChildAt(0), y] { return object.Position().y > y; };
}
const Approach approaches[] = {
    {"totem before the spikes", {20, 63}, 30},
    {"totem before the gap", {42, 63}, 50},
    {"totem below the drop", {56, 57.4f}, 50},
    {"totem before the slabs", {48, 55}, 39},
    {"totem before the halls", {20, 55}, 10},
    {"totem in the halls", {30, 49}, 42},
    {"totem before the discs", {48, 49}, 57},
    {"totem at the thorn's foot", {55.6f, 48}, 48},
    {"totem before the bridge", {46, 41.5f}, 36},
    {"totem behind the drawbridge", {32.6f, 42}, 28},
    {"totem before the chimney", {25, 43}, 16},
    {"totem in the deep", {15.6f, 41}, 22},
    {"totem before the gap in the deep", {32, 37.4f}, 38},
    {"totem at the thorn", {56, 37.4f}, 64},
    {"totem in the thorn", {65, 36}, 60},
    // from the other side of each fall
    {"totem below the drop", {58.5f, 57.4f}, 50},
    {"totem at the thorn's foot", {58, 48}, 48},
    {"totem in the deep", {17.8f, 41}, 22},
    {"totem in the thorn", {66, 36}, 60},
};

}  // namespace

TEST(SecondStage, NoCheckpointCanBeMissed) { ExpectNoneMissed("1-2", approaches); }

TEST(Journey, RandomPlayFindsNoTrapInTheSecondStage) { ExpectNoTraps("1-2", approaches); }

// The checkpoint below the chimney lies in a dip. A player who notices the star too late waits beside the dip until the
// planks come, and walks back.
TEST(SecondStage, PlanksLeadBackToTheStar) {
  Player player("1-2", "back to the star", Player::Pictures::No);
  MainCharacterMove::Instance()->RespawnTo({17.8f, 37.2f, 0}, RespawnTypes::RespawnOnTheFloorStandingStill, true);
  ASSERT_TRUE(player.WalkTo(20.8f));
  EXPECT_FALSE(player.WalkTo(16, 3));
  ASSERT_TRUE(player.WalkTo(20.8f));
  player.Wait(1);
  EXPECT_TRUE(player.WalkTo(13.4f, 4)) << "stuck at " << player.Place().x;
}

TEST(SecondStage, ShowsTheFirstSlabInTheDeepToWhoComesBackToLifeBeforeIt) {
  Player player("1-2", "back in the deep", Player::Pictures::No);
  auto appear = [](engine::Vector3 place) {
    MainCharacterMove::Instance()->RespawnTo(place, RespawnTypes::RespawnOnTheFloorStandingStill, true);
  };
  appear({15.6f, 37.2f, 0});
  ASSERT_TRUE(player.WalkTo(19.8f));  // past the checkpoint
  appear(MainCharacterMove::Instance()->RespawnPosition());
  player.Wait(1);
  engine::Box view = engine::Camera::Main()->View(), slab = Part<SmallSpikes>("slab in the deep 1").Bounds();
  EXPECT_GT(view.Max().x, slab.Max().x);
}

// Over the bridge and back below it, to and fro through the halls, and down the inside of the thorn, in one life.
TEST(Journey, SecondStageOnFoot) {
  constexpr auto home = SpikyPillar::Phases::Idling, out = SpikyPillar::Phases::Hitting;
  PatientPlayer player("1-2", "second stage");
  player.Go({16, 28.4f, 46.8f, 54.4f});
  player.GoWhen(Is("pillar in the drop", home), 57);
  player.Go(39.2f);
  player.GoWhen(Sunk("slab 1"), 35.6f);
  player.GoWhen(Sunk("slab 2"), 31.6f);
  player.GoWhen(Sunk("slab 3"), 27.6f);
  player.Go({20, 11.4f});
  for (float x : {8.8f, 13.2f, 17.6f, 22.0f, 26.4f}) player.Bounce(x);
  player.Go(38);
  player.GoWhen(Buried("lizard in the hall"), 44.4f);
  player.GoWhen(Buried("second lizard in the hall"), 52);
  player.Go(54.2f);
  player.GoWhen(PatientPlayer::FreeOf("shot", {57, 46}, {3.6f, 3}), 57);
  player.Go(53.4f);
  for (float x : {50.8f, 46.8f}) player.Bounce(x);
  player.Go({43, 39.4f});
  player.GoWhen(Is("drawbridge 1", out), 28.6f);
  player.GoWhen(Buried("lizard before the chimney"), 19.4f);
  player.Go({16.6f, 19.8f});
  player.GoWhen(Sunk("slab in the deep 1"), 24);
  player.GoWhen(Sunk("slab in the deep 2"), 28.4f);
  player.GoWhen(IsAbove("block in the deep", 40), 44);
  player.GoWhen([isOut = Is("drawbridge 2", out),
                 isFree = PatientPlayer::FreeOf("shot", {48, 37.8f}, {7, 2})] { return isOut() && isFree(); },
                51.8f);
  player.GoWhen(IsAbove("lift to the cellar", 36.38f), 58);
  player.Go({60.4f, 65.4f, 60.4f, 65.4f, 60.4f, 65.4f});
  EXPECT_GE(CurrentGameData::Pearls(), 500) << "the way itself earns the first medal";
  player.WalkTo(87.2f, 6);  // into the last fall
  EXPECT_TRUE(player.Wait(20, [] { return !VexaUI::UIScreen::Opened().empty(); }));
  EXPECT_GE(GameServices::SaveGameManager::CurrentSave().Achievements["Story_Lvl2_Collector"], 1)
      << "lost if she closes the game before the medals have waxed";
  EXPECT_TRUE(player.LeaveResults("home"));
  EXPECT_TRUE(player.ArrivesIn("1-0")) << "no end";
}

// They drag on and on, never wait, and turn when they get no further.
TEST(Journey, NewcomersGetThroughTheSecondStage) {
  constexpr float longest = 300;                                 // seconds
  constexpr std::array variety{1.0f, 1.1f, 0.9f, 1.05f, 0.95f};  // no life is quite like the last
  for (float pace : {1.0f, 0.7f, 0.4f}) {
    SCOPED_TRACE(pace);
    Player player("1-2", "newcomer", Player::Pictures::No);
    float direction = pace, time = 0, turnedAt = 0, setsOutAt = 0;
    size_t lives = 0;
    bool isDying = false;
    for (; time < longest && player.Place().x < 68; time += 1 / 60.0f) {
      if (std::min(player.Stop(), time - turnedAt) > 0.5f) direction = -direction, turnedAt = time;
      player.Drag(time < setsOutAt ? 0 : direction * variety[lives % variety.size()]);
      if (std::exchange(isDying, Heroine::Instance()->IsDyingOrAppearing()) && !isDying)
        setsOutAt = time + 0.5f * static_cast<float>(++lives % 5);  // or each meets the same dangers at the same moment
    }
    EXPECT_LT(time, longest) << "after " << lives << " deaths at " << player.Place().x << ", " << player.Place().y;
  }
}

#include <gtest/gtest.h>

#include "Folders.h"
#include "engine/files/Files.h"
#include "engine/maths/Random.h"
#include "heroine/Heroine.h"
#include "stage/CurrentGameData.h"
#include "support/Logged.h"
#include "support/Player.h"
#include "ui/pages/UIScreen.h"

namespace {

/// A guide who walks and waits like somebody who knows the stage. The message tells where she got stuck.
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
  /// A player who knows the stage never stands about for longer than this.
  void WaitBriefly(const char* what, const std::function<bool()>& condition) { Wait(what, 2, condition); }
};

auto FerryIsAt(const char* name, float x) {
  return [=] {
    engine::Object* ferry = engine::Scenes::Find(name);
    return ferry && std::abs(ferry->Child("platform")->Position().x - x) < 0.2f;
  };
}

/// Takes her to the checkpoint of the cave, before the spikes.
void WalkToTheCave(Guide& guide) {
  ASSERT_NO_FATAL_FAILURE(guide.Walk({12, 16, 20, 24, 24.9f, 27, 30.5f}));
  ASSERT_NO_FATAL_FAILURE(guide.WaitBriefly("the ferry does not come", FerryIsAt("ferry", 32)));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({32}));
  ASSERT_NO_FATAL_FAILURE(guide.WaitBriefly("the ferry does not cross", FerryIsAt("ferry", 35.2f)));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({37, 39, 42, 45, 48.5f, 52, 47, 43, 39}));
}

}  // namespace

TEST(Journey, FirstStageFromStartToEnd) {
  Player player("1-1", "whole stage");
  Guide guide{player};
  ASSERT_NO_FATAL_FAILURE(WalkToTheCave(guide));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({33, 28, 24.9f}));
  ASSERT_NO_FATAL_FAILURE(guide.WaitBriefly("the jet does not lift her", [&] { return player.Place().y > 17; }));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({22, 18, 12, 8, 7.4f, 5, 2.6f}));
  ASSERT_NO_FATAL_FAILURE(guide.Wait("the great jet does not lift her", 8, [&] { return player.Place().y > 40.6f; }));
  EXPECT_FALSE(player.WalkTo(0, 1)) << "out of the world";
  ASSERT_NO_FATAL_FAILURE(guide.Walk({5, 6.2f, 10, 14.5f}));
  ASSERT_NO_FATAL_FAILURE(guide.WaitBriefly("the high ferry does not come", FerryIsAt("high ferry", 16.8f)));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({16.8f}));
  ASSERT_NO_FATAL_FAILURE(guide.WaitBriefly("the high ferry does not cross", FerryIsAt("high ferry", 18.4f)));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({22, 26, 29.4f, 36, 44, 49}));

  EXPECT_LT(player.LongestStop(), 2) << "a player who knows the way never waits for long";
  EXPECT_GE(CurrentGameData::Pearls(), 300) << "the way itself earns the first medal";
  player.WalkTo(54.6f, 3);  // into the last fall
  ASSERT_TRUE(player.LeaveResults("home"));
  ASSERT_NO_FATAL_FAILURE(guide.Wait("the gate does not lead on", 20,
                                     [] { return Heroine::Instance() && engine::Scenes::ActiveName() == "1-0"; }));
}

// They drag on and on, and turn when they get no further.
TEST(Journey, NewcomersFindTheWay) {
  for (float pace : {1.0f, 0.7f, 0.4f}) {
    SCOPED_TRACE(pace);
    Player player("1-1", "newcomer", Player::Pictures::No);
    std::map<int, float> pressed;  // seconds, by the place
    float direction = 1, time = 0, turnedAt = 0;
    for (; time < 100 && (player.Place().x < 50 || player.Place().y < 39); time += 1 / 60.0f) {
      player.Drag(direction * pace);
      if (player.Stop() > 0.5f) pressed[static_cast<int>(player.Place().x)] += 1 / 60.0f;
      if (std::min(player.Stop(), time - turnedAt) > 1.5f) direction = -direction, turnedAt = time;
    }
    EXPECT_LT(time, 100) << "lost at " << player.Place().x << ", " << player.Place().y;
    for (auto [x, seconds] : pressed) EXPECT_LT(seconds, 3) << "of pressing against a wall at " << x;
  }
}

TEST(Journey, SpikesAndTheWayBack) {
  Player player("1-1", "spikes");
  Guide guide{player};
  ASSERT_NO_FATAL_FAILURE(WalkToTheCave(guide));
  player.WalkTo(36.8f, 1);
  ASSERT_NO_FATAL_FAILURE(guide.Wait("she does not die", 12, [] { return Heroine::Instance()->IsDying(); }));
  ASSERT_NO_FATAL_FAILURE(
      guide.Wait("she does not come back", 10, [] { return !Heroine::Instance()->IsDyingOrAppearing(); }));
  EXPECT_NEAR(player.Place().x, 39, 0.5f) << "at the checkpoint";
}

// A player who misses the first ferry has a soft landing, and walks on.
TEST(Journey, TheFirstFerryMayBeMissed) {
  Player player("1-1", "missed ferry");
  Guide guide{player};
  ASSERT_NO_FATAL_FAILURE(guide.Walk({16, 24, 24.9f, 30.5f}));
  ASSERT_NO_FATAL_FAILURE(guide.Wait("the ferry does not leave", 12, FerryIsAt("ferry", 35.2f)));
  ASSERT_NO_FATAL_FAILURE(guide.Walk({34.5f}));
  EXPECT_LT(player.Place().y, 22) << "below it";
  ASSERT_NO_FATAL_FAILURE(guide.Walk({37}));
}

TEST(Journey, TheSameFingerGivesTheSamePictures) {
  std::string folder = Folders::journeys + std::string("/twice");
  engine::Files::Write(folder + "/finger.txt", "6 down 0.2 0.3\n6.1 move 0.9 0.3 over 1\n7.5 up\n");
  auto play = [&](const std::string& picture) {
    std::string file = folder + "/" + picture;
    int result = std::system(("'" + folder + "/../../game' 1-1 --offscreen --size 270x585 --frames 500 --finger '" +
                              folder + "/finger.txt' --picture '" + file + "'")
                                 .c_str());
    return result == 0 ? engine::Files::ReadText(file) : std::nullopt;
  };
  auto first = play("first.png");
  ASSERT_TRUE(first);
  EXPECT_TRUE(first == play("second.png"));
}

// Ten minutes of a small child with the phone: nothing breaks, and she is never stuck.
TEST(Journey, RandomFingers) {
  Logged logged;
  engine::Random::Seed(7);
  std::optional<Player> player;
  for (int minute = 0; minute < 10; ++minute) {
    float least = 1e9f, most = -1e9f;
    for (int i = 0; i < 40; ++i) {
      if (!player || VexaUI::UIScreen::IsAnyOpen()) {  // at the end, where only a button leads on
        player.reset();
        player.emplace("1-1", "random", Player::Pictures::No);
      }
      player->WalkTo(player->Place().x + engine::Random::Range(-6.0f, 8.0f), engine::Random::Range(0.2f, 2.0f));
      if (engine::Random::Range(0, 3) == 0) player->Tap();
      least = std::min(least, player->Place().x), most = std::max(most, player->Place().x);
    }
    EXPECT_GT(most - least, 0.5f) << "stuck in " << engine::Scenes::ActiveName() << " at " << player->Place().x << ", "
                                  << player->Place().y;
  }
  for (const std::string& line : logged.Lines()) EXPECT_FALSE(line.starts_with("error")) << line;
}

#include <gtest/gtest.h>

#include "Folders.h"
#include "engine/files/Files.h"
#include "engine/maths/Random.h"
#include "heroine/Heroine.h"
#include "pickups/TriggerPickup.h"
#include "stage/CurrentGameData.h"
#include "support/Logged.h"
#include "support/PatientPlayer.h"
#include "ui/pages/UIScreen.h"

namespace {

constexpr float briefly = 2;  // seconds; a player who knows the stage never stands about for longer

auto FerryIsAt(const char* name, float x) {
  return [=] {
    engine::Object* ferry = engine::Scenes::Find(name);
    return ferry && std::abs(ferry->Child("platform")->Position().x - x) < 0.2f;
  };
}

/// Takes her past the red coin to the checkpoint of the cave, before the spikes.
void WalkToTheCave(PatientPlayer& player) {
  player.Go({12, 16, 20, 24, 24.9f, 27, 30.5f});
  player.Until(FerryIsAt("ferry", 32), briefly);
  player.Go(32);
  player.Until(FerryIsAt("ferry", 35.2f), briefly);
  player.Go({37, 39, 42, 45, 48.5f, 52, 47, 54.6f});
  player.TakePiece(RedcoinCollectedSlateIds::Stage1_1);
  player.Go({43, 39});
}

}  // namespace

TEST(Journey, FirstStageFromStartToEnd) {
  PatientPlayer player("1-1", "whole stage");
  WalkToTheCave(player);
  player.Go({33, 28, 24.9f});
  player.Until([&] { return player.Place().y > 17; }, briefly);
  const auto& moss = engine::Scenes::Find("moss over the jet")->Require<TriggerPickup>();
  while (player.Place().x > 22.5f && !moss.HasBeenEntered()) player.Drag(-1);
  EXPECT_TRUE(moss.HasBeenEntered()) << "she flies past below it";
  player.Go({22, 18, 12, 8, 7.4f, 5, 2.6f});
  player.Until([&] { return player.Place().y > 40.6f; }, 8);
  EXPECT_FALSE(player.WalkTo(0, 1)) << "out of the world";
  player.Go({5, 6.2f, 10, 14.5f});
  player.Until(FerryIsAt("high ferry", 16.8f), briefly);
  player.Go(16.8f);
  player.Until(FerryIsAt("high ferry", 18.4f), briefly);
  player.Go({22, 26, 29.4f, 36, 44, 49});

  EXPECT_LT(player.LongestStop(), 2) << "a player who knows the way never waits for long";
  EXPECT_GE(CurrentGameData::Pearls(), 300) << "the way itself earns the first medal";
  player.WalkTo(54.6f, 3);  // into the last fall
  ASSERT_TRUE(player.LeaveResults("home"));
  EXPECT_TRUE(player.ArrivesIn("1-0")) << "the gate does not lead on";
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
  PatientPlayer player("1-1", "spikes");
  WalkToTheCave(player);
  player.WalkTo(36.8f, 1);
  player.Until([] { return Heroine::Instance()->IsDying(); }, 12);
  player.Until([] { return !Heroine::Instance()->IsDyingOrAppearing(); }, 10);
  EXPECT_NEAR(player.Place().x, 39, 0.5f) << "at the checkpoint";
}

// A player who misses the first ferry has a soft landing, and walks on.
TEST(Journey, TheFirstFerryMayBeMissed) {
  PatientPlayer player("1-1", "missed ferry");
  player.Go({16, 24, 24.9f, 30.5f});
  player.Until(FerryIsAt("ferry", 35.2f), 12);
  player.Go(34.5f);
  EXPECT_LT(player.Place().y, 22) << "below it";
  player.Go(37);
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

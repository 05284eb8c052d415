#include <gtest/gtest.h>

#include "heroine/Heroine.h"
#include "pickups/TriggerPickup.h"
#include "support/Checkpoints.h"
#include "support/PatientPlayer.h"

namespace {

const Approach approaches[] = {
    {"totem behind the wheels", {19, 122.4f}, 26},
    {"totem behind the sleeper", {44, 121.2f}, 51},
    {"totem before the first head", {55, 111.2f}, 49},
    {"totem behind the heads", {26, 109.2f}, 20},
    {"totem before the rotors", {5, 97.6f}, 11},
    {"totem between the rotors", {25, 93.2f}, 31},
    {"totem in the rain", {53.6f, 77.6f}, 47},
    {"totem behind the rain", {30, 76}, 22},
    {"totem before the stones", {5, 65.2f}, 11},
    {"totem behind the stones", {44.8f, 58.4f}, 50},
    {"totem before the ball", {56, 44.4f}, 49},
    {"totem in the hall", {34, 43.2f}, 26},
    {"totem in the morning", {5, 12}, 12},
    {"totem in the wind", {43.4f, 6.4f}, 49},
    {"totem at dawn", {23, 9.6f}, 29},
};

/// Rides what flies and rolls.
struct Rider : PatientPlayer {
  using PatientPlayer::PatientPlayer;

  engine::Vector3 PlaceOf(const std::string& thing) const {
    return engine::Scenes::Find(thing)->ChildAt(0)->Position();
  }
  /// Steps onto a platform, when it is near its place and not above her.
  void Board(const std::string& thing) {
    Until([&] {
      engine::Vector3 there = PlaceOf(thing);
      return engine::Scenes::Find(thing)->ChildAt(0)->Get<Sprite>()->IsUsable() && there.y < Place().y - 0.6f;
    });
    Go(PlaceOf(thing).x);
    Until([] { return Heroine::Instance()->IsOnTheFloor(); });
  }
  /// Comes down on a head, wherever it glides, and flies up again.
  void Hop(const std::string& head) {
    constexpr float near = 0.2f, falling = -0.05f;
    constexpr int longest = 6 * 60;  // frames
    bool isFalling = false;
    for (int frame = 0; frame < longest; ++frame) {
      float away = PlaceOf(head).x - Place().x, before = Place().y;
      Drag(std::abs(away) < near ? 0 : away > 0 ? 1 : -1);
      isFalling |= Place().y - before < falling;
      if (isFalling && Place().y > before) return;
    }
    Fail("no way onto " + head);
  }
  /// Waits beside a cloud until it has struck.
  void AfterBolt(const std::string& cloud) {
    const engine::Object& bolt = *engine::Scenes::Find(cloud)->Child("thunderSprite");
    Until([&] { return bolt.IsActive(); });
    Until([&] { return !bolt.IsActive(); });
  }
  void UntilPast(float x, int way) {
    Until([=, this] { return (Place().x - x) * static_cast<float>(way) > 0; });
  }
};

}  // namespace

TEST(SixthStage, NobodyPassesACheckpoint) { ExpectNobodyPasses("1-6", approaches); }

TEST(Journey, RandomPlayFindsNoTrapInTheSixthStage) { ExpectNoTraps("1-6", approaches); }

TEST(Journey, SixthStageFromStartToEnd) {
  Rider player("1-6", "sixthStage");
  player.Go(31);
  player.Go(player.PlaceOf("sleeper").x);
  player.UntilPast(37.4f, 1);
  player.Go(48);
  player.Go(56.8f);
  player.Go(48);
  player.Hop("head");
  player.Go(38);
  player.Hop("second head");
  player.Hop("third head");
  player.Go(18);
  player.Hop("gliding head");
  player.Hop("last head");
  player.Go(6);
  player.Go(4);
  for (int i = 1; i <= 3; ++i) player.Board("rotor " + std::to_string(i));
  player.Go(24);
  player.Go(31.5f);
  for (int i = 4; i <= 7; ++i) player.Board("rotor " + std::to_string(i));
  player.Go(50);
  player.Go(56.8f);
  player.AfterBolt("first cloud");
  player.Go(44);
  player.AfterBolt("cloud above heads 1");
  player.Hop("head in the rain");
  player.Hop("second head in the rain");
  player.Go(20);
  player.Go(6);
  player.Go(4);
  player.Go(11);
  player.AfterBolt("cloud above stones 1");
  player.Board("stone 1");
  player.Board("stone 2");
  player.Go(19.6f);
  player.AfterBolt("cloud above stones 3");
  player.Board("stone 3");
  player.Board("stone 4");
  player.Go(33);
  player.AfterBolt("last cloud");
  player.Hop("gliding head in the night");
  player.Hop("last head in the night");
  player.Go(50);
  player.Go(56.8f);
  player.Go(48.2f);
  player.Go(player.PlaceOf("roamer").x);
  player.UntilPast(36.6f, -1);
  player.Go(33);
  player.Go(22);
  player.Go(8);
  player.Go(4);
  player.Go(26);
  player.Go(29.4f);
  player.Board("morning rotor 1");
  player.Hop("morning head");
  player.Board("morning rotor 2");
  player.Go(44);
  player.Go(64.8f);
  for (float y : {21.0f, 38.0f, 55.0f}) {
    player.Until([&] { return player.Place().y > y; });
    if (y < 50) player.Go(y < 30 ? 71.6f : 62.8f);  // to the next rotor
  }
  player.Go(74.8f);
  auto& goal = *engine::Scenes::Find("goal")->Get<TriggerPickup>();
  EXPECT_TRUE(player.Wait(3, [&] { return goal.HasBeenEntered(); }));
}

#include <gtest/gtest.h>

#include "enemies/sky/BouncyBlockSlot.h"
#include "heroine/Heroine.h"
#include "pickups/TriggerPickup.h"
#include "support/Checkpoints.h"
#include "support/PatientPlayer.h"
#include "ui/pages/TakenScreen.h"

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
    {"totem between the stones and the heads", {27.2f, 59.6f}, 33},
    {"totem behind the stones", {44.8f, 58.4f}, 50},
    {"totem before the ball", {56, 44.4f}, 49},
    {"totem in the hall", {34, 43.2f}, 26},
    {"totem before the open end", {4, 35}, 14},
    {"totem before the brittle heads", {39, 27.2f}, 42.6f},
    {"totem before the land that falls", {56, 20}, 48},
    {"totem in the morning", {5, 12}, 12},
    {"totem at dawn", {23, 9.6f}, 29},
    {"totem in the wind", {43.4f, 6.4f}, 49},
    {"totem behind the first wind", {66.4f, 22.8f}, 70.6f},
    {"totem behind the second wind", {70.4f, 39.6f}, 64.4f},
    {"totem before the temple", {72, 57}, 84},
    {"totem behind the temple", {98, 56}, 107},
    {"totem before the stones that fly", {144, 42}, 133},
    {"totem between the stones that fly", {115, 37.4f}, 106},
    {"totem before the two balls", {82, 26}, 92},
    {"totem before the beams", {111, 25}, 116},
    {"totem before the long way up", {141, 23.4f}, 148},
    {"totem on the long way up", {152.4f, 37}, 155.6f},
    {"totem higher up", {171.5f, 54}, 168},
    {"totem before the last storm", {150, 88}, 139},
    {"totem in the last storm", {123, 83}, 115},
    {"totem before the wheel", {95, 100}, 102},
    {"totem behind the wheel", {113.4f, 98}, 119.5f},
};

/// A player who rides whatever flies or rolls.
struct Rider : PatientPlayer {
  using PatientPlayer::PatientPlayer;

  engine::Vector3 PlaceOf(const std::string& thing) const {
    return engine::Scenes::Find(thing)->ChildAt(0)->Position();
  }
  static const Sprite& SurfaceOf(const std::string& thing) { return *engine::Scenes::Find(thing)->GetBelow<Sprite>(); }

  /// Steps onto a platform as soon as that is there, near enough and not above her.
  void Board(const std::string& thing, float reach = 3.35f) {
    constexpr int longest = 3 * 60;  // frames
    const Sprite& platform = SurfaceOf(thing);
    Until([&] {
      engine::Vector3 offset = PlaceOf(thing) - Place();
      return platform.IsUsable() && offset.y < -0.6f && std::abs(offset.x) < reach;
    });
    for (int frame = 0; frame < longest && CurrentGameData::Deaths() == 0; ++frame) {
      float distance = PlaceOf(thing).x - Place().x;
      if (platform.IsMainCharacterStanding() && std::abs(distance) < 0.3f) return Wait(0.1f);
      Drag(engine::Clamp(distance * 0.6f, -1, 1));
    }
    Fail("missed " + thing);
  }
  void BoardAll(const std::string& things, int first, int last) {
    for (int i = first; i <= last; ++i) Board(things + " " + std::to_string(i));
  }
  /// Rides a lift up to that height, then steps off to `x`.
  void Rise(const std::string& lift, float y, float x) {
    Board(lift);
    RiseAbove(y);
    Go(x);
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
  void HopOver(std::initializer_list<const char*> heads) {
    for (const char* head : heads) Hop(head);
  }
  /// Hops until the head in a shaft gives way, then goes on below.
  void FallThrough(const std::string& cork, float x) {
    float y = PlaceOf(cork).y - 1;
    HopOver({cork.c_str(), cork.c_str(), cork.c_str()});
    FallBelow(y);
    Go(x);
  }
  /// Bounces on a block until that has moved so far sideways.
  void BounceAway(const std::string& block, float distance) {
    float start = PlaceOf(block).x;
    while (std::abs(PlaceOf(block).x - start) < distance) Hop(block);
  }
  /// Waits beside a cloud until it has struck.
  void AfterBolt(const std::string& cloud) {
    const engine::Object& bolt = *engine::Scenes::Find(cloud)->Child("thunderSprite");
    Until([&] { return bolt.IsActive(); });
    Until([&] { return !bolt.IsActive(); });
  }
  void UntilPast(float x, int direction) {
    Until([=, this] { return (Place().x - x) * static_cast<float>(direction) > 0; });
  }
  void UntilPast(const std::string& thing, float x, int direction) {
    Until([&] { return (PlaceOf(thing).x - x) * static_cast<float>(direction) > 0; });
  }
};

}  // namespace

TEST(SixthStage, NoCheckpointCanBeMissed) { ExpectNoneMissed("1-6", approaches); }

TEST(Journey, WalkerPassesTheSixthStage) {
  ExpectPassable("1-6", approaches,
                 {"totem before the rotors", "totem in the rain", "totem behind the stones",
                  "totem before the land that falls", "totem before the temple", "totem behind the temple",
                  "totem higher up", "totem before the last storm", "totem before the wheel"});
}

TEST(Journey, RandomPlayFindsNoTrapInTheSixthStage) { ExpectNoTraps("1-6", approaches); }

TEST(Journey, SixthStageFromStartToEnd) {
  Rider player("1-6", "sixthStage");
  player.Go({31, 32.2f});
  player.UntilPast(37.4f, 1);
  player.Go({48, 56.8f, 48});
  player.Hop("head");
  player.Go(38);
  player.HopOver({"second head", "third head"});
  player.Go(18);
  player.HopOver({"gliding head", "last head"});
  player.Go({6, 4, 11.4f});
  player.BoardAll("rotor", 1, 3);
  player.Go({24, 31.5f});
  player.BoardAll("rotor", 4, 8);
  player.Go({50, 56.8f});
  player.AfterBolt("first cloud");
  player.Go(44);
  player.AfterBolt("cloud above heads 1");
  player.HopOver({"head in the rain", "second head in the rain"});
  player.Go({20, 6, 4, 11});
  player.AfterBolt("cloud above stones 1");
  player.BoardAll("stone", 1, 2);
  player.Go(19.6f);
  player.AfterBolt("cloud above stones 3");
  player.BoardAll("stone", 3, 4);
  player.Go(33);
  player.AfterBolt("last cloud");
  player.HopOver({"gliding head in the night", "last head in the night"});
  player.Go(50);
  player.BounceAway("drum", 1.4f);
  player.Go(53);
  player.FallBelow(46);
  player.Go({48.2f, 47});
  player.UntilPast(36.6f, -1);
  player.Go({33, 22, 8, 4, 17.2f});
  player.UntilPast(37, 1);
  player.Go({39, 41});
  player.HopOver({"brittle head 1", "brittle head 2", "brittle head 3"});
  player.Go({56.8f, 50, 46, 20, 8, 4, 26, 29.4f});  // the land breaks behind her
  player.Board("morning rotor 1");
  player.Hop("morning head");
  player.Board("morning rotor 2");
  player.Go({44, 62});
  player.Rise("wind 1", 21, 71.6f);
  player.Rise("wind 2", 38, 62.8f);
  player.Rise("wind 3", 55, 79);

  player.Go({82.5f, 88});
  player.Wait(16);  // the temple rises
  player.TakePicture();
  EXPECT_TRUE(player.Wait(10, [] { return !VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Gear); }));
  player.Go(107.3f);
  player.Wait(2);  // the stones fall only once she is on them
  player.Go(141);
  player.FallThrough("cork", 130.2f);
  player.Board("swinging stone 1");
  player.Go(125.6f);
  player.Board("swinging stone 2");
  player.Go({114, 105.2f});
  player.GoWhen([] { return Rider::SurfaceOf("quick stone 1").IsUsable(); }, 105.2f);
  player.BoardAll("quick stone", 1, 5);
  player.Go({86, 84});
  player.FallThrough("second cork", 92.2f);
  player.Until([] { return Rider::SurfaceOf("one that goes").IsMainCharacterStanding(); });  // it comes to her
  player.UntilPast(99.1f, 1);
  player.Go(101.8f);
  player.Until([] { return Rider::SurfaceOf("one that comes").IsMainCharacterStanding(); });
  player.UntilPast(109.2f, 1);
  player.Go(117.4f);
  for (auto [beam, x] : {std::pair(1, 118.6f), {2, 128.2f}}) {
    player.UntilPast(x, 1);
    player.Hop("head before beam " + std::to_string(beam));
    player.Go(x + 5);
    player.UntilPast("runner", x + 5.9f, 1);
    player.Board("runner");
  }
  player.UntilPast(138.6f, 1);
  player.Go({147, 149});
  player.Rise("lift 1", 36.3f, 154);
  player.HopOver({"step 1", "step 2", "step 3", "step 4"});
  player.Go(171);
  player.Rise("lift 2", 53.4f, 167.6f);
  player.HopOver({"high step 1", "high step 2", "high step 3", "high step 4"});
  player.Go(152);
  player.Rise("lift 3", 69.8f, 151);
  player.Rise("lift 4", 141.9f, 160);  // and all the way down
  player.Go(138.6f);

  player.AfterBolt("cloud above storm stone 1");
  player.BoardAll("storm stone", 1, 2);
  player.AfterBolt("cloud above storm stone 3");
  player.BoardAll("storm stone", 3, 4);
  player.Go(114.6f);
  player.AfterBolt("cloud above the ball 1");
  player.Go(113);
  player.UntilPast(101, -1);
  player.Go(95.4f);
  player.Rise("lift 5", 99.4f, 102);
  player.Board("bucket 4");
  player.UntilPast(111, 1);
  player.Go(119.4f);
  player.UntilPast("second ferryman", 124, -1);
  player.UntilPast("second ferryman", 121.5f, -1);
  while (player.PlaceOf("second ferryman").x < 129.9f) player.Hop("second ferryman");
  player.Go(137.8f);  // the gate opens, and she goes to the last rotor by herself
  player.RiseAbove(110.1f);
  player.Go(146.8f);
  EXPECT_TRUE(engine::Scenes::Find("goal")->Get<TriggerPickup>()->HasBeenEntered());
}

// Its prize is some 500 pearls, and she has one try in each life: from the floor she can't reach the block.
TEST(Journey, TheBlockInTheHallGoesInWhereverSheHitsItsNearSide) {
  for (float side : {0.3f, 0.7f}) {  // units from its middle
    SCOPED_TRACE(side);
    Rider player("1-6", "block in the hall", Player::Pictures::No);
    Heroine::Instance()->MoveToPosition({27, 43, 0});
    const auto& socket = engine::Scenes::Find("socket")->Require<BouncyBlockSlot>();
    for (int frame = 0; frame < 6 * 60 && !socket.isSlotted; ++frame)
      player.Drag(engine::Clamp((player.PlaceOf("block in the hall").x + side - player.Place().x) * 2, -1, 1));
    EXPECT_TRUE(socket.isSlotted);
  }
}

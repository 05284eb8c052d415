#include <gtest/gtest.h>

#include "enemies/insects/BouncyFlower.h"
#include "heroine/MainCharacterMove.h"
#include "support/Checkpoints.h"
#include "support/Logged.h"
#include "support/PatientPlayer.h"

namespace {

const Approach approaches[] = {
    {"totem between the worms", {2.4f, 110}, 9},   {"totem in the leaf", {22, 104}, 10},
    {"totem at lamp 2", {14.6f, 92}, 8},           {"totem at the lake", {28.6f, 59}, 20},
    {"totem before the gap", {26.4f, 41.2f}, 31},  {"totem before the skittles", {45.6f, 40}, 56},
    {"totem amid the skittles", {70, 30.8f}, 80},  {"totem below the beetles", {90, 38.5f}, 82},
    {"totem below the worms", {53.4f, 48.5f}, 66}, {"totem in the tree", {90, 47.2f}, 98.6f},
    {"totem before the dive", {95, 82}, 89.4f},    {"totem behind the dive", {80, 81.2f}, 72},
    {"totem in the nursery", {68.6f, 66.8f}, 64},  {"totem below the nest", {60, 109.6f}, 53},
};

/// A player who bounces off heads, and off flowers, which take a moment.
struct Jumper : PatientPlayer {
  using PatientPlayer::PatientPlayer;

  void Land(float x) {
    LandOn([x] { return x; });
  }
  void Land(const engine::Object& what) {
    LandOn([&what] { return what.Position().x; });
  }
  void LandOnEach(std::string_view group) {
    for (const engine::Object* one : engine::Scenes::Find(group)->Children()) Land(*one);
  }
  /// Lets a flower throw her twice, the second time high.
  void Rise(const auto& flower) {
    Land(flower);
    Land(flower);
  }

 private:
  void LandOn(const std::function<float()>& x) {
    constexpr float near = 0.25f, up = 0.6f, longest = 12;
    float last = Place().y, lowest = std::numeric_limits<float>::max();
    for (float passed = 0; passed < longest; passed += 1 / 60.0f) {
      float aside = x() - Place().x, y = Place().y;
      if (y < std::exchange(last, y)) lowest = y;
      if (y > lowest + up) return;
      std::abs(aside) > near ? Drag(engine::Clamp(aside, -1, 1)) : Wait(1 / 60.0f);
    }
    Fail("nothing to bounce off");
  }
};

/// A player on the back of a dragonfly. Each touch is a stroke of its wings.
struct Flyer : PatientPlayer {
  using PatientPlayer::PatientPlayer;

  void Fly(std::initializer_list<engine::Vector2> places) {
    for (engine::Vector2 place : places) FlyTo(place.x, place.y);
  }

 private:
  void FlyTo(float x, float y) {
    constexpr float near = 0.5f, level = 2.4f, above = 1.6f, strokePause = 0.4f, longest = 15;
    float sinceStroke = strokePause;
    for (float passed = 0; passed < longest; passed += 1 / 60.0f, sinceStroke += 1 / 60.0f) {
      if (!Heroine::Instance() || (std::abs(x - Place().x) < near && std::abs(y - Place().y) < level)) return;
      if (Place().y < y && sinceStroke > strokePause) Wait(1 / 60.0f), sinceStroke = 0;
      float direction = engine::Clamp((x - Place().x) * 0.6f, -1, 1);
      Drag(direction * (Place().y > y + above ? 0.35f : 1));  // a slow finger stays down, and she sinks
    }
    Go(x);  // tells where she is stuck
  }
};

}  // namespace

TEST(FourthStage, NoCheckpointCanBeMissed) { ExpectNoneMissed("1-4", approaches); }

TEST(Journey, WalkerPassesTheFourthStage) {
  ExpectPassable("1-4", approaches,
                 {"totem at the lake", "totem in the tree", "totem before the dive", "totem behind the dive",
                  "totem below the nest"});
}

// Behind the roots stands a flower that throws her out of there only once the nursery's lamp is lit.
TEST(FourthStage, RootsHoldHerBackWhileTheNurserySleeps) {
  Player player("1-4", "sleeping nursery", Player::Pictures::No);
  for (float y : {71.2f, 67.2f}) {
    MainCharacterMove::Instance()->RespawnTo({72, y, 0}, RespawnTypes::RespawnOnTheFloorStandingStill, true);
    player.WalkTo(64, 3);
    EXPECT_GT(player.Place().x, 70);
  }
}

// The flowers' pits are hardly wider than they are. She runs to and fro over each.
TEST(FourthStage, SheIsNotCaughtBesideAnyFlower) {
  constexpr float run = 10, rim = 1, caught = 2;
  Logged logged;  // she may be set down in water
  Player player("1-4", "flowers", Player::Pictures::No);
  for (const BouncyFlower* flower : engine::Scenes::All<BouncyFlower>(engine::Inactive::Include)) {
    engine::Vector3 place = flower->object().Position();
    for (float turn : {0.4f, 1.3f})
      for (float pace : {1.0f, 0.7f})
        for (float side : {-2.0f, 2.0f}) {
          MainCharacterMove::Instance()->RespawnTo(place + engine::Vector3(side, 3.4f, 0),
                                                   RespawnTypes::RespawnOnTheFloorStandingStill, true);
          player.Wait(0.6f);
          if (!flower->object().IsActive()) continue;  // the nursery sleeps
          float low = 0;
          for (float passed = 0; passed < run && low < caught; passed += 1 / 60.0f) {
            player.Drag(std::fmod(passed, 2 * turn) < turn ? -std::copysign(pace, side) : std::copysign(pace, side));
            engine::Vector3 away = player.Place() - flower->object().Position();
            low = std::abs(away.x) < 1 && away.y > 0 && away.y < rim ? low + 1 / 60.0f : 0;
          }
          EXPECT_LT(low, caught) << flower->object().Parent()->name << " from " << side << " at pace " << pace;
        }
  }
}

// Through leaf, shaft and jar, over lake and gap, along the arches, up two trees with a nursery between them, and down
// the gap in the dark, in one life.
TEST(Journey, FourthStageOnFoot) {
  Jumper player("1-4", "fourth stage");
  // Over bees to the foot of the nest, and down the leaf
  player.Go(19);
  player.LandOnEach("bees below the nest");
  player.Go({41.2f, 16, 4.8f, 29.4f});
  player.TakePiece(RedcoinCollectedSlateIds::Stage1_4_A);
  player.Go({5.2f, 14.4f});

  // Over a lamp in the shaft, and down past the others
  player.Land(8);
  player.Go(2.4f);
  player.FallBelow(70);

  // Out of the jar, over lake and gap
  player.Rise(17.2f);
  player.Go(29);
  player.FallBelow(56);
  player.Go(6);
  player.LandOnEach("lilies");
  player.Go(31.6f);
  player.LandOnEach("rising bees");
  player.Go({44, 46, 52});

  // Past the skittles from trench to trench, below beetles, below worms
  player.Go(59.2f);
  for (float x : {67.2f, 75.2f, 83.6f}) {
    float distance = x + 2 - player.Place().x;
    player.GoWhen(PatientPlayer::FreeOf("shot", {x + 2 - distance / 2, 30.8f}, {distance, 2}), x);
  }
  player.Rise(92);
  player.Go({88.8f, 82.4f});
  for (float x : {76.0f, 69.6f, 63.2f, 56.8f})
    player.GoWhen(PatientPlayer::FreeOf("enemy", {x + 3.2f, 36.8f}, {6.4f, 1.2f}), x);
  player.Rise(50.4f);
  player.RiseAbove(49);
  player.Go({54.4f, 63.2f, 77.6f});
  player.Wait(2);  // it hatches
  player.Land(81.6f);

  // Below the first tree, up in it, and over the dive
  player.Go({88.8f, 94.4f, 98.6f});
  player.FallBelow(40);
  player.LandOnEach("flowers over thorns");
  player.Rise(108.2f);
  player.RiseAbove(47);
  player.Rise(105.2f);
  player.RiseAbove(70);
  player.Go(103.2f);
  const engine::Object& walker = *engine::Scenes::Find("walking flower in the tree")->Child("flower");
  player.Rise(walker);
  player.Go({94.4f, 90, 88});
  player.Wait(3);  // it dives
  player.Land(85.6f);
  player.Go(80);

  // Over both worms of the nursery to its lamp, and back in its light
  player.Go(72);
  player.FallBelow(74);
  player.Until(PatientPlayer::FreeOf("enemy", {76.6f, 69.8f}, {5, 0.8f}));
  player.Go(82.8f);
  player.Until(PatientPlayer::FreeOf("enemy", {87, 67.4f}, {5, 0.8f}));
  player.Go({91.4f, 64});

  // Up the second tree, below the dancing bees, to the great nest
  player.Rise(62.2f);
  player.RiseAbove(90);
  player.Rise(71.2f);
  player.RiseAbove(109);
  player.Go(57.4f);
  player.FallBelow(94.6f);
  player.Go(55.4f);
  player.Until(PatientPlayer::FreeOf("enemy", {51.2f, 94.6f}, {8, 3.6f}));
  player.Rise(47.8f);
  player.RiseAbove(108.4f);
  player.Go(40.2f);
  EXPECT_GE(CurrentGameData::Pearls(), 600);
  player.WalkTo(37.6f, 16);  // and down
  EXPECT_TRUE(player.LeaveResults("home"));
  EXPECT_TRUE(player.ArrivesIn("1-0")) << "no end";
}

// On a dragonfly's back over walls, below a root, between lamps, up a throat, and home amid a swarm.
TEST(Journey, SecretOfTheFourthStage) {
  Flyer player("1-4B", "secret of the fourth stage");
  player.Fly({{16.0f, 8.0f},
              {19.2f, 10.4f},
              {22.4f, 12.8f},
              {28.0f, 8.8f},
              {32.4f, 10.8f},
              {38.4f, 8.8f},
              {44.4f, 14.8f},
              {50.4f, 6.0f}});
  player.Wait(2.4f);
  player.Go({56, 58.4f});
  player.Fly({{63.2f, 7.6f}, {70.4f, 6.0f}, {76.0f, 6.0f}, {82.4f, 6.0f}});
  player.Wait(2.4f);
  player.Go({84.8f, 88.8f, 92});
  player.Fly({{98.4f, 8.4f},
              {104.8f, 15.6f},
              {111.2f, 9.2f},
              {117.6f, 15.6f},
              {121.6f, 9.2f},
              {130.4f, 6.0f},
              {133.6f, 10.8f},
              {133.6f, 18.0f},
              {126.4f, 22.0f},
              {126.4f, 26.8f},
              {133.6f, 30.8f},
              {133.6f, 35.6f},
              {126.4f, 39.6f},
              {126.4f, 44.4f},
              {136.0f, 49.2f},
              {136.0f, 52.4f},
              {130.0f, 54.8f}});
  player.Wait(2.0f);
  player.Go({126.4f, 124.8f, 120});
  player.Fly({{116.8f, 54.0f}, {104.0f, 54.8f}, {95.6f, 50.8f}});
  player.Wait(1.2f);
  player.Go({90.4f, 87.2f, 84.8f});
  player.Fly({{80.8f, 61.2f},
              {74.4f, 65.2f},
              {68.8f, 62.0f},
              {64.0f, 58.8f},
              {58.4f, 61.6f},
              {53.6f, 64.4f},
              {48.0f, 61.2f},
              {44.8f, 54.8f}});
  player.Wait(1.5f);
  player.Go({40, 36.8f});
  player.Fly({{32.0f, 57.2f}, {27.2f, 61.2f}, {22.4f, 56.4f}, {18.8f, 53.6f}, {13.6f, 53.6f}});
  player.TakePiece(RedcoinCollectedSlateIds::Stage1_4_B);
  player.Fly({{8.4f, 54.0f}, {8.0f, 69.2f}, {8.0f, 76.8f}});
  EXPECT_TRUE(player.Wait(20, [&] { return engine::Scenes::ActiveName() == "1-4"; })) << "no end";
}

TEST(Journey, RandomPlayFindsNoTrapInTheFourthStage) { ExpectNoTraps("1-4", approaches); }

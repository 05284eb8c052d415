#include "camera/CameraFollow.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "enemies/insects/BouncyFlower.h"
#include "engine/device/Device.h"
#include "heroine/Controls.h"
#include "heroine/states/BounceStates.h"
#include "heroine/states/JumpingStates.h"
#include "heroine/states/PortalStates.h"
#include "heroine/states/ScriptedFloorStates.h"
#include "heroine/states/StunStates.h"
#include "kit/Notices.h"
#include "objects/sky/RainyCloudBody.h"
#include "stage/CurrentGameData.h"
#include "stage/MainLoop.h"
#include "stage/SaveTotem.h"
#include "support/Bodies.h"
#include "support/Level.h"
#include "support/Logged.h"

#include <gmock/gmock.h>

using namespace engine;

/// Gives access to states that nothing in the game asks for yet.
struct HeroineProbe {
  static MainCharacterMove::States& StatesOf(MainCharacterMove& heroine) { return *heroine.states; }
};

namespace {

/// The centre of her box, above the floor that she stands on.
constexpr float standingHeight = 0.5f + 0.1f;

float FloorUnder(const Level& level, char mark) { return level.At(mark).y - 0.2f; }

}  // namespace

TEST(Heroine, StandsALittleAboveWhatCarriesHer) {
  for (const char* floor : {"#####", "=====", "~~~~~"}) {
    Level level({".....", "..1..", ".....", ".....", "..0..", floor, "#####"});
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    level.Run(2);
    EXPECT_TRUE(heroine.IsOnTheFloor()) << floor;
    float expected = FloorUnder(level, '0') - (floor[0] == '~' ? 0.4f : 0) + standingHeight;
    EXPECT_NEAR(heroine.object().Position().y, expected, 0.001f) << floor;
  }
}

TEST(Heroine, WalksWhereTheFingerDragsAndUpSlopes) {
  Level level(
      {"..............", "..............", "........2#####", "......./######", "..1.../#######", "##############"});
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  level.Run(0.5f);
  for (int i = 0; i < 4; ++i) {
    level.Drag(0.4f, 0.5f);
    level.Run(0.2f);
  }
  EXPECT_NEAR(heroine.object().Position().x, level.At('2').x, 0.001f) << "the wall stops her";
  EXPECT_NEAR(heroine.object().Position().y, FloorUnder(level, '2') + standingHeight, 0.001f) << "up on the hill";
  EXPECT_TRUE(heroine.IsLookingRight());
  level.Drag(-0.4f, 0.5f);
  level.Run(0.5f);
  EXPECT_FALSE(heroine.IsLookingRight());
}

TEST(Heroine, KeepsHerFeetOnSlopes) {
  constexpr float soles = 12 * unitsPerPixel;
  for (const char* slope : {"../..", "..\\..", "..#.."}) {
    Level level({"..1..", ".....", slope, "#####"});
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    level.Run(0.5f);
    float ground = level.CellCenter(2, 1).y + (slope[2] == '#' ? 0.2f : 0);
    EXPECT_NEAR(heroine.object().Child("sprite")->Position().y - soles, ground, 0.01f) << slope;
  }
}

TEST(Heroine, FollowsFingerMouseAndSpinner) {
  struct Case {
    Device::Kind device;
    float direction;
  };
  for (auto [device, direction] :
       {Case{Device::Kind::Phone, 1}, Case{Device::Kind::Editor, 1}, Case{Device::Kind::Desktop, -1}}) {
    Device::SetPlatform(device);
    Level level({"...........", ".....1.....", "###########"});
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    level.Run(0.2f);
    float start = heroine.object().Position().x;
    level.Drag(0.2f, 0.3f);
    level.Run(0.5f);
    EXPECT_GT((heroine.object().Position().x - start) * direction, 0.2f) << static_cast<int>(device);
    heroine.Controls().WalkForTime(1, 0.5f);
    start = heroine.object().Position().x;
    level.Run(1);
    EXPECT_GT(heroine.object().Position().x, start + 0.1f) << static_cast<int>(device);
  }
  Device::SetPlatform(Device::Kind::Phone);
}

TEST(Heroine, TakesTheSamePathAtAnyFrameRate) {
  std::vector<Vector3> path;
  for (float frameRate : {60.0f, 120.0f}) {
    Level level({"..............", "..1...........", "####\\.........", "#####\\........", "######........",
                 "######........", "##############"});
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    level.frame = 1 / frameRate;
    heroine.Controls().WalkForTime(1, 2);
    for (size_t i = 0; i < 15; ++i) {
      i < 12 ? level.Run(0.2f) : level.Drag(0.1f, 0.5f);
      Vector3 place = heroine.object().Position();
      if (frameRate == 60)
        path.push_back(place);
      else
        EXPECT_LT(glm::distance(place, path[i]), 0.1f) << "step " << i;
    }
  }
  EXPECT_LT(path.back().y, path.front().y - 1) << "off the ledge";
}

TEST(Heroine, DiesAndComesBack) {
  for (const char* danger : {"^^^^^", "%%%%%"}) {
    Level level(
        {".............", "..1..........", "........0....", "#####" + std::string(danger) + "###", "#############"});
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    level.Run(0.5f);
    Vector3 home = heroine.object().Position();
    heroine.MoveToPosition(level.At('0') + Vector3(0, 1, 0));
    EXPECT_TRUE(level.RunUntil(2, [&] { return heroine.IsDying(); })) << danger;
    EXPECT_TRUE(level.RunUntil(8, [&] { return !heroine.IsDying(); })) << danger;
    EXPECT_NEAR(heroine.object().Position().x, home.x, 0.5f) << danger;
  }
}

namespace {

const std::vector<std::string> hill = {"......", ".1....", "..../#", ".../##", "../###", "######"};

/// She falls onto the slope of the hill as she runs up.
void RunOntoSlope(Level& level, MainCharacterMove& heroine) {
  heroine.Controls().WalkForTime(10, 0.1f);
  level.Run(level.frame);
  heroine.MoveToPosition(level.CellCenter(3, 2) + Vector3(0, 0.5f + 0.1f + 0.16f, 0));
  HeroineProbe::StatesOf(heroine).SwitchToFalling();
  level.Run(level.frame);
}

}  // namespace

TEST(Heroine, StaysDeadWhenASlopeCatchesHer) {
  Level level(hill);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  level.Add(R"({"name": "thorn", "tag": "enemy", "components": [{"type": "GenericSprite", "hurtsTouchLeft": true}],
                "children": [{"name": "sprite", "components": ["Sprite", {"type": "BoxCollider", "size": [0.2, 1]}]}]})",
            level.CellCenter(3, 2) + Vector3(0.35f, 0.6f, 0));
  level.Run(0.1f);
  RunOntoSlope(level, heroine);
  EXPECT_TRUE(heroine.IsDying());
}

TEST(Heroine, HasFreshFloatyBootsWhenASlopeCatchesHer) {
  Level level(hill);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  heroine.ReceivePowerup(Powerups::FloatyBoots);
  for (int hop = 0; hop < 9; ++hop) {
    HeroineProbe::StatesOf(heroine).SwitchTo<MainCharacterMove::States::FloatyBootsBouncing>();
    HeroineProbe::StatesOf(heroine).SwitchToFalling();
  }
  RunOntoSlope(level, heroine);
  ASSERT_TRUE(heroine.IsOnTheFloor());
  level.Drag(0, 0.02f);  // a tap
  level.Run(0.05f);
  EXPECT_FALSE(heroine.IsOnTheFloor());
}

TEST(Heroine, LiesOnAMovingDeckWhereSheDied) {
  for (float step : {0.05f, -0.05f}) {
    std::string air(40, '.'), start = air;
    start[20] = '1';
    Level level({air, start, air, std::string(40, '#')});
    SpriteColliderInfo sticky = Bodies::Solid();
    sticky.stickyTop = true;
    GenericSprite& deck = Bodies::AddBlock(level.At('1') - Vector3(0, 0.3f, 0), {3, 0.2f}, sticky);
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    level.Run(0.5f);
    heroine.DieOrGoInsideBubble();
    for (int i = 0; i < 60; ++i) {
      Bodies::Move(deck, {step, 0});
      level.Run(level.frame);
    }
    ASSERT_TRUE(heroine.IsDying());
    EXPECT_NEAR(heroine.object().Position().x, deck.object().Position().x, 0.01f) << step;
  }
}

TEST(Heroine, SplashesAtHerFeetWhenSheLeavesWaterUpwards) {
  Level level({"...", "...", "...", "...", "...", ".1.", "~~~", "~~~", "~~~", "###"});
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  heroine.MoveToPosition(level.At('1') - Vector3(0, 0.5f, 0));
  level.Run(2);
  HeroineProbe::StatesOf(heroine).SwitchTo<MainCharacterMove::States::Jumping>(-1.0f, false);
  ASSERT_TRUE(level.RunUntil(2, [&] { return !heroine.IsInsideWater(); }));
  std::vector<std::string> splashes;
  for (FxSprite* effect : Scenes::All<FxSprite>())
    splashes.push_back(effect->object().GetBelow<SpriteAnimator>()->Current()->name);
  EXPECT_THAT(splashes, testing::Contains("topSplash"));
  EXPECT_THAT(splashes, testing::Not(testing::Contains("sideSplash")));
}

TEST(Heroine, SwimsInTheWaterOfEveryMap) {
  Level level({"...", ".1.", "~~~", "~~~", "~~~", "###"});
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  auto& second = Instantiate(&level.Map().object(), {5, 0, 0})->Require<TileMap>();
  TileMaps::Reset();
  heroine.MoveToPosition(second.CellPosition(1, 4));
  EXPECT_TRUE(level.RunUntil(1, [&] { return heroine.IsInsideWater(); }));
  level.Run(0.1f);
  EXPECT_TRUE(heroine.IsInsideWater()) << "still";
}

namespace {

const std::vector<std::string> room = {"#########", ".........", ".........", ".........", ".........", ".........",
                                       ".........", ".........", ".........", ".........", ".........", ".........",
                                       ".........", ".1.....2.", "#########", "#########"};

/// How far she rises above the place where she is now.
float Rise(Level& level, const MainCharacterMove& heroine) {
  float start = heroine.object().Position().y, highest = start;
  level.RunUntil(8, [&] {
    highest = std::max(highest, heroine.object().Position().y);
    return heroine.IsOnTheFloor();
  });
  return highest - start;
}

}  // namespace

TEST(Heroine, StirsUpTheCloudsThatSheFallsThrough) {
  Level level(room);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  auto& cloud = level.Add<RainyCloudBody>("_prefabs/rainyCloud", level.At('2') + Vector3(0, 1.4f, 0));
  ASSERT_TRUE(level.RunUntil(2, [&] { return cloud.HasFullyAppeared(); }));
  const Box body = cloud.object().Get<::Sprite>("mainSprite")->Bounds();
  heroine.MoveToPosition(level.At('2') + Vector3(0, 3, 0));
  level.Run(0.05f);
  std::vector<float> heights;
  level.RunUntil(1, [&] {
    for (FxSprite* dust : Scenes::All<FxSprite>()) heights.push_back(dust->object().Position().y);
    return heroine.IsOnTheFloor();
  });
  EXPECT_THAT(heights, testing::Contains(testing::FloatNear(body.Max().y, 0.01f))) << "on its upper side";
  EXPECT_THAT(heights, testing::Contains(testing::FloatNear(body.Min().y, 0.01f))) << "on its lower side";
}

TEST(Heroine, FallsWhenSheIsKilledInTheAir) {
  Level level(room);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  heroine.MoveToPosition(level.At('2') + Vector3(0, 3, 0));
  level.Run(0.1f);
  heroine.DieOrGoInsideBubble();
  EXPECT_TRUE(heroine.IsDying());
  level.Run(1);
  EXPECT_NEAR(heroine.object().Position().y, FloorUnder(level, '2') + standingHeight, 0.001f);
  EXPECT_TRUE(level.RunUntil(5, [&] { return !heroine.IsDying(); }));
}

TEST(Heroine, MayDieBeforeSheIsFirstSteered) {
  for (auto death : {static_cast<void (MainCharacterMove::*)()>(&Heroine::DieOrGoInsideBubble),
                     &MainCharacterMove::HitBottomlessPit}) {
    Level level(room);
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    HeroineProbe::StatesOf(heroine).SwitchTo<MainCharacterMove::States::AppearingIntoLevelPortalAppearing>();
    level.Run(4);
    EXPECT_TRUE(heroine.IsFloorLocked());
    (heroine.*death)();
    EXPECT_TRUE(level.RunUntil(8, [&] { return !heroine.IsDying(); }));
    level.Run(4);
    level.Drag(0.3f, 0.3f);
    EXPECT_FALSE(heroine.IsFloorLocked());
  }
}

TEST(Heroine, HasOneLifeInGeneratedLevels) {
  Level level(room);
  MainLoop::Instance()->behaviour = MainLoop::Behaviours::GeneratedLevel;
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  heroine.useDeathPickups = false;
  heroine.DieOrGoInsideBubble();
  level.Run(8);
  EXPECT_TRUE(heroine.IsDying()) << "until the next level is there";
}

TEST(Heroine, FliesOffFlowersHighOrLow) {
  Level level(room);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  auto& flower = level.Add<BouncyFlower>("_prefabs/_enemies/bouncyFlower", level.At('1'));
  level.Run(0.1f);
  flower.object().SetActive(false);
  heroine.BounceOffBouncyFlower(flower, false);
  float low = Rise(level, heroine);
  heroine.BounceOffBouncyFlower(flower, true);
  EXPECT_GT(Rise(level, heroine), low + 1);
  EXPECT_GT(low, 1);
}

TEST(Heroine, GetsHerOwnViewBackAfterAFlightThatEndsOnAnEnemy) {
  Level level(room);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  CameraFollow& camera = level.FollowHeroine();
  level.Run(2);
  float height = camera.object().Position().y;
  auto& flower = level.Add<BouncyFlower>("_prefabs/_enemies/bouncyFlower", level.At('1'));
  level.Run(0.1f);
  flower.object().SetActive(false);
  heroine.BounceOffBouncyFlower(flower, true);
  level.RunUntil(2, [&] { return heroine.object().Position().y > level.At('1').y + 2; });
  GenericSprite& enemy = Bodies::AddBlock(level.At('2'), {0.4f, 0.4f});
  HeroineProbe::StatesOf(heroine).BounceOffEnemy(enemy, enemy.Bounds(), false);
  ASSERT_TRUE(level.RunUntil(5, [&] { return heroine.IsOnTheFloor(); }));
  level.Run(4);
  EXPECT_NEAR(camera.object().Position().y, height, 0.1f);
}

TEST(Heroine, HopsNineTimesInFloatyBootsBeforeSheMustLand) {
  Level level(room);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  heroine.ReceivePowerup(Powerups::FloatyBoots);
  auto height = [&] { return heroine.object().Position().y; };
  float low = height() + 1.5f;
  int hops = 0;
  for (bool isRising = true; isRising && hops < 20; hops += isRising) {
    float before = height();
    level.Drag(0, 0.02f);  // a tap
    level.Run(0.05f);
    isRising = height() > before;
    level.RunUntil(2, [&] { return std::exchange(before, height()) > height() && height() < low; });
  }
  EXPECT_EQ(hops, 9);

  heroine.SaveRespawnPosition(level.Add<SaveTotem>("_prefabs/saveTotem", level.At('2')));
  heroine.DieOrGoInsideBubble();
  EXPECT_TRUE(level.RunUntil(8, [&] { return heroine.IsOnTheFloor() && !heroine.IsDyingOrAppearing(); }));
  float floor = height();
  level.Drag(0, 0.02f);
  level.Run(0.05f);
  EXPECT_GT(height(), floor) << "a new life begins with fresh boots";
}

TEST(Heroine, FollowsASwipeThatBeganWhileSheCameBackToLife) {
  Level level({"................", ".1...2..........", "################"});
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  heroine.SaveRespawnPosition(level.Add<SaveTotem>("_prefabs/saveTotem", level.At('2')));
  heroine.DieOrGoInsideBubble();
  ASSERT_TRUE(level.RunUntil(8, [&] { return heroine.IsAppearing(); }));
  float before = heroine.object().Position().x;
  level.Drag(0.8f, 0.8f);
  EXPECT_GT(heroine.object().Position().x, before + 0.5f);
}

TEST(Heroine, IsRescuedByABubble) {
  Level level(room);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  heroine.ReceivePowerup(Powerups::BouncyBoots);
  heroine.GoInsideBubbleWhenHurt(level.At('2'), false);
  level.Drag(-0.1f, 0.1f);  // she is about to turn
  heroine.DieOrGoInsideBubble();
  EXPECT_TRUE(heroine.IsInsideBubble());
  EXPECT_FALSE(heroine.CanDie());
  EXPECT_TRUE(level.RunUntil(20, [&] { return heroine.IsOnTheFloor(); }));
  EXPECT_NEAR(heroine.object().Position().x, level.At('2').x, 0.001f);
  EXPECT_FALSE(heroine.IsLookingRight());
  EXPECT_FALSE(heroine.IsFloorLocked());
  EXPECT_FALSE(heroine.HasBouncyBootsPowerup());
}

TEST(Heroine, CannotBeStoppedWhileSheIsTeleported) {
  for (bool inLight : {false, true}) {
    Level level({".......", ".1...2.", "..^^^..", "#######"});
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    Vector3 target = level.At('2') + Vector3(0, 0.5f, 0);
    inLight ? heroine.TeleportToPositionAnimatedSequence(target, true) : heroine.TeleportFalling(target, true);
    heroine.object().SetPosition(level.At('1') + Vector3(1.2f, 1, 0));  // over the spikes
    level.Run(inLight ? 6 : 0.5f);
    heroine.DieOrGoInsideBubble();
    heroine.HitBottomlessPit();
    EXPECT_TRUE(level.RunUntil(5, [&] { return heroine.IsOnTheFloor() && !heroine.IsAppearing(); })) << inLight;
    EXPECT_NEAR(heroine.object().Position().x, level.At('2').x, 0.001f) << inLight;
    EXPECT_FALSE(heroine.IsFloorLocked()) << inLight;
  }
}

TEST(Heroine, IsSteeredAgainWhenSomethingBreaksOffAScene) {
  Level level({"...1...", ".......", ".......", ".......", "#######"});
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  MainCharacterMove::States& states = HeroineProbe::StatesOf(heroine);
  states.SwitchTo<MainCharacterMove::States::AppearingIntoLevelPortalAppearing>();
  level.Run(0.5f);
  states.SwitchToFalling();
  EXPECT_FALSE(heroine.IsFloorLocked()) << "the portal had not opened";

  level.Run(1);
  heroine.SwitchToSick();
  heroine.object().SetPosition(level.At('1'));  // her floor is gone
  {
    Logged log;
    level.Run(1);
    EXPECT_THAT(log.Lines(), testing::ElementsAre(testing::HasSubstr("should never start falling")));
  }
  EXPECT_TRUE(heroine.IsOnTheFloor());
  EXPECT_FALSE(heroine.IsFloorLocked());
}

TEST(Heroine, LosesAShareOfHerPearlsWhenSheDiesFarFromHome) {
  void (MainCharacterMove::*killed)() = &Heroine::DieOrGoInsideBubble;
  auto falls = &MainCharacterMove::HitBottomlessPit;
  struct Case {
    decltype(killed) death;
    char place;
    int pearls, left;
  };
  static bool wasHeardOf = false;
  Notices::mainCharacterDie.Add(Notices::Death::Hoop, [] { wasHeardOf = true; });
  for (auto [death, place, pearls, left] : {Case{killed, '2', 5, 0},
                                            {killed, '2', 50, 30},
                                            {killed, '2', 130, 100},
                                            {killed, '2', 10000, 9000},
                                            {killed, '1', 50, 50},
                                            {falls, '2', 50, 30}}) {
    Level level({"................", ".1............2.", "################"});
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    CurrentGameData::SetPearls(pearls);
    heroine.MoveToPosition(level.At(place) + Vector3(0, 0.4f, 0));
    level.Run(0.5f);
    (heroine.*death)();
    EXPECT_TRUE(std::exchange(wasHeardOf, false));
    EXPECT_TRUE(level.RunUntil(6, [&] { return !heroine.IsDying(); }));
    EXPECT_EQ(CurrentGameData::Pearls(), left);
    EXPECT_EQ(CurrentGameData::Deaths(), 1);
  }
}

TEST(Heroine, LeavesTheDragonflyWhereSheStands) {
  Level level(room);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  auto clip = [&] { return heroine.object().Child("sprite")->Require<engine::SpriteAnimator>().Current()->name; };
  heroine.ClimbOnDragonfly();
  level.Run(2);
  EXPECT_EQ(clip(), "standing_dragonfly");
  heroine.ClimbOffDragonfly();
  EXPECT_EQ(clip(), "standing");
}

TEST(Heroine, FliesOffASlopeHoweverQuicklySheIsSwipedUphill) {
  Level level({"............", "............", "..........##", ".........###", "......../###", "......./####",
               "....../#####", "...../######", "..1./#######", "############"});
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  heroine.ClimbOnDragonfly();
  level.Run(2);
  level.Drag(0.5f, 0.1f);
  EXPECT_FALSE(heroine.IsOnTheFloor());
}

TEST(Heroine, FindsTheDragonflyAgainIfSheDiesBeforeACheckpoint) {
  Level level({"................", "..1.......2.....", "................", "################"});
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  level.Add("_prefabs/dragonflyClimbOn", level.At('2'));
  for (int life = 0; life < 2; ++life) {
    heroine.MoveToPosition(level.At('2'));
    EXPECT_TRUE(level.RunUntil(2, [&] { return heroine.IsFlyingBehaviour(); })) << life;
    heroine.DieOrGoInsideBubble();
    EXPECT_TRUE(level.RunUntil(8, [&] { return !heroine.IsDyingOrAppearing(); })) << life;
    EXPECT_FALSE(heroine.IsFlyingBehaviour()) << life;
  }
}

TEST(Heroine, WakesOnTheBeachAtTheFourthTap) {
  Level level(room);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  heroine.SwitchToLandingOnBeach();
  level.Run(10);
  for (int tap = 1; tap <= 4; ++tap) {
    EXPECT_FALSE(heroine.IsWakingUp()) << "before tap " << tap;
    level.Drag(0, 0.02f);
    level.Run(0.5f);
  }
  EXPECT_TRUE(heroine.IsWakingUp());
  EXPECT_TRUE(level.RunUntil(12, [&] { return !heroine.IsFloorLocked(); }));
}

TEST(Heroine, IsKnockedAboutAndThenStandsAgain) {
  using States = MainCharacterMove::States;
  struct Case {
    const char* name;
    void (*begin)(States&);
    float height, seconds;
  };
  for (auto [name, begin, height, seconds] :
       {Case{"stunned on the floor", [](States& states) { states.Stun(); }, 0, 0.4f},
        Case{"stunned in the air", [](States& states) { states.Stun(); }, 2, 0.7f},
        Case{"knocked back",
             [](States& states) { states.SwitchTo<States::KnockingBack>(states.FindKnockDirection(1)); }, 0, 0.1f},
        Case{"resuscitated",
             [](States& states) {
               states.ResetToFloorResucitating(false);
               states.ResucitatingStartAnimation();
             },
             0, 1.5f}}) {
    SCOPED_TRACE(name);
    Level level(room);
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    heroine.MoveToPosition(heroine.object().Position() + Vector3(0, height, 0));
    level.Run(0.1f);
    begin(HeroineProbe::StatesOf(heroine));
    level.Run(seconds);
    EXPECT_TRUE(heroine.IsFloorLocked());
    EXPECT_TRUE(level.RunUntil(3, [&] { return heroine.IsOnTheFloor() && !heroine.IsFloorLocked(); }));
  }
}

TEST(Heroine, JumpsAndLands) {
  Level level(room);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  HeroineProbe::StatesOf(heroine).SwitchTo<MainCharacterMove::States::Jumping>(-1.0f, false);
  EXPECT_GT(Rise(level, heroine), 1);
  EXPECT_TRUE(heroine.IsOnTheFloor());
}

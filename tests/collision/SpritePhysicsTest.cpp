#include "audio/AudioHub.h"
#include "audio/AudioManager.h"
#include "support/Bodies.h"
#include "support/Level.h"

#include <gmock/gmock.h>

using engine::Vector2, engine::Vector3;

namespace {

constexpr float skin = 0.05f;  // between a body and what it rests on
constexpr float ballSize = 0.3f;

float RestingOn(float top) { return top + skin + ballSize * 0.5f; }
float X(const Sprite& sprite) { return sprite.object().Position().x; }
float Y(const Sprite& sprite) { return sprite.object().Position().y; }

}  // namespace

TEST(SpritePhysics, FallsBouncesAndComesToRest) {
  for (const char* floor : {"#####", "=====", "^^^^^"}) {
    Level level({".....", "..1..", ".....", "..0..", floor});
    PhysicsSprite& ball = Bodies::AddBall(level.At('1'));
    int landings = 0;
    ball.SetOnCollideMethod({&ball, [&](const auto& info) { landings += info.movingInDirection == Side::Bottom; }});
    level.Run(4);
    EXPECT_NEAR(Y(ball), RestingOn(level.At('0').y - 0.2f), 0.011f) << floor;
    EXPECT_NEAR(X(ball), level.At('1').x, 1e-4f) << floor;
    EXPECT_TRUE(ball.Body().IsStandingOnSomething()) << floor;
    EXPECT_GT(landings, 1) << floor;
  }
}

TEST(SpritePhysics, StopsSoundingWhenItIsPressedAgainstACeiling) {
  Level level({"......", "..1...", "......", "######", "......", "..2...", "######"});
  engine::Scenes::New("sound")->Add<AudioManager>();
  level.AddHeroine('1');
  PhysicsSprite& ball = Bodies::AddBall(level.At('2'));
  int sounds = 0, touches = 0;
  ball.SetOnCollideMethod({&ball, [&](const auto&) { ++touches; }});
  ball.StartChasingMainCharacter();
  level.RunUntil(1.2f, [&] {
    AudioSourcePool& pool = AudioHub::Current().pools[static_cast<size_t>(SoundPool::Gameplay)];
    for (const ProximityAudio& bounce : Sounds::pickupBounce)
      if (auto* source = pool.Find(&bounce)) sounds += source->IsPlaying() && source->Seconds() == 0;
    return false;
  });
  EXPECT_GT(touches, 10);
  EXPECT_LT(sounds, 5);
}

TEST(SpritePhysics, RollsDownSlopesToTheFloor) {
  Level level({"1.........", "\\.........", "#\\........", "##\\.......", "###\\...2..", "##########"});
  PhysicsSprite& ball = Bodies::AddBall(level.At('1'));
  float lowest = Y(ball);
  EXPECT_TRUE(level.RunUntil(8, [&] {
    lowest = std::min(lowest, Y(ball));
    return X(ball) > level.At('2').x;
  }));
  EXPECT_GT(lowest, level.At('2').y - 0.2f + ballSize * 0.5f) << "never inside the hill";
}

TEST(SpritePhysics, StaysOutOfTheWallAtTheFootOfASlope) {
  Level level({"#..1", "#../", "#./#", "#/##"});
  PhysicsSprite& ball = Bodies::AddBall(level.At('1'));
  float nearest = X(ball);
  for (int frame = 0; frame < 300; ++frame) {
    if (frame % 60 == 30) ball.Body().velocity = {-0.5f, 0, 0};
    level.Run(1 / 60.0f);
    nearest = std::min(nearest, X(ball));
  }
  EXPECT_NEAR(nearest, level.CellCenter(0, 0).x + 0.2f + skin + ballSize * 0.5f, 0.001f);
}

TEST(SpritePhysics, TurnsBackAtWallsWhileItHops) {
  Level level({"#....1....#", "#.........#", "###########"});
  PhysicsSprite& ball = Bodies::AddBall(level.At('1'));
  ball.Body().autojump = {0.5f, 0.4f};
  bool hasBeenRight = false, hasBeenLeft = false;
  for (int frame = 0; frame < 600; ++frame) {
    level.Run(1 / 60.0f);
    hasBeenRight |= X(ball) > level.At('1').x + 1.4f;
    hasBeenLeft |= hasBeenRight && X(ball) < level.At('1').x - 1.4f;
  }
  EXPECT_TRUE(hasBeenRight && hasBeenLeft);
}

TEST(SpritePhysics, ReportsWhenItEntersAndLeavesWater) {
  Level level({".....", "..1..", ".....", "~~~~~", "~~~~~", "#####"});
  PhysicsSprite& ball = Bodies::AddBall(level.At('1'));
  std::vector<Side> entered, left;
  ball.SetOnEnteredFxTileMethod(
      {&ball, [&](const auto&, Side side, Point, engine::TileMap&) { entered.push_back(side); }});
  ball.SetOnLeftFxTileMethod({&ball, [&](auto, Side side) { left.push_back(side); }});
  level.Run(2);
  EXPECT_THAT(entered, testing::ElementsAre(Side::Top));
  ball.Body().velocity = {0, 1.5f, 0};
  EXPECT_TRUE(level.RunUntil(1, [&] { return !left.empty(); }));
  EXPECT_THAT(left, testing::ElementsAre(Side::Top));
}

TEST(SpritePhysics, IsCarriedPushedAndSquashedByMovingBlocks) {
  struct {
    const char* name;
    Vector2 from, movement;  // of a block of 1 x 0.4, from the ball; the movement takes a second
    bool isSticky;
    Vector2 expected;  // how far the ball goes
    bool isSquashed;
  } const cases[] = {
      {"lift", {0, -0.4f}, {0, 0.8f}, false, {0, 0.8f}, false},
      {"lift against the ceiling", {0, -0.4f}, {0, 1.6f}, false, {0, 1.2f}, true},
      {"sinking floor", {0, -0.4f}, {0, -0.8f}, false, {0, -0.8f}, false},
      {"smooth floor", {0, -0.4f}, {0.5f, 0}, false, {0, 0}, false},
      {"sticky floor", {0, -0.4f}, {0.5f, 0}, true, {0.5f, 0}, false},
      {"from the left", {-0.8f, 0}, {0.6f, 0}, false, {0.5f, 0}, false},
  };
  for (const auto& expected : cases) {
    Level level({"#######", ".......", ".......", ".......", "...1...", ".......", ".......", ".......", "#######"});
    PhysicsSprite& ball = Bodies::AddBall(level.At('1'));
    SpriteColliderInfo info = Bodies::Solid();
    info.stickyTop = expected.isSticky;
    info.canSquashMainCharacter = true;
    if (expected.from.y == 0) Bodies::AddBlock(level.At('1') - Vector3(0, 0.4f, 0), {3, 0.4f});
    GenericSprite& block = Bodies::AddBlock(level.At('1') + Vector3(expected.from, 0), {1, 0.4f}, info);
    level.Run(1);
    Vector3 start = ball.object().Position();
    for (int frame = 0; frame < 60 && !ball.IsSquashed(); ++frame) {
      Bodies::Move(block, expected.movement / 60.0f);
      level.Run(1 / 60.0f);
    }
    EXPECT_EQ(ball.IsSquashed(), expected.isSquashed) << expected.name;
    Vector3 moved = ball.object().Position() - start;
    EXPECT_NEAR(moved.x, expected.expected.x, 0.12f) << expected.name;
    EXPECT_NEAR(moved.y, expected.expected.y, 0.06f) << expected.name;
  }
}

TEST(SpritePhysics, KeepsItsPlaceOnAPlatformThatStretches) {
  Level level({".......", "...1...", ".......", "......."});
  SpriteColliderInfo info = Bodies::Solid();
  info.stickyTop = true;
  GenericSprite& platform = Bodies::AddBlock(level.At('1') - Vector3(0, 0.4f, 0), {2, 0.4f}, info);
  PhysicsSprite& ball = Bodies::AddBall(level.At('1') + Vector3(0.65f, 0, 0));  // its left edge half-way to the end
  level.Run(1);
  platform.object().Get<engine::BoxCollider>("sprite")->size.x = 4;
  level.Run(0.05f);
  EXPECT_NEAR(X(ball), level.At('1').x + 1.15f, 0.01f);
}

#include "support/Bodies.h"
#include "support/Level.h"

#include <gmock/gmock.h>

using engine::Box, engine::Vector2, engine::Vector3;

namespace {

/// A body that writes down what is done to it.
struct Body : Collision::Pushable {
  Sprite* floor = nullptr;
  Box box{{}, {1, 1, 50}};
  bool isFalling = false, bounces = false;
  float velocity = 0;
  std::string log;

  template <class... Parts>
  void Write(const char* format, Parts... parts) {
    char text[40];
    std::snprintf(text, sizeof text, format, parts...);
    log += (log.empty() ? "" : ", ") + std::string(text);
  }

  bool IsDying() const override { return false; }
  bool UpdatePushingSpriteBounds() const override { return true; }
  bool IsStandingOnSprite() const override { return floor; }
  Sprite* StandingOnSprite() const override { return floor; }
  bool IsInvulnerable() const override { return false; }
  Sprite* LastSpriteStoodOn() const override { return floor; }
  float LastTimeStoodOnSprite() const override { return 0; }
  bool IsFalling() const override { return isFalling; }
  bool ConsiderPartiallySolidSpritesToBeSolid() const override { return false; }
  Vector3 Velocity() const override { return {0, velocity, 0}; }
  float BumpAgainstCeilingStunVelocity() const override { return 0.25f; }
  void Push(float displacement, bool movingVertically, Sprite&) override {
    Write("%c %.2f", movingVertically ? 'y' : 'x', displacement);
  }
  bool IsSquashed(Side side, bool canSquash, TileCollision::TileFxNames&) override {
    Write("squashed %d?", side.ToInt());
    return canSquash;
  }
  void OnSquash(TileCollision::TileFxNames) override { Write("squashed"); }
  void StartHurting(float knockBack, LiquidType) override { Write("hurt %.0f", knockBack); }
  void Stun() override { Write("stunned"); }
  bool CanBounceOff(const SpriteColliderInfo&) const override { return bounces; }
  void BounceOff(Sprite&, const Box&) override { Write("bounces"); }
};

// A letter for each trait of the sprite: S solid all round, k sticky top, b bouncy top, q squashes, s stuns from below,
// h hurts all round.
SpriteColliderInfo Kind(std::string_view letters) {
  auto has = [&](char letter) { return letters.find(letter) != letters.npos; };
  SpriteColliderInfo info;
  info.solidSides = info.solidTop = info.solidBottom = has('S');
  info.stickyTop = has('k');
  info.bouncyTop = has('b');
  info.canSquashMainCharacter = has('q');
  info.stunBottom = has('s');
  info.hurtsTouchLeft = info.hurtsTouchRight = info.hurtsTouchTop = info.hurtsTouchBottom = has('h');
  return info;
}

}  // namespace

TEST(Pushable, IsToldWhatAMovingSpriteDoesToIt) {
  // The body is a box of 1 x 1 around 0, and so is the sprite, at first at `from`.
  struct {
    std::string_view kind;
    Vector2 from, movement;
    const char* expected;
    char body = ' ';  // s stands on the sprite, f falls, b can bounce, r rises fast
  } const cases[] = {
      // A floor carries: sideways only when it is sticky, and nothing is squashed by a floor that sinks.
      {"Sk", {0, -1.05f}, {0.1f, 0.05f}, "x 0.10, y 0.05, squashed 2?", 's'},
      {"Sq", {0, -1.05f}, {0.1f, 0.05f}, "y 0.05, squashed 2?, squashed", 's'},
      {"Sk", {0, -1.05f}, {0.1f, -0.05f}, "x 0.10, y -0.05", 's'},

      // A wall pushes from 0.05 away on.
      {"S", {-1.13f, 0}, {0.1f, 0}, "x 0.02, squashed 3?"},
      {"S", {-1.16f, 0}, {0.1f, 0}, ""},
      {"S", {1.1f, 0}, {-0.1f, 0}, "x -0.05, squashed 1?"},
      {"", {1.1f, 0}, {-0.1f, 0}, ""},

      {"S", {0, -1.1f}, {0, 0.1f}, "y 0.05, squashed 2?"},
      {"Sb", {0, -1.1f}, {0, 0.1f}, "y 0.05, squashed 2?, bounces", 'b'},
      {"Sbh", {0, -1.1f}, {0, 0.1f}, "y 0.05, squashed 2?, bounces", 'b'},
      {"S", {0, -0.99f}, {0, -0.1f}, "y -0.04", 'f'},

      // A ceiling stuns a body that it hits hard, or that jumps against it.
      {"Ss", {0, 1.06f}, {0, -0.02f}, "y -0.01, squashed 0?, stunned"},
      {"Ss", {0, 1.05f}, {0, -0.01f}, "y -0.01, squashed 0?"},
      {"Ss", {0, 1.05f}, {0, -0.01f}, "y -0.01, squashed 0?, stunned", 'r'},

      {"h", {1.1f, 0}, {-0.1f, 0}, "hurt -1"},
      {"h", {-1.1f, 0}, {0.1f, 0}, "hurt 1"},
      {"h", {1.3f, 0}, {-0.1f, 0}, ""},
  };
  Level level({"."});
  level.Run(1);
  for (const auto& expected : cases) {
    GenericSprite& sprite = Bodies::AddBlock(Vector3(expected.from, 0), {1, 1}, Kind(expected.kind));
    Body body;
    if (expected.body == 's') body.floor = &sprite;
    body.isFalling = expected.body == 'f';
    body.bounces = expected.body == 'b';
    body.velocity = expected.body == 'r' ? 0.3f : 0;
    Box next = sprite.Bounds();
    next.center += Vector3(expected.movement, 0);
    Collision::RespondToSpriteBoundsUpdate(sprite, next, body, body.box);
    std::string name = std::string(expected.kind) + " to " + expected.expected;
    EXPECT_EQ(body.log, expected.expected) << name;
    EXPECT_NEAR(glm::distance(sprite.Bounds().center, next.center), 0, 1e-5f) << name;
    sprite.object().DestroyNow();
  }
}

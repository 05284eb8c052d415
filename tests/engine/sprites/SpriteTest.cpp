#include <gtest/gtest.h>

#include "engine/sprites/BoxCollider.h"
#include "engine/sprites/TextMesh.h"
#include "engine/sprites/TiledSprite.h"

using namespace engine;

namespace {

void ExpectNear(const Box& box, Vector3 center, Vector3 size) {
  EXPECT_LT(glm::distance(box.center, center) + glm::distance(box.Size(), size), 1e-5f)
      << "centre " << box.center.x << ", " << box.center.y << "; size " << box.Size().x << ", " << box.Size().y;
}

class Sprites : public testing::Test {
 protected:
  ~Sprites() override { Frames::Quit(); }
  Object& object = *Scenes::New("thing", {10, 20, 0});
};

TEST_F(Sprites, CollidersFollowFlipScaleAndTurn) {
  auto& sprite = object.Add<Sprite>();
  auto& collider = object.Add<BoxCollider>();
  collider.offset = {2, 1};
  collider.size = {4, 2};
  ExpectNear(collider.WorldBox(), {12, 21, 0}, {4, 2, 0});
  sprite.flipX = true;
  ExpectNear(collider.WorldBox(), {8, 21, 0}, {4, 2, 0});
  object.SetLocalScale({-2, 1, 1});
  ExpectNear(collider.WorldBox(), {14, 21, 0}, {8, 2, 0});
  object.SetAngle(90);
  object.SetActive(false);
  ExpectNear(collider.WorldBox(), {9, 24, 0}, {2, 8, 0});
}

TEST_F(Sprites, ATiledSpriteGrowsFromItsAnchorWithItsCollider) {
  auto& stream = object.Add<TiledSprite>();
  auto& collider = object.Add<BoxCollider>();
  stream.anchor = Anchor::LowerCenter;
  stream.SetSize({20, 100});
  ExpectNear(stream.Bounds(), {10, 22.5f, 0}, {1, 5, 0});
  ExpectNear(collider.WorldBox(), {10, 20, 0}, {1, 1, 0});
  stream.sizesCollider = true;
  stream.anchor = Anchor::UpperCenter;
  stream.SetSize({20, 0});
  ExpectNear(collider.WorldBox(), {10, 19.975f, 0}, {1, 0.05f, 0});
}

TEST_F(Sprites, TextsAreMeasuredLineByLine) {
  auto& label = object.Add<TextMesh>();
  auto pixels = [&](std::string_view text) { return glm::round(label.Measure(text) / unitsPerPixel); };
  EXPECT_EQ(pixels("12"), Vector2()) << "without a font";
  label.font =
      SpriteCollection::Make("font", Picture(8, 6),
                             std::vector<SpriteCollection::Cut>{{"1", 0, 0, 3, 6, {0, 6}, {{0, 0}, {5, 6}}, {}, {}},
                                                                {"é", 3, 0, 5, 6, {0, 6}, {{0, 0}, {5, 6}}, {}, {}}});
  EXPECT_EQ(pixels("1é"), Vector2(3 + 1 + 5, 6));
  EXPECT_EQ(pixels("1\n1é1"), Vector2(13, 6 + 1 + 6));
  label.characterLimit = 2;
  EXPECT_EQ(pixels("é1é"), Vector2(9, 6));
}

}  // namespace

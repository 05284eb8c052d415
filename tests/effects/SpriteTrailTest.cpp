#include "effects/SpriteTrail.h"

#include "support/Level.h"

#include <gtest/gtest.h>

namespace {

constexpr const char* runner = R"({"components": [
  {"type": "Sprite", "sheet": "_sprites/mainCharacter"},
  {"type": "SpriteTrail", "trailSpritePrefab": "_prefabs/trailSprite"}]})";

std::vector<float> Images(const SpriteTrail& trail) {
  std::vector<float> places;
  for (const engine::Object* child : trail.object().Children())
    if (child->IsActive()) places.push_back(child->Position().x);
  return places;
}

}  // namespace

TEST(SpriteTrail, LeavesImagesThatStayInPlaceAndFade) {
  Level level({"......", "######"});
  auto& trail = level.Add<SpriteTrail>(runner, {});
  for (int i = 1; i <= 60; ++i) {
    trail.object().SetPosition({static_cast<float>(i), 0, 0});
    level.Run(1 / 60.0f);
  }
  std::vector<float> places = Images(trail);
  ASSERT_GE(places.size(), 4u);
  ASSERT_LE(places.size(), 5u);
  for (float place : places) EXPECT_GT(place, 60 - 22);

  trail.OnMainCharacterTeleported({100, 0});
  level.Run(1 / 60.0f);
  EXPECT_GT(std::ranges::max(Images(trail)), 100);

  trail.StopDropping(0.2f);
  EXPECT_FALSE(trail.IsDropping());
  trail.StartDropping();  // too late to call off the stop
  level.Run(0.7f);
  EXPECT_TRUE(trail.IsNotDropping());
  EXPECT_TRUE(Images(trail).empty());
}

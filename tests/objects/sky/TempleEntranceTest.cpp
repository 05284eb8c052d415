#include "objects/sky/TempleEntrance.h"

#include <gtest/gtest.h>

#include "collision/Sprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "support/Level.h"
#include "support/Logged.h"
#include "ui/pages/TakenScreen.h"

using VexaUI::TakenScreen;

// By the time the player can steer again, it stands above the ground, its wheels turn, and the land behind her is gone.
TEST(TempleEntrance, RisesOnceAndLetsHerGo) {
  Level level({"............................", "..1.............2...........", "............................",
               "############################"});
  Heroine& heroine = level.AddHeroine('1');
  level.FollowHeroine();
  Logged noPhoto;  // of this level
  engine::Object& entrance = level.Add("_prefabs/templeEntrance", level.At('2'));
  const engine::Object& body = *entrance.Child("body");
  const auto& wheel = *body.Child("wheel")->Get<engine::SpriteAnimator>();
  level.Run(1);
  EXPECT_LT(body.LocalPosition().y, -10);
  EXPECT_EQ(wheel.FrameIndex(), 0);
  level.Drag(0.9f, 1);
  ASSERT_TRUE(TakenScreen::Has(TakenScreen::Borders));
  ASSERT_TRUE(level.RunUntil(25, [] { return !TakenScreen::Has(TakenScreen::RunClock); }));
  EXPECT_EQ(body.LocalPosition().y, 0);
  EXPECT_TRUE(entrance.Child("collapsingLand")->Get<Sprite>()->isIgnored);
  int frame = wheel.FrameIndex();
  EXPECT_TRUE(level.RunUntil(1, [&] { return wheel.FrameIndex() != frame; }));
  float x = heroine.object().Position().x;
  level.Drag(0.9f, 1);
  EXPECT_GT(heroine.object().Position().x, x + 1);
  EXPECT_FALSE(TakenScreen::Has(TakenScreen::Borders));
}

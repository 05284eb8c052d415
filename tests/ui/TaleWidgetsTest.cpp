#include <gmock/gmock.h>

#include "hub/tale/TopExitSequence.h"
#include "support/Level.h"
#include "support/Logged.h"
#include "ui/tale/GameButton.h"
#include "ui/tale/Ticker.h"

// A step is worth a fraction of a star, and fractions are not lost.
TEST(TopExitSequence, SmallStepsAddUpToStars) {
  struct {
    float step;
    int steps, stars;
  } climbs[] = {{0.1f, 100, 79}, {0.3f, 10, 24}, {-0.1f, 100, 79}, {0.02f, 5, 0}};
  for (auto& climb : climbs) {
    float error = 0;
    int stars = 0;
    for (int i = 0; i < climb.steps; ++i) stars += TopExitSequence::UpdateFloorDisplacementSpawn(climb.step, error);
    EXPECT_NEAR(stars, climb.stars, 1) << climb.step;
  }
}

TEST(Ticker, StartsAgainFromTheRight) {
  Level level({"#####"});
  engine::Object* strip = engine::Scenes::New("strip", {2, 0, 0});
  strip->Add<Ticker>();
  level.Run(1);
  float x = strip->LocalPosition().x;
  level.Run(10);
  EXPECT_NEAR(strip->LocalPosition().x, x - 15, 0.1f);
  level.Run(20);
  EXPECT_NEAR(strip->LocalPosition().x, x, 0.1f);
}

// The animation of a press ends before the button gleams.
TEST(GameButton, GleamsAfterItWasPressed) {
  Level level({"#####"});
  Logged logged;
  auto& button = level.Add<GameButton>(R"({"components": [
    {"type": "Sprite", "sheet": "_sprites/floorButton"}, {"type": "BoxCollider", "size": [1, 1]},
    {"type": "SpriteAnimator", "library": "_sprites/mainCharacter"},
    {"type": "GameButton", "pressedAnimationName": "landing", "unpressedAnimationName": "falling", "pressedHighlightAnimationName": "walking",
     "unpressedHighlightAnimationName": "running", "disabledAnimationName": "standing"}]})",
                                       {});
  const auto& animator = button.object().Require<SpriteAnimator>();
  EXPECT_FALSE(animator.IsPlaying());
  button.PlayToggleAnimation(true);
  EXPECT_FALSE(button.IsPressed());
  EXPECT_THAT(logged.Lines(), testing::Contains(testing::HasSubstr("not toggle button")));
  button.Highlight();
  button.PlayPressedAnimation(true);
  level.Run(0.3f);
  EXPECT_TRUE(animator.IsPlaying("landing"));
  level.Run(2);
  EXPECT_TRUE(animator.IsPlaying("walking"));
  button.PlayDisabledAnimation();
  EXPECT_TRUE(button.IsPlayingDisabledAnimation());
  EXPECT_FALSE(button.IsPressed());
}

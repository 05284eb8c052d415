#include "camera/OverlayFx.h"

#include <gtest/gtest.h>

#include "engine/graphics/Camera.h"
#include "kit/GameTime.h"
#include "support/Level.h"

using namespace engine;

namespace {

struct OverlayTest : testing::Test {
  Level level{{"....", "....", "####"}};
  OverlayFx& overlay = OverlayFx::Instance();
  engine::Sprite& sheet = overlay.object().Require<engine::Sprite>();

  OverlayTest() { level.Run(1); }  // the scene has faded in
};

}  // namespace

TEST_F(OverlayTest, FadesToAColourAndBack) {
  ASSERT_FALSE(overlay.IsOverlayVisible());
  overlay.QueueFadeInCommand(GameTime::time + 0.5f, 0.5f, Color::white);
  overlay.QueueFadeOutCommand(GameTime::time + 2, 0.5f, Color::black, {.removeAllCommandsOfSameType = false});
  level.Run(0.4f);
  EXPECT_FALSE(overlay.IsOverlayVisible()) << "its time has not come";
  level.Run(0.35f);
  EXPECT_NEAR(sheet.color.a, 0.5f, 0.1f);
  level.Run(1);
  EXPECT_TRUE(overlay.IsOverlayVisible());
  EXPECT_EQ(sheet.color, Color::white) << "stays after the fade";
  level.Run(0.5f);
  EXPECT_EQ(sheet.color.r, 0);
  level.Run(0.5f);
  EXPECT_FALSE(overlay.IsOverlayVisible());
}

TEST_F(OverlayTest, ANewFadeReplacesOthersAndCanContinueFromThem) {
  overlay.QueueFadeInCommand(GameTime::time, 1, {1, 0, 0});
  level.Run(0.5f);
  float alpha = sheet.color.a;
  overlay.QueueFadeOutCommand(GameTime::time, 1, Color::black, {.continueFromLast = true});
  level.Run(0.1f);
  EXPECT_EQ(sheet.color.r, 1);
  EXPECT_NEAR(sheet.color.a, alpha, 0.05f);
  level.Run(1);
  EXPECT_FALSE(overlay.IsOverlayVisible());
}

TEST_F(OverlayTest, RunsDuringAPauseOnlyWhenAskedTo) {
  GameTime::SetTimeScale(0);
  overlay.QueueColorCommand(GameTime::time, 0.5f, Color::clear, Color::white);
  level.Run(1);
  EXPECT_EQ(sheet.color.a, 0);
  overlay.QueueColorCommand(GameTime::guiTime, 0.5f, Color::clear, Color::white, {.useGameTime = false});
  level.Run(1);
  EXPECT_EQ(sheet.color.a, 1);
  GameTime::SetTimeScale(1);
}

TEST_F(OverlayTest, SlidesBordersIntoTheView) {
  overlay.QueueBorderInCommand(GameTime::time, 1, Color::black);
  EXPECT_EQ(overlay.BorderCurrentlyShowingSize(), 0);
  level.Run(0.5f);
  EXPECT_TRUE(overlay.AreBordersFadingInOrFadedIn());
  EXPECT_FALSE(overlay.AreBordersFadedInCompletely());
  EXPECT_NEAR(overlay.BorderCurrentlyShowingSize(), 0.25f, 0.05f);
  level.Run(0.6f);
  EXPECT_TRUE(overlay.AreBordersFadedInCompletely());
  float lowerEdge = engine::Camera::Main()->View().Min().y;
  engine::Sprite& border = *engine::Camera::Main()->object().Get<engine::Sprite>("Anchor (LowerCenter)/borderBottom");
  EXPECT_NEAR(border.Bounds().Max().y - lowerEdge, OverlayFx::FullBorderSize, 0.001f);
  overlay.QueueBorderOutCommand(GameTime::time, 0, Color::black);
  level.Run(0.1f);
  EXPECT_TRUE(overlay.AreBordersFadedOut());
}

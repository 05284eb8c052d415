#include <gtest/gtest.h>

#include "engine/scene/Templates.h"
#include "support/Level.h"
#include "ui/results/UIMedal.h"
#include "ui/stats/ProgressIcon.h"
#include "ui/stats/StatMedal.h"

TEST(Stats, NumbersFitTheirWindowAndRunDownToZero) {
  Level level({"..."});
  auto& icons = *Instantiate(engine::Templates::Find("_prefabs/_stats/progressIcons"), {})->Get<ProgressIcons>();
  auto shown = [&](const char* icon) { return icons.object().Get<engine::TextMesh>(std::string(icon) + "/number"); };
  using enum ProgressIcons::IconNames;
  icons.ShowIcon(Time, true, 6000);
  level.Run(2);
  EXPECT_EQ(shown("progressIconTime")->text, "99:59");
  icons.ShowIcon(Pearls, true, 12345);
  level.Run(1);
  EXPECT_EQ(shown("progressIconPearls")->text, "9999");
  EXPECT_TRUE(icons.object().Get<ProgressIcon>("progressIconTime")->IsHidden());
  icons.DropValueToZero(Pearls, true, 0.5f);
  level.Run(1);
  EXPECT_EQ(shown("progressIconPearls")->text, "0");
}

// Whoever asks for a number again sees it come in again, whatever the last one was doing.
TEST(Stats, ANewNumberComesInAnew) {
  Level level({"..."});
  auto& icons = *Instantiate(engine::Templates::Find("_prefabs/_stats/progressIcons"), {})->Get<ProgressIcons>();
  const auto& number = *icons.object().Get<engine::TextMesh>("progressIconPearls/number");
  using enum ProgressIcons::IconNames;
  icons.ShowIcon(Pearls, true, 12);
  level.Run(0.6f);
  float height = number.object().LocalPosition().y;
  icons.ShowIcon(Pearls, true, 13);
  level.Run(0.1f);
  EXPECT_GT(number.object().LocalPosition().y, height);
  level.Run(2);
  icons.DropValueToZero(Pearls, true, 1);
  level.Run(0.5f);
  icons.ShowIcon(Pearls, true, 14);
  level.Run(0.1f);
  EXPECT_EQ(number.text, "14");
}

TEST(StatLabel, IsGoneWhenItWasRead) {
  Level level({"..."});
  auto& label =
      level.Add<StatLabel>(R"({"components": [{"type": "TextMesh", "font": "_sprites/smallText"}, "StatLabel"]})", {});
  label.Show("12", 1);
  EXPECT_EQ(label.GetEstimatedMeshBoundsForString("12"),
            Flat(2.0f * label.object().Require<engine::TextMesh>().Bounds().extents));
  level.Run(2);
  EXPECT_TRUE(label.object().IsActive());
  level.Run(0.4f);
  EXPECT_FALSE(label.object().IsActive());
}

TEST(UIMedalCharge, FillsAndComesBack) {
  Level level({"..."});
  auto& charge = level.Add<VexaUI::UIMedalCharge>(R"({"components": ["Element", "Image", "CanvasGroup",
    {"type": "VexaUI::UIMedalCharge", "fillImage": ".", "medalColorFillSprites": ["_sprites/_ui/parts/bar", "_sprites/_ui/parts/barFill"]}]})",
                                                  {});
  const auto& image = charge.object().Require<engine::Image>();
  charge.SetMedalColor(3);
  EXPECT_EQ(image.Id(), image.Collection()->Find("barFill")) << "the last of them";
  charge.Fill(0.25f);
  charge.FillToAndBack(7, 1);
  level.Run(0.5f);
  EXPECT_NEAR(image.fill, 1, 0.01f);
  level.Run(0.6f);
  EXPECT_NEAR(image.fill, 0.25f, 0.01f);
}

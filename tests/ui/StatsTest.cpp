#include <gtest/gtest.h>

#include "engine/scene/Templates.h"
#include "support/Level.h"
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

#include "objects/BaseFloorButton.h"

#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;

TEST(BaseFloorButton, TellsItsOwnerWhenSheStepsOnAndOff) {
  Level level({"........", "........", "........", "........", "..1..2..", "########"});
  auto& button = level.Add<GreyFloorButton1_0>("_prefabs/floorButton", level.At('2') - Vector3(0, 0.2f, 0));
  Heroine& heroine = level.AddHeroine('1');
  auto dropAt = [&](char mark) {
    heroine.MoveToPosition(level.At(mark) + Vector3(0, 1.2f, 0));
    level.Run(0.6f);
  };
  dropAt('2');
  EXPECT_TRUE(button.HasMainCharacterEntered());
  EXPECT_FALSE(button.IsPressed()) << "its owner decides that";
  dropAt('1');
  button.Unpress(true);

  int visits = 0;
  button.SetOnPressedMethod({&button, [](BaseFloorButton& pressed) { pressed.Press(true); }});
  button.SetOnExitMethod({&button, [&](BaseFloorButton& left) { ++visits, left.Unpress(false); }});
  for (int visit = 1; visit <= 2; ++visit) {
    dropAt('2');
    EXPECT_TRUE(button.IsPressed());
    dropAt('1');
    EXPECT_FALSE(button.IsPressed());
    EXPECT_EQ(visits, visit);
  }
}

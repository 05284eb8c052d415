#include "objects/BaseFloorButton.h"

#include "support/Level.h"
#include "support/Logged.h"

#include <gtest/gtest.h>

TEST(BaseFloorButton, TellsItsOwnerWhoPressesIt) {
  Level level({"........", "..1...2.", "########"});
  auto& button = level.Add<GreyFloorButton1_0>("_prefabs/floorButton", level.At('2') - engine::Vector3(0, 0.2f, 0));
  MainCharacterMove& heroine = level.AddHeroine('1');
  engine::Vector3 away = heroine.object().Position(), on = away + engine::Vector3(1.6f, 0, 0);
  auto visit = [&] {
    heroine.MoveToPosition(on - engine::Vector3(0.6f, 0, 0));
    level.Drag(0.2f, 0.3f);
  };
  visit();
  EXPECT_TRUE(button.HasMainCharacterEntered());
  EXPECT_FALSE(button.IsPressed()) << "without an owner nothing happens";
  button.Unpress(true);
  heroine.MoveToPosition(away);

  int exits = 0;
  button.SetOnPressedMethod({&button, [](BaseFloorButton& pressed) { pressed.Press(true); }});
  button.SetOnExitMethod({&button, [&](BaseFloorButton& left) { ++exits, left.Unpress(false); }});
  for (int visits = 1; visits <= 2; ++visits) {
    visit();
    EXPECT_TRUE(button.IsPressed());
    level.Drag(-0.4f, 0.4f);
    EXPECT_FALSE(button.IsPressed());
    EXPECT_EQ(exits, visits);
  }
  Logged log;
  button.SetOnPressedMethod({&button, [](BaseFloorButton&) { FAIL(); }});
  EXPECT_EQ(log.Lines().size(), 1u);
  visit();
}

#include "hub/tale/EndSequence.h"

#include <gtest/gtest.h>

#include "heroine/MainCharacterMove.h"
#include "support/Level.h"
#include "ui/pages/TakenScreen.h"

using VexaUI::TakenScreen;

// She goes most of the way to the mark, stands there whatever the player does, and is given back at the end.
TEST(EndSequence, LeadsHerToTheMarkAndLetsGo) {
  Level level({"............", "..1.........", "............", "############"});
  Heroine& heroine = level.AddHeroine('1');
  auto& sequence = engine::Scenes::New("sequence")->Add<EndSequence>();
  float start = heroine.object().Position().x;
  engine::Object* mark = engine::Scenes::New("mark", {start + 1, 0, 0});
  sequence.ToggleCutsceneOn();
  EXPECT_TRUE(TakenScreen::Has(TakenScreen::Borders));
  sequence.MoveCharacter(mark);
  level.Run(1.5f);
  float x = heroine.object().Position().x;
  EXPECT_GT(x, start + 0.3f);
  sequence.MoveCharacter(mark);
  level.Drag(0.5f, 0.5f);
  EXPECT_NEAR(heroine.object().Position().x, x, 0.05f);
  sequence.ToggleCutsceneOff();
  EXPECT_FALSE(TakenScreen::Has(TakenScreen::Borders));
  level.Drag(0.5f, 0.5f);
  EXPECT_NE(heroine.object().Position().x, x);
}

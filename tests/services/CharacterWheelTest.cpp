#include "services/CharacterWheel.h"

#include <gtest/gtest.h>

#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/scene/Templates.h"
#include "support/Logged.h"
#include "support/SteppedByHand.h"
#include "support/TemporaryFolder.h"

using namespace engine;

namespace {

/// A visitor at an exhibition.
struct Visitor : SteppedByHand {
  CharacterWheel* wheel;

  Visitor() {
    wheel = Instantiate(Templates::Find("_prefabs/signupWheel"), {})->Get<CharacterWheel>();
    Run(0.1f);
  }
  void Press() {
    Input::SetKey(Key::Space, true);
    Run(0.05f);
    Input::SetKey(Key::Space, false);
    Run(0.05f);
  }
  void Turn(float characters) {  // the pointer's movement is counted in twentieths of a pixel
    x += characters / 0.1f / 0.05f;
    Input::MovePointer({x, 0});
    Run(0.05f);
  }
  float x = 0;
};

}  // namespace

TEST(CharacterWheel, GoesRoundInBothDirections) {
  for (auto [angle, character] :
       {std::pair(0.0f, "a"), {0.6f, "b"}, {-1.0f, "end"}, {-2.0f, "del"}, {43.0f, "a"}, {-44.0f, "end"}})
    EXPECT_EQ(CharacterWheel::Characters()[CharacterWheel::GetSelectedCharacter(angle)], character) << angle;
}

TEST(CharacterWheel, TurnsWithADraggingFingerAndTakesALetterWithATap) {
  Visitor visitor;
  for (int drag = 0; drag < 2; ++drag) {
    Input::FingerDown(0, {0, 0});
    visitor.Run(0.05f);
    Input::FingerMove(0, {200, 0});
    visitor.Run(0.05f);
    Input::FingerUp(0);
    visitor.Run(0.05f);
  }
  EXPECT_EQ(visitor.wheel->Address(), "");
  Input::FingerDown(0, {600, 0});
  visitor.Run(0.05f);
  Input::FingerUp(0);
  visitor.Run(0.05f);
  EXPECT_EQ(visitor.wheel->Address(), "c");
}

TEST(CharacterWheel, StoresTheAddressThatAVisitorConfirms) {
  TemporaryFolder folder;
  Path before = std::filesystem::current_path();
  std::filesystem::current_path(folder.path);
  Visitor visitor;
  visitor.Press();
  visitor.Turn(1);
  visitor.Press();
  EXPECT_EQ(visitor.wheel->Address(), "ab");
  visitor.Turn(-2);
  visitor.Press();  // the end
  Logged log;
  std::filesystem::create_directory("emails.txt");  // nothing can be written there
  visitor.Press();
  EXPECT_EQ(visitor.wheel->Address(), "ab") << "she is asked to confirm it again";
  std::filesystem::remove("emails.txt");
  visitor.Press();
  std::filesystem::current_path(before);
  EXPECT_EQ(Files::ReadText(folder.path / "emails.txt"), "ab\n");
}

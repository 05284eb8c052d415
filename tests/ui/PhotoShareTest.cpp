#include "ui/tale/UIPhotoShare.h"

#include <gmock/gmock.h>

#include "engine/files/Files.h"
#include "engine/interface/Control.h"
#include "services/GamePlayerPrefs.h"
#include "support/Level.h"
#include "support/Logged.h"
#include "ui/pages/TakenScreen.h"
#include "ui/pages/UIScreenRoot.h"

using VexaUI::TakenScreen, VexaUI::UIPhotoShare, VexaUI::UIScreenRoot;

namespace {

struct Photos : testing::Test {
  Level level{{"..1..", ".....", "#####"}};
  engine::Owner asker;
  int answers = 0;
  UIPhotoShare::OnDone onDone{&asker, [this] { ++answers; }};

  static void Press(const char* button) {
    UIScreenRoot::Only<UIPhotoShare>("photoShare")->object().Child(button)->Require<engine::Button>().onClick();
  }
  static constexpr const char *shutter = "cameraScreen/touch", *later = "shareScreen/shareModal/content/later";
};

TEST_F(Photos, GiveTheScreenBackAndAnswerOnceHoweverOftenTheirButtonsArePressed) {
  level.AddHeroine('1');
  UIPhotoShare::ShowScreenshot(onDone);
  level.Run(1);
  Press(later);
  EXPECT_EQ(answers, 0) << "not before there is a picture";
  Press(shutter);
  Press(shutter);
  level.Run(4);
  EXPECT_TRUE(TakenScreen::Has(TakenScreen::Steering));
  Press(later);
  Press(later);
  EXPECT_EQ(answers, 1);
  EXPECT_FALSE(TakenScreen::Has(TakenScreen::Steering));
}

TEST_F(Photos, CanBeAskedForWhileTheLastOneGoesAway) {
  for (int n = 1; n <= 2; ++n) {
    UIPhotoShare::ShowScreenshot(onDone);
    level.Run(0.5f);
    Press(shutter);
    level.Run(4);
    Press(later);
    EXPECT_EQ(answers, n);
    level.Run(0.3f);
  }
}

TEST_F(Photos, OpenNoOtherProgramAtAnExhibition) {
  const engine::Path shared = engine::Files::DataFolder() / "Image.png";
  for (bool isExhibition : {false, true}) {
    std::filesystem::remove(shared);
    GamePlayerPrefs::SetBool("isKioskModeEnabled", isExhibition);
    UIPhotoShare::ShowScreenshot(onDone);
    level.Run(0.5f);
    Press(shutter);
    level.Run(4);
    Press("shareScreen/shareModal/content/share");
    EXPECT_EQ(std::filesystem::exists(shared), !isExhibition);
    level.Run(1.5f);
  }
  GamePlayerPrefs::SetBool("isKioskModeEnabled", false);
  EXPECT_EQ(answers, 2);
}

TEST_F(Photos, KeepNobodyWaitingWhenTheyAreMissing) {
  Logged logged;
  UIPhotoShare::ShowStagePhoto(onDone);
  EXPECT_EQ(answers, 1);
  EXPECT_THAT(logged.Lines(), testing::Contains(testing::HasSubstr("No photo for stage")));
}

}  // namespace

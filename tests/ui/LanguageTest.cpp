#include <gtest/gtest.h>

#include "engine/device/Screen.h"
#include "engine/interface/Interface.h"
#include "engine/localisation/Localized.h"
#include "engine/scene/Templates.h"
#include "engine/text/Text.h"
#include "support/SteppedByHand.h"
#include "ui/HindiCorrector.h"
#include "ui/UILabel.h"
#include "ui/UIRtLAdjustment.h"
#include "ui/UpdateCanvasScalingToResolution.h"
#include "ui/boards/UILeaderboardCard.h"

namespace {

namespace Localisation = engine::Localisation;

class Language : public testing::Test, public SteppedByHand {
 protected:
  ~Language() override {
    Localisation::SetByCode("en");
    engine::Screen::Set(1080, 2340);
  }
};

TEST_F(Language, CanvasesHaveWholePixels) {
  struct {
    int width, height;
    float density, scale;
  } screens[] = {{1080, 2340, 420, 6}, {1600, 2560, 320, 6}, {480, 960, 240, 3}, {480, 960, 0, 3}, {60, 100, 420, 1}};
  for (auto& screen : screens) {
    engine::Screen::Set(screen.width, screen.height, screen.density);
    Object* page = engine::Scenes::New("page");
    auto& canvas = page->Add<engine::Canvas>();
    page->Add<UpdateCanvasScalingToResolution>();
    EXPECT_EQ(canvas.scale, screen.scale) << screen.width << " x " << screen.height;
  }
}

TEST_F(Language, MirrorsOnceForBothLanguagesThatRunToTheLeft) {
  Object* row = engine::Scenes::New("row");
  auto& group = row->Add<engine::LayoutGroup>();
  row->Add<VexaUI::UIRtLAdjustment>();
  for (auto [code, side] : {std::pair("ar", -1), {"he", -1}, {"en", 1}}) {
    Localisation::SetByCode(code);
    EXPECT_EQ(row->LocalScale().x, static_cast<float>(side)) << code;
    EXPECT_EQ(group.isReversed, side < 0) << code;
    EXPECT_EQ(group.childAlign, side < 0 ? engine::Anchor::UpperRight : engine::Anchor::UpperLeft) << code;
  }
}

TEST_F(Language, RanksAndScoresAreWrittenAsTheSystemDoes) {
  const char* usual = std::getenv("LANG");
  std::string before = usual ? usual : "C";
  Object* row = Instantiate(engine::Templates::Find("_prefabs/_ui/leaderboardCard"), {});
  for (auto [system, rank] : {std::pair("de_DE.UTF-8", "#12.345"), {"en_US.UTF-8", "#12,345"}}) {
    setenv("LANG", system, 1);
    row->Require<VexaUI::UILeaderboardCard>().UpdateScrollObject({12345, 100, "", ""}, 0);
    const auto& label = *row->Get<engine::Text>("rank");
    EXPECT_EQ(label.Get(), rank);
    EXPECT_LT(label.Measure(0).x, label.object().Require<engine::Element>().Size().x) << "on one line";
  }
  setenv("LANG", before.c_str(), 1);
}

TEST_F(Language, FitsLabelsToTheirWriting) {
  engine::Object* label = Instantiate(engine::Templates::Find("_prefabs/_ui/label"), {});
  auto& text = label->Require<engine::Text>();
  text.align = engine::Anchor::MiddleLeft;
  label->Require<engine::Localized>().SetTerm("menu/again");
  EXPECT_EQ(std::tuple(text.maximumSize, text.align), std::tuple(8, engine::Anchor::MiddleLeft));
  Localisation::SetByCode("ar");
  EXPECT_EQ(std::tuple(text.maximumSize, text.align), std::tuple(12, engine::Anchor::MiddleRight));
  for (auto [code, hasGradient] : {std::pair("ja", true), {"de", false}}) {
    Localisation::SetByCode(code);
    label->Require<VexaUI::UILabel>().SetUseGradient();
    EXPECT_EQ(text.gradient, hasGradient) << code;
  }
  Localisation::SetByCode("hi");
  EXPECT_EQ(text.Get(), HindiCorrector::Correct(Localisation::Text("menu/again")));
}

// A label once lost its own colour when two languages with a special one followed each other.
TEST_F(Language, LabelsGetTheirColourBack) {
  Object* object = engine::Scenes::New("label");
  object->SetActive(false);
  auto& text = object->Add<engine::Text>();
  text.color = Color(1, 0, 0);
  object->Add<engine::Localized>();
  auto& label = object->Add<VexaUI::UILabel>();
  label.changeColorForHindi = true;
  label.textColorForHindi = Color(0, 0, 1);
  for (auto [code, color] : {std::pair("hi", Color(0, 0, 1)), {"ar", Color(0, 0, 1)}, {"th", Color(1, 0, 0)}}) {
    Localisation::SetByCode(code);
    label.OnLocalize();
    EXPECT_EQ(text.color, color) << code;
  }
}

TEST(HindiCorrector, StoresEachSignWhereItIsShown) {
  EXPECT_EQ(HindiCorrector::Correct("कि"), "िक");
  EXPECT_EQ(HindiCorrector::Correct("ड़ि"), "िड़");
  EXPECT_EQ(HindiCorrector::Correct("घर ि"), "घर ि") << "a sign without a letter stays";
  EXPECT_EQ(HindiCorrector::Correct("ऋ़"), "ॠ");
}

}  // namespace

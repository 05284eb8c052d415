#include <gmock/gmock.h>

#include "PageTest.h"
#include "engine/interface/Interface.h"
#include "engine/text/Text.h"

using namespace engine;
using testing::ElementsAre;

namespace {

using Controls = PageTest;

TEST_F(Controls, OneToggleOfAGroupStaysOn) {
  Open(R"({"name": "tabs", "components": [{"type": "Element", "fills": "Both"}, {"type": "LayoutGroup"}, "ToggleGroup"],
    "children": [
      {"name": "a", "components": [{"type": "Element", "fills": "Both", "isHit": true}, {"type": "Toggle", "isOn": true, "mark": "/pageA"}]},
      {"name": "b", "components": [{"type": "Element", "fills": "Both", "isHit": true}, {"type": "Toggle", "mark": "/pageB"}]}]}]},
    {"name": "pageA"}, {"name": "pageB", "children": [)");
  std::vector<std::string> heard;
  auto& a = Get<Toggle>("a");
  auto& b = Get<Toggle>("b");
  a.onChanged.Add({&a, [&](bool isOn) { heard.push_back(isOn ? "a on" : "a off"); }});
  b.onChanged.Add({&b, [&](bool isOn) { heard.push_back(isOn ? "b on" : "b off"); }});
  EXPECT_FALSE(Scenes::Find("pageB"));
  Tap({75, 100});
  EXPECT_THAT(heard, ElementsAre("a off", "b on"));
  EXPECT_TRUE(Scenes::Find("pageB"));
  EXPECT_FALSE(Scenes::Find("pageA"));
  Tap({75, 100});
  a.Set(true, false);
  EXPECT_EQ(heard.size(), 2u) << "the one that is on stays on, and a toggle set silently tells nobody";
  EXPECT_FALSE(b.IsOn());
}

TEST_F(Controls, ASliderFollowsTheFingerSideways) {
  Open(
      R"({"name": "list", "components": [{"type": "Element", "fills": "Both"}, {"type": "ScrollView", "content": "rows"}], "children": [
    {"name": "rows", "components": [{"type": "Element", "anchor": "UpperCenter", "fills": "Width", "sizeDelta": [0, 400]}], "children": [
      {"name": "slider", "components": [
        {"type": "Element", "anchor": "UpperCenter", "sizeDelta": [80, 20], "anchoredPosition": [0, -90], "isHit": true},
        {"type": "Slider", "maximum": 4, "isWhole": true, "knob": "way/knob"}], "children": [
          {"name": "way", "components": [{"type": "Element", "fills": "Both", "sizeDelta": [-20, 0]}], "children": [
            {"name": "knob", "components": [{"type": "Element", "sizeDelta": [10, 10]}]}]}]}]}]})");
  auto& slider = Get<Slider>("slider");
  std::vector<float> heard;
  slider.onChanged.Add({&slider, [&](float value) { heard.push_back(value); }});
  Press({20, 100});
  Slide({36, 101});
  Slide({38, 101});
  Slide({65, 101});
  Lift();
  EXPECT_THAT(heard, ElementsAre(1, 3));
  EXPECT_EQ(Area("knob").Center().x, 65);
  Press({50, 100});
  Slide({51, 110});
  Slide({20, 120});
  Lift();
  EXPECT_EQ(slider.Value(), 3) << "an upward drag moves the list";
  EXPECT_GT(Get<ScrollView>("list").Offset(), 5);
}

TEST_F(Controls, ADropdownOpensOverEverythingWhereThereIsRoom) {
  Open(R"(
    {"template": "_prefabs/_ui/dropdown", "name": "upper", "components": [
      {"type": "Element", "anchor": "UpperCenter", "anchoredPosition": [0, -20]},
      {"type": "Dropdown", "options": ["moon", "sun", "star"], "value": 1}]},
    {"template": "_prefabs/_ui/dropdown", "name": "lower", "components": [
      {"type": "Element", "anchor": "LowerCenter", "anchoredPosition": [0, 10]},
      {"type": "Dropdown", "options": ["1", "2", "3", "4", "5", "6", "7", "8", "9", "10"], "value": 9}]},
    {"name": "veil", "components": [{"type": "Element", "sizeDelta": [100, 80], "isHit": true}, "Button"]})");
  auto& upper = Get<Dropdown>("upper");
  int clicks = 0;
  Get<Button>("veil").onClick.Add({&upper, [&] { ++clicks; }});
  EXPECT_EQ(upper.label->Get(), "sun");

  Tap({50, 167});
  EXPECT_EQ(Area("panel").Max().y, 152);
  EXPECT_GE(Area("panel").size.y, 72) << "three rows";
  Tap({50, 90});
  EXPECT_EQ(std::pair(upper.Value(), clicks), std::pair(2, 0)) << "the last one, which lies over the veil";
  EXPECT_FALSE(Scenes::Find("panel"));

  Tap({50, 167});
  Tap({50, 50});
  EXPECT_EQ(std::pair(upper.Value(), clicks), std::pair(2, 0)) << "a press beside it closes it and does nothing else";
  EXPECT_FALSE(Scenes::Find("panel"));

  Tap({50, 23});
  EXPECT_EQ(Area("panel").min.y, 38) << "above, as there is no room below";
  EXPECT_EQ(Area("panel").Max().y, 196) << "too long for the screen, so it scrolls";
  EXPECT_GT(Get<ScrollView>("view").Range(), 50);
  EXPECT_EQ(Get<ScrollView>("view").Position(), 0) << "the chosen one is seen";
}

TEST_F(Controls, AnInputFieldTakesWhatIsWrittenWhileItIsChosen) {
  Open(R"(
    {"name": "beside", "components": [{"type": "Element", "fills": "Both", "isHit": true}]},
    {"name": "field", "components": [{"type": "Element", "sizeDelta": [80, 20], "isHit": true},
      {"type": "InputField", "longest": 4, "label": "text", "hint": "hint"}], "children": [
        {"name": "text", "components": [{"type": "Element", "fills": "Both"}, "Text"]}, {"name": "hint"}]})");
  auto& field = Get<InputField>("field");
  std::vector<std::string> heard;
  field.onChanged.Add({&field, [&](const std::string& text) { heard.push_back(text); }});
  field.onEnded.Add({&field, [&](const std::string& text) { heard.push_back(text + "."); }});
  auto type = [&](std::string_view text) { Input::Type(text), Frame(); };
  type("x");
  Tap({50, 100});
  EXPECT_TRUE(Input::IsKeyboardWanted());
  type("Vé");
  type("\bega und mehr");
  EXPECT_FALSE(Scenes::Find("hint"));
  Tap({50, 5});
  type("x");
  EXPECT_THAT(heard, ElementsAre("Vé", "Vega", "Vega."));
  EXPECT_FALSE(Input::IsKeyboardWanted());
  Tap({50, 100});
  type("\b\b\b\b\b\n");
  EXPECT_THAT(heard.back(), ".");
  EXPECT_TRUE(Scenes::Find("hint"));
}

}  // namespace

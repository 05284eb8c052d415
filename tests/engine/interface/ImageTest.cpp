#include <gmock/gmock.h>

#include "PageTest.h"
#include "engine/device/Window.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawing.h"
#include "engine/interface/Interface.h"

using namespace engine;
using testing::ElementsAre;

namespace {

/// The page in a window of its own units. Each letter of a picture is a colour.
class Images : public PageTest {
 protected:
  Images() {
    if (std::string missing = Window::Open(Window::Mode::Offscreen, "", 100, 200); !missing.empty())
      throw std::runtime_error(missing);
  }
  ~Images() override { Window::Close(); }

  static std::shared_ptr<const Texture> Drawing(const std::vector<std::string>& rows) {
    Picture picture(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
    for (int y = 0; y < picture.height; ++y)
      for (int x = 0; x < picture.width; ++x)
        picture.At(x, y) = {static_cast<uint8_t>(rows[static_cast<size_t>(y)][static_cast<size_t>(x)]), 0, 0, 255};
    return std::make_shared<Texture>("drawing", picture);
  }

  /// The lower left corner of the page, as letters.
  static std::vector<std::string> Seen(int width, int height) {
    Frame();
    Picture shown = Drawing::Shown();
    std::vector<std::string> rows;
    for (int y = 200 - height; y < 200; ++y) {
      std::string& row = rows.emplace_back();
      for (int x = 0; x < width; ++x) row += shown.At(x, y).r ? static_cast<char>(shown.At(x, y).r) : '.';
    }
    return rows;
  }
};

TEST_F(Images, FillTheirElementsAndAreCutButNeverStretched) {
  Open(
      R"({"name": "mask", "components": [{"type": "Element", "anchor": "LowerLeft", "sizeDelta": [8, 6]}, {"type": "Mask", "enabled": false}],
    "children": [{"name": "image", "components": [{"type": "Element", "fills": "Both"}, {"type": "Image", "border": [1, 1, 1, 1]}]}]})");
  auto& image = Get<Image>("image");
  image.texture = Drawing({"abbc", "dxye", "dzwe", "fggh"});
  EXPECT_THAT(Seen(9, 6), ElementsAre("abbbbbbc.", "dxyxyxye.", "dzwzwzwe.", "dxyxyxye.", "dzwzwzwe.", "fggggggh."));

  image.fill = 0.5f;
  image.fillFrom = Anchor::MiddleRight;
  EXPECT_THAT(Seen(9, 2), ElementsAre("....wzwe.", "....gggh."));
  image.object().SetLocalScale({-1, 1, 1});
  EXPECT_THAT(Seen(9, 2), ElementsAre("ewzw.....", "hggg.....")) << "mirrored about its middle";

  image.fill = 1;
  Get<Mask>("mask").SetEnabled(true);
  Get<Mask>("mask").insets = {2, 1, 0, 3};
  EXPECT_THAT(Seen(9, 5), ElementsAre("..xyxyx..", "..zwzwz..", ".........", ".........", "........."));
}

TEST_F(Images, LaterOnesCoverAndGroupsFade) {
  Open(R"(
    {"name": "below", "components": [{"type": "Element", "anchor": "LowerLeft", "sizeDelta": [3, 1]}, {"type": "Image", "color": "#500000", "order": 5}]},
    {"name": "raised", "components": [{"type": "Canvas", "order": 1}, {"type": "Element", "fills": "Both"}], "children": [
      {"name": "dot", "components": [{"type": "Element", "anchor": "LowerLeft", "sizeDelta": [1, 1]}, {"type": "Image", "color": "#300000"}]}]},
    {"name": "group", "components": [{"type": "Element", "fills": "Both"}, "CanvasGroup"], "children": [
      {"name": "above", "components": [{"type": "Element", "anchor": "LowerLeft", "sizeDelta": [2, 1]}, {"type": "Image", "color": "#700000"}]}]})");
  EXPECT_THAT(Seen(4, 1), ElementsAre("0pP."));
  Get<CanvasGroup>("group").alpha = 0.5f;
  EXPECT_THAT(Seen(4, 1), ElementsAre("0`P.")) << "halfway between p and P";
  Get<Canvas>("raised").SetEnabled(false);
  Get<Element>("below").object().MoveToEnd();
  EXPECT_THAT(Seen(4, 1), ElementsAre("PPP."));
}

// A panel in the world lies among what the camera sees, and is pressed there.
TEST_F(Images, CanvasesCanStandInTheWorld) {
  Open(R"({"name": "catcher", "components": [{"type": "Element", "fills": "Both", "isHit": true}]})");
  auto& camera = Scenes::New("camera", {2.5f, 5, -10})->Add<Camera>();
  camera.isMain = true;
  camera.zoom = 6;
  auto add = [](std::string name, Object* parent, Vector2 size, Color color) {
    Object* object = Scenes::New(std::move(name), {}, parent);
    object->Add<Element>().sizeDelta = size;
    object->Add<Image>().color = color;
    return object;
  };
  Object* panel = Scenes::New("panel", {0.1f, 0.1f, 0});
  panel->Add<Canvas>().space = Canvas::Space::World;
  Object* button = add("button", panel, {4, 2}, {'b' / 255.0f, 0, 0});
  button->Require<Element>().isHit = true;
  button->Add<Button>();
  add("nearer", nullptr, {1, 1}, {'s' / 255.0f, 0, 0})->SetPosition({0.075f, 0.075f, -1});
  EXPECT_THAT(Seen(5, 4), ElementsAre(".....", "bbbb.", "bsbb.", "....."));
  Press({3.5f, 1.5f});
  EXPECT_TRUE(button->Get<Button>()->IsPressed());
  camera.object().SetPosition({2.6f, 5, -10});
  Slide({3.5f, 1.6f});
  EXPECT_FALSE(button->Get<Button>()->IsPressed()) << "it has gone from under the finger";
}

}  // namespace

#include <gmock/gmock.h>

#include "engine/graphics/Picture.h"
#include "engine/maths/Random.h"
#include "engine/sprites/SpriteAnimation.h"
#include "support/Logged.h"
#include "support/TemporaryContent.h"

using namespace engine;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// Two frames of 8 x 8 that were trimmed to 4 x 4, side by side.
const std::string frames = R"("frames": [
  {"filename": "one", "frame": {"x": 0, "y": 0, "w": 4, "h": 4}, "spriteSourceSize": {"x": 2, "y": 4, "w": 4, "h": 4}, "sourceSize": {"w": 8, "h": 8}},
  {"filename": "two", "frame": {"x": 4, "y": 0, "w": 4, "h": 4}, "spriteSourceSize": {"x": 2, "y": 4, "w": 4, "h": 4}, "sourceSize": {"w": 8, "h": 8}}])";

class Sheets : public testing::Test {
 protected:
  void Write(const std::string& name, const std::string& text) {
    content.Write("resources/_sprites/" + name + ".json", text);
    Picture(8, 4).Write(content.path / "resources/_sprites" / (name + ".png"));
  }
  TemporaryContent content;
};

TEST_F(Sheets, TagsSlicesAndEventsAreRead) {
  Write("frog", "{" + frames + R"(, "meta": {
    "frameTags": [{"name": "hop", "from": 0, "to": 1, "data": "rate=7.5 loop"}],
    "layers": [{"name": "ink"}, {"name": "body", "cels": [{"frame": 1, "data": "HapticLight"}]}],
    "slices": [
      {"name": "origin", "keys": [{"frame": 0, "bounds": {"x": 0, "y": 0, "w": 8, "h": 8}, "pivot": {"x": 4, "y": 8}}]},
      {"name": "collider", "keys": [{"frame": 0, "bounds": {"x": 2, "y": 4, "w": 4, "h": 2}}]},
      {"name": "mouth", "keys": [{"frame": 1, "bounds": {"x": 0, "y": 0, "w": 8, "h": 8}, "pivot": {"x": 6, "y": 4}}]}]}})");
  ClipRef hop = Resources::Load<SpriteAnimation>("_sprites/frog")->Find("hop");
  ASSERT_EQ(hop->frames.size(), 2);
  EXPECT_EQ(hop->rate, 7.5f);
  EXPECT_TRUE(hop->loops);
  EXPECT_EQ(hop->frames[1].event, "HapticLight");

  const SpriteCollection& sheet = *hop->frames[0].collection;
  const SpriteDefinition &one = sheet.Definition(0), &two = sheet.Definition(sheet.Find("two"));
  // Units of 20 pixels, from the origin in the middle of the frame's lower edge.
  EXPECT_EQ(one.bounds, Box({0, 0.1f, 0}, {0.2f, 0.2f, 0}));
  EXPECT_EQ(one.untrimmedBounds, Box({0, 0.2f, 0}, {0.4f, 0.4f, 0}));
  EXPECT_THAT(one.collider, ElementsAre(Vector3(0, 0.15f, 0), Vector3(0.1f, 0.05f, 0)));
  EXPECT_EQ(two.pixels, (Rect{{4, 0}, {4, 4}}));
  EXPECT_EQ(one.Find("mouth"), nullptr) << "it begins with the second frame";
  EXPECT_EQ(two.Find("mouth")->place, Vector3(0.1f, 0.2f, 0));

  Resources::ReleaseUnused();
  EXPECT_EQ(Resources::Load<SpriteAnimation>("_sprites/frog")->Find("hop"), hop) << "clips that are kept stay the same";
}

TEST_F(Sheets, BrokenOnesAreReportedOnceWithTheReason) {
  const std::string meta = R"(, "meta": {"frameTags": [{"name": "hop", "from": 0, "to": )";
  struct Case {
    std::string name, text, reason;
  };
  for (const Case& c : {Case{"cut", "{\"frames\": [", "line 1"}, Case{"empty", "{}", "'frames'"},
                        Case{"wide", R"({"frames": [{"filename": "big", "frame": {"x": 1, "y": 0, "w": 8, "h": 4},
                          "spriteSourceSize": {"x": 0, "y": 0}, "sourceSize": {"w": 8, "h": 8}}], "meta": {}})",
                             "\"big\""},
                        Case{"long", "{" + frames + meta + "2}]}}", "\"hop\""},
                        Case{"still", "{" + frames + meta + "1, \"data\": \"rate=0\"}]}}", "rate"}}) {
    Write(c.name, c.text);
    Logged logged;
    EXPECT_FALSE(Resources::Load<SpriteAnimation>("_sprites/" + c.name));
    EXPECT_THAT(logged.Lines(), ElementsAre(AllOf(HasSubstr("_sprites/" + c.name + ".json"), HasSubstr(c.reason))));
  }

  Write("picture", "{" + frames + ", \"meta\": {}}");
  content.Write("resources/_sprites/picture.png", "\x89PNG\r\n\x1a\n");
  for (const char* name : {"picture", "nothing"}) {
    Logged logged;
    EXPECT_FALSE(Resources::Load<SpriteCollection>(std::string("_sprites/") + name));
    EXPECT_THAT(logged.Lines(), ElementsAre(HasSubstr(std::string("_sprites/") + name)));
  }
}

// Each pixel is drawn once, and little that is empty.
TEST(SpriteParts, HoldTheWholePicture) {
  constexpr int width = 130, height = 101;
  Picture picture(width, height);
  for (int spot = 0; spot < 40; ++spot) {
    int left = Random::Range(0, width), top = Random::Range(0, height), side = Random::Range(1, spot < 4 ? 60 : 9);
    for (int y = top; y < std::min(top + side, height); ++y)
      for (int x = left; x < std::min(left + side, width); ++x)
        picture.At(x, y) = {255, 0, 0, static_cast<uint8_t>(spot % 3 ? 255 : 90)};
  }
  SpriteCollection::Cut whole{"spots", 0, 0, width, height, {}, {{}, {width, height}}, {}, {}};
  auto sheet = SpriteCollection::Make("spots", picture, {&whole, 1});
  std::vector<int> drawn(picture.pixels.size());
  for (const SpritePart& part : sheet->Definition(0).parts) {
    Vector2 min = glm::round(part.share.min * Vector2(width, height));
    Vector2 max = glm::round(part.share.Max() * Vector2(width, height));
    for (int y = static_cast<int>(min.y); y < static_cast<int>(max.y); ++y)
      for (int x = static_cast<int>(min.x); x < static_cast<int>(max.x); ++x) {
        ++drawn[static_cast<size_t>((height - 1 - y) * width + x)];
        ASSERT_TRUE(part.fill == Fill::Holes || picture.At(x, height - 1 - y).a == 255) << x << ", " << y;
      }
  }
  int empty = 0;
  for (size_t i = 0; i < drawn.size(); ++i) {
    bool isEmpty = picture.pixels[i].a == 0;
    ASSERT_TRUE(drawn[i] == 1 || (isEmpty && drawn[i] == 0)) << i % width << ", " << i / width;
    empty += isEmpty && drawn[i];
  }
  EXPECT_LT(empty, width * height / 4);
}

}  // namespace

#include <gmock/gmock.h>

#include "engine/graphics/Picture.h"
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
    Picture(8, 4).Write(content.folder / "resources/_sprites" / (name + ".png"));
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

}  // namespace

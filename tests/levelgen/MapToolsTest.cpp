#include <gmock/gmock.h>

#include "engine/maths/Random.h"
#include "engine/sprites/BoxCollider.h"
#include "levelgen/authoring/MapTools.h"
#include "levelgen/authoring/MiscTools.h"
#include "levelgen/authoring/ReplacementGrammar.h"
#include "support/Logged.h"
#include "support/SteppedByHand.h"
#include "support/TemporaryContent.h"

namespace {

using testing::ElementsAre;

/// A painted map on the tiles of the ruins, dressed by the tools as from a terminal.
class MapTools : public testing::Test, protected SteppedByHand {
 protected:
  static constexpr int size = 6;
  using Rows = std::vector<std::vector<int>>;  // of tiles, -1 for none

  static std::string Written(const Rows& rows) {
    std::string text = "[";
    for (auto& row : rows)
      for (int tile : row) text += (text.size() > 1 ? "," : "") + std::to_string(tile + 1);
    return text + "]";
  }
  void Paint(const Rows& wall, const Rows& solid) {
    auto layer = [](const char* name, int index, const Rows& rows) {
      return "\n {\"data\": " + Written(rows) + ", \"type\": \"tilelayer\", \"name\": \"" + name +
             "\", \"properties\": [{\"name\": \"index\", \"value\": " + std::to_string(index) + "}]}";
    };
    content.Write(file,
                  "{\"width\": 6, \"height\": 6, \"tilesets\": [{\"firstgid\": 1, \"source\": \"tiles.tsj\"}],"
                  "\"layers\": [" +
                      layer("wall", 3, wall) + "," + layer("solid", 0, solid) + "]}");
  }
  /// The file without its blanks.
  std::string Text() const {
    std::string text = *engine::Files::ReadText(content.path / file);
    std::erase(text, ' ');
    return text;
  }

  static int Run(std::vector<std::string> words) {
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    return ::MapTools::Run(static_cast<int>(words.size()), arguments.data());
  }

  TemporaryContent content;
  // Its own for each test: a map that was read once is kept.
  const std::string name = testing::UnitTest::GetInstance()->current_test_info()->name();
  const std::string file = "resources/_tilemaps/" + name + ".tmj";
};

constexpr int o = -1, n = 15, f = 86, e = 176, g = 160, t = 144;  // near and far wall, earth, floor, grass

TEST_F(MapTools, DressAMapAndMakeItPlainAgain) {
  constexpr int water = 400;
  Rows wall{{o, o, o, o, o, o}, {o, n, n, n, f, f}, {o, n, n, n, f, f},
            {o, n, n, n, f, f}, {o, n, n, n, f, f}, {o, water, o, o, o, o}};
  Rows solid{{e, e, e, e, e, e}, {e, o, o, o, o, e}, {e, o, o, o, o, e},
             {e, o, t, t, o, e}, {e, o, g, g, o, e}, {e, e, e, e, e, e}};
  Paint(wall, solid);
  std::string plain = Text();
  for (const char* tool : {"walls", "cracks"}) {
    std::string before = Text();
    EXPECT_EQ(Run({tool, name}), 0);
    EXPECT_NE(Text(), before) << tool;
  }
  EXPECT_EQ(Run({"plain", name}), 0);
  EXPECT_EQ(Text(), plain);
}

TEST_F(MapTools, FrayWallsWhereTheyMeetAndEnd) {
  Rows solid(size, std::vector<int>(size, o));
  Rows wall{{n, n, n, n, n, n}, {n, n, n, n, n, n}, {n, n, f, n, n, n},
            {n, n, n, n, n, n}, {n, n, n, n, n, n}, {n, n, n, n, n, n}};
  Paint(wall, solid);
  Run({"walls", name});
  // Where several rules fit, the last one decides.
  EXPECT_THAT(Text(), testing::HasSubstr(",16,16,101,16,16,16,"));
}

TEST(MiscTools, FindsMaterials) {
  const engine::Material wall("wall", ""), floor("floor", "");
  EXPECT_EQ(MiscTools::IndexOfMaterialWithName("floor", {&wall, nullptr, &floor}), 2);
  EXPECT_FALSE(MiscTools::ContainsMaterialWithName("Floor", {&wall, &floor}));
  EXPECT_EQ(MiscTools::CheckNullMaterials({&wall, nullptr, &floor}), 1);
}

TEST(MiscTools, RemoveBoxesOfAnObjectAndBelow) {
  engine::Object& root = *engine::Scenes::New("root");
  engine::Scenes::New("child", {}, &root)->Add<engine::BoxCollider>();
  root.Add<engine::BoxCollider>();
  auto& tools = engine::Scenes::New("tools")->Add<MiscTools>();
  tools.removeBoxCollider_root = &root;
  tools.RemoveBoxCollider2DInChildren();
  EXPECT_TRUE(root.AllBelow<engine::BoxCollider>().empty());
}

TEST(ReplacementGrammar, GrowsUntilItIsLongEnough) {
  using Rules = std::vector<ReplacementGrammar::ReplacementRule>;
  ReplacementGrammar grammar;
  const Rules rules{{1, {1, 2}}, {2, {2, 1}}};
  EXPECT_THAT(grammar.Generate({1}, rules, 3, 99), ElementsAre(1, 2, 2, 1, 2, 1, 1, 2));
  EXPECT_THAT(grammar.Generate({1}, rules, 9, 3), ElementsAre(1, 2, 2, 1));
  EXPECT_THAT(grammar.Generate({1, 2, 3}, rules, 9, 3), ElementsAre(1, 2, 3));
  Logged logged;
  EXPECT_THAT(grammar.Generate({1, 3}, {{1, {1}}, {1, {1}}}, 1, 99), ElementsAre(1));
  EXPECT_THAT(logged.Lines(),
              ElementsAre("Replacement rule already present: 1 1", "variable not found in replacement rules: 3"));
}

}  // namespace

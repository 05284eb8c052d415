#include <gtest/gtest.h>

#include "collision/TileColliderInfo.h"
#include "levelgen/DrawnTiles.h"
#include "levelgen/FillEdges.h"
#include "support/Level.h"

using namespace LevelGeneration;

namespace {

/// A level to dress, and patterns drawn with its letters.
struct Dressing {
  static constexpr int layer = 1;  // which the patterns change
  Level level;
  LevelTiles tiles{.destTilemaps = {&level.Map()}, .middleground = &level.Map(), .dontCopyTileSpriteIds = {}};
  MiscMethods::RoutineStopWatch stopWatch;

  explicit Dressing(const std::vector<std::string>& rows) : level(rows) {
    TileCollision::AddTileColliderInfo(tiles.destTilemaps);
  }

  Object& Pattern(const std::vector<std::string>& rows) const {
    Object* made = engine::Scenes::New("pattern");
    Draw(*made, "tilemap", rows);
    return *made;
  }
  void Draw(Object& pattern, const char* name, const std::vector<std::string>& rows) const {
    DrawTiles(level.Map(), *engine::Scenes::New(name, {}, &pattern), rows, layer);
  }
  /// Lays a pattern over the marked cells, and puts its objects below the parent.
  void Fill(const Object& root, Point min, Point max, Object& parent) {
    SpriteIdSet keys{0};
    FillPattern::Area area{.map = &level.Map(), .layer = 0, .keys = &keys, .min = min, .max = max};
    area.jDestTileTopAtHeight = max.y;
    FillPattern pattern(root, nullptr);
    for (Routine work = pattern.Fill(area, {}, tiles.destTilemaps, parent, stopWatch); work.Step();) {
    }
  }
  EdgePattern Edge(const Object& root) const { return {{root.GetBelow<engine::TileMap>()}, PatternPictures(root)}; }

  bool FillEdges(const EdgeFiller::Pass& pass) {
    bool ok = false;
    EdgeFiller filler(pass, tiles);
    for (Routine work = filler.Fill(stopWatch, ok); work.Step();) {
    }
    return ok;
  }

  std::vector<std::string> Print() const {
    std::vector<std::string> rows;
    for (int y = level.Map().Height() - 1; y >= 0; --y) {
      std::string& row = rows.emplace_back();
      for (int x = 0; x < level.Map().Width(); ++x) row += LetterOf(level.Map().Tile(x, y, layer));
    }
    return rows;
  }
};

}  // namespace

TEST(Patterns, RepeatOverMarkedCellsFromTheTopRowDown) {
  Dressing dressing({"######", "#====#", "#.###.", "######"});
  Object& root = dressing.Pattern({"/\\^", "~.%"});
  engine::Scenes::New("thing", {0.9f, 0.4f, 0}, &root);  // in the upper right cell
  Object* parent = engine::Scenes::New("things");
  dressing.Fill(root, {1, 0}, {5, 3}, *parent);
  EXPECT_EQ(dressing.Print(), (std::vector<std::string>{".\\^/\\^", ".....%", "..^/\\.", "..%~.%"}));
  ASSERT_EQ(parent->ChildCount(), 3);
  Vector3 first = parent->ChildAt(0)->Position();
  EXPECT_NEAR(first.x, 0.9f, 1e-4f) << "things stand as far from their cell as in the pattern";
  EXPECT_NEAR(first.y, 0.4f, 1e-4f);
}

// A slice shows ^ on the solid cell of an edge and ~ beyond it, towards the larger row or column.
TEST(Patterns, DressEdgesOnly) {
  struct Case {
    const char* what;
    bool isHorizontal, allowTerminatingSlices;
    std::vector<std::string> level, entered, left;
  };
  const Case cases[]{{"floors and ceilings, thin ones too",
                      false,
                      true,
                      {"......", "..#=#.", "......", "#.##..", "#.##..", "#....."},
                      {"..~.~.", "..^.^.", "......", "..~~..", "..^^..", "......"},
                      {"..~.~.", "..^.^.", "~.~~..", "^.^^..", "......", "......"}},
                     {"side walls, but not in their corners",
                      true,
                      false,
                      {"......", "#..###", "#..###", "#..###", "######", "......"},
                      {"......", "...^~.", "...^~.", "......", "......", "......"},
                      {"......", "^~....", "^~....", "......", "......", "......"}}};
  for (const Case& each : cases) {
    for (bool isEnterEdge : {true, false}) {
      SCOPED_TRACE(each.what + std::string(isEnterEdge ? ", entered" : ", left"));
      Dressing dressing(each.level);
      Object& pattern = each.isHorizontal ? dressing.Pattern({"^~"}) : dressing.Pattern({"~", "^"});
      FillEdgeNode solid{.spriteIds = {0}, .srcTilemaps = dressing.Edge(pattern)};
      FillEdgeArguments rules{.isEnterEdge = isEnterEdge,
                              .allowTerminatingSlices = each.allowTerminatingSlices,
                              .replaceKeyLayersSpriteIdsForEdge = {0, 1},
                              .fillEdgeNode = {.childNodes = {solid}}};
      const FillEdgeArguments none;
      EXPECT_TRUE(
          dressing.FillEdges({each.isHorizontal, 7, 0, 5, -1, isEnterEdge ? rules : none, isEnterEdge ? none : rules}));
      EXPECT_EQ(dressing.Print(), isEnterEdge ? each.entered : each.left);
    }
  }
}

TEST(Patterns, SpareProtectedTilesAndFallBackToAnother) {
  Dressing dressing({"...", "=..", "###", "###"});
  dressing.level.Map().SetRaw(1, 2, 1, 6);  // something stands there
  Object &usual = dressing.Pattern({"~", "^"}), &other = dressing.Pattern({"/", "/"});
  FillEdgeArguments rules{.isEnterEdge = false,
                          .onCannotEvaluateNodeFallBackToDefaultSrcTilemapsForNonsolidLayers = true,
                          .defaultSrcTilemaps = dressing.Edge(other),
                          .canOnlyOverwriteSpriteIds = {-1},
                          .useCanOnlyOverwriteSpriteIds = {0, 0b10},
                          .fillEdgeNode = {.childNodes = {{{0}, dressing.Edge(usual)}}}};
  const FillEdgeArguments none;
  EXPECT_TRUE(dressing.FillEdges({false, 0, 0, 3, -1, none, rules}));
  EXPECT_EQ(dressing.Print(), (std::vector<std::string>{"...", ".%.", ".^.", "..."}));
}

// There is one picture in every six columns. The second moves up to avoid a hole, the last finds no room.
TEST(Patterns, ShowPicturesWholeOrNotAtAll) {
  Dressing dressing({"########################", "########################", "########################",
                     "####################.###", "#########..#########.###", "#########..#############",
                     "########################", "########################"});
  Object& root = dressing.Pattern(std::vector<std::string>(8, "......"));
  dressing.Draw(root, "pictures", {"......", "......", "......", "......", "..^~..", "../%..", "......", "......"});
  engine::Scenes::New("light", {0.9f, 0.9f, 0}, &root);
  Object* parent = engine::Scenes::New("things");
  dressing.Fill(root, {0, 0}, {23, 7}, *parent);
  EXPECT_EQ(dressing.Print(), (std::vector<std::string>{"........................", "........^~..............",
                                                        "......../%..............", "........................",
                                                        "..^~..........^~........", "../%........../%........",
                                                        "........................", "........................"}));
  EXPECT_EQ(parent->ChildCount(), 3) << "each with its light";
}

TEST(Patterns, HangThingsOnlyWhereTheyFitWhole) {
  Dressing dressing({"#####", "#####", "#...#", "#..##", "#.###", "#####"});
  Object& root = dressing.Pattern({"=", ".", ".", "."});
  dressing.Draw(root, "pictures", {".", "^", "~", "."});
  FillEdgeArguments rules{.srcTilemapOffset = -3,
                          .replaceKeyLayersSpriteIdsForEdge = {1, 1, 1, 1},
                          .fillEdgeNode = {.childNodes = {{{0}, dressing.Edge(root)}}}};
  const FillEdgeArguments none;
  EXPECT_TRUE(dressing.FillEdges({false, 0, 0, 5, -1, rules, none}));
  EXPECT_EQ(dressing.Print(), (std::vector<std::string>{".....", ".===.", ".^^..", ".~~..", ".....", "....."}));
}

#include <gtest/gtest.h>

#include "collision/TileColliderInfo.h"
#include "levelgen/FillEdges.h"
#include "support/Level.h"

using namespace LevelGeneration;

namespace {

constexpr std::string_view letters = "#=/\\^~%";  // the tiles of a level, from 0 on

/// A level to dress, and patterns drawn with its letters. What they change is read from layer 1.
struct Dressing {
  Level level;
  LevelTiles tiles{.destTilemaps = {&level.Map()}, .middleground = &level.Map(), .dontCopyTileSpriteIds = {}};
  MiscMethods::RoutineStopWatch stopWatch;

  explicit Dressing(const std::vector<std::string>& rows) : level(rows) {
    TileCollision::AddTileColliderInfo(tiles.destTilemaps);
  }

  Object& Pattern(const std::vector<std::string>& rows, int layer) const {
    Object* made = engine::Scenes::New("pattern");
    Draw(*made, "tilemap", rows, layer);
    return *made;
  }
  void Draw(Object& pattern, const char* name, const std::vector<std::string>& rows, int layer) const {
    engine::TileCells cells;
    cells.data = level.Map().Data();
    for (int i = 0; i < level.Map().LayerCount(); ++i) cells.layers.emplace_back("", i, 0);
    cells.Resize(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
    auto& map = engine::Scenes::New(name, {}, &pattern)->Add<engine::TileMap>();
    map.SetCells(std::move(cells));
    for (int y = 0; y < map.Height(); ++y)
      for (int x = 0; x < map.Width(); ++x)
        if (size_t tile = letters.find(rows[rows.size() - 1 - static_cast<size_t>(y)][static_cast<size_t>(x)]);
            tile != letters.npos)
          map.SetRaw(x, y, layer, static_cast<int>(tile));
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

  std::vector<std::string> Print(int layer) const {
    std::vector<std::string> rows;
    for (int y = level.Map().Height() - 1; y >= 0; --y) {
      std::string& row = rows.emplace_back();
      for (int x = 0; x < level.Map().Width(); ++x) {
        int tile = level.Map().Tile(x, y, layer);
        row += tile < 0 ? '.' : letters[static_cast<size_t>(tile)];
      }
    }
    return rows;
  }
};

}  // namespace

TEST(Patterns, RepeatOverMarkedCellsFromTheTopRowDown) {
  Dressing dressing({"######", "#====#", "#.###.", "######"});
  Object& root = dressing.Pattern({"/\\^", "~.%"}, 1);
  engine::Scenes::New("thing", {0.9f, 0.4f, 0}, &root);  // in the upper right cell
  Object* parent = engine::Scenes::New("things");
  dressing.Fill(root, {1, 0}, {5, 3}, *parent);
  EXPECT_EQ(dressing.Print(1), (std::vector<std::string>{".\\^/\\^", ".....%", "..^/\\.", "..%~.%"}));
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
      Object& pattern = each.isHorizontal ? dressing.Pattern({"^~"}, 1) : dressing.Pattern({"~", "^"}, 1);
      FillEdgeNode solid{.spriteIds = {0}, .srcTilemaps = dressing.Edge(pattern)};
      FillEdgeArguments rules{.isEnterEdge = isEnterEdge,
                              .allowTerminatingSlices = each.allowTerminatingSlices,
                              .replaceKeyLayersSpriteIdsForEdge = {0, 1},
                              .fillEdgeNode = {.childNodes = {solid}}};
      const FillEdgeArguments none;
      EdgeFiller filler({each.isHorizontal, 7, 0, 5, -1, isEnterEdge ? rules : none, isEnterEdge ? none : rules},
                        dressing.tiles);
      bool ok = false;
      for (Routine work = filler.Fill(dressing.stopWatch, ok); work.Step();) {
      }
      EXPECT_TRUE(ok);
      EXPECT_EQ(dressing.Print(1), isEnterEdge ? each.entered : each.left);
    }
  }
}

TEST(Patterns, SpareProtectedTilesAndFallBackToAnother) {
  Dressing dressing({"...", "=..", "###", "###"});
  dressing.level.Map().SetRaw(1, 2, 1, 6);  // something stands there
  Object &usual = dressing.Pattern({"~", "^"}, 1), &other = dressing.Pattern({"/", "/"}, 1);
  FillEdgeArguments rules{.isEnterEdge = false,
                          .onCannotEvaluateNodeFallBackToDefaultSrcTilemapsForNonsolidLayers = true,
                          .defaultSrcTilemaps = dressing.Edge(other),
                          .canOnlyOverwriteSpriteIds = {-1},
                          .useCanOnlyOverwriteSpriteIds = {0, 0b10},
                          .fillEdgeNode = {.childNodes = {{{0}, dressing.Edge(usual)}}}};
  const FillEdgeArguments none;
  EdgeFiller filler({false, 0, 0, 3, -1, none, rules}, dressing.tiles);
  bool ok = false;
  for (Routine work = filler.Fill(dressing.stopWatch, ok); work.Step();) {
  }
  EXPECT_EQ(dressing.Print(1), (std::vector<std::string>{"...", ".%.", ".^.", "..."}));
}

// There is one picture in every six columns. The second moves up to avoid a hole, the last finds no room.
TEST(Patterns, ShowPicturesWholeOrNotAtAll) {
  Dressing dressing({"########################", "########################", "########################",
                     "####################.###", "#########..#########.###", "#########..#############",
                     "########################", "########################"});
  Object& root = dressing.Pattern(std::vector<std::string>(8, "......"), 1);
  dressing.Draw(root, "pictures", {"......", "......", "......", "......", "..^~..", "../%..", "......", "......"}, 1);
  engine::Scenes::New("light", {0.9f, 0.9f, 0}, &root);
  Object* parent = engine::Scenes::New("things");
  dressing.Fill(root, {0, 0}, {23, 7}, *parent);
  EXPECT_EQ(dressing.Print(1), (std::vector<std::string>{"........................", "........^~..............",
                                                         "......../%..............", "........................",
                                                         "..^~..........^~........", "../%........../%........",
                                                         "........................", "........................"}));
  EXPECT_EQ(parent->ChildCount(), 3) << "each with its light";
}

TEST(Patterns, HangThingsOnlyWhereTheyFitWhole) {
  Dressing dressing({"#####", "#####", "#...#", "#..##", "#.###", "#####"});
  Object& root = dressing.Pattern({"=", ".", ".", "."}, 1);
  dressing.Draw(root, "pictures", {".", "^", "~", "."}, 1);
  FillEdgeArguments rules{.srcTilemapOffset = -3,
                          .replaceKeyLayersSpriteIdsForEdge = {1, 1, 1, 1},
                          .fillEdgeNode = {.childNodes = {{{0}, dressing.Edge(root)}}}};
  const FillEdgeArguments none;
  EdgeFiller filler({false, 0, 0, 5, -1, rules, none}, dressing.tiles);
  bool ok = false;
  for (Routine work = filler.Fill(dressing.stopWatch, ok); work.Step();) {
  }
  EXPECT_EQ(dressing.Print(1), (std::vector<std::string>{".....", ".===.", ".^^..", ".~~..", ".....", "....."}));
}

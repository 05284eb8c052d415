#include "levelgen/ChunkPlacer.h"

#include <gtest/gtest.h>

#include "levelgen/DrawnTiles.h"
#include "support/Level.h"
#include "support/Logged.h"

using namespace LevelGeneration;

namespace {

constexpr SocketTiles sockets{4, 6};  // drawn as ^ and %

/// Pieces drawn as text, and an empty level to place them in.
struct Builder {
  Level level{{"............", "............", "............", "............", "............", "............"}};
  Object* root = engine::Scenes::New("chunks");
  LevelTiles tiles{.destTilemaps = {&level.Map()}, .middleground = &level.Map(), .dontCopyTileSpriteIds = {4, 6}};
  std::map<Object*, std::unique_ptr<ChunkPrefabInfo>> known;
  MiscMethods::RoutineStopWatch stopWatch;
  ChunkPlacer::Section section;

  Builder() {
    engine::Scenes::New("random")->Add<GlobalRandom>();
    GlobalRandom::Reset(1);
  }

  Object& Chunk(const std::string& name, const std::vector<std::string>& rows) const {
    Object* made = engine::Scenes::New(name);
    DrawTiles(level.Map(), *engine::Scenes::New("tilemap", {}, made), rows);
    return *made;
  }
  const ChunkPrefabInfo& Register(Object& chunk) {
    return *(known[&chunk] = std::make_unique<ChunkPrefabInfo>(chunk, sockets, 0));
  }

  std::unique_ptr<ChunkInstanceInfo> Place(const ChunkPrefabInfo& chunk, Point where, bool flip = false) {
    std::unique_ptr<ChunkInstanceInfo> placed;
    ChunkPlacer placer(tiles, *root, known, section, stopWatch);
    for (Routine work = placer.Place(chunk, {.iDestTile = where, .flip = flip}, placed); work.Step();) {
    }
    return placed;
  }

  /// A row of the level as text, with an m for each mirrored tile.
  std::string Row(int y) const {
    std::string row;
    for (int x = 0; x < level.Map().Width(); ++x) {
      int raw = level.Map().Raw(x, y, 0);
      row += raw >= 0 && raw & engine::RawTile::flippedX ? 'm' : LetterOf(raw);
    }
    return row;
  }
};

}  // namespace

TEST(ChunkPlacer, PutsTheEntranceOfAChunkWhereItIsTold) {
  Builder builder;
  builder.tiles.tileFlipReplacementInfos = {{2, 3}, {3, 2}};
  const ChunkPrefabInfo& chunk = builder.Register(builder.Chunk("steps", {"#^..#", "#/.%#"}));
  auto placed = builder.Place(chunk, {3, 4});
  ASSERT_TRUE(placed);
  EXPECT_EQ(builder.Row(4), "..#...#.....");
  EXPECT_EQ(builder.Row(3), "..#/..#.....");
  EXPECT_EQ(placed->EndSocketDestTileIndex(), (Point{5, 3}));

  placed = builder.Place(chunk, {9, 1}, true);
  EXPECT_EQ(builder.Row(1), "......m...m.");
  EXPECT_EQ(builder.Row(0), "......m..\\m.") << "a slope has a mirror image of its own";
  EXPECT_EQ(placed->EndSocketDestTileIndex(), (Point{7, 0}));
}

TEST(ChunkPlacer, RefusesToWriteOverOthersAndSaysWhich) {
  Builder builder;
  const ChunkPrefabInfo& chunk = builder.Register(builder.Chunk("crowded", {"#^%#"}));
  ASSERT_TRUE(builder.Place(chunk, {3, 2}));
  Logged log;
  EXPECT_FALSE(builder.Place(chunk, {6, 2}));
  EXPECT_FALSE(builder.Place(chunk, {11, 4}));
  ChunkPlacer placer(builder.tiles, *builder.root, builder.known, builder.section, builder.stopWatch);
  EXPECT_TRUE(placer.CheckPlaceChunkAreaIsEmpty(chunk, {7, 2}, {6, 9}));
  ASSERT_EQ(log.Lines().size(), 2u);
  EXPECT_NE(log.Lines()[0].find("crowded"), std::string::npos);
  EXPECT_NE(log.Lines()[1].find("crowded dest tile index is outside"), std::string::npos) << log.Lines()[1];
  EXPECT_FALSE(placer.CheckPlaceChunkAreaIsEmpty(chunk, {6, 2}, {5, 8}));
}

TEST(ChunkPlacer, FillsNestedChunksAndCopiesObjectsOfTheRightRank) {
  Builder builder;
  Object& inner = builder.Chunk("inner", {"^=%"});
  Object& outer = builder.Chunk("outer", {"#^....#", "#....%#"});
  Object* easy = engine::Scenes::New("easy", {0.8f, 0.4f, 0}, &outer);
  Object* hard = engine::Scenes::New("hard", {1.6f, 0.4f, 0}, &outer);
  for (Object* folder : {easy, hard}) {
    folder->Add<LevelGenerationDifficultyRanked>().difficultyRank =
        folder == easy ? DifficultyRanks::Rank0 : DifficultyRanks::Rank1 | DifficultyRanks::Rank2;
    engine::Scenes::New("thing", folder->Position(), folder);
  }
  Object* slot = engine::Scenes::New("slot", {1.2f, 0, 0}, &outer);
  LevelGenerationNestedChunk::ChunkPrefabArray group;
  group.chunkPrefabs.emplace_back().chunkPrefab = &inner;
  slot->Add<LevelGenerationNestedChunk>().chunkPrefabs = {group};
  builder.Register(inner);

  builder.section.difficultyRank = DifficultyRanks::Rank1;
  auto placed = builder.Place(builder.Register(outer), {6, 4}, true);
  ASSERT_TRUE(placed);
  EXPECT_EQ(builder.Row(3), ".m.m...m....") << "the inner chunk is mirrored with the outer one";
  ASSERT_EQ(placed->objectsInChunk.size(), 1u);
  EXPECT_EQ(placed->objectsInChunk[0]->name, "hard");
  float socket = placed->StartSocketWorldPosition(builder.level.Map()).x;
  EXPECT_NEAR(placed->objectsInChunk[0]->Child("thing")->Position().x, socket - 1.2f, 1e-4f);
}

TEST(ChunkPlacer, ContinuesTheWallsOfTheChunkBefore) {
  using Columns = ChunkPlacer::Columns;
  struct Case {
    int fillWidth;
    Columns chunk;
    std::optional<Columns> previous;
    Columns expected;
  };
  for (const Case& each : {Case{3, {10, 20}, Columns{12, 25}, {7, 28}}, Case{3, {1, 38}, {}, {0, 39}},
                           Case{0, {10, 20}, Columns{5, 25}, {10, 20}}}) {
    Columns found = ChunkPlacer::FindFillSidewallBounds(each.fillWidth, each.chunk, each.previous, 40);
    EXPECT_EQ(found.min, each.expected.min);
    EXPECT_EQ(found.max, each.expected.max);
  }
}

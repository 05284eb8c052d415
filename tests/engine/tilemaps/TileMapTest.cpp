#include "engine/tilemaps/TileMap.h"

#include <gmock/gmock.h>

#include "engine/device/Screen.h"
#include "engine/device/Window.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawing.h"
#include "engine/scene/Templates.h"
#include "engine/tilemaps/TilePicture.h"
#include "engine/time/Time.h"
#include "support/Logged.h"
#include "support/TemporaryContent.h"

using namespace engine;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr ByteColor red{255, 0, 0, 255}, green{0, 255, 0, 255}, blue{0, 0, 255, 255}, white;

/// Maps over a tileset of two tiles: one with a different colour in each corner, one white.
class TileMaps : public testing::Test {
 protected:
  TileMaps() {
    Time::StepByHand();
    Picture tiles(16, 8, white);
    for (int y = 0; y < 8; ++y)
      for (int x = 0; x < 8; ++x) tiles.At(x, y) = Corner(x / 4, y / 4);
    tiles.Write(content.path / "resources/_tilemaps/tiles.png");
    WriteTileset("pair", R"("tilecount": 2, "image": "tiles.png", "tiles": [
      {"id": 1, "properties": [{"name": "info", "type": "string", "value": "solidTop:1"}]}])");
  }
  ~TileMaps() override { Frames::Quit(); }

  static ByteColor Corner(int x, int y) { return y == 0 ? (x == 0 ? red : green) : (x == 0 ? blue : white); }

  void WriteTileset(const std::string& name, const std::string& members, int columns = 2) {
    content.Write("resources/_tilemaps/" + name + ".tsj",
                  "{\"tilewidth\": 8, \"columns\": " + std::to_string(columns) + ", " + members + "}");
  }
  void WriteMap(const std::string& name, int width, int height, const std::string& layers,
                const std::string& tileset = "pair") {
    content.Write("resources/_tilemaps/" + name + ".tmj", "{\"width\": " + std::to_string(width) +
                                                              ", \"height\": " + std::to_string(height) +
                                                              ", \"tilesets\": [{\"firstgid\": 1, \"source\": \"" +
                                                              tileset + ".tsj\"}], \"layers\": [" + layers + "]}");
  }
  static std::string Layer(const std::string& cells, int index = 0) {
    return R"({"type": "tilelayer", "name": "solid", "properties": [{"name": "index", "value": )" +
           std::to_string(index) + "}], \"data\": " + cells + "}";
  }

  static TileMap& Add(int width, int height, int layers = 1) {
    TileCells cells;
    cells.data = std::make_shared<TileMapData>();
    for (int i = 0; i < layers; ++i) cells.layers.emplace_back("layer " + std::to_string(i), i, 0);
    cells.Resize(width, height);
    TileMap& map = Scenes::New("tilemap")->Add<TileMap>();
    map.SetCells(std::move(cells));
    return map;
  }

  TemporaryContent content;
};

// Tiled mirrors a tile along its diagonal, then sideways, then upside down.
TEST_F(TileMaps, TilesAreTurnedAsInTiled) {
  std::string cells;
  for (uint32_t i = 0; i < 8; ++i) cells += (i ? "," : "") + std::to_string(1u + (i << 29));
  WriteMap("turned", 8, 1, Layer("[" + cells + "]"));

  Screen::Set(64, 64);
  ASSERT_EQ(Window::Open(Window::Mode::Offscreen, "", 64, 64), "");
  Scenes::New("camera", {1.4f, 0, -10})->Add<Camera>();
  TileMap& map = Scenes::New("tilemap")->Add<TileMap>();
  map.SetCells(*Resources::Load<TileCells>("_tilemaps/turned"));
  map.Build();
  Frames::Run(0.01f);
  Picture seen = Drawing::Shown();
  Window::Close();
  Screen::Set(1080, 2340);

  for (int i = 0; i < 8; ++i)
    for (int corner = 0; corner < 4; ++corner) {
      int x = corner % 2, y = corner / 2, left = i * 8 + x * 4 + 1, top = 28 + y * 4 + 1;
      if (i & 2) y = 1 - y;  // undone in reverse
      if (i & 4) x = 1 - x;
      if (i & 1) std::swap(x, y);
      EXPECT_EQ(seen.At(left, top), Corner(x, y)) << "flags " << i << ", corner " << corner;
    }
}

TEST_F(TileMaps, CellsKeepFlagsApartFromTheSprite) {
  TileMap& map = Add(3, 2);
  map.SetRaw(1, 0, 0, 5 | RawTile::flippedX | RawTile::turned);
  map.SetTile(1, 0, 0, 7);
  EXPECT_EQ(map.Raw(1, 0, 0), 7 | RawTile::flippedX | RawTile::turned);
  map.SetFlags(1, 0, 0, RawTile::flippedY);
  EXPECT_EQ(map.Tile(1, 0, 0), 7);
  map.SetFlags(0, 0, 0, RawTile::flippedY);
  EXPECT_EQ(map.Raw(0, 0, 0), -1) << "an empty cell has no flags";
  map.SetTile(1, 0, 0, -1);
  map.SetRaw(3, 0, 0, 1);
  EXPECT_TRUE(map.Layer(0).IsEmpty()) << "outside of the map nothing is written";

  map.object().SetPosition({10, 10, 0});
  map.object().SetLocalScale({-1, 1, 1});
  int x, y;
  EXPECT_TRUE(map.CellAt({9.3f, 10.3f, 0}, x, y));
  EXPECT_EQ(std::pair(x, y), std::pair(2, 1));
  EXPECT_FALSE(map.CellAt({10.3f, 10, 0}, x, y));
  EXPECT_EQ(x, -1);
}

TEST_F(TileMaps, ResizingKeepsWhatFitsOrDropsAll) {
  TileMap& map = Add(100, 100);
  TileLayer* layer = &map.Layer(0);
  map.SetTile(49, 99, 0, 1);
  map.SetTile(50, 99, 0, 2);
  map.AddColors();
  map.Colors()->Set(50, 100, Color::black);
  map.Resize(50, 200);
  map.Resize(100, 200);
  EXPECT_EQ(map.Tile(49, 99, 0), 1);
  EXPECT_EQ(map.Tile(50, 99, 0), -1) << "it was cut off";
  EXPECT_EQ(map.Colors()->At(50, 100), Color::black) << "the right edge of the last column";
  map.Colors()->clear = Color(1, 0, 0);
  map.Resize(10, 300, Cells::Drop);
  EXPECT_TRUE(layer->IsEmpty());
  EXPECT_EQ(map.Colors()->At(2, 2), Color(1, 0, 0));
  map.SetTile(9, 299, 0, 3);
  EXPECT_EQ(layer->Raw(9, 299), 3) << "layers stay the same objects";
}

TEST_F(TileMaps, PicturesFollowTheCellsAtTheNextBuild) {
  TileMap& map = Add(70, 40);
  map.object().SetPosition({1, 2, 0});
  map.Build();
  EXPECT_EQ(map.Picture(0), nullptr);
  map.SetTile(33, 1, 0, 0);
  map.SetTile(34, 3, 0, 0);
  EXPECT_EQ(map.Picture(0), nullptr);
  map.Build();
  ASSERT_EQ(map.Picture(0)->ChildCount(), 1) << "only for the block that has tiles";
  EXPECT_THAT(map.Picture(0)->Parent()->name, HasSubstr("Render Data"));
  auto* block = map.Picture(0)->ChildAt(0)->Get<TilePicture>();
  Box expected = Box::Between({1 + 33 * 0.4f - 0.2f, 2 + 0.2f, 0}, {1 + 35 * 0.4f - 0.2f, 2 + 4 * 0.4f - 0.2f, 0});
  EXPECT_LT(glm::distance(block->Bounds().Min(), expected.Min()), 1e-4f);
  EXPECT_LT(glm::distance(block->Bounds().Max(), expected.Max()), 1e-4f);

  map.Layer(0).Clear();
  map.SetTile(0, 0, 0, 0);
  map.StartRoutine(map.BuildInSteps());
  EXPECT_EQ(map.Picture(0)->ChildCount(), 1);
  EXPECT_NE(map.Picture(0)->ChildAt(0)->Get<TilePicture>(), block);

  Object& object = map.object();
  map.Remove();
  Frames::Run(0.01f);
  EXPECT_TRUE(object.GetBelow<TilePicture>()) << "what was built outlasts the map";
}

TEST_F(TileMaps, ANewLookShowsAtTheNextBuildAndLeavesTheTilesAsTheyAre) {
  Picture(16, 8, blue).Write(content.path / "resources/_tilemaps/night.png");
  WriteTileset("night", R"("tilecount": 2, "image": "night.png")");
  WriteMap("white", 1, 1, Layer("[2]"));
  Screen::Set(64, 64);
  ASSERT_EQ(Window::Open(Window::Mode::Offscreen, "", 64, 64), "");
  Scenes::New("camera", {0, 0, -10})->Add<Camera>();
  TileMap& map = Scenes::New("tilemap")->Add<TileMap>();
  map.SetCells(*Resources::Load<TileCells>("_tilemaps/white"));
  auto shown = [&] {
    map.Build();
    Frames::Run(0.01f);
    return Drawing::Shown().At(32, 32);
  };
  EXPECT_EQ(shown(), white);
  map.look = Resources::Load<TileMapData>("_tilemaps/night");
  EXPECT_EQ(shown(), blue);
  EXPECT_EQ(map.Data()->sprites->tileInfos[1], "solidTop:1");
  map.look = nullptr;
  EXPECT_EQ(shown(), white);
  Window::Close();
  Screen::Set(1080, 2340);
}

TEST_F(TileMaps, CopiesOfATemplateHaveCellsOfTheirOwn) {
  WriteMap("chunk", 2, 2, Layer("[2,0,0,1]") + "," + Layer("[0,0,0,0]", 2));
  content.Write("resources/_prefabs/chunk.json", R"({"components": [{"type": "TileMap", "map": "_tilemaps/chunk"}]})");
  TileMap& original = Templates::Find("_prefabs/chunk")->Require<TileMap>();
  EXPECT_EQ(original.Tile(0, 1, 0), 1) << "rows count from below";
  EXPECT_EQ(original.Data()->sprites->tileInfos.at(1), "solidTop:1");
  EXPECT_EQ(original.LayerCount(), 3);

  TileMap& copy = Instantiate(&original.object(), {})->Require<TileMap>();
  EXPECT_EQ(copy.Data(), original.Data());
  copy.SetTile(0, 1, 0, -1);
  EXPECT_EQ(original.Tile(0, 1, 0), 1);
  EXPECT_EQ(copy.Tile(1, 0, 0), 0);
}

TEST_F(TileMaps, BrokenMapsAreReportedOnceWithTheReason) {
  WriteTileset("wide", R"("tilecount": 8, "image": "tiles.png")");
  WriteTileset("flat", R"("tilecount": 2, "image": "tiles.png")", 0);
  WriteTileset("blind", R"("tilecount": 2, "image": "nowhere.png")");
  WriteMap("outside", 2, 1, Layer("[1,3]"));
  WriteMap("short", 2, 2, Layer("[1,1,1]"));
  WriteMap("packed", 2, 1, Layer("\"eJxjYGBgAAAABAAB\", \"compression\": \"zstd\""));
  WriteMap("halfPacked", 2, 1, Layer("\"eJxjYGBgAAAABAAB\", \"compression\": \"zlib\""));
  WriteMap("numbered", 1, 1, Layer("[1]", 99));
  WriteMap("noTileset", 1, 1, Layer("[1]"), "nothing");
  WriteMap("wideTileset", 1, 1, Layer("[1]"), "wide");
  WriteMap("flatTileset", 1, 1, Layer("[1]"), "flat");
  WriteMap("blindTileset", 1, 1, Layer("[1]"), "blind");
  content.Write("resources/_tilemaps/cut.tmj", "{\"width\": 2,\n \"hei");
  const std::pair<const char*, const char*> cases[] = {{"outside", "outside.tmj: there is no tile 2"},
                                                       {"short", "short.tmj: layer \"solid\""},
                                                       {"packed", "packed.tmj: only zlib"},
                                                       {"halfPacked", "halfPacked.tmj: layer \"solid\""},
                                                       {"numbered", "numbered.tmj: the \"index\""},
                                                       {"noTileset", "nothing.tsj: there is no"},
                                                       {"wideTileset", "wide.tsj: its picture holds fewer tiles"},
                                                       {"flatTileset", "flat.tsj: it needs"},
                                                       {"blindTileset", "nowhere.png: there is no"},
                                                       {"cut", "cut.tmj, line 2"},
                                                       {"missing", "missing.tmj: there is no"}};
  for (auto& [name, message] : cases) {
    Logged logged;
    EXPECT_FALSE(Resources::Load<TileCells>(std::string("_tilemaps/") + name)) << name;
    EXPECT_THAT(logged.Lines(), ElementsAre(HasSubstr(message))) << name;
  }
}

}  // namespace

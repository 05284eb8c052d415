#include "levelgen/authoring/TilemapEdgeFiller.h"

#include "levelgen/authoring/TileRanges.h"

namespace {

constexpr int layer = 3;
constexpr int farWall = 86, empty = -1;

// All tilesets begin with the tiles of the ruins. The tiles with which other places paint their walls follow.
constexpr int firstOfPlace = 1000;

const TileRanges near{{0, 10}, {15, 26}, {32, 42}, {464, 468}, {480, 484}, {496, 500}, {512, 516}, {528, 532}};
const TileRanges far{{48, 58}, {64, 75},   {80, 86},   91,         96,         {99, 101},  107,        112,
                     115,      {128, 131}, {854, 861}, {870, 877}, {886, 893}, {902, 909}, {920, 925}, {936, 941}};

struct Match {
  const char* types;  // near, far or none: of the cell, its neighbour to one side, the one above or below, and that
                      // between them
  int x, y;           // which side is meant
  TileRanges newTileIds;
};

// The last one that fits decides.
// clang-format off
const std::vector<Match> matches{
    // the far wall beside the near one
    {"fnfn", -1, 1, {99, 115}},  {"fnfn", 1, 1, {96, 112}},   {"ffnn", 1, -1, {81, 82}},
    {"ffnn", 1, 1, {129, 130}},  {"fnff", 1, 1, {96, 112}},   {"fnff", -1, 1, {99, 115}},
    {"ffnf", 1, -1, {81, 82}},   {"ffnf", 1, 1, {129, 130}},  {"fffn", 1, 1, {128}},
    {"fffn", -1, 1, {131}},      {"fffn", 1, -1, {80}},       {"fffn", -1, -1, {83}},
    {"fnnn", 1, -1, {84}},       {"fnnn", -1, -1, {85}},      {"fnnn", -1, 1, {101}},
    {"fnnn", 1, 1, {100}},
    // around the near wall
    {".n.n", -1, 1, {30, 46}},   {".n.n", 1, 1, {27, 43}},    {".n..", -1, 1, {30, 46}},
    {".n..", 1, 1, {27, 43}},    {"..nn", 1, -1, {12, 13}},   {"..n.", 1, -1, {12, 13}},
    {"..nn", -1, 1, {60, 61}},   {"..n.", -1, 1, {60, 61}},   {"...n", -1, -1, {14}},
    {"...n", 1, 1, {59}},        {"...n", -1, 1, {62}},       {"...n", 1, -1, {11}},
    {".nnn", 1, -1, {76}},       {".nnn", -1, -1, {77}},      {".nnn", 1, 1, {92}},
    {".nnn", -1, 1, {93}},
    // around the far wall
    {".f.f", -1, 1, {106, 122}}, {".f.f", 1, 1, {103, 119}},  {".f..", -1, 1, {106, 122}},
    {".f..", 1, 1, {103, 119}},  {"..ff", 1, -1, {88, 89}},   {"..f.", 1, -1, {88, 89}},
    {"..ff", -1, 1, {136, 137}}, {"..f.", -1, 1, {136, 137}}, {"...f", -1, -1, {90}},
    {"...f", 1, 1, {135}},       {"...f", -1, 1, {138}},      {"...f", 1, -1, {87}},
    {".fff", 1, -1, {78}},       {".fff", -1, -1, {79}},      {".fff", 1, 1, {94}},
    {".fff", -1, 1, {95}},
    // where all three meet
    {".fnn", 1, -1, {563}},      {".fnn", -1, -1, {564}},     {"f.nn", 1, -1, {81, 82}},
    {".fnn", 1, 1, {579}},       {".fnn", -1, 1, {580}},      {"f.nn", 1, 1, {129, 130}},
    {".nfn", 1, -1, {561}},      {"fn.n", 1, 1, {96, 112}},   {".nfn", -1, -1, {562}},
    {"fn.n", -1, 1, {99, 115}},  {".nfn", 1, 1, {577}},       {".nfn", -1, 1, {578}},
};
// clang-format on

const TileRanges farEdges{{80, 85}, 96, {99, 101}, 112, 115, {128, 131}};
const TileRanges edgesInTheOpen{{11, 14}, 27,  30,         43,  46,  {59, 62},   {76, 79},   {87, 90},   {92, 95},
                                103,      106, {108, 111}, 119, 122, {124, 127}, {135, 138}, {561, 564}, {577, 580}};

/// Pictures of several tiles are never cut, and what else was painted there stays.
bool TakesEdge(int sprite) {
  bool isWall = TilemapEdgeFiller::GetTileType(sprite) != TilemapEdgeFiller::TileTypes::Empty;
  return isWall ? !TilemapEdgeFiller::IsInPicture(sprite) : sprite == empty || edgesInTheOpen.Contains(sprite);
}

bool IsMatch(const Match& match, int x, int y, const engine::TileMap& map) {
  const int columns[] = {x, x + match.x, x, x + match.x}, rows[] = {y, y, y + match.y, y + match.y};
  for (int i = 0; i < 4; ++i) {
    if (columns[i] < 0 || columns[i] >= map.Width() || rows[i] < 0 || rows[i] >= map.Height()) return false;
    if ("nf."[static_cast<int>(TilemapEdgeFiller::GetTileType(map.Tile(columns[i], rows[i], layer)))] != match.types[i])
      return false;
  }
  return true;
}

}  // namespace

TilemapEdgeFiller::TileTypes TilemapEdgeFiller::GetTileType(int sprite) {
  if (near.Contains(sprite) || sprite >= firstOfPlace) return TileTypes::L0;
  return far.Contains(sprite) ? TileTypes::L1 : TileTypes::Empty;
}

bool TilemapEdgeFiller::IsInPicture(int sprite) { return sprite >= 464 && GetTileType(sprite) != TileTypes::Empty; }

// What is written never changes a cell's type, so the order does not matter.
void TilemapEdgeFiller::Process() {
  auto& map = object().Require<engine::TileMap>();
  for (int y = 0; y < map.Height(); ++y)
    for (int x = 0; x < map.Width(); ++x) {
      if (!TakesEdge(map.Tile(x, y, layer))) continue;
      for (const Match& match : matches)
        if (IsMatch(match, x, y, map)) map.SetTile(x, y, layer, match.newTileIds.AnyOf());
    }
  map.Build();
}

void TilemapEdgeFiller::Clear() {
  auto& map = object().Require<engine::TileMap>();
  for (int y = 0; y < map.Height(); ++y)
    for (int x = 0; x < map.Width(); ++x)
      if (int sprite = map.Tile(x, y, layer); farEdges.Contains(sprite))
        map.SetTile(x, y, layer, farWall);
      else if (edgesInTheOpen.Contains(sprite))
        map.SetRaw(x, y, layer, empty);
  map.Build();
}

#include "levelgen/authoring/MiscTools.h"

#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include "engine/sprites/BoxCollider.h"
#include "kit/Logging.h"
#include "levelgen/authoring/TileRanges.h"
#include "levelgen/authoring/TilemapEdgeFiller.h"

namespace {

using engine::Json;
using engine::TileMap;
using Wall = TilemapEdgeFiller::TileTypes;
namespace RawTile = engine::RawTile;

constexpr int middleground = 0, background = 3;  // layers
constexpr int empty = -1;

constexpr int earth = 176, floorWhole = 160, tuft = 144;
constexpr int floorCracked[] = {624, 631}, floorCrackedTop[] = {608, 615};  // at its left end, at its right one
constexpr int wallEnd[] = {640, 647};

const TileRanges wallCracked[] = {{638, 654, 670, 686, 702, 718, 734, 750, 766, 782},
                                  {639, 655, 671, 687, 703, 719, 735, 751, 767, 783}};
const TileRanges solid{{176, 187}, {192, 196}, {240, 243}, 288,        293,        336,
                       343,        {624, 631}, {641, 646}, {704, 708}, {720, 723}, {736, 738}};
const TileRanges crumbs{{197, 199}};

struct Behind {
  int plain;
  TileRanges shadows, scratched;
};
const Behind nearWall{15, {{200, 203}}, {0, 1, {4, 10}}}, farWall{86, {{218, 221}}, {58, 74, 75, 91, 107}};

bool IsShadowOnWall(int tile) { return nearWall.shadows.Contains(tile) || farWall.shadows.Contains(tile); }
bool IsOpen(int tile) { return tile == empty || IsShadowOnWall(tile); }

/// The side on which a cell is open: 0 left, 1 right (which wins), or none.
template <class IsOpenTile>
std::optional<int> OpenSide(const TileMap& map, int x, int y, IsOpenTile isOpen) {
  if (x < 1 || x > map.Width() - 2) return {};
  if (isOpen(map.Tile(x + 1, y, middleground))) return 1;
  if (isOpen(map.Tile(x - 1, y, middleground))) return 0;
  return {};
}

/// Puts a tile, unturned, unless it is there already: then it keeps its flags.
void Put(TileMap& map, int x, int y, int layer, int tile, int flags = 0) {
  if (map.Tile(x, y, layer) != tile) map.SetRaw(x, y, layer, tile < 0 ? empty : tile | flags);
}

bool IsCrackedWall(int tile) {
  return tile == wallEnd[0] || tile == wallEnd[1] || wallCracked[0].Contains(tile) || wallCracked[1].Contains(tile);
}

/// Nine in ten stay whole. The lowest one may break off.
void CrackWall(TileMap& map, int x, int y) {
  int tile = map.Tile(x, y, middleground);
  if (y < 2 || (tile != earth && !IsCrackedWall(tile))) return;
  auto side = OpenSide(map, x, y, IsOpen);
  if (!side) return;
  int below = map.Tile(x, y - 1, middleground);
  if (Random::Value() <= 0.9f) {
    Put(map, x, y, middleground, earth);
  } else if (IsOpen(below)) {
    Put(map, x, y, middleground, wallEnd[*side]);
    Put(map, x, y - 1, middleground, empty);
  } else {
    Put(map, x, y, middleground, wallCracked[*side].AnyOf());
  }
}

int AnyFlags(int flags) {
  int some = 0;
  for (int flag : {RawTile::flippedX, RawTile::flippedY, RawTile::turned})
    if ((flags & flag) && Random::Value() > 0.5f) some |= flag;
  return some;
}

void ShadeCeiling(TileMap& map, int x, int y) {
  int here = map.Tile(x, y, middleground), wall = map.Tile(x, y, background);
  if ((!IsOpen(here) && !crumbs.Contains(here)) || !solid.Contains(map.Tile(x, y + 1, middleground))) return;
  if (wall == empty) return Put(map, x, y, middleground, crumbs.AnyOf());
  Wall type = TilemapEdgeFiller::GetTileType(wall);
  if (type == Wall::Empty) return;
  const Behind& behind = type == Wall::L0 ? nearWall : farWall;
  Put(map, x, y, middleground, behind.shadows.AnyOf(), AnyFlags(RawTile::flippedX));
  if (wall == behind.plain && Random::Value() > 0.3f)  // pictures and bricks stay whole
    Put(map, x, y, background, behind.scratched.AnyOf(),
        AnyFlags(RawTile::flippedX | RawTile::flippedY | RawTile::turned));
}

bool IsTopOfFloor(int tile) { return tile == tuft || tile == floorCrackedTop[0] || tile == floorCrackedTop[1]; }

void PutFloor(TileMap& map, int x, int y, int floor, int top) {
  Put(map, x, y, middleground, floor);
  if (IsTopOfFloor(map.Tile(x, y + 1, middleground))) Put(map, x, y + 1, middleground, top);
}

void CrackFloor(TileMap& map, int x, int y) {
  int tile = map.Tile(x, y, middleground);
  if (tile != floorWhole && tile != floorCracked[0] && tile != floorCracked[1]) return;
  auto side = OpenSide(map, x, y, [](int beside) { return beside == empty; });
  if (!side) return;
  if (Random::Value() <= 0.5f)
    PutFloor(map, x, y, floorWhole, tuft);
  else
    PutFloor(map, x, y, floorCracked[*side], Random::Value() > 0.5f ? floorCrackedTop[*side] : tuft);
}

void MakePlain(TileMap& map, int x, int y) {
  int tile = map.Tile(x, y, middleground), wall = map.Tile(x, y, background);
  if (IsShadowOnWall(tile) || crumbs.Contains(tile)) {
    Put(map, x, y, middleground, empty);
    for (const Behind* behind : {&nearWall, &farWall})
      if (behind->scratched.Contains(wall)) Put(map, x, y, background, behind->plain);
  } else if (tile == floorCracked[0] || tile == floorCracked[1]) {
    PutFloor(map, x, y, floorWhole, tuft);
  } else if (IsCrackedWall(tile)) {
    Put(map, x, y, middleground, earth);
  }
}

/// One pass after the other, each over the whole map.
void Pass(TileMap& map, std::initializer_list<void (*)(TileMap&, int x, int y)> passes) {
  for (auto pass : passes)
    for (int y = 0; y < map.Height(); ++y)
      for (int x = 0; x < map.Width(); ++x) pass(map, x, y);
  map.Build();
}

/// Writes JSON as the script that draws tilesets does, with a blank after each comma and colon.
std::string Spaced(const Json& json) {
  if (!json.is_structured()) return json.dump(-1, ' ', true);
  std::string text;
  for (auto& [key, value] : json.items())
    text += (text.empty() ? "" : ", ") + (json.is_object() ? Json(key).dump() + ": " : "") + Spaced(value);
  return json.is_object() ? "{" + text + "}" : "[" + text + "]";
}

void SetInfo(Json& tile, const std::string& info) {
  for (Json& property : tile["properties"])
    if (property.at("name") == "info") {
      property["value"] = info;
      return;
    }
  tile["properties"].push_back({{"name", "info"}, {"type", "string"}, {"value", info}});
}

int IndexOf(const MiscTools::Materials& materials, auto condition) {
  auto found = std::ranges::find_if(materials, condition);
  return found == materials.end() ? -1 : static_cast<int>(found - materials.begin());
}

}  // namespace

int MiscTools::IndexOfMaterialWithName(std::string_view name, const Materials& materials) {
  return IndexOf(materials, [=](const engine::Material* material) { return material && material->name == name; });
}
int MiscTools::CheckNullMaterials(const Materials& materials) {
  return IndexOf(materials, [](const engine::Material* material) { return !material; });
}

void MiscTools::FillCeilingShadows() { Pass(*ceilingShadowFiller_tileMap, {CrackWall, ShadeCeiling, CrackFloor}); }
void MiscTools::ClearCeilingShadows() { Pass(*ceilingShadowFiller_tileMap, {MakePlain}); }

void MiscTools::RemoveBoxCollider2DInChildren() {
  for (auto* collider : removeBoxCollider_root->AllBelow<engine::BoxCollider>()) collider->Remove();
}

bool MiscTools::SetTilemapData(const std::string& tileset, int spriteIdStart, int spriteIdEnd,
                               const std::string& info) {
  std::string file = "resources/" + tileset + ".tsj";
  auto json = engine::ReadJson(file);
  if (!json) return false;
  int columns = json->value("columns", 1), count = json->value("tilecount", 0);
  if (spriteIdStart < 0 || std::max(spriteIdStart, spriteIdEnd) >= count)
    return Logging::LogError(file + ": its tiles are 0 to " + std::to_string(count - 1)), false;

  std::string tiles;
  for (Json& tile : (*json)["tiles"]) {
    int id = tile.at("id"), column = id % columns, row = id / columns;
    if (column >= spriteIdStart % columns && column <= spriteIdEnd % columns && row >= spriteIdStart / columns &&
        row <= spriteIdEnd / columns)
      SetInfo(tile, info);
    tiles += (tiles.empty() ? "" : ",\n") + Spaced(tile);
  }
  json->erase("tiles");
  std::string head = Spaced(*json);
  head.pop_back();
  return engine::Files::Write(*engine::Files::FindContent(file), head + ", \"tiles\": [\n" + tiles + "\n]}\n");
}

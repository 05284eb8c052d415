#include "support/Level.h"

#include "camera/CameraFollow.h"
#include "collision/PhysicsSprite.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Templates.h"
#include "kit/Pooling.h"
#include "stage/MainLoop.h"

using namespace engine;

namespace {

constexpr std::string_view solid = "solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1";
const std::pair<char, std::string> tiles[] = {
    {'#', std::string(solid)},
    {'=', "solidTop:1"},
    {'/', std::string(solid) + " slope0:8 slope1:0"},
    {'\\', std::string(solid) + " slope0:0 slope1:8"},
    {'^', "solidTop:1 solidSides:1 solidBottom:1 hurtsTouchTop:1"},
    {'~', "fxName:water showLandingDust:0"},
    {'%', "fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"},
    // Rails: level, upright, and bends that join right and up, left and up, left and down, right and down
    {'\1', "trackType:straight straightTrackStartX:0 straightTrackStartY:4 straightTrackEndX:8 straightTrackEndY:4"},
    {'\2', "trackType:straight straightTrackStartX:4 straightTrackStartY:0 straightTrackEndX:4 straightTrackEndY:8"},
    {'\3', "trackType:curved curvedTrackRadius:4 curvedTrackCenterX:8 curvedTrackCenterY:8"},
    {'\4', "trackType:curved curvedTrackRadius:4 curvedTrackCenterX:0 curvedTrackCenterY:8"},
    {'\5', "trackType:curved curvedTrackRadius:4 curvedTrackCenterX:0 curvedTrackCenterY:0"},
    {'\6', "trackType:curved curvedTrackRadius:4 curvedTrackCenterX:8 curvedTrackCenterY:0"},
};
constexpr char rail = 'o';

char RailAt(const std::vector<std::string>& rows, size_t row, size_t x) {
  auto isRail = [&](size_t r, size_t c) { return r < rows.size() && c < rows[r].size() && rows[r][c] == rail; };
  bool right = isRail(row, x + 1), left = isRail(row, x - 1);
  if (isRail(row - 1, x)) return right ? '\3' : left ? '\4' : '\2';
  if (isRail(row + 1, x)) return right ? '\6' : left ? '\5' : '\2';
  return '\1';
}

std::shared_ptr<TileMapData> Tileset() {
  std::vector<SpriteCollection::Cut> cuts(std::size(tiles), {"tile", 0, 0, 8, 8, {-4, 4}, {{-4, -4}, {8, 8}}, {}, {}});
  auto data = std::make_shared<TileMapData>();
  auto sprites = SpriteCollection::Make("level", Picture(8, 8), cuts);
  for (const auto& [letter, info] : tiles) sprites->tileInfos.push_back(info);
  data->sprites = sprites;
  return data;
}

}  // namespace

Level::Level(std::vector<std::string> givenRows) : rows(std::move(givenRows)) {
  for (const std::string& row : rows)
    if (row.size() != rows[0].size()) throw std::invalid_argument("a row of the level has another length: " + row);
  TileCells cells;
  cells.data = Tileset();
  for (int layer = 0; layer < 3; ++layer) cells.layers.emplace_back("layer " + std::to_string(layer), layer, 0);
  cells.Resize(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
  map = &Scenes::New("tilemap")->Add<TileMap>();
  map->SetCells(std::move(cells));
  for (int y = 0; y < map->Height(); ++y)
    for (int x = 0; x < map->Width(); ++x) {
      size_t row = rows.size() - 1 - static_cast<size_t>(y), column = static_cast<size_t>(x);
      bool isRail = rows[row][column] == rail;
      char letter = isRail ? RailAt(rows, row, column) : rows[row][column];
      auto tile = std::find_if(std::begin(tiles), std::end(tiles), [&](const auto& t) { return t.first == letter; });
      if (tile != std::end(tiles)) map->SetRaw(x, y, isRail ? 1 : 0, static_cast<int>(tile - std::begin(tiles)));
    }
  map->Build();

  Add("_prefabs/camera", CellCenter(map->Width() / 2, map->Height() / 2));
  CameraFollow::Instance()->SetEnabled(false);
  Object* frame = Scenes::New("mainLoop");
  frame->Add<MainLoop>();
  frame->Add<CollisionUpdate>();
  PassClockGate();
  frame->Add<Pooling>();  // so late that no effect is preloaded
}

Vector3 Level::CellCenter(int x, int y) const { return map->CellPosition(x, y) + Vector3(TileMap::tileSize * 0.5f, 0); }

Vector3 Level::At(char mark) const {
  for (size_t row = 0; row < rows.size(); ++row)
    if (size_t x = rows[row].find(mark); x != std::string::npos)
      return CellCenter(static_cast<int>(x), static_cast<int>(rows.size() - 1 - row));
  throw std::invalid_argument(std::string("the level has no ") + mark);
}

Object& Level::Add(std::string_view path, Vector3 position) {
  std::string name(path);
  if (path.starts_with('{')) {
    static int count = 0;
    if (!written) written = std::make_unique<TemporaryContent>();
    name = "written" + std::to_string(++count);
    written->Write("resources/" + name + ".json", path);
  }
  Object* original = Templates::Find(name);
  if (!original) throw std::invalid_argument("there is no template " + std::string(path));
  return *Instantiate(original, position);
}

Heroine& Level::AddHeroine(char mark) {
  constexpr float fromCellToCentre = 0.4f;  // standing on the cell below
  Vector3 place = At(mark) + Vector3(0, fromCellToCentre, 0);
  auto& heroine = Add<Heroine>("_prefabs/mainCharacter", place);
  Release(heroine, place);
  return heroine;
}

CameraFollow& Level::FollowHeroine() {
  CameraFollow& camera = *CameraFollow::Instance();
  camera.SetEnabled(true);
  camera.OnMainCharacterSpawn(-1);
  return camera;
}

void Level::Drag(float share, float seconds, const std::function<void()>& afterEachFrame) {
  Vector2 screen(Screen::Width(), Screen::Height()), from = screen * 0.5f;
  Input::FingerDown(0, from);
  int frames = static_cast<int>(std::round(seconds / frame));
  for (int i = 1; i <= frames; ++i) {
    Run(frame);
    afterEachFrame();
    Input::FingerMove(0, from + Vector2(screen.x * share * static_cast<float>(i) / static_cast<float>(frames), 0));
  }
  Run(frame);
  afterEachFrame();
  Input::FingerUp(0);
}

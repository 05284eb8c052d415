// Reads maps and tilesets of Tiled, in its JSON form.
#include <nlohmann/json.hpp>

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/tilemaps/TileMap.h"

namespace engine {

namespace {

using Json = nlohmann::json;

Json ReadFile(const std::string& file) {
  auto found = Files::FindContent(file);
  auto text = found ? Files::ReadText(*found) : std::nullopt;
  if (!text) throw std::runtime_error("there is no such file");
  return Json::parse(*text);
}

const Json* Property(const Json& owner, std::string_view name) {
  if (owner.contains("properties"))
    for (const Json& property : owner["properties"])
      if (property.at("name") == name) return &property.at("value");
  return nullptr;
}

// Tiled mirrors along the diagonal first, then sideways, then upside down.
int RawCell(uint32_t cell, uint32_t firstId, int spriteCount) {
  constexpr uint32_t sideways = 0x80000000, upsideDown = 0x40000000, diagonal = 0x20000000;
  uint32_t id = cell & 0x1fffffff;
  if (id == 0) return -1;
  int raw = static_cast<int>(id - firstId);
  if (id < firstId || raw >= spriteCount) throw std::runtime_error("tile " + std::to_string(id) + " is not in its tileset");
  bool isDiagonal = cell & diagonal;
  if (isDiagonal) raw |= RawTile::turned;
  if (((cell & sideways) != 0) != isDiagonal) raw |= RawTile::flippedX;
  if (cell & upsideDown) raw |= RawTile::flippedY;
  return raw;
}

}  // namespace

std::shared_ptr<TileMapData> AssetLoader<TileMapData>::Load(std::string_view path) {
  std::string file = "resources/" + std::string(path) + ".tsj";
  try {
    Json json = ReadFile(file);
    std::string image = json.at("image");
    Picture picture = Picture::Read((Path(file).parent_path() / image).lexically_normal().string());
    if (picture.pixels.empty()) return nullptr;
    int size = json.at("tilewidth"), columns = json.at("columns"), count = json.at("tilecount");
    if (columns * size > picture.width || (count + columns - 1) / columns * size > picture.height)
      throw std::runtime_error("the picture is too small for " + std::to_string(count) + " tiles");
    std::vector<SpriteCollection::Cut> cuts;
    auto half = static_cast<float>(size) * 0.5f;
    for (int i = 0; i < count; ++i)
      cuts.push_back({std::to_string(i), i % columns * size, i / columns * size, size, size, {-half, half},
                      {{-half, -half}, {half * 2, half * 2}}, {}, {}});
    auto sprites = SpriteCollection::Make(std::string(path), picture, cuts);
    sprites->tileInfos.resize(static_cast<size_t>(count));
    for (const Json& tile : json.value("tiles", Json::array()))
      if (const Json* info = Property(tile, "info")) sprites->tileInfos.at(tile.at("id")) = info->get<std::string>();
    auto data = std::make_shared<TileMapData>();
    data->sprites = std::move(sprites);
    return data;
  } catch (const std::exception& error) {
    Device::Log(LogLevel::Error, file + ": " + error.what());
    return nullptr;
  }
}

bool TileMap::Read(std::string_view mapPath) {
  std::string file = "resources/" + std::string(mapPath) + ".tmj";
  try {
    Json json = ReadFile(file);
    const Json& tileset = json.at("tilesets").at(0);
    Path set = (Path(mapPath).parent_path() / tileset.at("source").get<std::string>()).lexically_normal();
    if (!data) data = Resources::Load<TileMapData>(set.replace_extension().string());
    if (!data) return false;
    width = json.at("width");
    height = json.at("height");
    layers.clear();
    int order = 0;
    for (const Json& layer : json.at("layers")) {
      const Json* index = Property(layer, "index");
      if (layer.at("type") != "tilelayer" || !index) continue;
      while (LayerCount() <= *index) AddLayer("", 0);
      TileLayer& made = Layer(*index);
      made.name = layer.at("name");
      made.hash = layer.at("id");
      made.order = order++;
      const Json& cells = layer.at("data");
      if (static_cast<int>(cells.size()) != width * height)
        throw std::runtime_error("layer \"" + made.name + "\" has the wrong number of cells");
      for (int i = 0; i < width * height; ++i)  // Tiled counts rows from the top
        made.SetRaw(i % width, height - 1 - i / width,
                              RawCell(cells[static_cast<size_t>(i)], tileset.at("firstgid"), data->sprites->Count()));
    }
    return true;
  } catch (const std::exception& error) {
    Device::Log(LogLevel::Error, file + ": " + error.what());
    return false;
  }
}

}  // namespace engine

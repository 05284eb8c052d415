// Reads maps and tilesets of Tiled, in its JSON form.
#include <zlib.h>

#include "engine/files/Base64.h"
#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include "engine/tilemaps/MapFiles.h"

namespace engine {

namespace {

const Json* Property(const Json& owner, std::string_view name) {
  if (owner.contains("properties"))
    for (const Json& property : owner["properties"])
      if (property.at("name") == name) return &property.at("value");
  return nullptr;
}

std::shared_ptr<SpriteCollection> SpritesOf(const Json& tileset, std::string_view path) {
  Path image = Path("resources") / Path(path).parent_path() / tileset.at("image").get<std::string>();
  Picture picture = Picture::Read(image.lexically_normal().string());
  if (picture.pixels.empty()) return nullptr;
  int size = tileset.at("tilewidth"), columns = tileset.at("columns"), count = tileset.at("tilecount");
  if (size < 1 || columns < 1) throw std::runtime_error("it needs tiles and columns");
  if (tileset.value("margin", 0) != 0 || tileset.value("spacing", 0) != 0)
    throw std::runtime_error("its picture must have no margin and no spacing");
  if (columns > picture.width / size || count > columns * (picture.height / size))
    throw std::runtime_error("its picture holds fewer tiles than it says");
  std::vector<SpriteCollection::Cut> cuts(static_cast<size_t>(std::max(count, 0)));
  for (int i = 0; i < count; ++i) {
    SpriteCollection::Cut& cut = cuts[static_cast<size_t>(i)];
    cut.name = "tile " + std::to_string(i);
    cut.x = i % columns * size;
    cut.y = i / columns * size;
    cut.width = cut.height = size;
    cut.offset = Vector2(-size, size) * 0.5f;
    cut.whole = {Vector2(-size) * 0.5f, Vector2(size)};
  }
  return SpriteCollection::Make(std::string(path), picture, cuts);
}

void CheckTile(int tile, const SpriteCollection& sprites) {
  if (tile < 0 || tile >= sprites.Count()) throw std::runtime_error("there is no tile " + std::to_string(tile));
}

// Tiled mirrors along the diagonal first, then sideways, then upside down.
constexpr uint32_t sideways = 0x80000000, upsideDown = 0x40000000, diagonal = 0x20000000, flags = 0xf0000000;

int RawCell(uint32_t cell, uint32_t firstId, const SpriteCollection& sprites) {
  if ((cell & ~flags) == 0) return -1;
  int raw = static_cast<int>((cell & ~flags) - firstId);
  CheckTile(raw, sprites);
  bool isDiagonal = cell & diagonal;
  if (isDiagonal) raw |= RawTile::turned;
  if (((cell & sideways) != 0) != isDiagonal) raw |= RawTile::flippedX;
  if (cell & upsideDown) raw |= RawTile::flippedY;
  return raw;
}

uint32_t CellOf(int raw, uint32_t firstId) {
  if (raw < 0) return 0;
  uint32_t cell = static_cast<uint32_t>(RawTile::Sprite(raw)) + firstId;
  bool isDiagonal = raw & RawTile::turned;
  if (isDiagonal) cell |= diagonal;
  if (((raw & RawTile::flippedX) != 0) != isDiagonal) cell |= sideways;
  if (raw & RawTile::flippedY) cell |= upsideDown;
  return cell;
}

/// Layers are numbered by their property "index"; those without one are for the designer alone, and give -1.
int IndexOf(const Json& layer) {
  const Json* index = Property(layer, "index");
  if (layer.at("type") != "tilelayer" || !index) return -1;
  int number = *index;
  if (number < 0 || number >= 16) throw std::runtime_error("the \"index\" of a layer must be 0 to 15");
  return number;
}

/// A number for each cell of a layer, as Tiled writes them: plain, or packed with zlib.
std::vector<uint32_t> CellsOf(const Json& layer, size_t count) {
  std::vector<uint32_t> cells;
  const Json& data = layer.at("data");
  if (data.is_array()) {
    cells = data.get<std::vector<uint32_t>>();
  } else {
    if (layer.value("compression", "") != "zlib") throw std::runtime_error("only zlib may pack the cells of a layer");
    Bytes packed = FromBase64(data.get<std::string>()).value_or(Bytes());
    cells.resize(count);
    uLongf size = count * sizeof(uint32_t);
    if (uncompress(reinterpret_cast<Bytef*>(cells.data()), &size, packed.data(), packed.size()) != Z_OK ||
        size != count * sizeof(uint32_t))
      cells.clear();
  }
  if (cells.size() != count)
    throw std::runtime_error("layer " + layer.at("name").dump() + " must have a number for each cell");
  return cells;
}

/// The cells in the form that `layer` uses.
std::string Written(const std::vector<uint32_t>& cells, const Json& layer) {
  if (layer.at("data").is_array()) return Json(cells).dump();
  uLong size = cells.size() * sizeof(uint32_t);
  uLongf packedSize = compressBound(size);
  Bytes packed(packedSize);
  compress2(packed.data(), &packedSize, reinterpret_cast<const Bytef*>(cells.data()), size, Z_BEST_COMPRESSION);
  packed.resize(packedSize);
  return '"' + ToBase64(packed) + '"';
}

/// The resource path of the tileset that a map names. The map may lie in any of the content folders.
std::string TilesetPath(const std::string& mapFile, const Json& tileset) {
  Path file = *Files::FindContent(mapFile);
  Path source = (file.parent_path() / tileset.at("source").get<std::string>()).lexically_normal();
  for (const Path& folder : Files::ContentFolders())
    if (Path inside = source.lexically_relative((folder / "resources").lexically_normal());
        !inside.empty() && *inside.begin() != "..")
      return inside.replace_extension().string();
  throw std::runtime_error("the tileset \"" + source.string() + "\" is not part of the game");
}

}  // namespace

std::shared_ptr<TileMapData> AssetLoader<TileMapData>::Load(std::string_view path) {
  return FromJson(Resources::FileOf(path, ".tsj"), [&](const Json& json) -> std::shared_ptr<TileMapData> {
    auto sprites = SpritesOf(json, path);
    if (!sprites) return nullptr;
    auto data = std::make_shared<TileMapData>();
    data->sprites = sprites;
    sprites->tileInfos.resize(static_cast<size_t>(sprites->Count()));
    for (const Json& tile : json.value("tiles", Json::array())) {
      int id = tile.at("id");
      CheckTile(id, *sprites);
      if (const Json* info = Property(tile, "info")) sprites->tileInfos[static_cast<size_t>(id)] = *info;
      TileMapData::Animation animation{id, {}};
      for (const Json& frame : tile.value("animation", Json::array())) {
        CheckTile(frame.at("tileid"), *sprites);
        animation.frames.push_back({frame["tileid"], frame.at("duration").get<float>() / 1000});
      }
      if (!animation.frames.empty()) data->animations.push_back(std::move(animation));
    }
    return data;
  });
}

std::shared_ptr<TileCells> AssetLoader<TileCells>::Load(std::string_view path) {
  std::string file = Resources::FileOf(path, ".tmj");
  return FromJson(file, [&](const Json& json) -> std::shared_ptr<TileCells> {
    if (json.value("orientation", "orthogonal") != "orthogonal" || json.value("infinite", false))
      throw std::runtime_error("the map must be orthogonal, with a fixed size");
    if (json.at("tilesets").size() != 1) throw std::runtime_error("the map must have one tileset");
    const Json& tileset = json["tilesets"][0];
    if (!tileset.contains("source"))
      throw std::runtime_error("the tileset must be a file of its own: export it from Tiled as .tsj");
    auto cells = std::make_shared<TileCells>();
    cells->data = Resources::Load<TileMapData>(TilesetPath(file, tileset));
    if (!cells->data) return nullptr;
    uint32_t firstId = tileset.at("firstgid");
    int width = json.at("width"), height = json.at("height");

    int order = 0;
    for (const Json& layer : json.at("layers")) {
      int index = IndexOf(layer);
      if (index < 0) continue;
      for (int next = static_cast<int>(cells->layers.size()); next <= index; ++next)
        cells->layers.emplace_back("", next, 0);
      cells->Resize(width, height);
      TileLayer& made = cells->layers[static_cast<size_t>(index)];
      made.name = layer.at("name");
      made.order = order++;

      std::vector<uint32_t> cellsOfLayer = CellsOf(layer, static_cast<size_t>(width) * static_cast<size_t>(height));
      for (int i = 0; i < width * height; ++i)  // Tiled counts rows from the top
        made.SetRaw(i % width, height - 1 - i / width,
                    RawCell(cellsOfLayer[static_cast<size_t>(i)], firstId, *cells->data->sprites));
    }
    int orderOfSolid = cells->layers.empty() ? 0 : cells->layers[0].order;
    for (TileLayer& layer : cells->layers) layer.order -= orderOfSolid;
    return cells;
  });
}

bool WriteCells(const TileMap& map, std::string_view path) {
  std::string file = Resources::FileOf(path, ".tmj");
  auto json = ReadJson(file);
  if (!json) return false;
  Path place = *Files::FindContent(file);
  std::string text = *Files::ReadText(place);
  uint32_t firstId = json->at("tilesets").at(0).at("firstgid");
  size_t end = 0;  // of the cells of the layer before
  for (const Json& layer : json->at("layers")) {
    if (layer.at("type") != "tilelayer") continue;
    size_t begin = text.find_first_of("[\"", text.find(':', text.find("\"data\"", end)));
    end = text.find(text[begin] == '[' ? ']' : '"', begin + 1) + 1;
    int index = IndexOf(layer);
    if (index < 0) continue;
    std::vector<uint32_t> cells = CellsOf(layer, static_cast<size_t>(map.Width()) * static_cast<size_t>(map.Height()));
    bool hasChanged = false;
    for (int i = 0; i < map.Width() * map.Height(); ++i) {
      int raw = map.Raw(i % map.Width(), map.Height() - 1 - i / map.Width(), index);
      uint32_t& cell = cells[static_cast<size_t>(i)];
      if (raw == RawCell(cell, firstId, *map.Data()->sprites)) continue;
      cell = CellOf(raw, firstId);
      hasChanged = true;
    }
    if (!hasChanged) continue;
    std::string written = Written(cells, layer);
    text.replace(begin, end - begin, written);
    end = begin + written.size();
  }
  return Files::Write(place, text);
}

}  // namespace engine

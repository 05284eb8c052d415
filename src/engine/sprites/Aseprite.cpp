// Reads sheets as Aseprite exports them: array of frames, with tags, slices and layers.
#include <nlohmann/json.hpp>

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/graphics/Camera.h"
#include "engine/sprites/SpriteCollection.h"

namespace engine {

namespace {

using Json = nlohmann::json;

struct Sheet {
  std::shared_ptr<SpriteCollection> collection;
  std::shared_ptr<SpriteAnimation> animation;
};

// A slice has a key for each frame at which it changes.
const Json* KeyAt(const Json& slice, size_t frame) {
  const Json* current = nullptr;
  for (const Json& key : slice.at("keys"))
    if (key.at("frame").get<size_t>() <= frame) current = &key;
  return current;
}

Vector2 PivotOf(const Json& key) {  // in the frame, from its top
  const Json &bounds = key.at("bounds"), &pivot = key.at("pivot");
  return {bounds.at("x").get<float>() + pivot.at("x").get<float>(), bounds.at("y").get<float>() + pivot.at("y").get<float>()};
}

SpriteCollection::Cut CutFor(const Json& frame, size_t index, const Json& slices, const Picture& picture) {
  const Json &cell = frame.at("frame"), &place = frame.at("spriteSourceSize"), &whole = frame.at("sourceSize");
  SpriteCollection::Cut cut;
  cut.name = frame.value("filename", std::to_string(index));
  cut.x = cell.at("x");
  cut.y = cell.at("y");
  cut.width = cell.at("w");
  cut.height = cell.at("h");
  if (cut.x < 0 || cut.y < 0 || cut.x + cut.width > picture.width || cut.y + cut.height > picture.height)
    throw std::runtime_error("frame \"" + cut.name + "\" lies outside the picture");
  Vector2 size{whole.at("w").get<float>(), whole.at("h").get<float>()};
  Vector2 origin = size * 0.5f;
  for (const Json& slice : slices)
    if (const Json* key = KeyAt(slice, index); key && slice.at("name") == "origin") origin = PivotOf(*key);
  auto fromOrigin = [&](Vector2 p) { return Vector2(p.x - origin.x, origin.y - p.y); };  // y up from here on
  cut.offset = fromOrigin({place.at("x").get<float>(), place.at("y").get<float>()});
  cut.whole = {fromOrigin({0, size.y}), size};
  for (const Json& slice : slices) {
    const Json* key = KeyAt(slice, index);
    std::string name = slice.at("name");
    if (!key || name == "origin") continue;
    if (name == "collider") {
      const Json& box = key->at("bounds");
      Vector2 half = Vector2(box.at("w").get<float>(), box.at("h").get<float>()) * 0.5f;
      Vector2 center = fromOrigin(Vector2(box.at("x").get<float>(), box.at("y").get<float>()) + half);
      cut.collider = {Vector3(center * unitsPerPixel, 0), Vector3(half * unitsPerPixel, 0)};
    } else if (key->contains("pivot")) {
      cut.attachPoints.push_back({name, Vector3(fromOrigin(PivotOf(*key)) * unitsPerPixel, 0)});
    }
  }
  return cut;
}

ClipRef ClipFor(const Json& tag, const Json& meta, const std::shared_ptr<SpriteCollection>& collection) {
  auto clip = std::make_shared<Clip>();
  clip->name = tag.at("name");
  std::string data = tag.value("data", "");
  if (size_t rate = data.find("rate="); rate != data.npos) clip->rate = std::stof(data.substr(rate + 5));
  clip->loops = data.find("loop") != data.npos;
  int from = tag.at("from"), to = tag.at("to");
  if (from < 0 || to >= collection->Count() || from > to) throw std::runtime_error("tag \"" + clip->name + "\" has no such frames");
  for (int i = from; i <= to; ++i) clip->frames.push_back({collection, i, ""});
  for (const Json& layer : meta.value("layers", Json::array()))
    for (const Json& cel : layer.value("cels", Json::array()))
      if (int frame = cel.value("frame", -1); frame >= from && frame <= to)
        clip->frames[static_cast<size_t>(frame - from)].event = cel.value("data", "");
  return clip;
}

std::shared_ptr<Sheet> ReadSheet(std::string_view path) {
  std::string file = "resources/" + std::string(path);
  auto found = Files::FindContent(file + ".json");
  auto text = found ? Files::ReadText(*found) : std::nullopt;
  if (!text) {
    Device::Log(LogLevel::Error, file + ".json: there is no such file");
    return nullptr;
  }
  Picture picture = Picture::Read(file + ".png");
  if (picture.pixels.empty()) return nullptr;
  try {
    Json json = Json::parse(*text);
    const Json& meta = json.at("meta");
    std::vector<SpriteCollection::Cut> cuts;
    for (const Json& frame : json.at("frames"))
      cuts.push_back(CutFor(frame, cuts.size(), meta.value("slices", Json::array()), picture));
    auto sheet = std::make_shared<Sheet>();
    sheet->collection = SpriteCollection::Make(std::string(path.substr(path.rfind('/') + 1)), picture, cuts);
    sheet->animation = std::make_shared<SpriteAnimation>();
    for (const Json& tag : meta.value("frameTags", Json::array()))
      sheet->animation->clips.push_back(ClipFor(tag, meta, sheet->collection));
    return sheet;
  } catch (const std::exception& error) {
    Device::Log(LogLevel::Error, file + ".json: " + error.what());
    return nullptr;
  }
}

std::string PathOf(std::string_view path) {
  constexpr std::string_view ending = "SpriteAnimation";
  if (path.ends_with(ending)) path.remove_suffix(ending.size());
  return path.find('/') == path.npos ? "_sprites/" + std::string(path) : std::string(path);
}

}  // namespace

std::shared_ptr<SpriteCollection> AssetLoader<SpriteCollection>::Load(std::string_view path) {
  auto sheet = AssetCache<Sheet>::Get(PathOf(path), ReadSheet);
  return sheet ? sheet->collection : nullptr;
}

std::shared_ptr<SpriteAnimation> AssetLoader<SpriteAnimation>::Load(std::string_view path) {
  auto sheet = AssetCache<Sheet>::Get(PathOf(path), ReadSheet);
  return sheet ? sheet->animation : nullptr;
}

}  // namespace engine

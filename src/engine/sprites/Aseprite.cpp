// Reads sheets as Aseprite exports them: frames in a list, with tags, slices and layers.
#include "engine/files/Json.h"
#include "engine/sprites/SpriteAnimation.h"

namespace engine {

namespace {

/// The file of the collection that was read last: as a rule its animation is read next, and can use it again.
struct {
  std::string file;
  std::optional<Json> json;
} lastSheet;

const Json& ListIn(const Json& json, const char* name) {
  static const Json none = Json::array();
  auto found = json.find(name);
  return found == json.end() ? none : *found;
}

Vector2 Pair(const Json& json, const char* first, const char* second) {
  return {json.at(first).get<float>(), json.at(second).get<float>()};
}

// A slice has a key for each frame at which it changes.
const Json* KeyAt(const Json& slice, size_t frame) {
  const Json* current = nullptr;
  for (const Json& key : slice.at("keys"))
    if (key.at("frame").get<size_t>() <= frame) current = &key;
  return current;
}

Vector2 PivotOf(const Json& key) { return Pair(key.at("bounds"), "x", "y") + Pair(key.at("pivot"), "x", "y"); }

SpriteCollection::Cut CutFor(const Json& frame, size_t index, const Json& slices) {
  const Json& cell = frame.at("frame");
  SpriteCollection::Cut cut;
  cut.name = frame.at("filename");
  cut.x = cell.at("x");
  cut.y = cell.at("y");
  cut.width = cell.at("w");
  cut.height = cell.at("h");
  Vector2 size = Pair(frame.at("sourceSize"), "w", "h"), origin = size * 0.5f;
  for (const Json& slice : slices)
    if (const Json* key = KeyAt(slice, index); key && slice.at("name") == "origin") origin = PivotOf(*key);
  auto fromOrigin = [&](Vector2 p) { return Vector2(p.x - origin.x, origin.y - p.y); };  // y up from here on
  cut.offset = fromOrigin(Pair(frame.at("spriteSourceSize"), "x", "y"));
  cut.whole = {fromOrigin({0, size.y}), size};
  for (const Json& slice : slices) {
    const Json* key = KeyAt(slice, index);
    std::string name = slice.at("name");
    if (!key || name == "origin") continue;
    if (name == "collider") {
      Vector2 half = Pair(key->at("bounds"), "w", "h") * 0.5f;
      Vector2 center = fromOrigin(Pair(key->at("bounds"), "x", "y") + half);
      cut.collider = {Vector3(center * unitsPerPixel, 0), Vector3(half * unitsPerPixel, 0)};
    } else if (key->contains("pivot")) {
      cut.attachPoints.push_back({name, Vector3(fromOrigin(PivotOf(*key)) * unitsPerPixel, 0)});
    }
  }
  return cut;
}

Clip ClipFor(const Json& tag, const Json& meta, const std::shared_ptr<SpriteCollection>& collection) {
  Clip clip;
  clip.name = tag.at("name");
  std::string data = tag.value("data", "");
  if (size_t rate = data.find("rate="); rate != data.npos) clip.rate = std::strtof(data.c_str() + rate + 5, nullptr);
  if (!(clip.rate > 0)) throw std::runtime_error("tag \"" + clip.name + "\" needs a rate above 0");
  clip.loops = data.find("loop") != data.npos;
  int from = tag.at("from"), to = tag.at("to");
  if (from < 0 || to >= collection->Count() || from > to)
    throw std::runtime_error("tag \"" + clip.name + "\" has frames that do not exist");
  for (int i = from; i <= to; ++i) clip.frames.push_back({collection, i, ""});
  for (const Json& layer : ListIn(meta, "layers"))
    for (const Json& cel : ListIn(layer, "cels"))
      if (int frame = cel.at("frame"); frame >= from && frame <= to)
        clip.frames[static_cast<size_t>(frame - from)].event += cel.value("data", "");  // one layer has it
  return clip;
}

}  // namespace

std::shared_ptr<SpriteCollection> AssetLoader<SpriteCollection>::Load(std::string_view path) {
  std::string file = Resources::FileOf(path, ".json");
  return FromJson(file, [&](Json& json) -> std::shared_ptr<SpriteCollection> {
    Picture picture = Picture::Read(Resources::FileOf(path, ".png"));
    if (picture.pixels.empty()) return nullptr;
    std::vector<SpriteCollection::Cut> cuts;
    for (const Json& frame : json.at("frames"))
      cuts.push_back(CutFor(frame, cuts.size(), ListIn(json.at("meta"), "slices")));
    lastSheet = {file, std::move(json)};
    return SpriteCollection::Make(std::string(path), picture, cuts);
  });
}

std::shared_ptr<SpriteAnimation> AssetLoader<SpriteAnimation>::Load(std::string_view path) {
  auto collection = Resources::Load<SpriteCollection>(path);
  if (!collection) return nullptr;
  std::string file = Resources::FileOf(path, ".json");
  bool isRead = lastSheet.file == file && lastSheet.json;
  return FromJson(file, isRead ? std::exchange(lastSheet.json, {}) : ReadJson(file), [&](const Json& json) {
    std::vector<Clip> clips;
    for (const Json& tag : ListIn(json.at("meta"), "frameTags"))
      clips.push_back(ClipFor(tag, json.at("meta"), collection));
    return std::make_shared<SpriteAnimation>(std::string(path), std::move(clips));
  });
}

}  // namespace engine

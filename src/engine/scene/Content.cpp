#include <nlohmann/json.hpp>

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Living.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"

namespace engine {

using Json = nlohmann::ordered_json;

namespace {

void Report(const std::string& place, std::string_view reason) {
  Device::Log(LogLevel::Error, place + ": " + std::string(reason));
}

std::optional<Json> ReadFile(const std::string& relative) {
  auto path = Files::FindContent(relative);
  std::optional<std::string> text = path ? Files::ReadText(*path) : std::nullopt;
  if (!text) {
    Report(relative, "there is no such file");
    return {};
  }
  try {
    return Json::parse(*text, nullptr, true, true);  // with comments
  } catch (const Json::parse_error& error) {
    long line = 1 + std::count(text->begin(), text->begin() + static_cast<long>(std::min(error.byte, text->size())), '\n');
    std::string reason = error.what();
    Report(relative + ", line " + std::to_string(line), reason.substr(reason.find(']') + 2));
    return {};
  }
}

/// Makes the objects of one file first, then reads their fields, so that references find what stands further down.
class Builder {
 public:
  void BuildAll(const Json& list, Object& parent, const std::string& place) {
    if (!list.is_array()) return Report(place, "must be a list of objects");
    for (size_t i = 0; i < list.size(); ++i)
      Build(list[i], parent, place + "[" + std::to_string(i) + "]");
  }

  Object* Build(const Json& json, Object& parent, const std::string& place) {
    if (!json.is_object()) return Report(place, "must be an object"), nullptr;
    Object* object = nullptr;
    std::string name = json.value("name", "");
    if (json.contains("template")) {
      std::string path = json["template"].is_string() ? json["template"].get<std::string>() : "";
      const Object* original = Templates::Find(path);
      if (!original) return Report(place, "there is no template \"" + path + "\""), nullptr;
      object = Copying::Copy(*original, parent);
      if (!name.empty()) object->name = name;
    } else {
      object = World::NewBelow(parent, name);
    }
    Fill(json, *object, place);
    return object;
  }

  void ReadFields() {
    for (const Pending& pending : components)
      pending.component->Class().FieldsFor(*pending.component)
          .Read(Reader(pending.json, pending.place, &pending.component->object()), pending.component);
  }

 private:
  struct Pending {
    Component* component;
    const Json* json;
    std::string place;
  };

  void Fill(const Json& json, Object& object, const std::string& place) {
    for (auto& [key, value] : json.items()) {
      Reader reader(&value, place + "." + key, &object);
      if (key == "name" || key == "template" || key == "note") continue;
      if (key == "tag") object.tag = Tag(ReadAs<std::string>(reader, ""));
      else if (key == "layer") reader.Read(object.layer);
      else if (key == "active") object.SetActive(ReadAs(reader, true));
      else if (key == "position") object.SetLocalPosition(ReadAs(reader, Vector3(0)));
      else if (key == "angle") object.SetLocalAngle(ReadAs(reader, 0.0f));
      else if (key == "scale") object.SetLocalScale(ReadAs(reader, Vector3(1)));
      else if (key == "components") AddComponents(value, object, reader.Place());
      else if (key == "children") AddChildren(value, object, reader.Place());
      else reader.Report("there is no such field");
    }
  }

  template <class T>
  static T ReadAs(const Reader& reader, T value) {
    reader.Read(value);
    return value;
  }

  // For the copy of a template the first component of a class is the one that it has.
  void AddComponents(const Json& list, Object& object, const std::string& place) {
    if (!list.is_array()) return Report(place, "must be a list of components");
    std::vector<Component*> fromTemplate = object.Components();
    for (size_t i = 0; i < list.size(); ++i) {
      const Json& json = list[i];
      std::string here = place + "[" + std::to_string(i) + "]";
      std::string type = json.is_string() ? json.get<std::string>() : json.is_object() ? json.value("type", "") : "";
      const ComponentClass* kind = ComponentClass::Find(type);
      if (!kind) {
        Report(here, "there is no component \"" + type + "\"");
        continue;
      }
      auto known = std::find_if(fromTemplate.begin(), fromTemplate.end(),
                                [&](Component* component) { return component && &component->Class() == kind; });
      Component* component = known != fromTemplate.end() ? std::exchange(*known, nullptr) : &Make(object, *kind);
      if (json.is_object()) components.push_back({component, &json, here});
    }
  }

  void AddChildren(const Json& list, Object& object, const std::string& place) {
    if (!list.is_array()) return Report(place, "must be a list of objects");
    for (size_t i = 0; i < list.size(); ++i) {
      std::string here = place + "[" + std::to_string(i) + "]";
      std::string name = list[i].is_object() ? list[i].value("name", "") : "";
      Object* fromTemplate = name.empty() || list[i].contains("template") ? nullptr : object.At(name);
      if (fromTemplate)
        Fill(list[i], *fromTemplate, here);
      else
        Build(list[i], object, here);
    }
  }

  static Component& Make(Object& object, const ComponentClass& kind);

  std::vector<Pending> components;
};

const Json& At(const void* json) { return *static_cast<const Json*>(json); }

}  // namespace

Component& Builder::Make(Object& object, const ComponentClass& kind) { return Content::MakeComponent(object, kind); }
Component& Content::MakeComponent(Object& object, const ComponentClass& kind) { return object.MakeComponent(kind); }

bool Content::ReadScene(std::string_view name, Object& root) {
  std::string file = "scenes/" + std::string(name) + ".json";
  auto json = ReadFile(file);
  if (!json) return false;
  if (!json->is_object() || !json->contains("objects")) return Report(file, "has no \"objects\""), false;
  Builder builder;
  builder.BuildAll((*json)["objects"], root, file + ": objects");
  builder.ReadFields();
  return true;
}

Object* Content::ReadTemplate(std::string_view path, Object& root) {
  std::string file = "resources/" + std::string(path) + ".json";
  auto json = ReadFile(file);
  if (!json) return nullptr;
  Builder builder;
  Object* object = builder.Build(*json, root, file + ": ");
  builder.ReadFields();
  if (object && object->name.empty()) object->name = path.substr(path.rfind('/') + 1);
  return object;
}

bool ReadDataAsset(std::string_view path, const Fields& fields, void* record) {
  std::string file = "resources/" + std::string(path) + ".json";
  auto json = ReadFile(file);
  if (json) fields.Read(Reader(&*json, file), record);
  return json.has_value();
}

// Values

void Reader::Report(std::string_view reason) const { engine::Report(place, reason); }
bool Reader::IsNull() const { return At(json).is_null(); }
bool Reader::IsText() const { return At(json).is_string(); }
bool Reader::Has(std::string_view name) const { return At(json).is_object() && At(json).contains(name); }

Reader Reader::operator[](std::string_view name) const {
  static const Json nothing;
  auto found = At(json).is_object() ? At(json).find(name) : At(json).end();
  return {found == At(json).end() ? &nothing : &*found, place + "." + std::string(name), object};
}
Reader Reader::operator[](size_t index) const {
  return {&At(json).at(index), place + "[" + std::to_string(index) + "]", object};
}

size_t Reader::Size() const {
  if (At(json).is_array()) return At(json).size();
  Report("must be a list");
  return 0;
}

std::vector<std::string> Reader::Names() const {
  std::vector<std::string> names;
  if (!At(json).is_object()) Report("must be a record");
  else
    for (auto& [name, value] : At(json).items()) names.push_back(name);
  return names;
}

void Reader::Read(bool& value) const {
  At(json).is_boolean() ? void(value = At(json).get<bool>()) : Report("must be true or false");
}
void Reader::Read(int& value) const {
  At(json).is_number_integer() ? void(value = At(json).get<int>()) : Report("must be a whole number");
}
void Reader::Read(float& value) const {
  At(json).is_number() ? void(value = At(json).get<float>()) : Report("must be a number");
}
void Reader::Read(std::string& value) const {
  At(json).is_string() ? void(value = At(json).get<std::string>()) : Report("must be a text");
}

bool Reader::Numbers(float* values, size_t count) const {
  const Json& list = At(json);
  bool fits = list.is_array() && list.size() == count &&
              std::all_of(list.begin(), list.end(), [](const Json& number) { return number.is_number(); });
  if (!fits) return Report("must be a list of " + std::to_string(count) + " numbers"), false;
  for (size_t i = 0; i < count; ++i) values[i] = list[i].get<float>();
  return true;
}

void Reader::Read(Vector2& value) const { Numbers(&value.x, 2); }
void Reader::Read(Vector3& value) const {  // the depth may be left out
  At(json).is_array() && At(json).size() == 2 ? Numbers(&value.x, 2) : Numbers(&value.x, 3);
}
void Reader::Read(Vector4& value) const { Numbers(&value.x, 4); }

void Reader::Read(Box& value) const {
  if (Size() != 2) return Report("must be [center, size]");
  Vector3 center, size;
  (*this)[0].Read(center);
  (*this)[1].Read(size);
  value = Box(center, size);
}

void Reader::Read(Rect& value) const {
  if (Size() != 2) return Report("must be [lower left corner, size]");
  (*this)[0].Read(value.min);
  (*this)[1].Read(value.size);
}

void Reader::Read(Color& value) const {
  std::string text = At(json).is_string() ? At(json).get<std::string>() : "";
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#' ||
      text.find_first_not_of("0123456789abcdefABCDEF", 1) != text.npos)
    return Report("must be a colour like \"#rrggbb\" or \"#rrggbbaa\"");
  auto part = [&](size_t i) { return static_cast<uint8_t>(std::stoi(text.substr(i, 2), nullptr, 16)); };
  value = ByteColor{part(1), part(3), part(5), text.size() == 9 ? part(7) : uint8_t{255}};
}

// Keys are [time, value], with smooth tangents, or [time, value, slope in, slope out].
void Reader::Read(Curve& value) const {
  bool hasWraps = At(json).is_object();
  Reader list = hasWraps ? (*this)["keys"] : *this;
  std::vector<Curve::Key> keys(list.Size());
  for (size_t i = 0; i < keys.size(); ++i) {
    float numbers[4] = {};
    if (!list[i].Numbers(numbers, At(list[i].json).size() == 4 ? 4 : 2)) return;
    keys[i] = {numbers[0], numbers[1], numbers[2], numbers[3]};
  }
  auto slope = [&](size_t a, size_t b) {
    return keys[a].time == keys[b].time ? 0 : (keys[b].value - keys[a].value) / (keys[b].time - keys[a].time);
  };
  for (size_t i = 0; i < keys.size(); ++i)
    if (At(list[i].json).size() == 2 && keys.size() > 1)
      keys[i].in = keys[i].out = slope(i == 0 ? 0 : i - 1, i + 1 == keys.size() ? i : i + 1);
  value = Curve(std::move(keys));
  if (hasWraps && Has("before")) detail::Read((*this)["before"], value.before);
  if (hasWraps && Has("after")) detail::Read((*this)["after"], value.after);
}

Object* Reader::FindObject() const {
  std::string path;
  Read(path);
  if (path.empty()) return nullptr;
  Object* found = nullptr;
  if (path[0] == '_')
    found = Templates::Find(path);
  else if (path == ".")
    found = object;
  else if (path[0] != '/' && object)
    found = object->At(path);
  else if (object)
    found = Content::Top(*object).At(std::string_view(path).substr(1));
  if (!found) Report("there is no object \"" + path + "\"");
  return found;
}

Object& Content::Top(Object& object) { return *object.Root(); }

}  // namespace engine

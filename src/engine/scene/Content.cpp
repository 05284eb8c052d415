#include "engine/device/Device.h"
#include "engine/files/Json.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Living.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

// A place is a file and the way into it: "scenes/1-1.json: objects[3].name". That of a whole file ends with ": ".
void Report(std::string place, std::string_view reason) {
  if (!place.ends_with(": ")) place += ": ";
  Device::Log(LogLevel::Error, place + std::string(reason));
}
std::string Inside(const std::string& place, std::string_view name) {
  return place + (place.ends_with(": ") ? "" : ".") + std::string(name);
}
std::string Inside(const std::string& place, size_t index) { return place + "[" + std::to_string(index) + "]"; }

std::string TextIn(const Json& json, const char* name) {
  auto found = json.find(name);
  return found != json.end() && found->is_string() ? found->get<std::string>() : "";
}

std::vector<std::string> templatesInWork;  // those that are read at this moment, each for the one before it

/// Makes the objects of one file first, then reads their fields, so that references find what stands further down.
class Builder {
 public:
  explicit Builder(bool isTemplate) : isTemplate(isTemplate) {}

  void BuildAll(const Json& list, Object& parent, const std::string& place) {
    if (!list.is_array()) return Report(place, "must be a list of objects");
    for (size_t i = 0; i < list.size(); ++i)
      if (Object* object = Begin(list[i], parent, Inside(place, i))) Fill(list[i], *object, Inside(place, i));
  }

  /// A new object, or the copy of the template that is named; none if that fails.
  Object* Begin(const Json& json, Object& parent, const std::string& place) {
    if (!json.is_object()) return Report(place, "must be an object"), nullptr;
    if (!json.contains("template")) return World::NewBelow(parent, "");
    std::string path = TextIn(json, "template");
    if (std::find(templatesInWork.begin(), templatesInWork.end(), path) != templatesInWork.end())
      return Report(place, "the template \"" + path + "\" cannot contain itself"), nullptr;
    const Object* original = Content::FindTemplate(path);
    if (!original) return Report(place, "there is no template \"" + path + "\""), nullptr;
    return Copying::Copy(*original, parent);
  }

  void Fill(const Json& json, Object& object, const std::string& place) {
    for (auto& [key, value] : json.items()) {
      Reader reader(&value, Inside(place, key), &object);
      if (key == "template" || key == "children" || key == "note") continue;
      if (key == "name")
        reader.Read(object.name);
      else if (key == "tag")
        object.tag = Tag(ReadAs(reader, object.tag.Name()));
      else if (key == "layer")
        reader.Read(object.layer);
      else if (key == "active")
        object.SetActive(ReadAs(reader, object.IsSelfActive()));
      else if (key == "position")
        object.SetLocalPosition(ReadAs(reader, object.LocalPosition()));
      else if (key == "angle")
        object.SetLocalAngle(ReadAs(reader, object.LocalAngle()));
      else if (key == "scale")
        object.SetLocalScale(ReadAs(reader, object.LocalScale()));
      else if (key == "components")
        AddComponents(value, object, reader.Place());
      else
        reader.Report("there is no such field");
    }
    // Last, so that components are made parents first.
    if (auto children = json.find("children"); children != json.end())
      AddChildren(*children, object, Inside(place, "children"));
  }

  void ReadFields() {
    for (const Pending& pending : components) {
      const Fields& fields = pending.component->Class().FieldsFor(*pending.component);
      Reader reader(pending.json, pending.place, &pending.component->object());
      for (const std::string& name : reader.Names())
        if (name != "type" && name != "enabled") fields.ReadMember(name, reader[name], pending.component);
    }
  }

 private:
  struct Pending {
    Component* component;
    const Json* json;
    std::string place;
  };

  template <class T>
  static T ReadAs(const Reader& reader, T value) {
    reader.Read(value);
    return value;
  }

  // For the copy of a template, the first component of a class and the first child of a name are those that it has.
  void AddComponents(const Json& list, Object& object, const std::string& place) {
    if (!list.is_array()) return Report(place, "must be a list of components");
    std::vector<Component*> fromTemplate = object.Components();
    for (size_t i = 0; i < list.size(); ++i) {
      const Json& json = list[i];
      std::string here = Inside(place, i), type = json.is_string() ? json.get<std::string>() : TextIn(json, "type");
      const ComponentClass* kind = ComponentClass::Find(type);
      if (!kind) {
        if (isTemplate)
          Templates::NoteMissingComponent(type, here);
        else
          Report(here, "there is no component \"" + type + "\"");
        continue;
      }
      auto known = std::find_if(fromTemplate.begin(), fromTemplate.end(),
                                [&](Component* component) { return component && &component->Class() == kind; });
      Component* component =
          known != fromTemplate.end() ? std::exchange(*known, nullptr) : &Content::MakeComponent(object, *kind);
      if (!json.is_object()) continue;
      if (json.contains("enabled"))
        component->SetEnabled(ReadAs(Reader(&json["enabled"], Inside(here, "enabled")), component->IsEnabled()));
      components.push_back({component, &json, here});
    }
  }

  void AddChildren(const Json& list, Object& object, const std::string& place) {
    if (!list.is_array()) return Report(place, "must be a list of objects");
    std::vector<Object*> fromTemplate = object.Children();
    for (size_t i = 0; i < list.size(); ++i) {
      std::string here = Inside(place, i), name = TextIn(list[i], "name");
      auto known = std::find_if(fromTemplate.begin(), fromTemplate.end(),
                                [&](Object* child) { return child && child->name == name; });
      bool isKnown = known != fromTemplate.end() && !list[i].contains("template");
      Object* child = isKnown ? std::exchange(*known, nullptr) : Begin(list[i], object, here);
      if (child) Fill(list[i], *child, here);
    }
  }

  bool isTemplate;
  std::vector<Pending> components;
};

const Json& At(const void* json) { return *static_cast<const Json*>(json); }

}  // namespace

Component& Content::MakeComponent(Object& object, const ComponentClass& kind) { return object.MakeComponent(kind); }

bool Content::ReadScene(std::string_view name, Object& root) {
  std::string file = "scenes/" + std::string(name) + ".json";
  auto json = ReadJson(file);
  if (!json) return false;
  if (!json->is_object() || !json->contains("objects")) return Report(file, "has no \"objects\""), false;
  Builder builder(false);
  builder.BuildAll((*json)["objects"], root, file + ": objects");
  builder.ReadFields();
  return true;
}

void Content::ReadTemplate(std::string_view path, Object& root, Object*& result) {
  std::string place = "resources/" + std::string(path) + ".json";
  auto json = ReadJson(place);
  if (!json) return;
  templatesInWork.emplace_back(path);
  Builder builder(true);
  place += ": ";
  if ((result = builder.Begin(*json, root, place))) {
    result->name = path.substr(path.rfind('/') + 1);
    builder.Fill(*json, *result, place);
    builder.ReadFields();
  }
  templatesInWork.pop_back();
}

bool ReadDataAsset(std::string_view path, const std::function<void(const Reader&)>& read) {
  std::string file = "resources/" + std::string(path) + ".json";
  auto json = ReadJson(file);
  if (json) read(Reader(&*json, file + ": "));
  return json.has_value();
}

bool ReadDataAsset(std::string_view path, const Fields& fields, void* record) {
  return ReadDataAsset(path, [&](const Reader& reader) { fields.Read(reader, record); });
}

// Values

void Reader::Report(std::string_view reason) const { engine::Report(place, reason); }
bool Reader::IsNull() const { return At(json).is_null(); }
bool Reader::IsText() const { return At(json).is_string(); }
bool Reader::IsList() const { return At(json).is_array(); }
bool Reader::Has(std::string_view name) const { return At(json).is_object() && At(json).contains(name); }

Reader Reader::operator[](std::string_view name) const {
  static const Json nothing;
  auto found = At(json).is_object() ? At(json).find(name) : At(json).end();
  return {found == At(json).end() ? &nothing : &*found, Inside(place, name), object};
}
Reader Reader::operator[](size_t index) const { return {&At(json).at(index), Inside(place, index), object}; }

size_t Reader::Size() const {
  if (At(json).is_array()) return At(json).size();
  Report("must be a list");
  return 0;
}

std::vector<std::string> Reader::Names() const {
  std::vector<std::string> names;
  if (!At(json).is_object())
    Report("must be a record");
  else
    for (auto& [name, value] : At(json).items()) names.push_back(name);
  return names;
}

void Reader::Read(bool& value) const {
  At(json).is_boolean() ? void(value = At(json).get<bool>()) : Report("must be true or false");
}
void Reader::Read(int& value) const {
  bool fits = At(json).is_number_integer() && std::abs(At(json).get<double>()) <= INT32_MAX;
  fits ? void(value = At(json).get<int>()) : Report("must be a whole number");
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

void Reader::Read(BoundCall& value) const {
  for (const std::string& name : Names())
    if (name != "target" && name != "call" && name != "with") (*this)[name].Report("there is no such field");
  Object* target = Has("target") ? (*this)["target"].FindObject() : object;
  (*this)["call"].Read(value.operation);
  value.target = target;
  if (Has("with")) {
    const Json& with = At((*this)["with"].json);
    if (with.is_boolean())
      value.argument = with.get<bool>();
    else if (with.is_number_integer())
      value.argument = with.get<int>();
    else if (with.is_number())
      value.argument = with.get<float>();
    else if (with.is_string())
      value.argument = with.get<std::string>();
    else
      value.argument = Ref<Object>((*this)["with"]["object"].FindObject());
  }
  auto takes = [&](Component* component) { return component->Class().FieldsFor(*component).Has(value.operation); };
  if (target && std::none_of(target->Components().begin(), target->Components().end(), takes))
    Report(target->name + " has no operation \"" + value.operation + "\"");
}

Object* Reader::FindObject() const {
  std::string path;
  Read(path);
  if (path.empty()) return nullptr;
  bool isTemplate = path[0] == '_';
  Object* found = isTemplate               ? Content::FindTemplate(path)
                  : !object || path == "." ? object
                  : path[0] == '/'         ? Content::Top(*object).At(std::string_view(path).substr(1))
                                           : object->At(path);
  if (!found) Report((isTemplate ? "there is no template \"" : "there is no object \"") + path + "\"");
  return found;
}

Object& Content::Top(Object& object) {
  Object* top = &object;
  while (top->parent && top->parent != &World::Templates()) top = top->parent;
  return *top;
}

}  // namespace engine

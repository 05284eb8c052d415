#include "engine/scene/Reader.h"

#include "engine/device/Device.h"
#include "engine/files/Json.h"
#include "engine/scene/Content.h"
#include "engine/scene/Fields.h"

namespace engine {

namespace {
const Json& At(const void* json) { return *static_cast<const Json*>(json); }
}  // namespace

void Reader::Report(std::string_view reason) const {
  Device::Log(LogLevel::Error, place + (place.ends_with(": ") ? "" : ": ") + std::string(reason));
}

bool Reader::IsNull() const { return At(json).is_null(); }
bool Reader::IsText() const { return At(json).is_string(); }
bool Reader::IsList() const { return At(json).is_array(); }
bool Reader::IsRecord() const { return At(json).is_object(); }
bool Reader::Has(std::string_view name) const { return IsRecord() && At(json).contains(name); }

Reader Reader::operator[](std::string_view name) const {
  static const Json nothing;
  std::string there = place + (place.ends_with(": ") ? "" : ".") + std::string(name);
  return {Has(name) ? &*At(json).find(name) : &nothing, there, object};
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
  if (!IsRecord())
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
  auto color = Color::FromText(At(json).is_string() ? At(json).get<std::string>() : "");
  if (!color) return Report("must be a colour like \"#rrggbb\" or \"#rrggbbaa\"");
  value = *color;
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

void Reader::Read(Value& value) const {
  const Json& given = At(json);
  if (given.is_boolean())
    value = given.get<bool>();
  else if (given.is_number_integer())
    value = given.get<int>();
  else if (given.is_number())
    value = given.get<float>();
  else if (given.is_string())
    value = given.get<std::string>();
  else
    value = Ref<Object>((*this)["object"].FindObject());
}

void Reader::Read(BoundCall& value) const {
  for (const std::string& name : Names())
    if (name != "target" && name != "call" && name != "with") (*this)[name].Report("there is no such field");
  Object* target = Has("target") ? (*this)["target"].FindObject() : object;
  (*this)["call"].Read(value.operation);
  value.target = target;
  if (Has("with")) (*this)["with"].Read(value.argument);
  auto takes = [&](Component* component) { return component->Class().FieldsFor(*component).Has(value.operation); };
  if (target && std::none_of(target->Components().begin(), target->Components().end(), takes))
    Report(target->name + " has no operation \"" + value.operation + "\"");
}

Object* Reader::FindObject() const {
  std::string path;
  Read(path);
  if (path.empty()) return nullptr;
  bool isTemplate = path[0] == '_';
  Object* found = isTemplate ? Content::FindTemplate(path) : object ? Content::Find(path, *object) : nullptr;
  if (!found) Report((isTemplate ? "there is no template \"" : "there is no object \"") + path + "\"");
  return found;
}

}  // namespace engine

#include "engine/files/Document.h"

#include <charconv>
#include <nlohmann/json.hpp>

namespace engine {

namespace {

/// Holds fractions as floats, like the records: as doubles, 0.4 would be written as 0.4000000059604645.
using Node = nlohmann::basic_json<nlohmann::ordered_map, std::vector, std::string, bool, int64_t, uint64_t, float>;

Node& At(void* json) { return *static_cast<Node*>(json); }

bool HasMore(const Node& node, const Node& than) {
  if (node.is_object())
    return std::any_of(node.items().begin(), node.items().end(), [&](auto& member) {
      return !than.contains(member.key()) || HasMore(member.value(), than[member.key()]);
    });
  for (size_t i = 0; node.is_array() && i < node.size(); ++i)
    if (!than.is_array() || i >= than.size() || HasMore(node[i], than[i])) return true;
  return false;
}

}  // namespace

Document::Root::Root(const std::string_view* text)
    : place(text ? new Node(Node::parse(*text, nullptr, false)) : new Node, text != nullptr) {}
Document::Root::~Root() { delete &At(place.json); }
std::string Document::Root::ToText() const {
  return At(place.json).dump(-1, ' ', false, Node::error_handler_t::replace);
}

bool Document::SaysMore(std::string_view text, std::string_view than) {
  return HasMore(Node::parse(text, nullptr, false), Node::parse(than, nullptr, false));
}

bool Document::HasRecord(std::string_view name) {
  Document place = Member(name);
  return place.json && place.IsRecord() && place.Size() > 0;
}

Document Document::Member(std::string_view name) {
  Node& node = At(json);
  if (!isReading) return {&node[std::string(name)], false};
  auto found = node.find(std::string(name));
  return {found == node.end() ? nullptr : &*found, true};
}

bool Document::IsRecord() const { return At(json).is_object(); }
bool Document::IsNull() const { return At(json).is_null(); }
bool Document::OpenRecord() { return isReading ? IsRecord() : (At(json) = Node::object(), true); }
bool Document::OpenList() { return isReading ? At(json).is_array() : (At(json) = Node::array(), true); }
size_t Document::Size() const { return At(json).size(); }
Document Document::Element(size_t index) { return {&At(json)[index], isReading}; }

std::vector<std::string> Document::Names() const {
  std::vector<std::string> names;
  for (auto& [name, value] : At(json).items()) names.push_back(name);
  return names;
}

void Document::Pass(bool& value) {
  if (!isReading)
    At(json) = value;
  else if (At(json).is_boolean())
    value = At(json).get<bool>();
}

void Document::Pass(int64_t& value) {
  if (!isReading)
    At(json) = value;
  else if (At(json).is_number_integer() && !(At(json).is_number_unsigned() && At(json).get<int64_t>() < 0))
    value = At(json).get<int64_t>();
}

void Document::Pass(int32_t& value) {
  int64_t number = value;
  Pass(number);
  if (std::in_range<int32_t>(number)) value = static_cast<int32_t>(number);
}

void Document::Pass(float& value) {
  if (!isReading)
    At(json) = value;
  else if (At(json).is_number())
    value = At(json).get<float>();
}

void Document::Pass(std::string& value) {
  if (!isReading)
    At(json) = value;
  else if (At(json).is_string())
    value = At(json).get<std::string>();
}

void Document::Pass(Date& value) {
  std::string text = value.ToText();
  Pass(text);
  if (isReading) value = Date::FromText(text).value_or(value);
}

std::optional<int32_t> Document::ToNumber(std::string_view text) {
  int32_t number;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

}  // namespace engine

/*
 * Works on the described members of an object through their offsets: a member's address is the
 * target plus its offset, and the functions of its type do the reading, assigning and retargeting.
 * The target therefore has to be of the class that the list was made from.
 */
#include "engine/scene/Fields.h"

#include "engine/scene/Component.h"

namespace engine {

void Fields::Read(const Reader& reader, void* target) const {
  if (!reader.IsList()) {
    for (const std::string& name : reader.Names()) ReadMember(name, reader[name], target);
  } else if (reader.Size() != all.size()) {
    // A list of the wrong length is reported before any value is written, so the target stays as
    // it was.
    reader.Report("must have " + std::to_string(all.size()) + " values");
  } else {
    for (size_t i = 0; i < all.size(); ++i) all[i].type->read(reader[i], static_cast<char*>(target) + all[i].offset);
  }
}

const Fields::Field* Fields::FindField(std::string_view name) const {
  auto field = std::find_if(all.begin(), all.end(), [&](const Field& known) { return known.name == name; });
  return field == all.end() ? nullptr : &*field;
}

std::optional<Fields::Member> Fields::Find(std::string_view path) const {
  std::string_view name = path.substr(0, path.find('.'));
  const Field* field = FindField(name);
  if (!field || name == path) return field ? std::optional(Member{field->offset, field->type}) : std::nullopt;
  std::string_view part = path.substr(name.size() + 1);
  auto inner = field->type->parts ? field->type->parts().Find(part) : std::nullopt;
  // In "color.a" the letter is at index 3 of "rgba", so it lies 3 * 4 = 12 bytes into the colour.
  // The size check keeps out "gb", which would be found as well.
  if (size_t letter = field->type->floats.find(part); part.size() == 1 && letter != part.npos)
    inner = {letter * sizeof(float), &TypeOf<float>()};
  if (inner) inner->offset += field->offset;
  return inner;
}

void Fields::ReadMember(std::string_view name, const Reader& value, void* target) const {
  const Field* field = FindField(name);
  if (field)
    field->type->read(value, static_cast<char*>(target) + field->offset);
  else if (name != "note")  // for readers
    value.Report("there is no such field");
}

void Fields::Copy(void* to, const void* from) const {
  for (const Field& field : all)
    field.type->assign(static_cast<char*>(to) + field.offset, static_cast<const char*>(from) + field.offset);
}

void Fields::Retarget(void* target) const {
  for (const Field& field : all)
    if (field.type->retarget) field.type->retarget(static_cast<char*>(target) + field.offset);
}

void Fields::Call(std::string_view operation, Component& component, std::span<const Value> arguments) const {
  // An unknown name is ignored. A known operation returns false, without calling its method, when
  // there are too few arguments or one can't be converted.
  auto found = operations.find(operation);
  if (found != operations.end() && !found->second(&component, arguments))
    throw std::runtime_error(std::string(operation) + " needs other arguments");
}

}  // namespace engine

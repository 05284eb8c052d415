#include "engine/graphics/ShaderValues.h"

namespace engine {

const ShaderValues::Entry* ShaderValues::Find(int id) const {
  auto found = std::find_if(entries.begin(), entries.end(), [=](const Entry& entry) { return entry.id == id; });
  return found == entries.end() ? nullptr : &*found;
}

ShaderValues::Entry& ShaderValues::Add(int id) {
  auto place = std::find_if(entries.begin(), entries.end(), [=](const Entry& entry) { return entry.id >= id; });
  return place != entries.end() && place->id == id ? *place : *entries.insert(place, {id, {}, {}});
}

void ShaderValues::Set(int id, Vector4 value) { Add(id).value = value; }
void ShaderValues::Set(int id, std::shared_ptr<const Texture> texture) { Add(id).texture = std::move(texture); }

Vector4 ShaderValues::Get(int id) const {
  const Entry* entry = Find(id);
  return entry ? entry->value : Vector4();
}

Color ShaderValues::GetColor(int id) const {
  Vector4 value = Get(id);
  return {value.x, value.y, value.z, value.w};
}

std::shared_ptr<const Texture> ShaderValues::GetTexture(int id) const {
  const Entry* entry = Find(id);
  return entry ? entry->texture : nullptr;
}

}  // namespace engine

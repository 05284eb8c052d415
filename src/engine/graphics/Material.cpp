#include "engine/graphics/Material.h"

#include "engine/scene/Fields.h"

namespace engine {

const ShaderValues::Entry* ShaderValues::Find(int id) const {
  for (const Entry& entry : entries)
    if (entry.id == id) return &entry;
  return nullptr;
}

ShaderValues::Entry& ShaderValues::FindOrAdd(int id) {
  if (const Entry* found = Find(id)) return const_cast<Entry&>(*found);
  return entries.emplace_back(Entry{id, {}, nullptr});
}

void ShaderValues::Set(int id, Vector4 value) { FindOrAdd(id).value = value; }
void ShaderValues::Set(int id, std::shared_ptr<const Texture> texture) { FindOrAdd(id).texture = std::move(texture); }

Vector4 ShaderValues::Get(int id) const {
  const Entry* found = Find(id);
  return found ? found->value : Vector4(0);
}

std::shared_ptr<const Texture> ShaderValues::GetTexture(int id) const {
  const Entry* found = Find(id);
  return found ? found->texture : nullptr;
}

namespace {

struct MaterialFile {
  std::string shader;
  std::vector<std::string> names;
  std::vector<Vector4> values;
  void Describe(Fields& fields) { fields("shader", shader)("names", names)("values", values); }
};

}  // namespace

std::shared_ptr<Material> AssetLoader<Material>::Load(std::string_view path) {
  MaterialFile file;
  if (!ReadDataAsset(path, FieldsOf<MaterialFile>(), &file)) return nullptr;
  Material material(std::string(path.substr(path.rfind('/') + 1)), file.shader);
  for (size_t i = 0; i < std::min(file.names.size(), file.values.size()); ++i)
    material.values.Set(Graphics::ValueId(file.names[i]), file.values[i]);
  return Graphics::AddMaterial(std::move(material));
}

namespace Graphics {

namespace {

ShaderValues globals;
std::vector<std::weak_ptr<Material>> materials;

int IdIn(std::vector<std::string>& names, std::string_view name) {
  auto known = std::find(names.begin(), names.end(), name);
  if (known == names.end()) known = names.insert(known, std::string(name));
  return static_cast<int>(known - names.begin());
}

std::vector<std::string>& ValueNames() {
  static std::vector<std::string> names;
  return names;
}

}  // namespace

int ValueId(std::string_view name) { return IdIn(ValueNames(), name); }
const std::string& ValueName(int id) { return ValueNames()[static_cast<size_t>(id)]; }

void SetGlobal(int id, Vector4 value) { globals.Set(id, value); }
void SetGlobal(int id, std::shared_ptr<const Texture> texture) { globals.Set(id, std::move(texture)); }
const ShaderValues& Globals() { return globals; }

std::shared_ptr<Material> AddMaterial(Material material) {
  auto added = std::make_shared<Material>(std::move(material));
  materials.push_back(added);
  return added;
}

std::vector<std::shared_ptr<Material>> Materials() {
  std::erase_if(materials, [](const auto& known) { return known.expired(); });
  std::vector<std::shared_ptr<Material>> alive;
  for (const auto& known : materials) alive.push_back(known.lock());
  return alive;
}

int LayerId(std::string_view name) {
  static std::vector<std::string> layers{"background", "foreground", "gui"};
  return IdIn(layers, name);
}

}  // namespace Graphics
}  // namespace engine
